/*
 * Shows the player's belongings as a scrolling list under five tabs. A table holds what differs
 * between the tabs: title, source of the ids, drawing and click. The rest of the code picks a row
 * of it by tabIndex. The list stores ids instead of records and looks the record up for each
 * drawing or click. Changes of items, tabs or arguments all end in RefreshList, which refills the
 * list after a short wait.
 */
#include "Hotfix/Bag/Windows/UIBagComponent.h"

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// One row of the table of tabs. The members are plain function pointers, so only functions and
// lambdas without captures fit.
struct UIBagComponent::Tab {
    int title;
    std::vector<std::string> (*sids)();
    void (*show)(UIBagItemComponent& cell, const std::string& sid);
    void (*open)(const std::string& sid);
};

namespace {

// These functions give the templates below a uniform way to find a record by id, as each can be
// passed as a template argument. Their callers must expect null.
ItemData* ItemOf(const std::string& sid) { return ItemComponent::Instance().GetByItemSid(sid); }
ItemData* ChipOf(const std::string& sid) { return ItemComponent::Instance().GetByChipSid(sid); }
EquipData* EquipOf(const std::string& sid) { return EquipComponent::Instance().Get(sid); }
ArtifactData* ArtifactOf(const std::string& sid) { return ArtifactComponent::Instance().Get(sid); }
SummonerData* SummonerOf(const std::string& sid) { return SummonerComponent::Instance().Get(sid); }

// A push may have removed a record that is still in the list.
template <auto find>
void ShowRecord(UIBagItemComponent& cell, const std::string& sid) {
    // The type of the record selects the overload of Show in the cell.
    if (const auto* record = find(sid)) cell.Show(*record);
}

// Serves the tabs with items and fragments. A click on a stack that no longer exists does nothing.
template <auto find>
void ShowStackInfo(const std::string& sid) {
    if (const ItemData* const stack = find(sid))
        UIComponent::Instance().Show("UIItemInfo", stack->Tid, stack->Sid);
}

template <GearPiece::Kind kind>
void ShowGearInfo(const std::string& sid) {
    if (const auto piece = GearPiece::Find(kind, sid)) UIGearInfoComponent::Open(*piece);
}

}  // namespace

const UIBagComponent::Tab& UIBagComponent::TabAt(int index) {
    // The position of a row is its tab index, on which other code relies: the red dot is attached
    // to index 2, the icons are numbered by it, and OnHide2Show returns to index 0. A new tab also
    // needs a larger tabCount.
    static constexpr Tab tabs[] = {
        {LanguageKey::BAG_TITLE_ITEM, [] { return ItemComponent::Instance().GetBagItems(); },
         ShowRecord<ItemOf>, ShowStackInfo<ItemOf>},
        {LanguageKey::BAG_TITLE_EQUIP, [] { return EquipComponent::Instance().GetBagEquips(); },
         ShowRecord<EquipOf>, ShowGearInfo<GearPiece::Kind::Equip>},
        {LanguageKey::BAG_TITLE_FRAGMENT, [] { return ItemComponent::Instance().GetBagChips(); },
         ShowRecord<ChipOf>, ShowStackInfo<ChipOf>},
        {LanguageKey::BAG_TITLE_ARTIFACT, [] { return ArtifactComponent::Instance().GetBagArtifacts(); },
         ShowRecord<ArtifactOf>, ShowGearInfo<GearPiece::Kind::Artifact>},
        {LanguageKey::BAG_TITLE_JEWELRY, [] { return SummonerComponent::Instance().GetSummonersInBag(); },
         ShowRecord<SummonerOf>, ShowGearInfo<GearPiece::Kind::Summoner>},
    };
    // The index may come from the arguments of the window. Here -1 leads to the first tab and 7 to
    // the last one, index 4.
    return tabs[std::clamp(index, 0, tabCount - 1)];
}

