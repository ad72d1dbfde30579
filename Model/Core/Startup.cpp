/*
 * Prepares the client and creates its first scene. The constructor registers the classes, unpacks
 * the resource bundle, puts the addresses from the application file into one of its texts, and
 * loads the repacked bundle. Only then does it make the Launch scene, so classes and resources are
 * available to it.
 */
#include "Model/Core/Startup.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Assets/Scene.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Model/BehaviorTree/BehaviorTreeConfig.h"
#include "Model/Core/ApplicationFile.h"
#include "Model/Core/Init.h"
#include "Model/Res/AESEncryptHelper.h"
#include "Model/Res/DataManager.h"
#include "Model/UI/UiClasses.h"
#include "Model/View/ViewClasses.h"

namespace Model {

void RegisterClasses() {
    RegisterUiClasses();
    RegisterViewClasses();
    BTTypeManager::Register();
    Engine::RegisterBehaviour<Launch>("Launch");
    Engine::RegisterBehaviour<Init>("Init");
    Engine::RegisterBehaviour<AESEncryptPassword>("AESEncryptPassword");
    Engine::RegisterBehaviour<DataManager>("DataManager");
}

Startup::Startup(Engine::Application& application) {
    RegisterClasses();
    const std::filesystem::path& folder = application.options.contentFolder;
    const ApplicationFile file = ApplicationFile::Read(folder);
    auto files = Engine::UnpackBundle(Engine::ReadFile(folder / "Resources.bundle"));
    for (Engine::BundleFile& text : files) {
        // Changes only the copy in memory; the bundle in the content folder stays as it is.
        if (text.name == "GlobalProto.txt") text.content = file.WithAddresses(std::move(text.content));
    }
    resources = Engine::Bundle::FromBytes("Resources", Engine::PackBundle(files));
    Engine::MakeScene("Launch");
}

// Defined here because the unique_ptr needs the complete Bundle type to delete it, and the header
// only declares that class.
Startup::~Startup() = default;

}  // namespace Model
