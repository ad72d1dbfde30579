/*
 * Lets the player choose heroes for a bounty, and shows the heroes and time of one under way. The
 * chosen heroes live in roleDatas, one entry for each place; the slots, the condition marks and
 * the marks in the hero picker are all drawn from it. UpdateRoleSlot changes a place and redraws
 * these three together. The picker is a separate window that calls back into this one. Starting
 * sends a request, and the resulting change event closes the window.
 */
#include "Hotfix/Tavern/Windows/UIPubTaskComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleQuickSelectComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Tavern/Events.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

constexpr const char* pickerName = "UIRoleQuickSelect";
using Picker = UIRoleQuickSelectComponent;

// Null while the picker is closed. This window keeps no flag of its own, so the two can't
// disagree.
Picker* OpenedPicker() { return UIComponent::Instance().Get<Picker>(pickerName); }
void ClosePicker() {
    if (OpenedPicker()) UIComponent::Instance().Hide(pickerName);
}

}  // namespace

void UIPubRoleSlotComponent::Show(const CreatureData* role) {
    blank->SetActive(!role);
    icon->mUI().SetActive(role != nullptr);
    if (role) icon->ShowRoleData(role->Tid(), PubHelper::RoleOf(*role).star, 0);
}

void UIPubConditionItemComponent::Show(const PubTaskCondition& condition, bool marked) {
    auto& atlas = mUI().AtlasComponent();
    // Cells are reused and only a star condition sets a text, so the old one is cleared first.
    text->SetText("");
    bgIcon->SetEnabled(condition.type != PubRules::CONDITION_RACE);
    if (condition.type == PubRules::CONDITION_RACE) {
        icon->SetSprite(RoleHelper::RoleRaceIcon(mUI(), condition.id));
    } else if (condition.type == PubRules::CONDITION_CLASS) {
        // A class without a row gets no sprite.
        const class_levelup* const row = RoleHelper::GetRoleClassLevelup(condition.id);
        icon->SetSprite(row ? atlas.GetClassIconSprite(row->c_icon) : nullptr);
    } else {
        icon->SetSprite(atlas.GetCommonSprite("star"));
        text->SetText(std::to_string(condition.id));
    }
    mark->SetActive(marked);
}

void UIPubTaskHeadComponent::Awake() {
    Say({{"selectHeaderText", LanguageKey::SELECT_ROLE_HEADER}});
    conditions = &CreateGroupList<UIPubConditionItemComponent>(mUI(), Require<SceneObject>("condition_grid"),
                                                               Require<SceneObject>("conditionTemplate"));
}

void UIPubTaskHeadComponent::Show(const PubTaskData& task) {
    titleText->SetText(LanguageHelper::Get(task.Proto->name));
    durationText->SetText(TimeHelper::FormatSeconds(task.Proto->task_time));
    const auto shown = task.Rewards();
    rewards->Show(shown);
    // The background is meant for a single reward and is hidden for none or several.
    rewardBg->SetActive(shown.size() == 1);
}

void UIPubTaskHeadComponent::ShowConditions(const PubTaskData& task,
                                            const std::function<bool(const PubTaskCondition&)>& isMet) {
    // Captures the parameters by reference, so it is valid during this call alone.
    conditions->OnCellRender = [&](UIPubConditionItemComponent& cell, int index) {
        const PubTaskCondition& condition = task.Conditions[static_cast<std::size_t>(index)];
        cell.Show(condition, isMet(condition));
    };
    conditions->RefreshGroup(static_cast<int>(task.Conditions.size()));
    // Removes the function before its references go out of scope; a later redraw would otherwise
    // read dead objects.
    conditions->OnCellRender = nullptr;
}

void UIPubTaskComponent::Awake() {
    Say({{"startBtnText", LanguageKey::START}, {"autoBtnText", LanguageKey::AUTO_FILL}});
    head = &CreateSubUI(*mUI().RootObject).AddUIComponent<UIPubTaskHeadComponent>();
    slots = &CreateGroupList<UIPubRoleSlotComponent>(mUI(), Require<SceneObject>("role_grid"),
                                                     Require<SceneObject>("roleTemplate"));
    // Reads the hero at drawing time, so changing roleDatas and refreshing the slot is enough.
    slots->OnCellRender = [this](UIPubRoleSlotComponent& cell, int index) {
        cell.Show(roleDatas[static_cast<std::size_t>(index)].Get());
    };
    slots->OnCellClick = [this](UIPubRoleSlotComponent&, SceneObject&, int index) {
        OnClickSlot(static_cast<std::size_t>(index));
    };
    OnClick(
        "bg_button", [] { ClosePicker(); }, Press::Plain, Silent);
    // With the picker open, the first press closes the picker and the next one the window.
    OnClick("back_button", [this] { OpenedPicker() ? ClosePicker() : Close(); });
    OnClick("close_button", [this] { Close(); });
    OnClick("start_button", [this] { Start(); });
    OnClick("auto_fill_button", [this] { AutoFill(); });
}

