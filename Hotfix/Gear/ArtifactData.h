#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class item_info;

// An artifact in the bag. Only the heroes' records say who wears it.
class ArtifactData : public BaseData {
public:
    static constexpr int Count = 1;
    int Tid = 0;
    bool IsEquiped = false;
    const item_proto* ItemProto = nullptr;  // not null after the first Update, like the next two
    const artifact_proto* ArtifactProto = nullptr;
    const artifact_compound* ArtifactCompound = nullptr;

    int Level() const { return ArtifactProto->level; }
    bool IsMaxLevel() const { return ArtifactCompound->next_level == 0; }
    std::int64_t SortWeight() const { return std::int64_t{Level()} * 65536 + ArtifactProto->c_one_sort; }
    std::int64_t GetFinalAttrValue(int key) const { return SumOf(ArtifactProto->delta_attr, key); }

    void Update(const item_info& info);
    void Dispose() override;
};

}  // namespace Hotfix
