#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

class CreatureData;

// The bag's equipment, as windows ask for it. The bag owns the pieces.
class EquipComponent : public Component, public SceneSingleton<EquipComponent> {
public:
    using Equips = std::vector<EquipData*>;

    // None when the bag doesn't hold it.
    EquipData* Get(const std::string& sid) const;
    EquipData* GetRoleEquip(const CreatureData& role, int partId) const;
    // The best quality first.
    enum class Worn { Without, With };
    Equips GetEquipsByPart(int partId, Worn worn) const;
    // Those that nobody wears, in the order of the bag window.
    std::vector<std::string> GetBagEquips() const;
    // How many pieces of a suit the hero wears.
    int GetSuitCount(const CreatureData* role, int suitId) const;

    // 1 when the first is better, -1 when the second is; a missing one is the worst.
    enum class Template { Ignored, Counts };
    static int CompareEquip(const EquipData* e1, const EquipData* e2, Template higherTemplate);
    // Whether there is a piece that nobody wears and that beats the worn one by star or level.
    bool HasBetterEquip(const CreatureData& role, int partId) const;
    // The best of those, none when the hero wears the best. A higher template counts here, too.
    EquipData* GetBestEquip(const CreatureData& role, int partId) const;
};

}  // namespace Hotfix
