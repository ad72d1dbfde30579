/*
 * Shows the given stacks in bag order and passes the chosen one to the callback. The list holds
 * them through Ref, which is tested before use because a stack can go while the window is open;
 * item changes drop such entries and update the empty tip.
 */
#include "Hotfix/Bag/Windows/UIItemSelectComponent.h"

#include "Hotfix/Bag/ItemSort.h"
#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

void UIItemSelectComponent::Awake() {
    emptyTip = &CreateSubUI("UIEmptyListTip", emptyParent.Get()).AddUIComponent<UIEmptyTipComponent>();
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::CHOICE_EMPTY));
    OnClick("backBtn", [this] { Close(); });
    loopList->OnCellRender = [this](UIPropItemComponent& cell, const Ref<ItemData>& item) {
        if (!item) return;
        cell.Show(item->Tid, item->Count);
        cell.onClick = [this, item](UIPropItemComponent&) {
            // Taken out before Close(), because OnHide() clears the callback.
            const Action choose = std::exchange(callback, nullptr);
            Close();
            // Tested again, since the stack may have gone after the cell was drawn.
            if (choose && item) choose(*item);
        };
    };
}

void UIItemSelectComponent::OnShow(const WindowData& data) {
    titleText->SetText(data.Get<std::string>(0, LanguageHelper::Get(LanguageKey::TITLE_ITEM_SELECT)));
    Items items = data.Get<Items>(1);
    callback = data.Get<Action>(2);
    SortHelper::Sort(items, SortHelper::SortItemInBag);
    loopList->ObjectsToFill({items.begin(), items.end()});
    emptyTip->SetActive(items.empty());
}

void UIItemSelectComponent::AddListener() {
    const auto follow = [this] {
        auto left = loopList->Items();
        std::erase_if(left, [](const Ref<ItemData>& item) { return !item; });
        emptyTip->SetActive(left.empty());
        loopList->RefreshCells(std::move(left));
    };
    Listen(EventIdType::ITEM_DATA_CHANGE, follow);
    // Also runs at once, to catch up with changes made before the window listened.
    follow();
}

}  // namespace Hotfix
