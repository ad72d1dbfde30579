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
    Part<SceneObject> addBtn = Require("addBtn");
};

// The currencies at the top that matter in the window below.
class UITopInformationComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnUpdateSiblingIndex(std::string_view partUI, std::string_view host) override;
    void AddListener() override;

    // Others than such a window has, whenever it is the one below.
    void RefreshItems(const std::string& host, std::vector<int> items);
    // What flies to this currency flies here; none while it isn't shown.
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
