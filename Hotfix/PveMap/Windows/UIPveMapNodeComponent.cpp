/*
 * Draws one map node as three objects at the same place: the node itself, its lines and its event.
 * UIPveMapNodeComponent::Show binds the data, creates the lines and the event on the first call
 * and ends in PathVisible, which sets the path mode and runs Refresh. Refresh picks the icon and
 * hands the node on to the other two parts. The event component turns the node into asset names
 * and rebuilds its objects when those names change. Show must come before Hide or PathVisible,
 * because both use the parts that it creates.
 */
#include "Hotfix/PveMap/Windows/UIPveMapNodeComponent.h"

#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Model/Core/LayerNames.h"
#include "Model/View/LookAtTarget.h"

namespace Hotfix {
namespace {

// Drags that begin on the object move the map.
void PutOnMap(SceneObject& object) { Model::LayerNames::SetObjectLayer(Model::LayerNames::UI3D, &object); }

}  // namespace

// Events

UIPveMapEventComponent::Look UIPveMapEventComponent::LookOf(const PveMapNode& node) {
    using Effects = UIEffectNameDefine;
    if (node.IsBuffNode()) return {"UIPveMapEvent_buff", "", ""};
    if (node.IsBoxNode()) return {"UIPveMapEvent_box", std::string(Effects::UI_PVE_BOX), ""};
    const std::string& icon = PveMapHelper::GetBossIcon(node);
    // An empty icon gives a look without any asset, so nothing is put on the map. Several bosses
    // keep the icon's object but get no effects.
    if (icon.empty() || !PveMapHelper::IsSingleBoss(node)) return {icon, "", ""};
    return {icon, std::string(Effects::UI_PVE_BOSS), std::string(Effects::UI_PVE_BOSS_PATH)};
}

void UIPveMapEventComponent::Show(const PveMapNode& node, SceneObject& camera, bool isPath) {
    // A passed or null node just hides the event. The objects and `look` stay, so a later node
    // with the same look can reuse them.
    const bool waits = !node.IsPassed() && !node.IsNullNode();
    mUI().SetActive(waits);
    if (!waits) return;
    if (Look wanted = LookOf(node); wanted != look) {
        look = std::move(wanted);
        // These three belong to the old look. `unlockEffect` stays, since its asset is the same
        // for all nodes.
        for (Engine::Handle<SceneObject>* const each : {&event, &effect, &pathEffect}) {
            if (*each) (*each)->Destroy();
            *each = {};
        }
        Put(event, look.object, *eventParent);
    }
    // Set on each call, also when the object is reused, because the camera is passed in anew.
    if (auto* const gaze = event ? event->Get<Model::LookAtTarget>() : nullptr) gaze->target = &camera;

    const bool isOpen = node.State == PveMapDefine::NODE_STATE_UNLOCK;
    const bool isPathLit = isPath && !look.pathEffect.empty();
    Switch(unlockEffect, UIEffectNameDefine::UI_PVE_UNLOCK, *unlockParent, isOpen);
    // A locked box shows no effect, while a locked single boss does. On the path, that boss swaps
    // `effect` for `pathEffect`; a box has no path effect and keeps its usual rule.
    Switch(effect, look.effect, *effectParent, !isPathLit && (isOpen || !node.IsBoxNode()));
    Switch(pathEffect, look.pathEffect, *effectParent, isPathLit);
}

void UIPveMapEventComponent::Put(Engine::Handle<SceneObject>& into, const std::string& name,
                                 SceneObject& parent) {
    into = name.empty() ? nullptr : mUI().AssetComponent()->GetPrefabInstance(name, &parent);
    if (into) PutOnMap(*into);
}

void UIPveMapEventComponent::Switch(Engine::Handle<SceneObject>& effect, std::string_view name,
                                    SceneObject& parent, bool isOn) {
    // Effects are created when first switched on and only toggled later. With an empty name the
    // handle stays null, hence the second check.
    if (isOn && !effect) Put(effect, std::string(name), parent);
    if (effect) effect->SetActive(isOn);
}

// Nodes

void UIPveMapNodeComponent::Awake() {
    OnClick(
        "button", [this] { onClick(*this); }, Press::Plain);
    PutOnMap(*mUI().RootObject);
}

void UIPveMapNodeComponent::Show(PveMapNode& newNode, const Ground& ground) {
    node = &newNode;
    camera = &ground.camera;
    nodeSize = ground.nodeSize;
    if (!lineGroup) {
        lineGroup = &CreateSubUI("UIPveMapLine", &ground.lines).AddUIComponent<UIPveMapLineGroupComponent>();
        eventComp = &CreateSubUI("UIPveMapEvent", &ground.events).AddUIComponent<UIPveMapEventComponent>();
    }
    mUI().RootObject->SetName("node_" + std::to_string(newNode.Index()));
    // With a node size of 100, column 3 and row 2 give (300, 200, 0).
    const Engine::Vector3 place{nodeSize * static_cast<float>(newNode.Col()),
                                nodeSize * static_cast<float>(newNode.Row()), 0};
    // The lines and the event have other parents than the node, so they must be moved and switched
    // separately.
    for (const UI* const part : {&mUI(), &lineGroup->mUI(), &eventComp->mUI()}) {
        part->RootObject->transform.SetLocalPosition(place);
        part->SetActive(true);
    }
    // Clears the path mode left by the previous use of this object, and does the first Refresh.
    PathVisible(false);
}

void UIPveMapNodeComponent::Hide() {
    for (const UI* const part : {&mUI(), &lineGroup->mUI(), &eventComp->mUI()}) part->SetActive(false);
}

void UIPveMapNodeComponent::Refresh() {
    if (!node || !camera) return;
    // Unlocked nodes have the same icon as locked ones, but an effect around them.
    const std::string_view icon = pathMode           ? SpriteNameDefine::PVE_MAP_NODE_PATH
                                  : node->IsPassed() ? SpriteNameDefine::PVE_MAP_NODE_PASSED
                                                     : SpriteNameDefine::PVE_MAP_NODE_LOCK;
    nodeIcon->SetSprite(mUI().AtlasComponent().GetPveMapSprite(icon));
    lineGroup->Show(*node, nodeSize);
    eventComp->Show(*node, *camera, pathMode);
}

void UIPveMapNodeComponent::PathVisible(bool isPath, const PveMapNode* previous) {
    pathMode = isPath;
    Refresh();
    lineGroup->PathVisible(previous);
}

}  // namespace Hotfix
