#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Shows visual effects (UIEffectNameDefine) in a window. Add it to the window or to a part of it.
class UIEffectComponent : public Component {
public:
    enum class Placed { AtOrigin, AsItsTemplate };  // the latter keeps the template's rotation and scale

    // Creates an effect below `parent`. Returns null and logs an error if there is no such effect.
    Engine::SceneObject* ShowEffect(std::string_view effectName, Engine::SceneObject& parent,
                                    Placed placed = Placed::AtOrigin);
    // The same without blocking the frame. Also returns null if the window was closed in the meantime.
    Engine::Task<Engine::SceneObject*> ShowEffectAsync(std::string effectName,
                                                       Engine::Handle<Engine::SceneObject> parent,
                                                       Placed placed = Placed::AtOrigin);
    // Plays an effect from its beginning. Creates it the first time and keeps it in `effect`.
    static void Replay(UI& ui, Engine::Handle<Engine::SceneObject>& effect, std::string_view effectName,
                       Engine::SceneObject& parent);
};

}  // namespace Hotfix
