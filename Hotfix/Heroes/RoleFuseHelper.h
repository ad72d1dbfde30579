#pragma once

#include <memory>

#include "Hotfix/Config/Rows/Heroes.h"

namespace Hotfix {

class CreatureData;

// A slot for heroes that a star upgrade or a fusion consumes: the condition that they must meet, and the
// chosen ones. Copies share the list of chosen heroes.
struct StarRiseSlotData {
    static constexpr int TYPE_ROLE = 1;
    static constexpr int TYPE_RACE = 2;
    static constexpr int TYPE_CLASS = 3;

    int SlotIndex = 0;
    int Type = 0;
    int Tid = 0, Race = 0, ClassId = 0;  // depends on `Type`; race 0 is any
    int Star = 0;
    int NeedNum = 0;
    bool IsMain = false;  // holds the hero that is upgraded
    std::shared_ptr<std::vector<std::string>> Sids;

    int SelectCount() const { return Sids ? static_cast<int>(Sids->size()) : 0; }
    // Returns true if the hero meets the slot's condition.
    bool Accepts(const CreatureData& role) const;

    void SetByRole(int slotIndex, int tid, int star, int num);
    void SetByRace(int slotIndex, int race, int star, int num);
    void SetByClass(int slotIndex, int classId, int star, int num);

private:
    void Set(int slotIndex, int type, int star, int num);
};

// The recipes that fuse heroes into another one. RoleComponent::CanFuse tells if the player has the heroes
// for a recipe.
class RoleFuseHelper {
public:
    // Returns the recipes for heroes of an element (0: all), in display order.
    static std::vector<const role_fuse*> GetRoleFuses(int race);
    // Sets the list to the slots of a recipe, beginning with the hero that is upgraded. The list is empty if
    // the tables have no costs for the recipe.
    static void FillSlotDatas(const role_fuse& info, std::vector<StarRiseSlotData>& list);
    // The same for the costs of a hero's next star, which may not include a hero to be upgraded.
    static void FillSlotDatas(const role_star& costs, std::vector<StarRiseSlotData>& list);
    // Fills the slots that require a particular hero: the main slot with the one of the highest level, the
    // others with those of the lowest. Skips heroes in a team.
    static void AutoFill(const std::vector<StarRiseSlotData>& slots);
    // Returns true if a slot is full, or can be filled with heroes that aren't in any slot.
    static bool CanFill(const StarRiseSlotData& slot, const std::vector<StarRiseSlotData>& slots);
};

}  // namespace Hotfix
