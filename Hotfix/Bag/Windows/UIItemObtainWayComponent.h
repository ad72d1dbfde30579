#pragma once

#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A source of an item.
class UIItemObtainWayItemComponent : public AUIBaseComponent {
public:
    void Show(const std::vector<int>& jumpArgs);
};

// Lists the sources of an item, with links to them: Show("UIItemObtainWay", tid).
class UIItemObtainWayComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    const std::vector<int>& Way(int index) const { return ways[static_cast<std::size_t>(index)]; }

    Part<SceneObject> grid = Require("grid"), lineTemplate = Require("template");
    ItemGroup<UIItemObtainWayItemComponent>* groupComp = nullptr;
    std::vector<std::vector<int>> ways;
};

}  // namespace Hotfix
