#pragma once

#include "Hotfix/UI/UI.h"

namespace Engine {
class Graphic;
}

namespace Hotfix {

// Darkens pictures and labels, and gives them their colours back. Darkened twice is darkened once.
class UIHalfBlackComponent : public Component {
public:
    static constexpr Engine::Color HalfBlackColor{100 / 255.0f, 100 / 255.0f, 100 / 255.0f, 1};

    void SetBlack(Engine::Graphic& graphic, bool isBlack);
    void SetBlack(const Engine::SceneObject& obj, bool isBlack);     // the graphic on it
    void SetAllBlack(const Engine::SceneObject& obj, bool isBlack);  // and below it

private:
    std::unordered_map<std::uint32_t, Engine::Color> setColorDic;  // by the graphic: its own colour
};

}  // namespace Hotfix