void UIPubTaskComponent::OnShow(const WindowData& data) {
    taskData = data.Get<PubTask>(0);
    // Fixes the number of places, all of them empty. Later checks compare with the size of this
    // list and not with the config; a negative number counts as 0.
    roleDatas.assign(static_cast<std::size_t>(std::max(0, taskData->Proto->task_num)), Slot());
    head->Show(*taskData);
}

void UIPubTaskComponent::AddListener() {
    Listen(EventIdType::PUB_TASK_CHANGE, [this](PubChange, const std::vector<PubTask>&) {
        // The bounty may have been started, or removed because a new day has begun.
        const PubTask task = PubComponent::Instance().Get(taskData->Sid);
        if (task) taskData = task;
        // This also closes the window after a successful start, when the bounty comes back as
        // running.
        if (!task || task->State() != PubDefine::TASK_STATE_UNSTART) Close();
    });
    // A selected hero may no longer exist.
    const auto refresh = [this] {
        slots->RefreshGroup(static_cast<int>(roleDatas.size()));
        ShowConditions();
    };
    Listen(EventIdType::UPDATE_ROLE, refresh);
    // The first drawing; the listener covers later changes to heroes.
    refresh();
    Require<SceneObject>("auto_fill_button").SetActive(VipHelper::CurrentPubAutoFillIsOpen());
}

// The picker is a window of its own and would stay open without this one.
void UIPubTaskComponent::OnDestory() { ClosePicker(); }

// Pass null to empty the place. The callers make sure that a hero isn't already in another one.
void UIPubTaskComponent::UpdateRoleSlot(std::size_t index, CreatureData* role) {
    CreatureData* const before = roleDatas[index].Get();
    if (before == role) return;
    // Must come before the redraws below, since the slot, the conditions and the picker's cells
    // all read roleDatas.
    roleDatas[index] = role;
    slots->Refresh(static_cast<int>(index));
    ShowConditions();
    Picker* const picker = OpenedPicker();
    // Both heroes are redrawn: the one who left loses the mark and the new one gets it.
    if (picker && before) picker->RefreshCellByData(*before);
    if (picker && role) picker->RefreshCellByData(*role);
}

// One hero may meet several conditions, and empty places are passed over.
bool UIPubTaskComponent::IsMet(const PubTaskCondition& condition) const {
    return std::ranges::any_of(roleDatas, [&](const Slot& role) {
        return role && PubRules::IsMatchCondition(condition, PubHelper::RoleOf(*role));
    });
}

void UIPubTaskComponent::ShowConditions() {
    head->ShowConditions(*taskData, [this](const PubTaskCondition& condition) { return IsMet(condition); });
}

void UIPubTaskComponent::OpenPicker() {
    auto heroes = RoleComponent::Instance().GetRoleList();
    // False sorts before true, so free heroes come before those on a bounty.
    SortHelper::Sort(heroes, [busy = PubComponent::Instance().WorkingRoles()](const CreatureData& role) {
        return std::tuple(busy.contains(role.Sid), SortHelper::SortRoleDefault(role));
    });
    // The picker keeps these functions and may call them after this window is gone, so they test
    // the reference first.
    const Ref<UIPubTaskComponent> self = this;
    UIComponent::Instance().Show(
        pickerName, Picker::HeadAction([self](UIRoleHeadItemComponent& cell, CreatureData& role) {
            cell.Show(role);
            const bool isChosen =
                self && std::ranges::find(self->roleDatas, &role, &Slot::Get) != self->roleDatas.end();
            cell.SetMarkActive(isChosen);
            // Darkens heroes who are on a bounty. Chosen heroes are left out, as they carry the
            // mark.
            if (!isChosen) cell.SetBlack(PubComponent::Instance().WorkingRoles().contains(role.Sid));
        }),
        Picker::HeadAction([self](UIRoleHeadItemComponent&, CreatureData& role) {
            if (self) self->OnClickHero(role);
        }),
        heroes);
}

