#pragma once

#include "Engine/Ui/ScrollView.h"

namespace Engine {

// A list of any length that keeps only the cells that are seen, and binds them to other items as it scrolls.
// It runs along `vertical` or `horizontal`. The layout group on its content gives padding, spacing and, as a
// grid, the columns; the view places the cells itself. Cells may differ in size.
class RecyclingView : public ScrollView {
public:
    // Shows item `index` in the cell.
    std::function<void(SceneObject& cell, int index)> bind;
    // Once for each cell, before it is bound first.
    Listeners<SceneObject&> onNewCell;
    // Asked when a cell is needed and no template is set.
    std::function<SceneObject*()> findTemplate;
    // Makes the hidden object that keeps cells out of use. Without it the view makes its own.
    std::function<SceneObject*()> makeStore;
    void SetTemplate(const SceneObject* cell) { cellTemplate = const_cast<SceneObject*>(cell); }

    int ItemCount() const { return itemCount; }
    // Takes effect with the next Refill or Rebind.
    void SetItemCount(int count) { itemCount = std::max(count, 0); }
    // From the top: item `offset` is the first visible one, if enough follow it. Reversed, from the end:
    // item count - 1 - offset is the last visible one.
    void Refill(int offset = 0);
    bool reverse = false;
    // The same place, the present items.
    void Rebind();
    // In units a second. Each call ends the one before, and so does a touch.
    void ScrollTo(int index, float speed);
    int FirstVisible() const;

    void Describe(Fields& fields) override;

private:
    int itemCount = 0;
    Handle<SceneObject> cellTemplate;
};

}  // namespace Engine
