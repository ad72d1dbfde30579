#pragma once

#include "Engine/Ui/RecyclingView.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// A list of any length. It has cells for the visible items only, and reuses them as the player scrolls.
// `Cell` is the widget on each cell, or UI for cells without one.
//
//   Part<LoopList<UIMailItemComponent, MailData*>> mails = Require("mails");
//
//   mails->OnCellRender = [](UIMailItemComponent& cell, MailData* mail) { cell.Show(*mail); };
//   mails->ObjectsToFill(MailComponent::Instance().Mails());
//
// In the window's template: <list ref="mails" cell="mail"> <include name="mail" … /> </list>
template <class Cell, class Item>
class LoopList : public AUIBaseComponent {
public:
    Callback<void(Cell& cell, const Item& item)> OnCellRender;
    // Called for any button of the cell; compare its object to tell them apart. Buttons of nested widgets,
    // such as icons and prices, aren't included.
    Callback<void(Cell& cell, SceneObject& button, const Item& item)> OnCellClick;
    ClickSound cellSound;
    Callback<void(Cell& cell)> OnCellInit;  // called once per cell

    // Scrolls to the item at `offset`, or as near as the end of the list allows.
    void ObjectsToFill(std::vector<Item> newItems, int offset = 0) {
        items = std::move(newItems);
        view->SetItemCount(TotalCount());
        view->Refill(offset);
    }
    // Keeps the scroll position, even if `gone` items have been removed from the start.
    void RefreshCells(std::vector<Item> newItems, int gone = 0) {
        items = std::move(newItems);
        view->SetItemCount(TotalCount());
        view->Rebind(gone);
    }
    void RefreshCells() { view->Rebind(); }
    // Scrolls to the start if the number of items has changed, or if they have been sorted.
    enum class Order { Kept, Sorted };
    void RefreshLoopList(std::vector<Item> newItems, Order order = Order::Kept) {
        if (order == Order::Kept && static_cast<int>(newItems.size()) == TotalCount()) {
            RefreshCells(std::move(newItems));
        } else {
            ObjectsToFill(std::move(newItems));
        }
    }
    void RemoveAll() { RefreshCells({}); }
    int TotalCount() const { return static_cast<int>(items.size()); }
    const std::vector<Item>& Items() const { return items; }

    // Returns the cell that shows the item, or null. Also works while another window covers the list.
    Cell* GetCellByData(const Item& item) const {
        const auto found = std::ranges::find_if(cells, [&](const Bound& each) {
            return each.object && each.object->IsActive() && each.item == item;
        });
        return found == cells.end() ? nullptr : found->cell;
    }
    void RefreshCellByData(const Item& item) {
        if (Cell* cell = GetCellByData(item)) OnCellRender(*cell, item);
    }
    template <class F>
    void ForeachForAll(const F& visit) const {
        for (const Bound& each : std::vector(cells)) visit(*each.cell);
    }

    void SkipToCell(int index) { view->ScrollTo(index, Engine::RecyclingView::Jump); }
    void SrollToCell(int index, float speed) { view->ScrollTo(index, speed); }
    int GetFirstIndex() const { return view->FirstVisible(); }
    void SetReverse(bool reverse) { view->reverse = reverse; }
    void StopMovement() { view->StopMovement(); }
    Engine::RecyclingView& View() const { return *view; }

    // Applies to cells that are created later.
    void SetScale(float x, float y) { cellScale = {x, y}; }

    void Awake() {
        view = mUI().RootObject->template Get<Engine::RecyclingView>();
        if (!view)
            throw std::runtime_error(mUI().RootObject->Name() +
                                     ": a LoopList needs a <list> in the template");
        view->bind = [this](SceneObject& object, int index) { Bind(object, index); };
    }
    void Dispose() override {
        if (IsDisposed()) return;
        if (view) view->bind = nullptr;
        items.clear();
        cells.clear();
        AUIBaseComponent::Dispose();
    }

private:
    struct Bound {
        Engine::Handle<SceneObject> object;
        Cell* cell;  // lives as long as the list
        std::optional<Item> item;
    };

    void Bind(SceneObject& object, int index) {
        if (index < 0 || index >= TotalCount()) return;
        auto found =
            std::ranges::find_if(cells, [&](const Bound& each) { return each.object.Get() == &object; });
        Cell& cell = found == cells.end() ? Make(object) : *found->cell;
        found = std::ranges::find(cells, &cell, &Bound::cell);
        const Item item = items[static_cast<std::size_t>(index)];
        found->item = item;
        OnCellRender(cell, item);
    }

    Cell& Make(SceneObject& object) {
        object.transform.SetLocalScale({cellScale.x, cellScale.y, 0});
        Cell* const cell = &UIHelper::CreateComponent<Cell>(mUI(), object);
        cells.push_back({&object, cell, std::nullopt});
        for (Button* button : object.GetAll<Button>()) {
            if (IsOfWidget(button->Owner(), object)) continue;
            button->onClick.Add([this, cell, button = button->Owner().Get<Button>()] {
                const auto bound = std::ranges::find(cells, cell, &Bound::cell);
                if (bound == cells.end() || !bound->item || !OnCellClick) return;
                cellSound.Play();
                OnCellClick(*cell, button->Owner(), Item(*bound->item));
            });
        }
        OnCellInit(*cell);
        return *cell;
    }

    static bool IsOfWidget(const SceneObject& button, const SceneObject& cellObject) {
        for (const SceneObject* each = &button; each != &cellObject; each = each->Parent()) {
            if (each->Get<Engine::ReferenceCollector>()) return true;
        }
        return false;
    }

    Engine::Handle<Engine::RecyclingView> view;
    Engine::Vector2 cellScale{1, 1};
    std::vector<Item> items;
    std::vector<Bound> cells;  // in the order of creation
};

}  // namespace Hotfix