void UIPubTaskComponent::OnClickSlot(std::size_t index) {
    // The first click opens the picker. While it is open, a click on a filled place empties that
    // place and a click on an empty one closes the picker.
    if (!OpenedPicker()) {
        OpenPicker();
    } else if (roleDatas[index]) {
        UpdateRoleSlot(index, nullptr);
    } else {
        ClosePicker();
    }
}

// With places A, empty, B, a click on A empties the first place, and a click on a new hero C fills
// the second.
void UIPubTaskComponent::OnClickHero(CreatureData& role) {
    const auto placeOf = [this](const CreatureData* wanted) {
        const auto place = std::ranges::find(roleDatas, wanted, &Slot::Get);
        // Equals the number of places if there is no match, which both callers test before using
        // it as an index.
        return static_cast<std::size_t>(place - roleDatas.begin());
    };
    if (const std::size_t own = placeOf(&role); own < roleDatas.size()) return UpdateRoleSlot(own, nullptr);
    if (PubComponent::Instance().WorkingRoles().contains(role.Sid))
        return ShowSystemTips(LanguageKey::PUB_ROLE_BUSY_PROMPT);
    // Searching for null finds the first empty place.
    const std::size_t free = placeOf(nullptr);
    if (free == roleDatas.size()) return ShowSystemTips(LanguageKey::PUB_ROLE_FILLED_PROMPT);
    UpdateRoleSlot(free, &role);
}

void UIPubTaskComponent::AutoFill() {
    const auto chosen = PubHelper::AutoFillRoles(*taskData);
    // The result is empty if no fitting group was found, so its size differs from the number of
    // places and the player's own choice is kept.
    if (chosen.size() != roleDatas.size()) return ShowSystemTips(LanguageKey::PUB_NOT_MATCH_PROMPT);
    // All places are emptied first. Going from A, B to B, C directly would put B in two places for
    // a moment, and the marks would be drawn from that.
    for (std::size_t i = 0; i < chosen.size(); ++i) UpdateRoleSlot(i, nullptr);
    for (std::size_t i = 0; i < chosen.size(); ++i) UpdateRoleSlot(i, chosen[i]);
}

void UIPubTaskComponent::Start() {
    std::vector<std::string> sids;
    for (const Slot& role : roleDatas) {
        if (role) sids.push_back(role->Sid);
    }
    // Each place must be filled, even if fewer heroes would meet the conditions.
    const bool isReady =
        sids.size() == roleDatas.size() &&
        std::ranges::all_of(taskData->Conditions, [this](const auto& each) { return IsMet(each); });
    if (!isReady) return ShowSystemTips(LanguageKey::PUB_NOT_MATCH_PROMPT);
    // The window isn't closed here. If the request fails, it stays open with the same heroes for
    // another try.
    PubComponent::Instance().StartTask(taskData->Sid, std::move(sids)).Forget();
}

void UIPubTaskViewComponent::Awake() {
    head = &CreateSubUI(*mUI().RootObject).AddUIComponent<UIPubTaskHeadComponent>();
    OnClick("close_button", [this] { Close(); });
}

void UIPubTaskViewComponent::OnShow(const WindowData& data) {
    const auto task = data.Get<PubTask>(0);
    head->Show(*task);
    // The conditions are shown without marks, because the heroes have already been accepted.
    head->ShowConditions(*task, [](const PubTaskCondition&) { return false; });
    // Holds the bounty by value, so it stays alive for later redraws even after it has left the
    // list.
    workers->OnCellRender = [task](UICommonIconComponent& cell, int index) {
        // Draws the worker from the config id stored with the bounty, so the hero needn't be
        // looked up among the player's own.
        cell.ShowRoleByConfig(task->Workers[static_cast<std::size_t>(index)].tid);
    };
    workers->RefreshGroup(static_cast<int>(task->Workers.size()));
    CountDown({.EndTime = task->EndTime(), .OnTick = [this, task](int left) {
                   timeText->SetText(left > 0 ? TimeHelper::FormatSeconds(left)
                                              : LanguageHelper::Get(LanguageKey::PUB_FINISH));
                   timeSlider->SetValue(task->Progress(left));
               }});
}

}  // namespace Hotfix
