#pragma once

#include "Hotfix/UI/ItemGroup.h"

namespace Hotfix {

// A button of the quick bar.
class UIQuickBarItemComponent : public AUIBaseComponent {
public:
    void Show(Engine::Sprite* sprite, Engine::Sprite* selectSprite, const std::string& name);
    void SetSelect(bool isSelected) { select->SetActive(isSelected); }
    SceneObject& RedParent() const { return *redParent; }

private:
    Part<Image> icon = Require("icon"), selectImg = Require("selectImg");
    Part<Text> nameText = Require("nameText");
    Part<SceneObject> redParent = Require("redParent"), select = Require("select");
};

// The bar at the bottom of the main windows, with a button for each.
class UIQuickBarComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { RefreshSelect(); }
    void OnUpdateSiblingIndex(std::string_view partUI, std::string_view host) override;
    void AddListener() override;

private:
    void Click(int index);
    void RefreshSelect();
    void Slide(bool show);

    Part<SceneObject> content = Require("content");
    Part<ItemGroup<UIQuickBarItemComponent>> buttons = Require("btnGrid");
    std::string current;         // the window that it stands beside
    float home = 0;              // the height at which it stands
    std::int64_t readyTime = 0;  // clicks before are the same click
};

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

// The way back out of a window that fills the screen.
class UIBottomBackBarComponent : public AUIBaseComponent {
public:
    void Awake();
    // Instead, once.
    std::function<void()> Callback;
};

}  // namespace Hotfix
