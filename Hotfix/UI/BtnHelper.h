#pragma once

#include "Engine/Ui/Button.h"

namespace Hotfix {

// Binds buttons outside of windows. Windows use AUIBaseComponent::OnClick.
class BtnHelper {
public:
    enum class Look { Plain, Animated };  // with the press animation that all buttons share
    // Adds a Button if the object has none. An action that is added twice is called twice.
    static void AddClick(Engine::SceneObject& go, std::function<void()> action, Look look = Look::Plain);
    // Removes all actions, also those that were added elsewhere.
    static void RemoveClick(const Engine::SceneObject& go);
};

}  // namespace Hotfix
