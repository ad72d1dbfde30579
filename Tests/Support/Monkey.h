/*
 * Plays random input to the client: drags, wheel, text, keys and, in 8 of 12 cases, taps. Touch
 * draws the kind of input and its details from one generator, so a seed repeats its run as long as
 * the client shows the same things. Point prefers places where a touch reaches an object.
 */
#pragma once

#include <random>

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/Graphic.h"
#include "Tests/Support/Browser.h"
#include "Tests/Support/Client.h"

// A monkey test: touches and types at random.
class Monkey {
public:
    Monkey(Client& client, int seed) : client(client), random(static_cast<unsigned>(seed)) {}

    void Touch() {
        switch (Draw(12)) {
            case 0:
                client.finger.Press(Point());
                // Up to three moves, each from -300 to 299 pixels in both directions.
                for (int i = Draw(4); i > 0; --i)
                    client.finger.Move(Somewhere({600, 600}) - Engine::Vector2{300, 300});
                client.finger.Release();
                break;
            case 1:
                client.input.Roll({0, static_cast<float>(Draw(7) - 3)});
                break;
            case 2:
                client.finger.Type(
                    std::array{"9", "勇士", "😀", "<b>%s{0}"}[static_cast<std::size_t>(Draw(4))]);
                break;
            case 3:
                client.finger.Press(static_cast<Engine::Key>(Draw(static_cast<int>(Engine::Key::Paste) + 1)),
                                    static_cast<Engine::Caret>(Draw(2)));
                break;
            default:
                const Engine::Vector2 point = Point();
                for (int times = 1 + Draw(2); times > 0; --times) {
                    // Goes directly to the input, as the finger would run a frame between press
                    // and release. Then 0 to 2 frames pass, so a second tap may arrive before the
                    // first is handled.
                    client.input.Press(point);
                    client.input.Release(point);
                    client.Step(Draw(3));
                }
        }
        client.Step(Draw(12));
    }

private:
    // `below` must be positive; the result is at most below - 1.
    int Draw(int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); }
    Engine::Vector2 Somewhere(Engine::Vector2 size) {
        return {static_cast<float>(Draw(Engine::ToInt(size.x))),
                static_cast<float>(Draw(Engine::ToInt(size.y)))};
    }
    // Returns a random point, usually on an object that receives touches.
    Engine::Vector2 Point() {
        // This point may be anywhere, and it keeps the list from being empty.
        std::vector<Engine::Vector2> places{Somewhere(Engine::Screen::Size())};
        for (const Engine::VisibleGraphic& each : Engine::VisibleGraphics()) {
            const Engine::SceneObject& object = each.graphic->Owner();
            const Engine::Vector2 middle = Finger::Middle(object);
            // Leaves out objects that are covered at their middle or don't take touches
            // themselves.
            if (Engine::ObjectAt(middle) == &object) places.push_back(middle);
        }
        return places[static_cast<std::size_t>(Draw(static_cast<int>(places.size())))];
    }

    const Browser browser;
    Client& client;
    std::mt19937 random;
};
