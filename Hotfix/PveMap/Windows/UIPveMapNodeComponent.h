#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/PveMap/PveMapNode.h"
#include "Hotfix/PveMap/Windows/UIPveMapLineComponent.h"

namespace Hotfix {

// What waits on a place of the map, as it stands there: a boss, a blessing or a box, with its light. The
// template is "UIPveMapEvent"; a boss is the object of the name that his level has for its icon.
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

// A place on the map, with the ways to those before it and with what waits there. The map shows the same
// ones again for another layer. The template is "UIPveMapNode".
class UIPveMapNodeComponent : public AUIBaseComponent {
public:
    // What the view of the map gives them to stand on.
    struct Ground {
        SceneObject &lines, &events, &camera;
        float nodeSize;
    };

    void Awake();
    void Show(PveMapNode& newNode, const Ground& ground);
    void Hide();
    void Refresh();
    // Whether it lies on the way that the player is shown, which comes from `previous`.
    void PathVisible(bool isPath, const PveMapNode* previous = nullptr);

    PveMapNode* Data() const { return node.Get(); }
    // Where it stands among the others, for whoever wants to stand there too.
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
