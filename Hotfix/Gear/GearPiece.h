#pragma once

#include <optional>

#include "Hotfix/Gear/GearRules.h"
#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {

class UICommonIconComponent;

// Anything that a hero can wear, as windows handle it: a copy of what the bag's record says, which may be
// kept while the record comes and goes.
struct GearPiece {
    enum class Kind { Equip, Artifact, Summoner };

    Kind kind = Kind::Equip;
    int tid = 0;
    int level = 0;    // of equipment; the others become another item with each level
    std::string sid;  // empty for one that is only looked at

    // None when the bag doesn't hold it.
    static std::optional<GearPiece> Find(Kind kind, const std::string& sid);
    static std::optional<GearPiece> OfHero(const CreatureData& role, Kind kind, int part);
    // Those that nobody wears, the best first. The part only counts for equipment.
    static std::vector<GearPiece> Free(Kind kind, int part);
    static bool HasBetter(const CreatureData& role, Kind kind, int part);

    void Show(UICommonIconComponent& icon) const;
    std::string Name() const;
    int Part() const;
    // What it gives by its kind and level, and what it gives its hero, with all that is enchanted into it.
    GearRules::Attributes BaseValues() const;
    GearRules::Attributes Values() const;
    bool operator==(const GearPiece&) const = default;
};

}  // namespace Hotfix
