#pragma once

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/PveMap/Windows/UIPveMapNodeComponent.h"

namespace Hotfix {

class PveMapData;

// The PvE map itself, with the nodes of one layer: the player drags it and taps on nodes. It is in world
// space, so it can't be a child of the window on the screen. On a group's map, it polls the server for
// changes by other players.
class UIPveMapComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;

    void InitMapNodes(PveMapData& newMap, int layer);
    void RefreshNodes(const std::vector<PveMapNode*>& changed);
    void SetActive(bool isActive) { mUI().SetActive(isActive); }

private:
    UIPveMapNodeComponent* WidgetOf(const PveMapNode* node) const;
    void OnNodeClick(PveMapNode& node);
    void OpenBox(PveMapNode& node);
    // Returns the path from the last visited node, between the first and the last event on it.
    std::vector<PveMapNode*> SuggestedPath() const;
    void RefreshPath();

    void StartPolling();
    Engine::Task<> Poll();

    // The leader of the player's team is at the node that he visited last, and walks to the next one.
    PveMapNode* CurrentNode() const;
    void SetHeroModel();
    void MoveHero();
    Engine::Task<> Walk(std::vector<const PveMapNode*> way, int walk);
    Engine::Vector3 HeroPlace(const PveMapNode& node) const;
    void LookAt(const PveMapNode& node);

    Part<SceneObject> cameraObject = Require("cameraObject");
    Part<SceneObject> nodeRoot = Require("nodes"), lineRoot = Require("node_lines");
    Part<SceneObject> eventRoot = Require("node_events");
    // A background for each layer, and the hero on it. Optional.
    Part<SceneObject> lands = Find("lands"), heroStand = Find("heroStand");
    Part<Engine::SkeletonGraphic> hero = Find("hero");

    Ref<PveMapData> map;
    int currentLayer = 0;
    std::vector<UIPveMapNodeComponent*> widgets;  // those of the layer, then hidden ones for reuse
    std::size_t shownCount = 0;
    std::vector<UIPveMapNodeComponent*> path;
    Ref<PveMapNode> heroNode;
    Engine::Vector3 heroGoal;
    int heroTid = 0;
    int walks = 0;
    bool isPolling = false;
};

}  // namespace Hotfix