void UIBagComponent::Awake() {
    loopList->OnCellRender = [this](UIBagItemComponent& cell, const std::string& sid) {
        // The tab is looked up when a cell is drawn, so these callbacks are set once and work for
        // all tabs.
        TabAt(tabIndex).show(cell, sid);
    };
    loopList->OnCellClick = [this](UIBagItemComponent&, SceneObject&, const std::string& sid) {
        TabAt(tabIndex).open(sid);
    };
    tabBar = &CreateGroupList<UITabItemComponent>(mUI(), *tabBarObject, *tabItem);
    tabBar->OnCellInit = [this](UITabItemComponent& tab, int index) {
        // The names of the icons count from 1: index 0 uses "tab_icon_1" and "tab_icon_1_select".
        const std::string icon = "tab_icon_" + std::to_string(index + 1);
        tab.SetDefaultIcon(mUI().AtlasComponent().GetBagSprite(icon));
        tab.SetSelectIcon(mUI().AtlasComponent().GetBagSprite(icon + "_select"));
    };
    tabBar->OnCellRender = [this](UITabItemComponent& tab, int index) { tab.Show(index == tabIndex); };
    tabBar->OnCellClick = [this](UITabItemComponent&, SceneObject&, int index) {
        if (index != tabIndex) SelectTab(index);
    };
}

void UIBagComponent::OnAsyncLoad(int step) {
    if (step == 1) {
        // The quick bar may show an open bag again.
        if (!frame) frame = &CreateSubUI("UIWindowBg", windowBg.Get()).AddUIComponent<UIWindowBgComponent>();
        frame->SetWindow({}, windowBg->transform.Size());
    } else if (step == 2) {
        // Must come before the next line, which needs the cell of the tab with fragments to exist.
        tabBar->RefreshGroup(tabCount);
        RedDotComponent::On(mUI()).Regist(RedDotDefine::TYPE_BAG, *tabBar->Get(2)->mUI().RootObject);
    } else {
        RefreshList(From::Top).Forget();
    }
}

// Fits the frame if the size of the screen changes.
void UIBagComponent::Update() {
    // There is no frame until the first loading step has run.
    if (frame) frame->SetWindow({}, windowBg->transform.Size());
}

void UIBagComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshList(From::Top).Forget(); });
}

void UIBagComponent::SelectTab(int index) {
    // Set first, because both the highlight of the tabs and the refilled list depend on it.
    tabIndex = index;
    tabBar->RefreshGroup(tabCount);
    RefreshList(From::Top).Forget();
}

// Waits for a frame, as several changes may arrive together.
Engine::Task<> UIBagComponent::RefreshList(From from) {
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS, Lifetime());
    // The window may have been hidden during the wait. OnHide has then emptied the list, which
    // must not be filled again.
    if (!mUI().IsActive()) co_return;
    // The tab is read only after the wait. If the player switches from tab 1 to 3 within it, the
    // earlier call already shows tab 3 as well.
    std::vector<std::string> sids = TabAt(tabIndex).sids();
    // Has to be read before the ids are moved into the list.
    const bool isEmpty = sids.empty();
    titleText->SetText(LanguageHelper::Get(TabAt(tabIndex).title));
    loopList->ObjectsToFill(std::move(sids), from == From::Top ? 0 : firstVisible);
    // The tip is created when a list is empty for the first time. Later it is only switched on and
    // off.
    if (!emptyTip && isEmpty)
        emptyTip = &CreateSubUI("UIEmptyListTip", emptyParent.Get()).AddUIComponent<UIEmptyTipComponent>();
    if (emptyTip) emptyTip->SetActive(isEmpty);
}

void UIBagComponent::OnHide() {
    // The position must be saved before the list is emptied.
    firstVisible = loopList->GetFirstIndex();
    loopList->RemoveAll();
}

void UIBagComponent::OnHide2Show() {
    // Only the first tab gets its scroll position back. From any other tab the window returns to
    // the first one, at the top, as the saved position belongs to a different list.
    if (tabIndex == 0) {
        RefreshList(From::LastPosition).Forget();
    } else {
        SelectTab(0);
    }
}

}  // namespace Hotfix
