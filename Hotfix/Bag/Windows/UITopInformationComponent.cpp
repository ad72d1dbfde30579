/*
 * Shows how much the player has of the currencies that suit the current window.
 * OnUpdateSiblingIndex() stores the window's name, ShowItems() picks the list for it, and
 * RefreshItemsInfo() redraws the cells, which fetch their amounts anew. Lists given to
 * RefreshItems() are kept by window and take precedence over the built-in ones.
 */
#include "Hotfix/Bag/Windows/UITopInformationComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Res/AtlasComponent.h"

namespace Hotfix {
namespace {

std::vector<int> CurrenciesOf(std::string_view window) {
    using Currency = CurrencyDefine;
    if (window == "UIRoleView") return {Currency::RoleExp, Currency::Gold};
    if (window == "UIRoleGradeUpgrade") return {Currency::RoleGrade, Currency::Gold};
    if (window == "UILevelChoose") return {Currency::Gold, Currency::RoleExp};
    if (window == "UITurntableDraw")
        return {Currency::TURNTABLEDRAW_NORMAL_TICKET, Currency::TURNTABLEDRAW_HIGH_TICKET};
    if (window == "UIPrizeDraw")
        return {Currency::Diamond, Currency::Gold, Currency::LotteryNormal, Currency::LotterySupreme};
    return {Currency::Diamond, Currency::Gold};
}

}  // namespace

void UITopBarItemComponent::Awake() {
    // The callback is read at the click, so it can be set after Awake(), but the button appears
    // only with the next Show().
    OnClick("addBtn", [this] { OnAddClick(); });
}

void UITopBarItemComponent::Show(int tid) {
    addBtn->SetActive(static_cast<bool>(OnAddClick));  // useless without a callback
    numText->SetText(NumHelper::GetNumStrWithKM(GameResHelper::GetItemNum(tid)));
    // Without a config row, the icon keeps its previous sprite.
    if (const auto* item = ConfigComponent::Get<item_proto>(tid)) {
        icon->SetSprite(mUI().AtlasComponent().GetItemSprite(item->c_res_name));
    }
}

void UITopInformationComponent::Awake() {
    cells->OnCellRender = [this](UITopBarItemComponent& cell, int index) {
        cell.Show(itemList[static_cast<std::size_t>(index)]);
    };
    // Until a window's name arrives, this shows Diamond and Gold.
    ShowItems();
}

void UITopInformationComponent::OnUpdateSiblingIndex(std::string_view, std::string_view host) {
    // The same window keeps its list, so only the amounts are redrawn.
    if (curUIName == host) return RefreshItemsInfo();
    curUIName = host;
    ShowItems();
}

void UITopInformationComponent::ShowItems() {
    const auto own = ownItems.find(curUIName);
    itemList = own == ownItems.end() ? CurrenciesOf(curUIName) : own->second;
    RefreshItemsInfo();
}

void UITopInformationComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshItemsInfo(); });
}

void UITopInformationComponent::RefreshItems(const std::string& host, std::vector<int> items) {
    ownItems[host] = std::move(items);
    // A list for another window just waits until that window is the current one.
    if (host == curUIName) ShowItems();
}

SceneObject* UITopInformationComponent::GetIconPosByTid(int tid) const {
    const auto item = std::ranges::find(itemList, tid);
    // Cells have the order of the list: with {Diamond, Gold}, Gold leads to cell 1.
    return item == itemList.end() ? nullptr : &cells->Get(static_cast<int>(item - itemList.begin()))->Icon();
}

}  // namespace Hotfix
