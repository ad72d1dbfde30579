/*
 * Shows the resource levels of one type at a time, with a tab for each type and the tickets of the
 * chosen one. Loading, the tabs, the ticket event and the return from another window all lead to
 * ShowTarTab. It sets curTabId at once, but listType only when the ticket data is there and the
 * list can be filled; until then the two differ, and the event or the return completes the change.
 * A tapped cell checks tickets and unlock state, then opens the team window, whose callback sends
 * the battle request.
 */
#include "Hotfix/Modes/Windows/UILevelResComponent.h"

#include "Engine/Ui/Image.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/LevelResComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

// Ties a level type to its background picture and to the LevelResComponent method that lists its
// levels.
struct Tab {
    int levelType;
    std::string_view picture;
    std::vector<int> (LevelResComponent::*levels)() const;
};
// The order must follow the values of the level types: OnAsyncLoad subtracts LEVEL_TYPE_RES_GOLD
// from a type to get its tab index, so gold is 0 and the others have to come after it without
// gaps.
constexpr Tab resourceTabs[] = {
    {LevelDefine::LEVEL_TYPE_RES_GOLD, "gold_coin_bg", &LevelResComponent::GenerateGoldLevelShowList},
    {LevelDefine::LEVEL_TYPE_RES_EXP, "role_experience_bg", &LevelResComponent::GenerateExpLevelShowList},
    {LevelDefine::LEVEL_TYPE_RES_FRAGMENT, "role_fragment_bg",
     &LevelResComponent::GenerateFragmentLevelShowList},
};

}  // namespace

// A level

void UILevelResItemComponent::Awake() {
    gray = &mUI().AddComponent<UIGrayComponent>();
    items->SetScale(0.507f, 0.507f);
    OnClick("enterBtn", [this] { Enter(); });
}

// Keeps isUnLock and isCountEnough for Enter, so a tap is judged by the state at the last
// rendering. After a change of tickets the cell must therefore be rendered again, which
// RefreshTickets does.
void UILevelResItemComponent::Show(int levelId, int levelType, bool isNew) {
    curLevel = levelId;
    curLevelType = levelType;
    isUnLock = LevelHelper::IsLevelUnlock(levelId, levelType);
    isCountEnough = LevelManagerComponent::Instance().IsEnoughToEnterLevel(levelType);
    fightText->SetText(std::to_string(LevelHelper::GetLevelPower(levelId, levelType)));
    icon->SetSprite(mUI().AtlasComponent().GetResLevelSprite(LevelHelper::GetLevelIcon(levelId, levelType)));
    newIcon->SetActive(isNew);
    lightNode->SetActive(isNew);

    const auto rewards = LootHelper::GetLootRewardInfos(LevelHelper::GetLevelPassReward(levelId, levelType));
    // Captures the local rewards by reference, so the callback must not outlive this call. It is
    // cleared as soon as RefreshGroup has used it.
    items->OnCellRender = [&](UIPropItemComponent& cell, int index) {
        cell.Show(rewards[static_cast<std::size_t>(index)].tid(), 0);
    };
    items->RefreshGroup(static_cast<int>(rewards.size()));
    items->OnCellRender = nullptr;

    const bool canEnter = isUnLock && isCountEnough;
    gray->SetAllGray(*bg, !canEnter);
    enterText->SetText(canEnter ? LanguageHelper::Get(LanguageKey::ENTER)
                                : LanguageHelper::Get(LanguageKey::LEVEL) +
                                      std::to_string(LevelHelper::GetCanEnterLevel(levelId, levelType)));
}

void UILevelResItemComponent::Enter() const {
    if (!isCountEnough) return ShowSystemTips(LanguageKey::NOT_ENOUGH_TIMES);
    if (!isUnLock) return ShowSystemTips(LevelHelper::GetUnlockLevelMessage(curLevel, curLevelType));
    // Copies the level and its type, because the cell may show another level by the time the
    // callback runs.
    TeamHelper::OpenRoleTeamUI(curLevelType, [level = curLevel, type = curLevelType] {
        LevelManagerComponent::Instance().SendBattleRequest(level, type).Forget();
    });
}

// All of them

