#include "Model/UI/UIEventComponent.h"

#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Model/Core/Game.h"
#include "Tests/Support/ExpectedLog.h"

namespace {

struct UIEvent : testing::Test {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Model::UIEventComponent& bus = Model::Game::Scene().AddComponent<Model::UIEventComponent>();
    std::string heard;
    ~UIEvent() override { Model::Game::Close(); }

    auto Listen(char name) {
        return bus.AddListener("changed", [this, name] { heard += name; });
    }
    std::string Invoke() {
        bus.Invoke("changed");
        return std::exchange(heard, {});
    }
};

}  // namespace

TEST_F(UIEvent, ListenersComeAndGoDuringARaise) {
    Listen('a');
    Model::UIEventComponent::Listener leaving = 0;
    leaving = bus.AddListener("changed", [&] {
        heard += 'b';
        bus.RemoveListener(leaving);
        Listen('d');
    });
    Listen('c');
    EXPECT_EQ(Invoke(), "abcd");
    EXPECT_EQ(Invoke(), "acd");
    bus.AddListener("changed", [this] { bus.RemoveAllListener("changed"); });
    Listen('e');
    EXPECT_EQ(Invoke(), "acd");
    EXPECT_EQ(Invoke(), "");
}

TEST_F(UIEvent, AFailingListenerCostsNothingButALine) {
    bus.AddListener("changed", [] { throw std::runtime_error("no window"); });
    bus.AddListener("changed", [this](int tid, std::int64_t count) {
        heard += std::to_string(tid) + "x" + std::to_string(count);
    });
    Listen('a');
    const ExpectedLog failed{"no window"}, otherArguments{"not implemented for 0 arguments"};
    EXPECT_EQ(Invoke(), "a");
    const ExpectedLog tooMany{"not implemented for 2 arguments"};
    bus.Invoke("changed", 5, std::int64_t{7});
    EXPECT_EQ(heard, "5x7");
}
