/*
 * Shows a hero's level, attributes, grade, class and next cost, and lets the player raise the
 * level by holding the button. While it is held, OnStep raises the level on tempData, a local
 * copy, and the server hears nothing; OnEnd then sends one request with the level reached.
 * isSimulated tells that the copy is on display, and RefreshData decides at an update whether it
 * still may be. At the level limit, the same button leads to the window for the next grade.
 */
#include "Hotfix/Heroes/Windows/UIRoleviewDetailComponent.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleAttrShowComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

int LevelOf(const CreatureData& role) { return static_cast<int>(role.GetByKey(AttrKeyDefine::LEVEL)); }

// The row of a level holds the price for leaving it: going from 10 to 11 is paid by row 10.
const RowList& LevelUpCost(int level) { return ConfigComponent::GetOrEmpty<role_level>(level).level_cost; }

}  // namespace

void UIRoleviewDetailComponent::Awake() {
    Say({{"maxText", LanguageKey::CURRENT_ROULE_LEVEL_MAX}});
    OnClick("tipBtn", [this] {
        // Reads the server's data, so simulated levels don't show up here; without a hero the
        // values are 0.
        const auto values = [role = serverData](int key) { return role ? role->GetByKey(key) : 0; };
        UIComponent::Instance().Show("UIRoleAttrShow", AttrValues(values));
    });
    mUI().BtnComponent().AddClick(btnGrade->Owner(), nullptr);  // for the pressed look only
    press = &CreateSubUI(btnGrade->Owner()).AddUIComponent<LongPressComponent>();
    press->RegisterEvent([this](UI&) { OnStep(); }, [this](UI&) { OnEnd(); });

    attributes->OnCellRender = [this](UIBossInfoPropertyItemComponent& cell, int index) {
        const int key = RoleDefine::BASE_SHOW_ATTR_LIST[index];
        cell.Show(std::to_string(Shown()->GetByKey(key)), key);
    };
    grades->OnCellRender = [this](UIGradeItemComponent& cell, int index) {
        // Grade 2 lights cells 0 and 1.
        cell.Show(Shown()->GetByKey(AttrKeyDefine::GRADE) > index);
    };
}

void UIRoleviewDetailComponent::Dispose() {
    if (IsDisposed()) return;
    if (tempData) tempData->Dispose();
    AUIBaseComponent::Dispose();
}

void UIRoleviewDetailComponent::RefreshData(CreatureData& role, bool newIsPreviewMode) {
    // The hold ends while serverData is still the old hero, and the levels simulated for that hero
    // are dropped.
    if (serverData.Get() != &role) {
        press->ForceEndPress();
        isSimulated = false;
    }
    serverData = &role;
    isPreviewMode = newIsPreviewMode;
    // With isPressed cleared, a hold that goes on makes a fresh copy at its next step.
    if (!IsPreviewValid()) isSimulated = isPressed = false;
    RefreshUI();
}

// Returns true if an update from the server leaves the simulated levels valid.
bool UIRoleviewDetailComponent::IsPreviewValid() const {
    // Say the hold began at level 10 and reached 13. An update that leaves the server at 10 keeps
    // the copy; one that brings 13 ends it, as the copy is no longer ahead. Level 11 ends it after
    // the release, but not during the hold. isSimulated is tested first because tempData is null
    // before the first hold.
    const int current = LevelOf(*serverData);
    return isSimulated && LevelOf(*tempData) > current && (isPressed || current == serverLevel);
}

UIRoleviewDetailComponent::Next UIRoleviewDetailComponent::NextOf(const CreatureData& role) const {
    const auto& rules = RoleStarComponent::Instance();
    if (!rules.IsReachLimitLevel(role)) return Next::Level;
    return rules.IsMaxGrade(role) ? Next::Nothing : Next::Grade;
}

// Holding the button

void UIRoleviewDetailComponent::OnStep() {
    if (!Shown()) return press->ForceEndPress();
    const Next next = NextOf(*Shown());
    if (next != Next::Level) {
        // Set before the press ends, because OnEnd leads to ShowUIGrade, which reads it. With
        // nothing left to raise it is false, and no window follows.
        isNeedShowUIGrade = next == Next::Grade;
        return press->ForceEndPress();
    }
    // The first step of a hold copies the server's data and notes its level for IsPreviewValid.
    // Later steps build on the same copy.
    if (!std::exchange(isPressed, true)) {
        isNeedShowUIGrade = false;
        if (!tempData) tempData = &RoleHelper::CreateRoleData(std::to_string(mUI().InstanceId()));
        RoleHelper::CopyRoleData(*tempData, *serverData);
        serverLevel = LevelOf(*serverData);
        isSimulated = true;
    }
    SimulateLevelUp();
}

