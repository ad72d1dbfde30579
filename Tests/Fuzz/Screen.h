/*
 * Loads a bundle from bytes, puts a copy of each scene object in it under a canvas and runs
 * frames, with one application for all inputs.
 */
#pragma once

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Display.h"
#include "Engine/Ui/Canvas.h"

// Instantiates everything in a bundle and runs some frames.
class Screen {
public:
    Screen() {
        // Above all levels: almost every input would log errors.
        Engine::SetLogLevel(static_cast<Engine::LogLevel>(99));
        canvas.Add<Engine::Canvas>();
    }

    void Show(const std::string& bytes) {
        const auto bundle = Engine::Bundle::FromBytes("fuzzed", bytes);
        // Most damaged inputs may end here, without any objects.
        if (!bundle) return;
        for (const Engine::Object* asset : bundle->GetAll()) {
            if (const auto* object = dynamic_cast<const Engine::SceneObject*>(asset)) {
                Engine::Instantiate(*object, &canvas);
            }
        }
        app.Step(2);
        // Nothing may remain for the next input. The step after this lets the destruction take
        // effect.
        for (Engine::SceneObject* child : canvas.Children()) child->Destroy();
        app.Step();
    }

private:
    // First, because the display and the canvas need it.
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Engine::Display display{app, Engine::Display::Kind::None};
    Engine::SceneObject& canvas = Engine::SceneObject::Create("canvas", nullptr, true);
};
