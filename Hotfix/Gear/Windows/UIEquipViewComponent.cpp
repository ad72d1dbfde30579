/*
 * Runs two windows that lead to each other: one with the tabs for levels and enchanting, and one
 * that raises the star of a piece. They hand over the sids of the piece and the hero as window
 * data, and each closes itself before it opens the other. Both listen to bag changes, refresh on
 * them and close if the piece is gone. Leaving the first goes through Leave, which protects rolled
 * attributes that aren't saved. The second uses isUpgraded to freeze its display from the request
 * until it goes back.
 */
#include "Hotfix/Gear/Windows/UIEquipViewComponent.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

void UIEquipViewComponent::Awake() {
    Say({{"titleText", LanguageKey::EQUIPMENT},
         {"tabUpText", LanguageKey::INTENSIFY},
         {"tabEnchantText", LanguageKey::ENCHANT}});
    OnClick("backBtn", [this] { Leave(); });
    OnClick(
        "blackBtn", [this] { Leave(); }, Press::Plain);
    OnClick("tab_upgrade", [this] { SelectTab(Tab::Upgrade); });
    OnClick("tab_enchant", [this] {
        const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
        // The tab stays shut until the piece meets the condition for enchanting. The hint names
        // the required star from the constants.
        if (equip && EquipHelper::CanEnchant(*equip)) return SelectTab(Tab::Enchant);
        ShowSystemTips(LanguageKey::ENCHANTMENT_OPEN_STAR,
                       ConstHelper::GetConst(ConstProtoDefine::EQUIP_STAR_OPEN));
    });
    // The upgrade panel calls this at the level cap. The sids are captured by value, so opening
    // the star window doesn't depend on this one, which is closed by then.
    upgrade->OnStar = [this] {
        Leave(
            [equip = equipSid, role = roleSid] { UIComponent::Instance().Show("UIEquipStar", equip, role); });
    };
}

void UIEquipViewComponent::OnShow(const WindowData& data) {
    equipSid = data.Get<std::string>(0);
    roleSid = data.Get<std::string>(1);
    // Refresh updates both panels, whichever is visible, and SelectTab passes the sids only to the
    // selected one. Without this call the enchant panel would still hold the piece shown before.
    enchant->Show(equipSid, roleSid);
    SelectTab(Tab::Upgrade);
    Refresh();
}

void UIEquipViewComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { Refresh(); });
}

// The hero's window shows the gains as soon as it is visible.
void UIEquipViewComponent::OnHide() { UIEventComponent::Instance().Invoke(EventIdType::ROLE_EQUIP_CHANGE); }

void UIEquipViewComponent::SelectTab(Tab tab) {
    const bool isUpgrade = tab == Tab::Upgrade;
    upgradeSelect->SetActive(isUpgrade);
    enchantSelect->SetActive(!isUpgrade);
    upgrade->mUI().SetActive(isUpgrade);
    enchant->mUI().SetActive(!isUpgrade);
    if (isUpgrade) {
        // Show rather than RefreshUI: it drops steps not yet requested, so the panel starts at the
        // level of the piece.
        upgrade->Show(equipSid, roleSid);
    } else {
        enchant->Show(equipSid, roleSid);
    }
}

void UIEquipViewComponent::Refresh() {
    const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
    // The piece can vanish while the window is open. Close is called directly, without Leave's
    // question, as there is nothing left to save attributes to.
    if (!equip) return Close();
    icon->ShowEquipData(equip->Tid, equip->Level);
    nameText->SetText(ItemHelper::GetItemName(equip->Tid));
    upgrade->RefreshUI();
    enchant->RefreshUI();
}

void UIEquipViewComponent::Leave(Callback<void()> then) {
    // May run at once or after the player's answer, so it keeps its own copy of then and a Ref to
    // the window. Close comes first so that a window opened by then follows it.
    const auto leave = [self = Ref(this), then] {
        if (!self) return;
        self->Close();
        then();
    };
    // HasUnsaved covers the enchant panel even if the other tab is selected, because switching
    // tabs keeps the rolled attributes.
    if (!enchant->HasUnsaved()) return leave();
    AskPlayer(LanguageHelper::Get(LanguageKey::ENCHANT_CLOSE_PROMPT), leave);
}

// The next star

void UIEquipStarComponent::Awake() {
    Say({{"titleText", LanguageKey::EQUIP_STAR_TITLE}, {"starBtnText", LanguageKey::EQUIP_STAR_BTN}});
    // RefreshUI fills the group only after it has found the piece and its star row, which this
    // renderer uses without a check.
    costs->OnCellRender = [this](UICostItemComponent& cell, int index) {
        const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
        const auto& cost = EquipHelper::GetEquipStarProto(equip->Tid)->equip_star_cost[index];
        cell.ShowByItem(At(cost, 0), At(cost, 1));
    };
    OnClick("backBtn", [this] { GoBack(); });
    OnClick(
        "blackBtn", [this] { GoBack(); }, Press::Plain);
    OnClick("starBtn", [this] { UpgradeStar().Forget(); });
}

