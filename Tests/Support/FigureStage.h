#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Application.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Display.h"

// Shows the practice world's characters in front of a camera, without the game.
class FigureStage {
public:
    explicit FigureStage(Engine::Display::Kind kind = Engine::Display::Kind::None);

    // Creates a character in its size in the game, with an optional weapon. With `turn` 0 it faces the
    // camera.
    Engine::SceneObject& Put(const std::string& model, Engine::Vector3 place, float turn,
                             const std::string& weapon = {});
    // Freezes a character at this moment of a clip.
    static void Pose(Engine::SceneObject& figure, const std::string& clip, float seconds);
    // Creates three heroes, a boss and a small monster, arranged as in a battle.
    void PutBattle();

    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Engine::Display display;
    Engine::Camera& camera;

private:
    const Engine::SceneObject& Find(const std::string& model);
    std::map<std::string, std::unique_ptr<Engine::Bundle>> bundles;
};
