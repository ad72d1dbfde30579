#pragma once

#include "Hotfix/UI/UI.h"

namespace Engine {
class Graphic;
class Material;
}  // namespace Engine

namespace Hotfix {

// Takes the colours out of pictures and labels, and gives them back exactly. Greyed twice is greyed once. It
// stands on a part of a window.
class UIGrayComponent : public Component {
public:
    void SetGray(Engine::Graphic& graphic, bool isGray);
    void SetGray(const Engine::SceneObject& obj, bool isGray);     // the graphic on it
    void SetAllGray(const Engine::SceneObject& obj, bool isGray);  // and below it

private:
    // What a graphic looked like before.
    struct Own {
        Engine::Color color;
        Engine::Handle<Engine::Material> material;
        std::optional<Engine::Color> outline, gradient;
    };
    std::unordered_map<std::uint32_t, Own> owns;  // by the graphic
};

}  // namespace Hotfix
