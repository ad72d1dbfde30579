#pragma once

#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// Exchanges three heroes of one quality for something that the server chooses: at best a better hero. Heroes
// in a team aren't offered.
class UIRoleCompoundComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;

private:
    static constexpr int slotCount = 3;
    struct Slot {
        Ref<CreatureData> data;
        UIRoleHeadItemComponent* card = nullptr;
    };

    std::vector<CreatureData*> Offered() const;
    void RefreshList(RoleHeadList::Order order = RoleHeadList::Order::Kept);
    void OnTouch(CreatureData& role);
    void Fill(int index, CreatureData* role);
    int FirstEmpty() const;  // slotCount if all are filled
    bool IsInSlot(const CreatureData& role) const;
    int CurrentSlotQuality() const;  // 0 if all are empty
    void ShowRate();
    void AutoAdd();
    Engine::Task<> Recover();

    Part<RoleHeadList> loopList = Require("loopListObj");
    Part<UIRaceGroupComponent> races = Require("raceGrid");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyTip");
    Part<Text> rateText = Require("rateText");
    std::array<Slot, slotCount> slots;
};

}  // namespace Hotfix
