#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Application.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Display.h"

// The practice world's figures before a camera, without the game around them.
class FigureStage {
public:
    explicit FigureStage(Engine::Display::Kind kind = Engine::Display::Kind::None);

    // With its weapon, as large as in the world. A turn of 0 looks at the camera.
    Engine::SceneObject& Put(const std::string& model, Engine::Vector3 place, float turn,
                             const std::string& weapon = {});
    // Stops it in that moment of a clip.
    static void Pose(Engine::SceneObject& figure, const std::string& clip, float seconds);
    // Three heroes, a boss and a small monster, as a battle shows them.
    void PutBattle();

    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Engine::Display display;
    Engine::Camera& camera;

private:
    const Engine::SceneObject& Find(const std::string& model);
    std::map<std::string, std::unique_ptr<Engine::Bundle>> bundles;
};
