/*
 * Declares a window that shows a wheel of prizes and draws from it, and the component for a single
 * prize. Both take the objects of their template as Part members. These register with the base
 * class while the component is constructed and are filled in before Awake, so the required ones
 * can be used from then on without a lookup. The window keeps the selected wheel in turntableType
 * and its prize components in cells.
 */
#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Turntable/TurntableComponent.h"
#include "Hotfix/Turntable/Windows/TurntableAniComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

// A prize on the wheel. Grayed if it can't be won any more. Its template is "UITurntableDrawItem".
class UITurntableDrawItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const TurntableData::Slot& slot);

private:
    Part<SceneObject> node = Require("node"), effectNode = Require("effectNode");
    // Not a Part, so BeforeAwake neither fills nor checks it: it is null until a method of this
    // class sets it.
    UIPropItemComponent* icon = nullptr;
    Engine::Handle<SceneObject> sparkle;
};

// A wheel of fortune: Show("UITurntableDraw", TurntableDefine::TURNTABLE_TYPE_HIGH).
class UITurntableDrawComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAsyncLoad(int step) override;
    void OnHide2Show() override;
    void AddListener() override;

private:
    using Rewards = std::vector<reward_info>;
    void SetWheel(int type);
    void ShowWheel();  // requests it first if necessary
    void ShowCosts();
    void ShowSlots();
    void CheckCountdown();
    void OnChangeData();
    void OnResult(int drawType, int slotId, const Rewards& rewards);
    void ShowResult(const Rewards& rewards);
    void Draw(int drawType);
    void Refresh();

    Part<UITabComponent> tabs = Require("UITabGroup");
    Part<TurntableAniComponent> wheel = Require("turntable");
    Part<SceneObject> nodes = Require("nodes"), selectFrame = Require("selectFrame"),
                      selectNode = Require("selectNode"), itemGroup = Require("itemGroup"),
                      drawBtn = Require("drawBtn"), draw10Btn = Require("draw10Btn");
    // Optional, unlike the other parts: the window also opens with a template that lacks them, so
    // test each before use.
    Part<SceneObject> normal = Find("Normal"), high = Find("High");
    Part<Image> arrowImg = Require("arrowImg"), frameImg = Require("frameImg"),
                turntableImg = Require("turntableImg"), arrowBgImg = Require("arrowBgImg"),
                itemIcon = Require("itemIcon"), oneCostItemIcon = Require("oneCostItemIcon"),
                tenCostItemIcon = Require("tenCostItemIcon");
    Part<Text> drawText = Require("drawText"), draw10Text = Require("draw10Text"),
               timeText = Require("timeText"), itemNumText = Require("itemNumText"),
               oneCostItemNumText = Require("oneCostItemNumText"),
               tenCostItemNumText = Require("tenCostItemNumText");
    // Plain pointers: they don't turn null when a prize component is disposed, as a Ref or Handle
    // would show.
    std::vector<UITurntableDrawItemComponent*> cells;  // one per sector
    int turntableType = TurntableDefine::TURNTABLE_TYPE_NORMAL;
};

}  // namespace Hotfix
