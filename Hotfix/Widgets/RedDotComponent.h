#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

// Shows the red dots of a window on its buttons, and updates them:
//
//   auto& dots = RedDotComponent::On(mUI());
//   dots.Regist(RedDotDefine::TYPE_MAIL, Require<SceneObject>("mailBtn"));
//
// For a dot that only the window knows about, call SetRedDotActive. Dots are placed in the upper right corner
// of an object, or on its child "RedPoint" if there is one.
class RedDotComponent : public Component {
public:
    static RedDotComponent& On(UI& ui);

    void Awake();
    void Dispose() override;

    // An object that is registered for several types has a dot while any of them is active.
    void Regist(int type, SceneObject& object);
    // Unregisters all objects of this type.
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
