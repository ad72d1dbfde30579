#pragma once

#include "Engine/Ui/Outline.h"
#include "Engine/Ui/Toggle.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A tab. Its template needs the part "select"; all others are optional.
class UITabItemComponent : public AUIBaseComponent {
public:
    void ShowTab(const std::string& title);
    void SetDefaultIcon(Engine::Sprite* sprite);
    void SetSelectIcon(Engine::Sprite* sprite);
    void SetStyleIcon(Engine::Sprite* sprite);  // shown in both states; null hides it
    void SetTextColor(const Engine::Color& color);
    void SetOutLineEnable(bool isActive);
    // Sets the page that is visible while the tab is selected.
    void SetTargetView(SceneObject* view) { targetView = view; }
    template <class T>
    T* GetUiCell(std::string_view key) const {
        return Find<T>(key);
    }

    void Show(bool isSelected);
    Engine::Toggle& ToggleCom();

private:
    Part<SceneObject> select = Require("select");
    Part<SceneObject> defaultObj = Find("default");
    Part<Text> titleText = Find("titleText"), selectTitleText = Find("SelectTitleText");
    Part<Image> selectIcon = Find("selectIcon"), defaultIcon = Find("defaultIcon"),
                styleImg = Find("styleImg");
    Engine::Handle<SceneObject> targetView;
};

// A row of tabs, one of which is selected. Clicks make a sound. Its object's first child is the template.
//
//   Part<UITabComponent> tabs = Require("tabs");
//
//   tabs->OnTabInitCallback = [](int index, UITabItemComponent& tab) { tab.ShowTab(titles[index]); };
//   tabs->Init(3, [this](bool isSelect, int index, UITabItemComponent&) { if (isSelect) ShowPage(index); });
class UITabComponent : public AUIBaseComponent {
public:
    using SelectCallback = Callback<void(bool isSelect, int index, UITabItemComponent& tab)>;
    enum class Report { Changes, InitialStatesToo };  // which states are passed to the callback

    void Awake();
    void Init(int count, SelectCallback callback, Report report = Report::Changes, int startIndex = 0);
    Callback<void(int index, UITabItemComponent& tab)> OnTabInitCallback;
    UITabItemComponent* GetTabItem(int index) const { return group->Get(index); }

private:
    void Render(UITabItemComponent& tab, int index);
    void Deactivate(UITabItemComponent& tab);
    void OnSelectTab(bool isSelect, int index);

    ItemGroup<UITabItemComponent>* group = nullptr;
    SelectCallback onSelect;
    Report report = Report::Changes;
    int startIndex = 0;
};

}  // namespace Hotfix
