/*
 * Shows one hero with model, skills and tabs, and announces how his attributes change. Role finds
 * the hero anew at each use, either the preview or the player's hero with the current sid, so
 * callers test it for null. RefreshAll redraws the parts that OnAsyncLoad first draws step by
 * step. shownValues holds the attributes the player has already been told about; gear changes are
 * compared with it, and other changes renew it. The event handlers at the end reach the window
 * through View.
 */
#include "Hotfix/Heroes/Windows/UIRoleViewComponent.h"

#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/SkillDataComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Hotfix/Windows/UIBottomBackBarComponent.h"

namespace Hotfix {

using Tabs = UIRoleviewTabGroupComponent;

namespace {

// The attributes whose gains are shown. With LAST_VALUE_KEY_START: their previous values.
std::map<int, std::int64_t> ValuesOf(const CreatureData& role, int firstKey = 0) {
    // Added to the listed attributes because ShowGains has a separate tip for it.
    std::map<int, std::int64_t> values{
        {AttrKeyDefine::FIGHT_POWER, role.GetByKey(firstKey + AttrKeyDefine::FIGHT_POWER)}};
    for (const int key : RoleDefine::ROLE_BASE_ATTR_LIST) values[key] = role.GetByKey(firstKey + key);
    return values;
}

}  // namespace

void UIRoleViewComponent::Awake() {
    OnClick(*btnLeftArrow, [this] { ShowNext(-1); });
    OnClick(*btnRightArrow, [this] { ShowNext(1); });
    OnClick("evaluateBtn", [this] {
        if (Role()) UIComponent::Instance().Show("UIHeroComment", Role()->Tid());
    });
    PrepareStage();
    CreateSubUI("UIBottomBackBar", &Require<SceneObject>("bottomNode"))
        .AddUIComponent<UIBottomBackBarComponent>()
        .Callback = [this] { Close(); };
    starComp = &CreateSubUI("UIStars", &Require<SceneObject>("starsNode")).AddUIComponent<UIStarComponent>();
    tabs = &CreateSubUI("UIRoleviewTabGroup", &Require<SceneObject>("tabNode")).AddUIComponent<Tabs>();
    tabs->OnSelect = [this](int tab) { SetTab(tab); };

    constexpr float skillScale = 0.828f;
    skillComp->SetScale(skillScale, skillScale);
    skillComp->OnCellInit = [this](UISkillItemComponent& cell, int) {
        // Asks the touched cell for its skill, since a cell can show another one after a refresh.
        cell.OnCellClick = [this](UISkillItemComponent& touched) { OpenSkill(touched.SkillId()); };
    };
    skillComp->OnCellRender = [this](UISkillItemComponent& cell, int index) {
        // The second argument marks the skill as locked. In a preview none is, because HasSkill is
        // then true for each.
        cell.Show(roleSkillsList[index], Role() && !HasSkill(*Role(), roleSkillsList[index]));
    };
}

// The stage is built once; OnShow, OnHide2Show and OnHide then tell it when the window is visible.
void UIRoleViewComponent::PrepareStage() {
    models = &mUI().AddComponent<RoleModelShowComponent>();
    models->ShowIn(*modelTex);
    models->SetQuadBgTexture(mUI().AssetComponent()->GetTexture("uitexture_rolestage", "hero_top_bg"));
    models->SetCameraParamForRole();
    models->AddDragComponent(modelTex->Owner(), mUI());
}

void UIRoleViewComponent::Dispose() {
    if (IsDisposed()) return;
    // The window ends the life of the preview it was given, so the opener can't go on using it.
    // The test above keeps a second call from getting here.
    if (preview) preview->Dispose();
    AUIBaseComponent::Dispose();
}

void UIRoleViewComponent::OnShow(const WindowData& arguments) {
    const auto data = arguments.Get<RoleViewData>(0);
    // These three come before the first call of Role, which depends on sid and preview.
    sid = data.sid;
    heroes = data.heroes;
    preview = data.preview;
    if (Role()) shownValues = ValuesOf(*Role());
    models->OnShow();
    // A preview isn't one of the listed heroes, and a single hero has no neighbours.
    btnLeftArrow->SetActive(!preview && heroes.size() > 1);
    btnRightArrow->SetActive(!preview && heroes.size() > 1);
}

// Does the work of RefreshAll in three loading steps, so that it isn't all done at once.
void UIRoleViewComponent::OnAsyncLoad(int step) {
    if (!Role()) return;
    if (step == 1) RefreshUI(*Role());
    if (step == 2) RefreshTab(*Role());
    if (step == 3) ShowModel(*Role());
}

void UIRoleViewComponent::OnHide2Show() {
    models->OnShow();
    // Comes before the new baseline, which must belong to the hero that remains. Renewing it means
    // that changes made while the window was covered aren't announced as gains.
    SkipRemovedHero();
    if (Role()) shownValues = ValuesOf(*Role());
    RefreshAll();
}

void UIRoleViewComponent::OnHide() {
    models->OnHide();
    if (levelupEffect) levelupEffect->SetActive(false);
    // ShowGains makes another tip when it needs one.
    if (fightTip) fightTip->mUI().Dispose();
}

void UIRoleViewComponent::AddListener() {
    Listen(EventIdType::ROLE_EQUIP_CHANGE, [this] { OnGearChange(); });
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] {
        if (detail) detail->RefreshCostItem();
        if (classTree) classTree->RefreshCostContent();
        if (equip) equip->RefreshUI();
    });
    Listen(EventIdType::UPDATE_ROLE_LEVEL, [this] {
        if (!Role()) return;
        // OnSimulateLevelUp announces the gains of a level. Without a new baseline the next change
        // of gear would count them again.
        shownValues = ValuesOf(*Role());
        if (detail) detail->RefreshData(*Role(), preview.Get() != nullptr);
    });
    Listen(EventIdType::UPDATE_ROLE_STAR, [this] { RefreshAll(); });
    Listen(EventIdType::ROLE_SIMULATE_LEVEL_UP, [this] { OnSimulateLevelUp(); });
    Listen(EventIdType::UPDATE_ROLE, [this] {
        SkipRemovedHero();
        if (star) star->RefreshCosts();
    });
}