void UIRoleviewDetailComponent::SimulateLevelUp() {
    const int level = LevelOf(*tempData);
    const RowList& costs = LevelUpCost(level);
    if (!CanAfford(costs)) {
        ShowSystemTips(GameResHelper::GetItemsNotEnoughMsg(costs, [this](int tid) { return Owned(tid); }));
        return press->ForceEndPress();
    }
    ClickSound{SoundDefine::UI_UPGRADE}.Play();
    const int next = Arithmetic::Add(level, 1);
    tempData->Update(AttrKeyDefine::LEVEL, next);
    RoleHelper::SimulateCalculateRoleAttr(*tempData, *serverData, next);
    // Level and cost are redrawn here, after the copy has its new values; the event passes the
    // step on to listeners.
    RefreshLevel();
    RefreshCostItem();
    UIEventComponent::Instance().Invoke(EventIdType::ROLE_SIMULATE_LEVEL_UP);
}

void UIRoleviewDetailComponent::OnEnd() {
    isPressed = false;
    if (!Shown()) return;
    const int level = LevelOf(*Shown());
    // The copy stays on display while the request is under way. Without a gained level there is
    // nothing to send, and a waiting grade window may open at once.
    if (level > LevelOf(*serverData)) {
        SendLevelupRequest(level).Forget();
    } else {
        isSimulated = false;
        ShowUIGrade();
    }
}

Engine::Task<> UIRoleviewDetailComponent::SendLevelupRequest(int level) {
    // Kept for the comparison after the wait, when serverData may refer to another hero.
    const std::string sid = serverData->Sid;
    upgrade_level_c2s request;
    request.set_id(sid);
    request.set_target_lv(level);
    if (co_await Ask<upgrade_level_s2c>(request)) co_return ShowUIGrade();
    // Show the server's data again, unless another hero is shown by now.
    if (!serverData || serverData->Sid != sid) co_return;
    isSimulated = false;
    RefreshUI();
}

void UIRoleviewDetailComponent::ShowUIGrade() {
    // The flag is cleared even if the hero is gone, so an old request can't open the window later.
    if (!std::exchange(isNeedShowUIGrade, false) || !serverData) return;
    if (RoleStarComponent::Instance().IsMaxGrade(*serverData)) {
        ShowSystemTips(LanguageKey::ROLE_GRADE_MAX_LIMIT);
    } else {
        UIComponent::Instance().Show("UIRoleGradeUpgrade", serverData);
    }
}

// During a hold nothing has been paid yet, so the price of the simulated levels is taken off: with
// 100 items and a price of 40 from level 10 to 11, 60 are left for the next step.
std::int64_t UIRoleviewDetailComponent::Owned(int tid) const {
    if (!isPressed) return GameResHelper::GetItemNum(tid);
    return GameResHelper::GetItemNumAfter(tid, LevelOf(*serverData), LevelOf(*tempData), LevelUpCost);
}

bool UIRoleviewDetailComponent::CanAfford(const RowList& costs) const {
    // An empty list counts as affordable.
    return std::ranges::all_of(costs, [this](const auto& cost) { return Owned(At(cost, 0)) >= At(cost, 1); });
}

// Display

void UIRoleviewDetailComponent::RefreshUI() {
    RefreshBaseAttr();
    RefreshFightText();
    RefreshRoleGrade();
    RefreshClass();
}

void UIRoleviewDetailComponent::RefreshFightText() {
    if (Shown()) fightText->SetText(std::to_string(Shown()->GetByKey(AttrKeyDefine::FIGHT_POWER)));
}

void UIRoleviewDetailComponent::RefreshBaseAttr() {
    if (Shown()) attributes->RefreshGroup(std::ssize(RoleDefine::BASE_SHOW_ATTR_LIST));
}

