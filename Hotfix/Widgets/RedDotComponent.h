#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

// Puts the red dots of a window on its buttons, and keeps them right:
//
//   auto& dots = RedDotComponent::On(mUI());
//   dots.Regist(RedDotDefine::TYPE_MAIL, Require<SceneObject>("mailBtn"));
//
// For what only the window knows, it says itself whether an object has one. A dot hangs in the upper right
// corner, or where the object has a child "RedPoint".
class RedDotComponent : public Component {
public:
    static RedDotComponent& On(UI& ui);

    void Awake();
    void Dispose() override;

    // Who is registered for several types has a dot while any of them is on.
    void Regist(int type, SceneObject& object);
    // Not here any more.
    void RemoveUIRedDot(int type);
    void SetRedDotActive(SceneObject& object, bool active);

private:
    bool IsOn(const SceneObject& object) const;
    using Objects = std::vector<Engine::Handle<SceneObject>>;
    struct Marker {
        Engine::Handle<SceneObject> object, dot;
    };
    std::map<int, Objects> uiRedDots;
    std::vector<Marker> markers;
    Model::UIEventComponent::Listener listener = 0;
};

}  // namespace Hotfix
