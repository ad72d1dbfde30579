#pragma once

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/PveMap/Windows/UIPveMapNodeComponent.h"

namespace Hotfix {

class PveMapData;

// The land itself, with the places of one layer: the player moves over it and touches what waits there. It
// stands in the world, not on the screen, so the window has it beside itself. On the map of a group it asks
// from time to time what the others have done.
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
    // The way from where the player went last, as far as something waits on it.
    void RefreshPath();

    void StartPolling();
    Engine::Task<> Poll();

    // The leader of the team stands where the player went last, and walks there.
    PveMapNode* WhereHeIs() const;
    void DressHero();
    void MoveHero();
    Engine::Task<> Walk(std::vector<const PveMapNode*> way, int walk);
    Engine::Vector3 HeroPlace(const PveMapNode& node) const;
    void LookAt(const PveMapNode& node);

    Part<SceneObject> cameraObject = Require("cameraObject");
    Part<SceneObject> nodeRoot = Require("nodes"), lineRoot = Require("node_lines");
    Part<SceneObject> eventRoot = Require("node_events");
    // A land for each layer, and a hero on it. Maps may do without.
    Part<SceneObject> lands = Find("lands"), heroStand = Find("heroStand");
    Part<Engine::SkeletonGraphic> hero = Find("hero");

    Ref<PveMapData> map;
    int currentLayer = 0;
    std::vector<UIPveMapNodeComponent*> widgets;  // those of the layer, then hidden ones to use again
    std::size_t shownCount = 0;
    std::vector<UIPveMapNodeComponent*> path;
    Ref<PveMapNode> heroNode;
    Engine::Vector3 heroGoal;
    int heroTid = 0;
    int walks = 0;
    bool isPolling = false;
};

}  // namespace Hotfix
