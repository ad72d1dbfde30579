#pragma once

#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/TapPause.h"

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

// The bar at the bottom of the main windows, with a button for each of them.
class UIQuickBarComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { RefreshSelect(); }
    void OnUpdateSiblingIndex(std::string_view partUI, std::string_view host) override;
    void AddListener() override;

    // Returns the bag's button, the target of flying rewards.
    SceneObject& BagObj() const { return *buttons->Get(4)->mUI().RootObject; }

private:
    void Click(int index);
    void RefreshSelect();
    void Slide(bool show);

    Part<SceneObject> content = Require("content");
    Part<ItemGroup<UIQuickBarItemComponent>> buttons = Require("btnGrid");
    std::string current;  // the window that shows the bar
    float home = 0;       // the bar's y position while it is visible
    TapPause pause;       // after each click
};

}  // namespace Hotfix
