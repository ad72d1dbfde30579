#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Puts effects (UIEffectNameDefine) into a window. It stands on the window or on a part of one.
class UIEffectComponent : public Component {
public:
    enum class Placed { AtOrigin, AsItsTemplate };  // the latter keeps the template's turn and size

    // A new one below the parent; none, and a line in the log, when there is no such effect.
    Engine::SceneObject* ShowEffect(std::string_view effectName, Engine::SceneObject& parent,
                                    Placed placed = Placed::AtOrigin);
    // The same without holding up the frame. Gives none as well when the window was closed meanwhile.
    Engine::Task<Engine::SceneObject*> ShowEffectAsync(std::string effectName,
                                                       Engine::Handle<Engine::SceneObject> parent,
                                                       Placed placed = Placed::AtOrigin);
    // One that the window keeps, from its beginning each time. The first time makes it.
    static void Replay(UI& ui, Engine::Handle<Engine::SceneObject>& effect, std::string_view effectName,
                       Engine::SceneObject& parent);
};

}  // namespace Hotfix
