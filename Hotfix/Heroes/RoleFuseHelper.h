#pragma once

#include <memory>

#include "Hotfix/Config/Rows/Heroes.h"

namespace Hotfix {

class CreatureData;

// A place for heroes that are given up for a star or a fusion: who may stand there, and who does. Copies
// share the list of those chosen.
struct StarRiseSlotData {
    static constexpr int TYPE_ROLE = 1;
    static constexpr int TYPE_RACE = 2;
    static constexpr int TYPE_CLASS = 3;

    int SlotIndex = 0;
    int Type = 0;
    int Tid = 0, Race = 0, ClassId = 0;  // the one of the type counts; race 0 is any
    int Star = 0;
    int NeedNum = 0;
    bool IsMain = false;  // of the hero that is raised
    std::shared_ptr<std::vector<std::string>> Sids;

    int SelectCount() const { return Sids ? static_cast<int>(Sids->size()) : 0; }
    // Whether the hero may stand here.
    bool Accepts(const CreatureData& role) const;

    void SetByRole(int slotIndex, int tid, int star, int num);
    void SetByRace(int slotIndex, int race, int star, int num);
    void SetByClass(int slotIndex, int classId, int star, int num);

private:
    void Set(int slotIndex, int type, int star, int num);
};

// The recipes by which heroes are fused to another one. Whether the player has what one takes, RoleComponent
// knows.
class RoleFuseHelper {
public:
    // Those for heroes of an element, 0 for all, in the order in which they are shown.
    static std::vector<const role_fuse*> GetRoleFuses(int race);
    // The slots that a recipe fills, first the one of the hero that is raised. None when the tables don't
    // price it.
    static void FillSlotDatas(const role_fuse& info, std::vector<StarRiseSlotData>& list);
    // The same for the costs of a hero's next star, which needn't raise another one.
    static void FillSlotDatas(const role_star& costs, std::vector<StarRiseSlotData>& list);
    // Puts heroes into the slots that name one: the best as main hero, for the others the least trained.
    // Nobody leaves a team for that.
    static void AutoFill(const std::vector<StarRiseSlotData>& slots);
    // Whether a slot is full, or could be with heroes that stand in none.
    static bool CanFill(const StarRiseSlotData& slot, const std::vector<StarRiseSlotData>& slots);
};

}  // namespace Hotfix
