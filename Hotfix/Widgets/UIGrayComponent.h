#pragma once

#include "Hotfix/UI/UI.h"

namespace Engine {
class Graphic;
class Material;
}  // namespace Engine

namespace Hotfix {

// Greys out images and texts, and restores their exact colours: one call restores a graphic, however often it
// was greyed out. Add it to a window or to a part of it.
class UIGrayComponent : public Component {
public:
    void SetGray(Engine::Graphic& graphic, bool isGray);
    void SetGray(const Engine::SceneObject& obj, bool isGray);     // the graphic on the object
    void SetAllGray(const Engine::SceneObject& obj, bool isGray);  // and all graphics below it

private:
    // The original look of a graphic.
    struct Own {
        Engine::Color color;
        Engine::Handle<Engine::Material> material;
        std::optional<Engine::Color> outline, gradient;
    };
    std::unordered_map<std::uint32_t, Own> owns;  // by the graphic's id
};

}  // namespace Hotfix
