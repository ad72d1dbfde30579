#include <random>

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Engine;

namespace {

// Touches whatever comes under the finger, like a small child with the telephone of its parents.
class Child {
public:
    Child(Client& client, int seed) : client(client), random(static_cast<unsigned>(seed)) {}

    void Touch() {
        switch (Draw(12)) {
            case 0:
                client.finger.Press(Point());
                for (int i = Draw(4); i > 0; --i)
                    client.finger.Move(Somewhere({600, 600}) - Vector2{300, 300});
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
                client.finger.Press(static_cast<Key>(Draw(static_cast<int>(Key::Paste) + 1)),
                                    static_cast<Caret>(Draw(2)));
                break;
            default:
                const Vector2 point = Point();
                for (int times = 1 + Draw(2); times > 0; --times) {
                    client.input.Press(point);
                    client.input.Release(point);
                    client.Step(Draw(3));
                }
        }
        client.Step(Draw(12));
    }

private:
    int Draw(int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); }
    Vector2 Somewhere(Vector2 size) {
        return {static_cast<float>(Draw(ToInt(size.x))), static_cast<float>(Draw(ToInt(size.y)))};
    }
    // Mostly where something takes touches.
    Vector2 Point() {
        std::vector<Vector2> places{Somewhere(Screen::Size())};
        for (const Shown& each : ShownGraphics()) {
            const SceneObject& object = each.graphic->Owner();
            const Vector2 middle = Finger::Middle(object);
            if (ObjectAt(middle) == &object) places.push_back(middle);
        }
        return places[static_cast<std::size_t>(Draw(static_cast<int>(places.size())))];
    }

    Client& client;
    std::mt19937 random;
};

}  // namespace

// Others than the first touches of the child: --gtest_shuffle --gtest_random_seed=N --gtest_repeat=100
TEST(Windows, BearAnyTouch) {
    Client client({.logsIn = true});
    ASSERT_TRUE(client.Until([] {
        return Hotfix::UIComponent::InstanceOrNone() && Hotfix::UIComponent::Instance().Get("UILobby");
    }));
    const int seed = testing::UnitTest::GetInstance()->random_seed();
    SCOPED_TRACE("seed " + std::to_string(seed));
    Child child(client, seed);
    for (int i = 0; i < 150; ++i) child.Touch();
}
