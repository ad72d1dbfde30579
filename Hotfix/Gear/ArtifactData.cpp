/*
 * Fills an artifact's record from an item_info message and empties it again on disposal.
 */
#include "Hotfix/Gear/ArtifactData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Proto/items.pb.h"

namespace Hotfix {

void ArtifactData::Update(const item_info& info) {
    // The rows are looked up only when the tid changes; the null check covers a first message
    // whose tid equals the default 0.
    if (Tid != info.tid() || !ItemProto) {
        Tid = info.tid();
        ItemProto = &ConfigComponent::GetOrEmpty<item_proto>(Tid);
        ArtifactProto = &ConfigComponent::GetOrEmpty<artifact_proto>(Tid);
        ArtifactCompound = &ConfigComponent::GetOrEmpty<artifact_compound>(Tid);
    }
    IsEquiped = info.is_equiped() == 1;
}

void ArtifactData::Dispose() {
    if (IsDisposed()) return;
    BaseData::Dispose();
    Tid = 0;
    IsEquiped = false;
    ItemProto = nullptr;
    ArtifactProto = nullptr;
    ArtifactCompound = nullptr;
}

}  // namespace Hotfix
