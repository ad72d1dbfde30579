#pragma once

#include "Hotfix/UI/UI.h"

namespace Engine {
class Graphic;
}

namespace Hotfix {

// Darkens images and texts, and restores their exact colours: one call restores a graphic, however often it
// was darkened.
class UIHalfBlackComponent : public Component {
public:
    static constexpr Engine::Color HalfBlackColor{100 / 255.0f, 100 / 255.0f, 100 / 255.0f, 1};

    void SetBlack(Engine::Graphic& graphic, bool isBlack);
    void SetBlack(const Engine::SceneObject& obj, bool isBlack);     // the graphic on the object
    void SetAllBlack(const Engine::SceneObject& obj, bool isBlack);  // and all graphics below it

private:
    std::unordered_map<std::uint32_t, Engine::Color> setColorDic;  // original colours, by the graphic's id
};

}  // namespace Hotfix
