#pragma once

#include <optional>

#include "Hotfix/Gear/GearRules.h"
#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {

class UICommonIconComponent;

// A piece of gear of any kind, for windows: a copy of the bag's record, which stays valid when the record is
// removed.
struct GearPiece {
    enum class Kind { Equip, Artifact, Summoner };

    Kind kind = Kind::Equip;
    int tid = 0;
    int level = 0;    // of equipment; the others become a different item with each level
    std::string sid;  // empty if the piece isn't in the bag

    // Returns std::nullopt if the bag doesn't hold it.
    static std::optional<GearPiece> Find(Kind kind, const std::string& sid);
    static std::optional<GearPiece> OfHero(const CreatureData& role, Kind kind, int part);
    // Returns the pieces that no hero wears, best first. `part` only counts for equipment.
    static std::vector<GearPiece> Free(Kind kind, int part);
    static bool HasBetter(const CreatureData& role, Kind kind, int part);

    void Show(UICommonIconComponent& icon) const;
    std::string Name() const;
    int Part() const;
    // The attributes by item and level, and those that the hero gains, including the enchantment.
    GearRules::Attributes BaseValues() const;
    GearRules::Attributes Values() const;
    bool operator==(const GearPiece&) const = default;
};

}  // namespace Hotfix
