/*
 * Shows the floors of the tower and, in a second window, the details of one floor. OnDataRequest
 * gets the tower's data, from which RefreshLoopList takes the floors and the next one to fight. A
 * tap on a floor that isn't passed opens the second window, even if the floor is locked; a passed
 * one only gives a tip. From there, Enter checks the unlock state and the tickets, and the team
 * window's callback sends the battle request.
 */
#include "Hotfix/Modes/Windows/UITowerMainComponent.h"

#include "Engine/Ui/Image.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

constexpr int Tower = LevelDefine::LEVEL_TYPE_TOWER;

}  // namespace

// A floor

void UITowerLevelItemComponent::Show(int level) {
    const bool isOpen = LevelHelper::IsLevelUnlock(level, Tower);
    const bool isNext = isOpen && !TowerManagerComponent::Instance().IsPassLevel(level);
    lock->SetActive(!isOpen);
    fightIcon->SetActive(isNext);
    effectNode->SetActive(isNext);
    // Passed and locked floors both get the faint background; only the next floor has it at full
    // strength.
    textBg->SetColor({1, 1, 1, isNext ? 1 : 0.2f});
    // The exchange sets the flag as it reads it, so a cell loads the effect once at most, when it
    // first shows the next floor. If the cell is reused for another floor, the inactive effectNode
    // hides the effect.
    if (isNext && !std::exchange(isLoadEffect, true)) {
        mUI().AddComponent<UIEffectComponent>().ShowEffect("UI_effect_patajiesuo", *effectNode,
                                                           UIEffectComponent::Placed::AsItsTemplate);
    }
    nameText->SetText(LevelHelper::GetLevelName(level, Tower));
    iconTexture->SetTexture(mUI().AssetComponent()->GetTexture(
        "uitexture_tower", ConfigComponent::GetOrEmpty<tower_level_proto>(level).c_icon));
}

void UITowerLevelItemComponent::PlayTween() { mUI().AnimatorComponent().Play("UIShow"); }

// The tower

void UITowerMainComponent::Awake() {
    tickets = &CreateSubUI("UITicketGroup", ticketNode.Get()).AddUIComponent<UITicketGroupComponent>();
    list->OnCellRender = [](UITowerLevelItemComponent& cell, int level) { cell.Show(level); };
    list->OnCellClick = [](UITowerLevelItemComponent&, SceneObject&, int level) {
        if (TowerManagerComponent::Instance().IsPassLevel(level))
            return ShowSystemTips(LanguageKey::LEVEL_PASS_TIPS);
        UIComponent::Instance().Show("UITowerSingleBossInfo", level);
    };
}

Engine::Task<> UITowerMainComponent::OnDataRequest() {
    auto& tower = TowerManagerComponent::Instance();
    // The data may be there already, because the list of level types sends the same request for an
    // open tower.
    if (!tower.Inited()) co_await tower.SendGetLevelDataRequest();
}

void UITowerMainComponent::OnAsyncLoad(int) {
    tickets->Show(Tower);
    RefreshLoopList();
    // Only after loading: a return from another window refreshes the list without this animation.
    list->ForeachForAll([](UITowerLevelItemComponent& cell) { cell.PlayTween(); });
}

void UITowerMainComponent::AddListener() {
    Listen(EventIdType::PLAYER_LEVEL_TIMES_CHANGE, [this](int levelType, std::int64_t) {
        if (levelType == Tower) tickets->Show(Tower);
    });
}

// Lists the highest floor first, and scrolls until the next floor is at the lower edge.
void UITowerMainComponent::RefreshLoopList() {
    auto& tower = TowerManagerComponent::Instance();
    std::vector<int> levels = tower.GenerateTowerShowList();
    const auto next = std::ranges::find(levels, tower.NextLevel());
    // Taken before the reversal, so it counts the floors below the next one. With floors 1 to 5
    // and 3 as the next, it is 2, and the list then becomes 5, 4, 3, 2, 1. If the next floor isn't
    // listed, it is 0.
    const int offset = next == levels.end() ? 0 : static_cast<int>(next - levels.begin());
    std::ranges::reverse(levels);
    // Reverse mode is on only while the list is filled, so that the offset counts from the lower
    // end.
    list->SetReverse(true);
    list->ObjectsToFill(std::move(levels), offset);
    list->SetReverse(false);
}

// One floor

void UITowerSingleBossInfoComponent::Awake() {
    Say({{"enterText", LanguageKey::ENTER}, {"rewardText", LanguageKey::REWARD}});
    gray = &mUI().AddComponent<UIGrayComponent>();
    OnClick("closeBtn", [this] { Close(); });
    OnClick(*enterBtn, [this] { Enter(); });
}

void UITowerSingleBossInfoComponent::OnShow(const WindowData& data) {
    curLevel = data.Get<int>(0);
    const auto& level = ConfigComponent::GetOrEmpty<tower_level_proto>(curLevel);
    // Grey is only a look here: the button still reacts, and Enter then says why the floor is
    // locked. Missing tickets don't turn it grey.
    gray->SetAllGray(*enterBtn, !LevelHelper::IsLevelUnlock(curLevel, Tower));
    titleText->SetText(LevelHelper::GetLevelName(curLevel, Tower));
    fightText->SetText(std::to_string(level.c_power));
    LevelPreview::Show(level, *heads, *rewards);
}

// Checks the lock first, so a player without tickets still learns why a locked floor is closed.
void UITowerSingleBossInfoComponent::Enter() const {
    if (!LevelHelper::IsLevelUnlock(curLevel, Tower))
        return ShowSystemTips(LevelHelper::GetUnlockLevelMessage(curLevel, Tower));
    if (!LevelManagerComponent::Instance().IsEnoughToEnterLevel(Tower))
        return ShowSystemTips(LanguageKey::NOT_ENOUGH_TIMES);
    // The floor's window is hidden only in the callback, so it stays until the team is settled.
    // The level is copied, so the callback needs nothing from this component after hiding it.
    TeamHelper::OpenRoleTeamUI(Tower, [level = curLevel] {
        UIComponent::Instance().Hide("UITowerSingleBossInfo");
        LevelManagerComponent::Instance().SendBattleRequest(level, Tower).Forget();
    });
}

void UITowerGoldItemComponent::Show(int tid, const std::string& num) {
    const item_proto* const item = ItemHelper::GetItem(tid);
    // Without an icon part or a known item, only the amount is shown.
    if (icon && item) icon->SetSprite(mUI().AtlasComponent().GetItemSprite(item->c_res_name));
    text->SetText(num);
}

}  // namespace Hotfix
