#include "Model/Core/Startup.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/Scene.h"
#include "Engine/Core/Application.h"
#include "Model/BehaviorTree/BehaviorTreeConfig.h"
#include "Model/Core/Init.h"
#include "Model/Res/AESEncryptHelper.h"
#include "Model/Res/DataManager.h"
#include "Model/UI/UiClasses.h"
#include "Model/View/ViewClasses.h"

namespace Model {

Startup::Startup(Engine::Application& application) {
    RegisterUiClasses();
    RegisterViewClasses();
    BTTypeManager::Register();
    Engine::RegisterBehaviour<Launch>("Launch");
    Engine::RegisterBehaviour<Init>("Init");
    Engine::RegisterBehaviour<AESEncryptPassword>("AESEncryptPassword");
    Engine::RegisterBehaviour<DataManager>("DataManager");
    const auto file = application.options.contentFolder / "Resources.bundle";
    resources = Engine::Bundle::Load(file);
    if (!resources)
        throw std::runtime_error("there is no content in " + application.options.contentFolder.string());
    Engine::MakeScene("Launch");
}

Startup::~Startup() = default;

}  // namespace Model
