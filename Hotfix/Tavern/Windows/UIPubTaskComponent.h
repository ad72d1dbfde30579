#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Tavern/PubComponent.h"

namespace Hotfix {

// A slot for a hero.
class UIPubRoleSlotComponent : public AUIBaseComponent {
public:
    void Show(const CreatureData* role);  // null: empty

private:
    Part<SceneObject> blank = Require("blank");
    Part<UICommonIconComponent> icon = Require("itemParent");
};

// A condition of a bounty, with a check mark if it is met.
class UIPubConditionItemComponent : public AUIBaseComponent {
public:
    void Show(const PubTaskCondition& condition, bool marked);

private:
    Part<Image> bgIcon = Require("bgIcon"), icon = Require("icon");
    Part<Text> text = Require("text");
    Part<SceneObject> mark = Require("mark");
};

// The upper part of both windows of a bounty.
class UIPubTaskHeadComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const PubTaskData& task);
    // Shows the conditions and which of them are met.
    void ShowConditions(const PubTaskData& task, const std::function<bool(const PubTaskCondition&)>& isMet);

private:
    Part<Text> titleText = Require("titleText"), durationText = Require("durationText");
    Part<SceneObject> rewardBg = Require("reward_bg");
    Part<UIRewardRowComponent> rewards = Require("reward_grid");
    ItemGroup<UIPubConditionItemComponent>* conditions = nullptr;
};

// Starts a bounty: Show("UIPubTask", task). The player chooses heroes in "UIRoleQuickSelect".
class UIPubTaskComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;
    void OnDestory() override;

private:
    using Slot = Ref<CreatureData>;
    void UpdateRoleSlot(std::size_t index, CreatureData* role);
    void OpenPicker();
    void OnClickSlot(std::size_t index);
    void OnClickHero(CreatureData& role);
    void ShowConditions();
    bool IsMet(const PubTaskCondition& condition) const;
    void AutoFill();
    void Start();

    UIPubTaskHeadComponent* head = nullptr;
    ItemGroup<UIPubRoleSlotComponent>* slots = nullptr;
    PubTask taskData;
    std::vector<Slot> roleDatas;  // one per slot; null: empty
};

// A running or finished bounty: Show("UIPubTaskView", task).
class UIPubTaskViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<ItemGroup<UICommonIconComponent>> workers = Require("role_grid");
    Part<Text> timeText = Require("timeText");
    Part<Engine::Slider> timeSlider = Require("time_slider");
    UIPubTaskHeadComponent* head = nullptr;
};

}  // namespace Hotfix
