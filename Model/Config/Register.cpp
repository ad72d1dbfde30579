/*
 * Adds one awake system for each of the four configuration components to the registry that the
 * caller passes in, and keeps no state itself.
 */
#include "Model/Core/Register.h"
#include "Model/Config/ConfigComponent.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Config/ProtoConfigComponent.h"

namespace Model {

void RegisterConfig(Registry& registry) {
    registry.Add<GlobalConfigComponentAwakeSystem>();
    registry.Add<LanguageConfigComponentAwakeSystem>();
    registry.Add<ConfigComponentAwakeSystem>();
    registry.Add<ProtoConfigComponentAwakeSystem>();
}

}  // namespace Model