void UIRoleviewDetailComponent::RefreshRoleGrade() {
    if (!Shown()) return;
    grades->RefreshGroup(RoleHelper::GetMaxGrade(*Shown()));
    RefreshLevel();
    RefreshCostItem();
}

// Shown() isn't checked here: the callers have made sure that there is a hero.
void UIRoleviewDetailComponent::RefreshLevel() {
    levelText->SetText(LanguageHelper::Get(LanguageKey::LEVEL) + std::to_string(LevelOf(*Shown())) + "/" +
                       std::to_string(Shown()->GetByKey(AttrKeyDefine::LV_LIMIT)));
}

void UIRoleviewDetailComponent::RefreshCostItem() {
    if (!Shown() || isPreviewMode) return;
    const Next next = NextOf(*Shown());
    const RowList& costs = LevelUpCost(LevelOf(*Shown()));
    for (std::size_t i = 0; i < std::size(itemTexts); ++i) {
        SceneObject& slot = *itemTexts[i]->Owner().Parent();
        slot.SetActive(i < costs.size());
        if (i >= costs.size()) continue;
        const int tid = At(costs[i], 0), count = At(costs[i], 1);
        const std::int64_t have = std::max<std::int64_t>(0, Owned(tid));
        const item_proto* const item = ItemHelper::GetItem(tid);
        itemImages[i]->SetSprite(item ? mUI().AtlasComponent().GetItemSprite(item->c_res_name) : nullptr);
        // The owned count turns red below the price: 80 of 100 is red, 100 of 100 is white.
        itemTexts[i]->SetText(Engine::Format(
            "{0} {1}\n{2} {3}", LanguageHelper::Get(LanguageKey::HERO_LVUP_OWN),
            ColorHelper::colorText(NumHelper::GetItemNumWithKM(tid, have),
                                   have < count ? ColorHelper::Red : ColorHelper::White),
            LanguageHelper::Get(LanguageKey::HERO_LVUP_COST),
            ColorHelper::colorText(NumHelper::GetItemNumWithKM(tid, count), ColorHelper::White)));
    }
    RefreshButton(*Shown(), next);
}

void UIRoleviewDetailComponent::RefreshButton(const CreatureData& role, Next next) {
    const bool isLevel = next == Next::Level;
    normalGroup->SetActive(isLevel);
    maxGroup->SetActive(!isLevel);
    btnGrade->Owner().SetActive(next != Next::Nothing);
    gradeBtnText->SetText(
        LanguageHelper::Get(next == Next::Grade ? LanguageKey::ROLE_GRADE_BTN_TEXT : LanguageKey::UPGRADE));
    bool isAffordable = isLevel && CanAfford(LevelUpCost(LevelOf(role)));
    if (next == Next::Grade) {
        // Unlike levels, grades are priced by the row of the target: grade 2 looks up row 3.
        const int grade = Arithmetic::Add(RoleHelper::HeroOf(role).grade, 1);
        isAffordable = CanAfford(ConfigComponent::GetOrEmpty<role_grade>(grade).grade_item_cost);
    }
    RedDotComponent::On(mUI()).SetRedDotActive(btnGrade->Owner(), isAffordable);
    if (next != Next::Nothing) {
        btnGrade->SetSprite(
            mUI().AtlasComponent().GetCommonSprite(isLevel ? "new_green_big_button" : "brown_big_button"));
    }
    // Next to the button, or centred if there is none.
    Engine::Vector3 place = maxGroup->transform.LocalPosition();
    if (next == Next::Grade) place = posNode->transform.LocalPosition();
    // Just x changes, so the group keeps its height.
    if (next == Next::Nothing) place.x = 0;
    maxGroup->transform.SetLocalPosition(place);
}

void UIRoleviewDetailComponent::RefreshClass() {
    if (!serverData) return;
    // The class is read from the server's data, since a simulation raises levels, not classes.
    // Without a row, icon and name are cleared.
    const auto* const row =
        RoleHelper::GetRoleClassLevelup(static_cast<int>(serverData->GetByKey(AttrKeyDefine::CLASS_ID)));
    classIcon->SetSprite(row ? mUI().AtlasComponent().GetClassIconSprite(row->c_class_icon) : nullptr);
    classNameText->SetText(row ? LanguageHelper::Get(row->job_name) : "");
}

}  // namespace Hotfix
