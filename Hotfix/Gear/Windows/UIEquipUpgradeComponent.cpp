/*
 * Drives the panel for raising the level of a piece, showing steps ahead of the server. OnStep
 * raises targetLevel on the client alone after checking the level cap and the cost, and OnEnd
 * sends the level reached. Costs, attributes and buttons are drawn for targetLevel, not for the
 * level in the bag. RefreshUI lets targetLevel only rise to the level of the piece, so a failed
 * request has to reset it explicitly. The piece is looked up by its sid at each use because it may
 * be removed meanwhile.
 */
#include "Hotfix/Gear/Windows/UIEquipUpgradeComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {

void UIEquipUpgradeComponent::Awake() {
    Say({{"upgradeBtnText", LanguageKey::INTENSIFY},
         {"starBtnText", LanguageKey::EQUIP_STAR_BTN},
         {"starHintText", LanguageKey::EQUIP_CURRENT_MAX_LEVEL},
         {"maxLevelText", LanguageKey::EQUIP_MAX_LEVEL}});
    mUI().BtnComponent().AddClick(*upgradeBtn, nullptr);  // for the pressed look only
    press = &CreateSubUI(*upgradeBtn).AddUIComponent<LongPressComponent>();
    press->RegisterEvent([this](UI&) { OnStep(); }, [this](UI&) { OnEnd(); });
    OnClick(*starBtn, [this] { OnStar(); });
    costs->OnCellRender = [this](UICostItemComponent& cell, int index) {
        // Reads the cost of the same level that RefreshUI used for the number of cells, so index
        // is in range.
        const auto& cost = LevelUpCost(targetLevel)[index];
        cell.ShowByItem(At(cost, 0), At(cost, 1), Owned(At(cost, 0)));
    };
}

EquipData* UIEquipUpgradeComponent::Equip() const { return EquipComponent::Instance().Get(equipSid); }

void UIEquipUpgradeComponent::Show(const std::string& newEquipSid, const std::string& newRoleSid) {
    equipSid = newEquipSid;
    roleSid = newRoleSid;
    // RefreshUI raises this to the level of the piece, so no steps from the piece shown before are
    // left.
    targetLevel = 0;
    RefreshUI();
}

// Returns the cost of going from this level to the next: at 5, the price of reaching 6. Needs a
// piece that still exists.
const RowList& UIEquipUpgradeComponent::LevelUpCost(int level) const {
    // A static list lets the method return a reference even if the level has no row.
    static const RowList none;
    const equip_level* const row =
        EquipHelper::GetEquipLevelInfo(Equip()->EquipProto->equip_strengthen, level);
    return row ? row->item_cost : none;
}

std::int64_t UIEquipUpgradeComponent::Owned(int tid) const {
    // Steps already shown but not yet paid on the server are passed as the range from the level of
    // the piece to targetLevel. With the piece at 3 and targetLevel at 5, that range is 3 to 5.
    return GameResHelper::GetItemNumAfter(tid, Equip()->Level, targetLevel,
                                          [this](int level) -> const RowList& { return LevelUpCost(level); });
}

void UIEquipUpgradeComponent::OnStep() {
    EquipData* const equip = Equip();
    // MaxLevel is the cap of the current star. A long press is ended here, or it would go on
    // stepping at the cap.
    if (!equip || targetLevel >= equip->MaxLevel) return press->ForceEndPress();
    const std::string lacking =
        GameResHelper::GetItemsNotEnoughMsg(LevelUpCost(targetLevel), [this](int tid) { return Owned(tid); });
    if (!lacking.empty()) {
        ShowSystemTips(lacking);
        return press->ForceEndPress();
    }
    // The cost was checked for the old targetLevel, so the step comes after it. ShowGains relies
    // on the new value, as it compares targetLevel with the level before.
    ++targetLevel;
    ClickSound{SoundDefine::UI_EQUIP_UPGRADE}.Play();
    RefreshUI();
    ShowGains(*equip);
}

void UIEquipUpgradeComponent::OnEnd() {
    const EquipData* const equip = Equip();
    // A press that gained no level sends nothing. If the piece is at 10 and the press got to 14,
    // one request with 14 goes out.
    if (equip && targetLevel > equip->Level) SendUpgradeRequest(targetLevel).Forget();
}

