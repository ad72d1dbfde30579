#pragma once

#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// How much of a currency the player has.
class UITopBarItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int tid);
    SceneObject& Icon() const { return icon->Owner(); }
    Callback<void()> OnAddClick;

private:
    Part<Text> numText = Require("numText");
    Part<Image> icon = Require("icon");
};

// The currencies at the top that matter in the window below.
class UITopInformationComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnUpdateSiblingIndex(std::string_view partUI, std::string_view host) override;
    void AddListener() override;

    // Others than its kind of window has, until the next window comes.
    void RefreshItems(std::vector<int> items);
    // What flies to this currency flies here; none while it isn't shown.
    SceneObject* GetIconPosByTid(int tid) const;

private:
    void RefreshItemsInfo() { cells->RefreshGroup(static_cast<int>(itemList.size())); }

    Part<ItemGroup<UITopBarItemComponent>> cells = Require("grid");
    std::vector<int> itemList;
    std::string curUIName;
};

}  // namespace Hotfix
