#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// A short row of cells that are created from a template and identified by index: tabs, currencies, buttons.
// Use LoopList for long lists. `Cell` is the widget on each cell, or UI for cells without one.
//
//   Part<ItemGroup<UIStarItem>> stars = Require("stars");  // its first child is the template
//
//   stars->OnCellRender = [](UIStarItem& star, int index) { … };
//   stars->RefreshGroup(5);
template <class Cell>
class ItemGroup : public AUIBaseComponent {
public:
    Callback<void(Cell&, int index)> OnCellRender;  // called each time the cell is shown
    Callback<void(Cell&, int index)> OnCellInit;    // called once per cell
    Callback<void(Cell&, SceneObject& button, int index)> OnCellClick;
    ClickSound cellSound;
    // Returns the parent of a new cell, or null for the group itself.
    Callback<SceneObject*(int index)> GetItemParentCallback;

    // These apply to cells that are created later. With Press::Plain, buttons keep the transition of their
    // template.
    void SetScale(float x, float y) { scale = {x, y, 0}; }
    void SetPress(Press newPress) { press = newPress; }
    // Shows `count` cells and hides all others.
    void RefreshGroup(int count) {
        count = UIHelper::CellCount(*mUI().RootObject, count);
        const Ref<ItemGroup> self = this;
        const int refresh = ++refreshes;
        for (int index = 0; index < count; ++index) {
            Add(index);
            if (!self || refreshes != refresh) return;  // the callback has refreshed the group
        }
        for (const auto& [index, cell] : cells) {
            if (index >= count) UiOf(*cell).SetActive(false);
        }
    }
    void Add(int index) {
        Cell& cell = Fetch(index);
        OnCellRender(cell, index);
    }
    void Refresh(int index) {
        if (Cell* cell = Get(index)) OnCellRender(*cell, index);
    }
    void Hide(int index) {
        if (Cell* cell = Get(index)) UiOf(*cell).SetActive(false);
    }
    // Returns null if the cell has never been shown.
    Cell* Get(int index) const {
        const auto found = cells.find(index);
        return found == cells.end() ? nullptr : found->second;
    }

    // The cell template is the group's first child, or any other object of the window.
    void Awake() {
        SceneObject* const first = mUI().RootObject->Child(0);
        if (!first)
            throw std::runtime_error(mUI().RootObject->Name() +
                                     ": an ItemGroup needs a child as its cell template");
        first->SetActive(false);
        Awake(first);
    }
    void Awake(SceneObject* newTemplate) {
        scale = {1, 1, 1};
        press = Press::Feedback;
        original = newTemplate;
    }

private:
    static UI& UiOf(Cell& cell) {
        if constexpr (std::is_same_v<Cell, UI>) {
            return cell;
        } else {
            return cell.mUI();
        }
    }

    Cell& Fetch(int index) {
        if (Cell* cell = Get(index)) {
            UiOf(*cell).SetActive(true);
            return *cell;
        }
        SceneObject* parent = GetItemParentCallback(index);
        if (!parent) parent = mUI().RootObject.Get();
        SceneObject& object =
            UIHelper::AddChild(*original, *parent, original->Name() + std::to_string(index));
        object.transform.SetLocalScale(scale);
        object.SetActive(true);
        Cell& cell = UIHelper::CreateComponent<Cell>(mUI(), object);
        cells[index] = &cell;
        for (Button* button : object.GetAll<Button>()) {
            SceneObject& owner = button->Owner();
            const auto click = [this, &cell, object = Engine::Handle(&owner), index] {
                if (!OnCellClick) return;
                cellSound.Play();
                OnCellClick(cell, *object, index);
            };
            OnClick(owner, click, press, Silent);
        }
        OnCellInit(cell, index);
        return cell;
    }

    Engine::Handle<SceneObject> original;
    Engine::Vector3 scale{1, 1, 1};
    Press press = Press::Feedback;
    int refreshes = 0;
    std::map<int, Cell*> cells;  // live as long as the group
};

// Creates a group by code, with any object of the window as cell template. Hides that object.
template <class Cell>
ItemGroup<Cell>& CreateGroupList(UI& parent, SceneObject& container, SceneObject& cellTemplate) {
    cellTemplate.SetActive(false);
    return UIHelper::CreateComponent<ItemGroup<Cell>>(parent, container, &cellTemplate);
}

}  // namespace Hotfix
