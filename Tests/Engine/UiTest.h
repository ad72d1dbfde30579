#pragma once

#include <gtest/gtest.h>

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Graphic.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Finger.h"

// A canvas for elements, and a finger to touch them.
struct UiTest : testing::Test {
    // Receives touches, but draws nothing.
    struct Area : Engine::Graphic {};

    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Engine::Input input{app};
    Finger finger{app, input};
    Engine::SceneObject& canvas = MakeCanvas();

    static Engine::SceneObject& MakeCanvas() {
        auto& object = Engine::SceneObject::Create("Canvas", nullptr, true);
        object.Add<Engine::Canvas>();
        return object;
    }
    // Creates an object of this size. `place` is the position of its centre, relative to its parent's.
    static Engine::SceneObject& Element(std::string name, Engine::SceneObject& parent, Engine::Vector2 size,
                                        Engine::Vector2 place = {}) {
        auto& object = Engine::SceneObject::Create(std::move(name), &parent, true);
        object.transform.SetSize(size);
        object.transform.SetAnchoredPosition(place);
        return object;
    }
    static Engine::SceneObject& TouchArea(std::string name, Engine::SceneObject& parent, Engine::Vector2 size,
                                          Engine::Vector2 place = {}) {
        auto& object = Element(std::move(name), parent, size, place);
        object.Add<Area>();
        return object;
    }
};
