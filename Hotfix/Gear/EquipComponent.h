#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

class CreatureData;

// Gives windows access to the equipment in the bag, which owns it.
class EquipComponent : public Component, public SceneSingleton<EquipComponent> {
public:
    using Equips = std::vector<EquipData*>;

    // Returns null if the bag doesn't hold it.
    EquipData* Get(const std::string& sid) const;
    EquipData* GetRoleEquip(const CreatureData& role, int partId) const;
    // Best quality first.
    enum class Worn { Without, With };
    Equips GetEquipsByPart(int partId, Worn worn) const;
    // Equipment that no hero wears, in the order of the bag window.
    std::vector<std::string> GetBagEquips() const;
    // Returns how many pieces of a suit the hero wears.
    int GetSuitCount(const CreatureData* role, int suitId) const;

    // Returns 1 if the first piece is better, -1 if the second one is. Null is the worst.
    enum class Template { Ignored, Counts };
    static int CompareEquip(const EquipData* e1, const EquipData* e2, Template higherTemplate);
    // Returns true if a piece that no hero wears beats the worn one by star or level.
    bool HasBetterEquip(const CreatureData& role, int partId) const;
    // Returns the best of those pieces, or null if the hero wears the best. Also compares their rows' ids.
    EquipData* GetBestEquip(const CreatureData& role, int partId) const;
};

}  // namespace Hotfix
