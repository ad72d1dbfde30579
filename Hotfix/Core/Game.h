#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The root objects of the game logic. Each is created on first use and destroyed by Close.
class Game {
public:
    static Hotfix::Scene& Scene();
    static Hotfix::EventSystem& EventSystem();
    static Hotfix::ObjectPool& ObjectPool();
    static Hotfix::Player& Player();
    // Returns everything that the logic layer has registered, for the framework and others.
    static const Framework::Registry& Registry();
    // Registers further entries. Used by the practice world and by tests.
    inline static std::vector<std::function<void(Framework::Registry&)>> additions;
    // Whether the game scene has been set up after the login.
    static bool& InitSceneFinished();

    static void Close();

private:
    struct Roots;
    static Roots& Get();
};

}  // namespace Hotfix
