#pragma once

#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

class UIGrayComponent;

// A level that pays gold, hero experience or hero fragments.
class UILevelResItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int levelId, int levelType, bool isNew);

private:
    void Enter() const;

    Part<Text> fightText = Require("fightText"), enterText = Require("enterText");
    Part<Image> icon = Require("icon");
    Part<SceneObject> newIcon = Require("newIcon"), lightNode = Require("lightNode"), bg = Require("bg");
    Part<ItemGroup<UIPropItemComponent>> items = Require("itemGrid");
    UIGrayComponent* gray = nullptr;
    int curLevel = 0, curLevelType = 0;
    bool isCountEnough = false, isUnLock = false;
};

// The levels of these three types, with the tickets for each: Show("UILevelRes", levelType).
class UILevelResComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAsyncLoad(int) override;
    void OnHide2Show() override;
    void AddListener() override;

private:
    void ShowTarTab(int levelType);
    void RefreshTickets();

    Part<LoopList<UILevelResItemComponent, int>> list = Require("LoopList");
    Part<UITabComponent> tabs = Require("UITabGroup");
    Part<Engine::RawImage> resBg = Require("resBg");
    Part<SceneObject> ticketNode = Require("ticketNode");
    Ref<UITicketSingleLineGroupComponent> tickets;
    int curTabId = 0;  // the chosen level type
    int listType = 0;  // that of the list; differs until the tickets of the chosen type are known
    int newLevel = 0;  // the last of its levels that is open
};

}  // namespace Hotfix
