#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"
#include "Hotfix/Bag/Windows/UITopInformationComponent.h"
#include "Hotfix/PveMap/Windows/UIPveMapComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// One of the boxes that a group gets for beaten bosses. The template is "UIPveMapBox".
class UIPveMapBoxComponent : public AUIBaseComponent {
public:
    void Show(int newState, int bosses);
    int State() const { return state; }

private:
    Part<Image> boxImg = Require("boxImg"), boxOpenImg = Require("boxOpenImg");
    Part<Text> targetTxt = Require("targetTxt");
    int state = 0;
};

// The window around a PvE map: Show("UIPveMapMain", map). It opens on the layer of the node that the player
// visited last.
class UIPveMapMainComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide() override;
    void OnHide2Show() override;
    void AddListener() override;

    void RefreshNodes(const std::vector<PveMapNode*>& changed);
    // Shows a buff that was just taken, rising and fading out.
    void ShowBuff(int buffId);

private:
    Engine::Task<> Open();
    void ShowLayer(int layer);
    void RefreshTicket();
    void RefreshResetTime();
    void RefreshBoxes();
    void RefreshButtonVisible();
    Engine::Task<> TakeBox(int index);
    bool IsGroup() const;

    Part<SceneObject> ticketParent = Require("ticketParent"), shopBtn = Require("shopBtn");
    Part<SceneObject> rankBtn = Require("rankBtn"), prevLayerBtn = Require("prevLayerBtn");
    Part<SceneObject> nextLayerBtn = Require("nextLayerBtn");
    Part<SceneObject> progressBoxParent = Require("progress_box_parent"),
                      resetTimeParent = Require("resetTimeParent");
    Part<Engine::Slider> progressBar = Require("progressBar");
    Part<ItemGroup<UIPveMapBoxComponent>> boxes = Require("boxGrid");
    Part<Text> resetCountDownText = Require("resetCountDownText");

    Ref<PveMapData> map;
    int currentLayer = 1;
    Ref<UIPveMapComponent> view;
    std::string templateName;             // name of its template: each type of map has its own
    Ref<UITicketGroupComponent> tickets;  // of the season's map
    Ref<UITopBarItemComponent> costItem;  // of the group's
};

// Update the window when its map changes.
class PveMapEvent_nodeStateChange : public AEvent<std::vector<PveMapNode*>> {
    void Run(std::vector<PveMapNode*> changed) override;
};
class PveNodeEvent_triggered : public AEvent<PveMapNode*> {
    void Run(PveMapNode* node) override;
};

}  // namespace Hotfix
