#pragma once

#include "Hotfix/Bag/Windows/UIBagItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"
#include "Hotfix/Widgets/UIWindowBgComponent.h"

namespace Hotfix {

// Everything that the player owns except heroes and worn gear, with a tab for each kind. Show("UIBag", 2)
// opens the tab with fragments.
class UIBagComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { tabIndex = data.Get<int>(0); }
    void OnAsyncLoad(int step) override;
    void Update();
    void OnHide() override;
    void OnHide2Show() override;
    void AddListener() override;
    void OnUpdate(const WindowData&) override { RefreshList(From::Top).Forget(); }

private:
    struct Tab;
    static constexpr int tabCount = 5;
    static const Tab& TabAt(int index);
    enum class From { Top, LastPosition };
    Engine::Task<> RefreshList(From from);
    void SelectTab(int index);

    Part<SceneObject> windowBg = Require("windowBg"), emptyParent = Require("emptyParent"),
                      tabBarObject = Require("tabBarObject"), tabItem = Require("tabItem");
    Part<Text> titleText = Require("titleText");
    Part<LoopList<UIBagItemComponent, std::string>> loopList = Require("listObject");
    UIWindowBgComponent* frame = nullptr;
    ItemGroup<UITabItemComponent>* tabBar = nullptr;
    UIEmptyTipComponent* emptyTip = nullptr;
    int tabIndex = 0;
    int firstVisible = 0;  // before another window covered this one
};

}  // namespace Hotfix