void UIEquipStarComponent::OnShow(const WindowData& data) {
    equipSid = data.Get<std::string>(0);
    roleSid = data.Get<std::string>(1);
    RefreshUI();
}

void UIEquipStarComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshUI(); });
}

void UIEquipStarComponent::RefreshUI() {
    const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
    if (!equip) return Close();
    // After the request the bag may already hold the new star. Refreshing then would show the star
    // after it, or go back at the last star, in the middle of the animation.
    if (isUpgraded) return;
    const auto* const star = EquipHelper::GetEquipStarProto(equip->Tid);
    // Each star is a separate config row, linked by next_id. A missing star row or next row means
    // that there is nothing to raise.
    const equip_proto* const later = star ? EquipHelper::GetEquipProto(star->next_id) : nullptr;
    if (!later) return GoBack();  // it has all stars
    current->ShowEquipData(equip->Tid, equip->Level);
    // The level is kept when the star rises, so both icons show the same one.
    next->ShowEquipData(later->Id, equip->Level);
    curLimit->SetText(LanguageHelper::Get(LanguageKey::EQUIP_LEVEL_UP, equip->MaxLevel));
    nextLimit->SetText(LanguageHelper::Get(LanguageKey::EQUIP_LEVEL_UP, later->strengthen_level_max));
    std::vector<std::string> now, gains;
    const auto& own = equip->EquipProto->delta_attr;
    // Uses the longer of the two lists, so an attribute that only the next star has still gets a
    // line. With 2 rows now and 3 later, the 3 are used; if they are equal, the piece's own.
    for (const auto& row : own.size() < later->delta_attr.size() ? later->delta_attr : own) {
        const int key = At(row, 0);
        const int value = EquipHelper::GetBaseAttrValue(equip->Tid, key, equip->Level);
        // The full value at the next star, not the difference: with 100 now and 130 later, 130 is
        // shown.
        const int gain = EquipHelper::GetBaseAttrValue(later->Id, key, equip->Level);
        if (value == 0 && gain == 0) continue;
        now.push_back(AttrHelper::GetAttrText(key, value, "{0} {1}"));
        gains.push_back(AttrHelper::GetStringValue(key, gain));
    }
    curAttrs->ShowTexts(now);
    nextAttrs->ShowTexts(gains);
    costs->RefreshGroup(static_cast<int>(star->equip_star_cost.size()));
}

Engine::Task<> UIEquipStarComponent::UpgradeStar() {
    const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
    if (!equip || !CanPay(EquipHelper::GetEquipStarProto(equip->Tid)->equip_star_cost)) co_return;
    upgrade_star_equip_c2s request;
    request.set_equip_id(equipSid);
    request.set_role_id(roleSid);
    isUpgraded = true;  // the update with the new star may arrive before the reply
    if (!co_await Ask<upgrade_star_equip_s2c>(request)) {
        // Must be reset before RefreshUI, which would otherwise return early and leave the window
        // frozen.
        isUpgraded = false;
        co_return RefreshUI();
    }
    ClickSound{SoundDefine::UI_EQUIP_UPGRADE}.Play();
    UIEventComponent::Instance().Invoke(EventIdType::ROLE_EQUIP_CHANGE);
    // The window stays open during the animation, so the button is blocked to keep a second
    // request from being sent.
    starBtn->SetInteractable(false);
    PlayUpgradeAnimation();
    constexpr int animationTime = 1980;  // in milliseconds
    // The wait keeps the window open until the animation has been seen. Only then does GoBack show
    // the level window again with the new star.
    co_await TimeHelper::Timer().WaitAsync(animationTime, Lifetime());
    GoBack();
}

// The old piece fades out, and the new one moves to the centre.
void UIEquipStarComponent::PlayUpgradeAnimation() {
    mUI().AddComponent<UIEffectComponent>().ShowEffect(UIEffectNameDefine::UI_EQUIP_STAR, *effectParent);
    Engine::TweenAlpha(current->mUI().RootObject->GetOrAdd<Engine::OpacityGroup>(), 0, 0.5f);
    SceneObject& upgraded = *next->mUI().RootObject;
    // The delay of 0.65 is longer than the fade of 0.5, so the old piece is gone before the new
    // one starts to move. The effect moves with the same delay and duration and so stays in step.
    Engine::TweenLocalPosition(upgraded, 0, 0, 0.5f).SetDelay(0.65f);
    Engine::TweenLocalPosition(*effectParent, 0, 0, 0.5f).SetDelay(0.65f);
}

void UIEquipStarComponent::GoBack() {
    // Copied before Close, so that Show doesn't read the fields of a window that has been closed.
    const std::string equip = equipSid, role = roleSid;
    Close();
    UIComponent::Instance().Show("UIEquipView", equip, role);
}

}  // namespace Hotfix
