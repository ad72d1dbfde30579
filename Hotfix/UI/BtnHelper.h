#pragma once

#include "Engine/Ui/Button.h"

namespace Hotfix {

// Binds buttons apart from a window's own (AUIBaseComponent::OnClick).
class BtnHelper {
public:
    enum class Look { Plain, Animated };  // with the press animation that all buttons share
    // An object that is no button becomes one. Twice the same action runs twice.
    static void AddClick(Engine::SceneObject& go, std::function<void()> action, Look look = Look::Plain);
    // Whoever bound them.
    static void RemoveClick(const Engine::SceneObject& go);
};

}  // namespace Hotfix
