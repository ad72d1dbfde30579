#pragma once

#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A currency, and how much of it the player has.
class UITopBarItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int tid);
    SceneObject& Icon() const { return icon->Owner(); }
    Callback<void()> OnAddClick;

private:
    Part<Text> numText = Require("numText");
    Part<Image> icon = Require("icon");
    Part<SceneObject> addBtn = Require("addBtn");
};

// The bar at the top with the currencies that the window below it needs.
class UITopInformationComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnUpdateSiblingIndex(std::string_view partUI, std::string_view host) override;
    void AddListener() override;

    // Replaces the currencies for a window (`host`), now and whenever it is the one below.
    void RefreshItems(const std::string& host, std::vector<int> items);
    // Returns the target for an animation that collects this currency. Null if the currency isn't shown.
    SceneObject* GetIconPosByTid(int tid) const;

private:
    void ShowItems();
    void RefreshItemsInfo() { cells->RefreshGroup(static_cast<int>(itemList.size())); }

    Part<ItemGroup<UITopBarItemComponent>> cells = Require("grid");
    std::vector<int> itemList;
    std::string curUIName;
    std::map<std::string, std::vector<int>> ownItems;  // by window
};

}  // namespace Hotfix
