#pragma once

#include "Hotfix/UI/UI.h"

namespace Hotfix {

class UIHelper {
public:
    // The object becomes a part of the parent, and goes with it.
    static UI& CreateUI(UI& parent, Engine::SceneObject& go) {
        UI& part = ComponentFactory::Create<UI, Engine::SceneObject*>(&go);
        parent.Add(part);
        return part;
    }
    // The same, with a widget on it.
    template <class T, class... A>
    static T& CreateComponent(UI& parent, Engine::SceneObject& go, A... arguments) {
        return CreateUI(parent, go).AddUIComponent<T, A...>(std::move(arguments)...);
    }
};

}  // namespace Hotfix
