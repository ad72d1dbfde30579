/*
 * Turns touches and keys into input events, each followed by a frame in which the client handles
 * it. Press sets the finger's place, Move adds to it and Release uses it, so a touch has to begin
 * with Press.
 */
#include "Tests/Support/Finger.h"

#include "Engine/Render/Camera.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Layout.h"

using Engine::Vector2;

Vector2 Finger::Middle(const Engine::SceneObject& object) {
    Engine::RebuildLayouts();  // players touch what they see: the layout must be up to date
    const Engine::Transform& transform = object.transform;
    return Vector2(
        Engine::Canvas::CameraOf(object).WorldToScreen(transform.ToWorld(transform.LocalRect().Center())));
}

void Finger::Press(Vector2 point) {
    input.Press(place = point);
    app.Step();
}

void Finger::Move(Vector2 way) {
    input.Move(place += way);
    app.Step();
}

void Finger::Release() {
    input.Release(place);
    app.Step();
}

void Finger::Click(Vector2 point) {
    Press(point);
    Release();
}

void Finger::Drag(Vector2 from, Vector2 to, int frames) {
    Press(from);
    // With 5 frames, a way of 100 pixels becomes five moves of 20. Press and Release add a frame
    // each, 7 in all.
    for (int i = 0; i < frames; ++i) Move((to - from) / static_cast<float>(frames));
    Release();
}

void Finger::Type(std::string text) {
    input.Type(std::move(text));
    app.Step();
}

void Finger::Compose(std::string unfinished) {
    input.Compose(std::move(unfinished));
    app.Step();
}

void Finger::Press(Engine::Key key, Engine::Caret caret) {
    input.Press(key, caret);
    app.Step();
}
