/*
 * Tests how the event bus copes with listeners that change the list or throw during a call. Each
 * listener adds its letter to a string, which Invoke returns and empties, so the result shows who
 * was called and in which order.
 */
#include "Model/UI/UIEventComponent.h"

#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Model/Core/Game.h"
#include "Tests/Support/ExpectedLog.h"

namespace {

constexpr Model::WindowEvent<> changed{"changed"};

struct UIEvent : testing::Test {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Model::UIEventComponent& bus = Model::Game::Scene().AddComponent<Model::UIEventComponent>();
    std::string heard;
    // This runs before the members are destroyed, so the game closes while its application still
    // exists.
    ~UIEvent() override { Model::Game::Close(); }

    auto Listen(char name) {
        return bus.AddListener(changed, [this, name] { heard += name; });
    }
    std::string Invoke() {
        bus.Invoke(changed);
        return std::exchange(heard, {});
    }
};

}  // namespace

TEST_F(UIEvent, ListenersCanBeAddedAndRemovedDuringACall) {
    Listen('a');
    Model::UIEventComponent::Listener leaving = 0;
    leaving = bus.AddListener(changed, [&] {
        heard += 'b';
        bus.RemoveListener(leaving);
        Listen('d');
    });
    Listen('c');
    // d is added during this call and still heard in it, after c.
    EXPECT_EQ(Invoke(), "abcd");
    EXPECT_EQ(Invoke(), "acd");
    bus.AddListener(changed, [this] { bus.RemoveAllListener(changed.id); });
    Listen('e');
    // The listener behind d clears the list during the call, so e isn't reached any more.
    EXPECT_EQ(Invoke(), "acd");
    EXPECT_EQ(Invoke(), "");
}

TEST_F(UIEvent, ExceptionsDontAffectOtherListeners) {
    // Added first, so that a is heard only if the call goes on after the exception.
    bus.AddListener(changed, [] { throw std::runtime_error("no window"); });
    Listen('a');
    const ExpectedLog failed{"no window"};
    EXPECT_EQ(Invoke(), "a");
}