void UILevelResComponent::Awake() {
    Say({{"titleText", LanguageKey::RES_MODEL_NAME}});
    tickets = &CreateSubUI("UITicketSingleLineGroup", ticketNode.Get())
                   .AddUIComponent<UITicketSingleLineGroupComponent>();
    tickets->SetAnchor(UITicketSingleLineGroupComponent::Side::Right);
    // Reads listType and newLevel at the time of rendering, so ShowTarTab sets both before it
    // fills the list.
    list->OnCellRender = [this](UILevelResItemComponent& cell, int levelId) {
        cell.Show(levelId, listType, levelId == newLevel);
    };
    tabs->OnTabInitCallback = [](int index, UITabItemComponent& tab) {
        tab.ShowTab(LevelHelper::GetLevelTitleByType(resourceTabs[index].levelType));
    };
}

void UILevelResComponent::OnShow(const WindowData& data) {
    // Gold is the default if the window is opened without a type, and also replaces a type that
    // isn't a resource and so has no tab here.
    const int wanted = data.Get<int>(0, LevelDefine::LEVEL_TYPE_RES_GOLD);
    curTabId = LevelDefine::IsResource(wanted) ? wanted : int{LevelDefine::LEVEL_TYPE_RES_GOLD};
}

void UILevelResComponent::OnAsyncLoad(int) {
    const auto select = [this](bool isSelected, int index, UITabItemComponent&) {
        if (!isSelected) return;
        ShowTarTab(resourceTabs[index].levelType);
    };
    tabs->Init(std::size(resourceTabs), select, UITabComponent::Report::Changes,
               curTabId - LevelDefine::LEVEL_TYPE_RES_GOLD);
    // Called directly, so that the first list doesn't depend on Init calling select.
    ShowTarTab(curTabId);
}

void UILevelResComponent::OnHide2Show() {
    // The tickets may have arrived while another window covered this one.
    if (listType != curTabId) ShowTarTab(curTabId);
}

void UILevelResComponent::AddListener() {
    // Tickets of other types, like the tower's, also change while this window is open.
    Listen(EventIdType::PLAYER_LEVEL_TIMES_CHANGE, [this](int levelType, std::int64_t) {
        if (levelType != curTabId) return;
        // The data for the chosen tab has arrived, but the list still belongs to another type or
        // is empty, so it is filled from scratch. Otherwise only the counts have changed.
        if (levelType != listType) return ShowTarTab(levelType);
        RefreshTickets();
    });
    // A new day may have begun while another window covered this one.
    if (listType == curTabId) RefreshTickets();
}

void UILevelResComponent::RefreshTickets() {
    tickets->Show(listType);
    list->RefreshCells();  // without scrolling away from where the player is
}

void UILevelResComponent::ShowTarTab(int levelType) {
    curTabId = levelType;
    // Uses curTabId and not levelType: if the player changes tabs while a request is pending, the
    // check and the next request are about the tab chosen last.
    const auto isMissing = [this] { return !LevelManagerComponent::Instance().GetTicketDataByKey(curTabId); };
    if (isMissing()) {
        const auto load = [this](Lock lock) {
            return LevelResComponent::Instance().SendGetResDataRequest(curTabId, lock);
        };
        KeepFresh(isMissing, load).Forget();  // this is called again then
        return;
    }
    // Must come before tickets->Show below: if that adds tickets, the listener finds both types
    // equal and only refreshes the tickets, instead of calling this method again.
    listType = levelType;
    // The result is used without a check, so levelType must be one of resourceTabs.
    const Tab& tab = *std::ranges::find(resourceTabs, levelType, &Tab::levelType);
    const std::vector<int> levels = (LevelResComponent::Instance().*tab.levels)();
    resBg->SetTexture(mUI().AssetComponent()->GetTexture("uitexture_levelres", tab.picture));
    // The last unlocked level wins. For levels 11, 12 and 13 with 13 locked, newLevel becomes 12
    // and the list skips to index 1. If none is unlocked, it stays 0, which means no level.
    newLevel = 0;
    for (const int level : levels) {
        if (LevelHelper::IsLevelUnlock(level, levelType)) newLevel = level;
    }
    list->ObjectsToFill(levels);
    const auto newest = std::ranges::find(levels, newLevel);
    if (newest != levels.end()) list->SkipToCell(static_cast<int>(newest - levels.begin()));
    tickets->Show(levelType);  // on a new day, this adds tickets, and the levels are shown again
}

}  // namespace Hotfix