// The preview takes precedence over sid. Null means that the player doesn't have the hero any
// more.
CreatureData* UIRoleViewComponent::Role() const {
    return preview ? preview.Get() : RoleComponent::Instance().GetCreatureData(sid);
}

// The hero

void UIRoleViewComponent::RefreshAll() {
    if (!Role()) return;
    RefreshUI(*Role());
    RefreshTab(*Role());
    ShowModel(*Role());
}

void UIRoleViewComponent::RefreshUI(CreatureData& role) {
    nameText->SetText(role.GetStringValue(AttrKeyDefine::NAME));
    qualityIcon->SetSprite(
        RoleHelper::RoleQualityIcon(mUI(), static_cast<int>(role.GetByKey(AttrKeyDefine::QUALITY))));
    raceIcon->SetSprite(RoleHelper::RoleRaceIcon(mUI(), static_cast<int>(role.GetByKey(AttrKeyDefine::ELE))));
    starComp->ShowStars(RoleHelper::GetRoleDisplayStar(role), StarType::Role);
    RefreshSkills();
}

void UIRoleViewComponent::OnSkillsChanged() {
    // Attributes that changed along with the skills go into the baseline without a message.
    if (Role()) shownValues = ValuesOf(*Role());
    RefreshSkills();
}

void UIRoleViewComponent::RefreshSkills() {
    if (!Role()) return;
    // Must be filled before the group is refreshed, because the cells read it by index.
    roleSkillsList = RoleHelper::GetRoleDisplaySkills(*Role());
    skillComp->RefreshGroup(static_cast<int>(roleSkillsList.size()));
}

bool UIRoleViewComponent::HasSkill(const CreatureData& role, int skillId) const {
    // A hero may have no skill data, so that is tested before the list is read.
    return preview || (role.Skills() && std::ranges::count(role.SkillList(), skillId) > 0);
}

void UIRoleViewComponent::OpenSkill(int skillId) const {
    if (!Role()) return;
    const bool isLocked = !HasSkill(*Role(), skillId);
    // The unlock level is looked up only for a locked skill; otherwise 0 is passed.
    UIComponent::Instance().Show("UISkillTips", skillId, isLocked,
                                 isLocked ? RoleHelper::GetSkillUnlockLevel(*Role(), skillId) : 0);
}

// Moves to the nearest hero in this direction whom the player still has, going round at the ends.
// Heroes removed since the opening stay in the list and are passed over.
void UIRoleViewComponent::ShowNext(int step) {
    const int count = static_cast<int>(heroes.size());
    int index = static_cast<int>(std::ranges::find(heroes, sid) - heroes.begin());
    for (int i = 0; i < count; ++i) {
        // Adding count keeps the sum from being negative: with 3 heroes, from index 0 by -1, (0 -
        // 1 + 3) % 3 is 2. With an empty list the loop doesn't run, so there is no division by 0.
        // The last of the count tries is the starting hero himself.
        index = (index + step + count) % count;
        if (!RoleComponent::Instance().GetCreatureData(heroes[index])) continue;
        sid = heroes[index];
        shownValues = ValuesOf(*Role());
        if (fightTip) fightTip->mUI().Dispose();  // belongs to the previous hero
        return RefreshAll();
    }
}

// The second test finds that nobody in the list is left.
void UIRoleViewComponent::SkipRemovedHero() {
    if (!Role()) ShowNext(1);
    if (!Role()) Close();
}

// The tabs

