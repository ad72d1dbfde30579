#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The roots of the game logic. Each is made when it is first read, and dropped by Close.
class Game {
public:
    static Hotfix::Scene& Scene();
    static Hotfix::EventSystem& EventSystem();
    static Hotfix::ObjectPool& ObjectPool();
    static Hotfix::Player& Player();
    // What the logic layer tells the framework, and every other part that asks for its kind of entry.
    static const Framework::Registry& Registry();
    // What an application adds to the layer's own entries; the practice world and the tests do.
    inline static std::vector<std::function<void(Framework::Registry&)>> additions;
    // Whether the game scene has been set up after the login.
    static bool& InitSceneFinished();

    static void Close();

private:
    struct Roots;
    static Roots& Get();
};

}  // namespace Hotfix
