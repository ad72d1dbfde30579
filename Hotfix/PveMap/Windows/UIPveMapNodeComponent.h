#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/PveMap/PveMapNode.h"
#include "Hotfix/PveMap/Windows/UIPveMapLineComponent.h"

namespace Hotfix {

// The event of a node as an object on the map: a boss, a buff or a box, with its effects. The template is
// "UIPveMapEvent". A boss is the asset that is named like his level's icon.
class UIPveMapEventComponent : public AUIBaseComponent {
public:
    void Show(const PveMapNode& node, SceneObject& camera, bool isPath);

private:
    // Assets, by name.
    struct Look {
        std::string object, effect, pathEffect;
        bool operator==(const Look&) const = default;
    };
    static Look LookOf(const PveMapNode& node);
    void Put(Engine::Handle<SceneObject>& into, const std::string& name, SceneObject& parent);
    void Switch(Engine::Handle<SceneObject>& effect, std::string_view name, SceneObject& parent, bool isOn);

    Part<SceneObject> eventParent = Require("eventParent"), effectParent = Require("effectParent");
    Part<SceneObject> unlockParent = Require("unlockParent");
    Look look;
    Engine::Handle<SceneObject> event, effect, unlockEffect, pathEffect;
};

// A node on the map, with its event and the lines to the previous nodes. Reused when another layer is shown.
// The template is "UIPveMapNode".
class UIPveMapNodeComponent : public AUIBaseComponent {
public:
    // Parent objects for the parts of nodes, and the map's camera.
    struct Ground {
        SceneObject &lines, &events, &camera;
        float nodeSize;
    };

    void Awake();
    void Show(PveMapNode& newNode, const Ground& ground);
    void Hide();
    void Refresh();
    // Sets whether the node is on the suggested path, which comes from `previous`.
    void PathVisible(bool isPath, const PveMapNode* previous = nullptr);

    PveMapNode* Data() const { return node.Get(); }
    // Returns the position on the map, among the other nodes.
    Engine::Vector3 Place() const { return mUI().RootObject->transform.LocalPosition(); }

    Callback<void(UIPveMapNodeComponent&)> onClick;

private:
    Part<Image> nodeIcon = Require("nodeIcon");
    Ref<UIPveMapLineGroupComponent> lineGroup;
    Ref<UIPveMapEventComponent> eventComp;
    Ref<PveMapNode> node;
    Engine::Handle<SceneObject> camera;
    float nodeSize = 0;
    bool pathMode = false;
};

}  // namespace Hotfix