void UIRoleViewComponent::SetTab(int tab) {
    if (!Role()) return;
    detailInfo->SetActive(tab == Tabs::Details);
    equipInfo->SetActive(tab == Tabs::Gear);
    classInfo->SetActive(tab == Tabs::Classes);
    awakeInfo->SetActive(tab == Tabs::Stars);
    // The skills stay visible beside the other tabs.
    skillPanel->SetActive(tab != Tabs::Classes);
    if (tab == Tabs::Details) {
        // The content is given the hero each time its tab is chosen, so it doesn't depend on what
        // it showed before.
        Tab(detail, "UIRoleviewDetail", *detailInfo).RefreshData(*Role(), preview.Get() != nullptr);
    } else if (tab == Tabs::Gear) {
        Tab(equip, "UIRoleviewEquip", *equipInfo).RefreshData(*Role());
    } else if (tab == Tabs::Classes) {
        Tab(classTree, "UIRoleviewClass", *classInfo).RefreshData(*Role());
    } else if (tab == Tabs::Stars) {
        Tab(star, "UIRoleviewStar", *awakeInfo).RefreshData(*Role());
    }
}

void UIRoleViewComponent::RefreshFight() {
    if (detail) detail->RefreshFightText();
}

void UIRoleViewComponent::RefreshByClass() {
    if (Role() && classTree) classTree->RefreshData(*Role());
}

void UIRoleViewComponent::RefreshByGrade() {
    if (!Role()) return;
    if (detail) detail->RefreshRoleGrade();
    RefreshTab(*Role());
}

// Gains

void UIRoleViewComponent::OnSimulateLevelUp() {
    // Uses the hero that the detail tab shows, and needs that tab to exist.
    if (!detail || !detail->Shown()) return;
    UIEffectComponent::Replay(mUI(), levelupEffect, UIEffectNameDefine::UI_EFFECT_ROLEVIEW_LEVELUP,
                              *levelupEffectNode);
    // Compares with the previous values kept in the hero's own attributes. shownValues stays as it
    // is until the server's level update.
    ShowGains(*detail->Shown(), ValuesOf(*detail->Shown(), AttrKeyDefine::LAST_VALUE_KEY_START));
}

// Also called for the gear of other heroes.
void UIRoleViewComponent::OnGearChange() {
    if (equip) equip->RefreshUI();
    // Takes the old baseline and stores the new one in one step, so a gain is announced once: a
    // value going from 100 to 130 gives +30, and a second event finds 130 and says nothing. For
    // another hero's gear the values are equal, so no tip appears.
    if (Role()) ShowGains(*Role(), std::exchange(shownValues, ValuesOf(*Role())));
}

void UIRoleViewComponent::ShowGains(const CreatureData& role, Values before) {
    // ValuesOf fills the map from the same attribute list, so the keys used here are present; a
    // missing one would count as 0 and show the full value as a gain.
    const auto gain = [&](int key) { return role.GetByKey(key) - before[key]; };
    std::vector<FlyTipData> lines;
    for (const int key : RoleDefine::ROLE_BASE_ATTR_LIST) {
        if (gain(key) == 0) continue;
        lines.push_back(
            {AttrHelper::GetAttrName(key) + (gain(key) > 0 ? " +" : " ") + std::to_string(gain(key)),
             gain(key) > 0 ? FlyTip::Gain : FlyTip::Loss});
    }
    if (!lines.empty()) flyTips->ShowMsgList(lines);
    if (detail) detail->RefreshBaseAttr();

    if (gain(AttrKeyDefine::FIGHT_POWER) == 0) return;
    if (detail) detail->RefreshFightText();
    // A tip that still exists is reused for the new number.
    if (!fightTip) {
        fightTip = &CreateSubUI("UIFightChangeTipItem", fightNode.Get())
                        .AddUIComponent<UIFightChangeTipItemComponent>();
    }
    fightTip->Show(gain(AttrKeyDefine::FIGHT_POWER));
}

// Events

namespace {

// Null also when the window isn't open, so the handlers below then do nothing to it.
UIRoleViewComponent* View() {
    auto* const windows = UIComponent::InstanceOrNone();  // null while the login loads heroes
    return windows ? windows->Get<UIRoleViewComponent>("UIRoleView") : nullptr;
}

}  // namespace

// Which hero changed is ignored: the window simply redraws the one it shows. The same holds for
// the other handlers here.
void Role_FightPowerChange::Run(std::string, std::int64_t) {
    if (auto* view = View()) view->RefreshFight();
    // Leads to OnUpdate of that window, which computes the gain in fight power again if the new
    // value came after it opened.
    if (auto* windows = UIComponent::InstanceOrNone()) windows->UpdateUI("UIRoleStarUp");
}

void RoleClassChange_Show::Run(std::string, std::int64_t) {
    if (auto* view = View()) view->RefreshByClass();
}

void RoleGradeChange_ShowGrade::Run(std::string) {
    if (auto* view = View()) view->RefreshByGrade();
}

void RoleSkillChange_Update::Run(std::string) {
    if (auto* view = View()) view->OnSkillsChanged();
}

}  // namespace Hotfix