Engine::Task<> UIEquipUpgradeComponent::SendUpgradeRequest(int level) {
    upgrade_equip_c2s request;
    request.set_equip_id(equipSid);
    request.set_role_id(roleSid);
    request.set_target_lv(level);
    const bool isDone = co_await Ask<upgrade_equip_s2c>(request) != nullptr;
    // Looked up only after the wait, since the piece may have been removed in the meantime.
    EquipData* const equip = Equip();
    if (!equip) co_return;
    // After a failure the shown steps are taken back. RefreshUI alone would keep the higher level.
    if (!isDone) targetLevel = equip->Level;
    RefreshUI();
    // Don't read the new level from the piece: its update may arrive after the reply.
    if (isDone && level == equip->MaxLevel && level < equip->MaxLevelAtMaxStar()) OnStar();
}

void UIEquipUpgradeComponent::ShowGains(const EquipData& equip) {
    UIEffectComponent::Replay(mUI(), upgradeEffect, UIEffectNameDefine::UI_EQUIP_UPGRADE, *lightParent);
    std::vector<FlyTipData> lines;
    for (const auto& row : equip.EquipProto->delta_attr) {
        const int key = At(row, 0);
        // The gain of the last step only: 112 at level 5 and 120 at level 6 give 8. Attributes
        // that didn't change get no line.
        const int gain = Arithmetic::Subtract(EquipHelper::GetBaseAttrValue(equip.Tid, key, targetLevel),
                                              EquipHelper::GetBaseAttrValue(equip.Tid, key, targetLevel - 1));
        if (gain != 0)
            lines.push_back({AttrHelper::GetAttrText(key, gain, gain > 0 ? "{0} +{1}" : "{0} {1}")});
    }
    if (!lines.empty()) flyTips->ShowMsgList(lines);
}

void UIEquipUpgradeComponent::RefreshUI() {
    EquipData* const equip = Equip();
    if (!equip) return;
    // After Show, a targetLevel of 0 becomes the level of the piece, say 7. If the bag changes
    // while the player has stepped to 9, the 9 stays.
    targetLevel = std::max(targetLevel, equip->Level);
    // With a cap of 20 and a top level of 60, level 12 shows the cost and the upgrade button, and
    // level 20 shows the star button and its hint. At 60, where the cap is 60 too, only the text
    // for the top level is left.
    const bool isAtCap = targetLevel >= equip->MaxLevel;
    const bool isAtTop = targetLevel >= equip->MaxLevelAtMaxStar();
    costParent->SetActive(!isAtCap);
    upgradeBtn->SetActive(!isAtCap);
    starBtn->SetActive(isAtCap && !isAtTop);
    starHintText->Owner().SetActive(isAtCap && !isAtTop);
    maxLevelText->Owner().SetActive(isAtTop);

    const auto level = [equip](int value) {
        return LanguageHelper::Get(LanguageKey::EQUIP_LEVEL_TEXT,
                                   TextHelper::GetTextWithDivision(value, equip->MaxLevel));
    };
    std::vector<std::string> now{level(targetLevel)}, next{level(Arithmetic::Add(targetLevel, 1))};
    for (const auto& row : equip->EquipProto->delta_attr) {
        const int key = At(row, 0);
        const int value = EquipHelper::GetBaseAttrValue(equip->Tid, key, targetLevel);
        const int later = isAtCap ? 0 : EquipHelper::GetBaseAttrValue(equip->Tid, key, targetLevel + 1);
        // An attribute that is 0 now but not at the next level keeps its line. Skipping it in both
        // lists at once keeps the two columns aligned.
        if (value == 0 && later == 0) continue;
        now.push_back(AttrHelper::GetAttrText(key, value, "{0} {1}"));
        next.push_back(AttrHelper::GetStringValue(key, later));
    }
    curAttrs->ShowTexts(now);
    nextAttrs->ShowTexts(isAtCap ? std::vector<std::string>() : next);
    // At the cap no cells are drawn, so the renderer isn't asked for the cost of a level beyond
    // it.
    costs->RefreshGroup(isAtCap ? 0 : static_cast<int>(LevelUpCost(targetLevel).size()));
    RedDotComponent::On(mUI()).SetRedDotActive(*starBtn, EquipHelper::IsCanUpgradeStar(*equip));
}

}  // namespace Hotfix
