/*
 * Connects two events to their handlers: ATLAS_LOADED passes atlases to AtlasManagerComponent, and
 * PlaySound passes sound ids to AudioComponent.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AtlasManagerComponent.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void RegisterRes(Framework::Registry& registry) {
    registry.Add<AtlasLoadedEvent>(EventIdType::ATLAS_LOADED);
    registry.Add<PlaySoundEvent>(EventIdType::PlaySound);
}

}  // namespace Hotfix
