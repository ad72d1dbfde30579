#pragma once

#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// One place where an item can be had.
class UIItemObtainWayItemComponent : public AUIBaseComponent {
public:
    void Show(const std::vector<int>& jumpArgs);
};

// The places where an item can be had, and a way there: Show("UIItemObtainWay", tid).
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
