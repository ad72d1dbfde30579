/*
 * Checks that a dispatched message still reaches the second handler of its type after the first
 * has thrown, and that a message type without a handler is only logged. Both handlers append to
 * one shared string, so its final text shows which ran and in what order.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/OpcodeRegistry.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Model/Core/Game.h"
#include "Tests/Support/ExpectedLog.h"

namespace {

std::string handled;

struct First : Hotfix::AMHandler<Hotfix::reset_name_c2s> {
    void Run(std::shared_ptr<const Hotfix::reset_name_c2s> message) override {
        handled += message->player_name();
        throw std::runtime_error("first failed");
    }
};
struct Second : Hotfix::AMHandler<Hotfix::reset_name_c2s> {
    void Run(std::shared_ptr<const Hotfix::reset_name_c2s>) override { handled += " second"; }
};

}  // namespace

TEST(MessageHandler, AMessageReachesAllHandlersOfItsType) {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Hotfix::Game::additions = {[](Framework::Registry& registry) {
        registry.Add<First>();
        registry.Add<Second>();
    }};
    auto& dispatcher = Hotfix::Game::Scene().AddComponent<Hotfix::MessageDispatherComponent>();
    auto message = std::make_shared<Hotfix::reset_name_c2s>();
    message->set_player_name("Ann");
    const ExpectedLog failed{"first failed"}, unhandled{"消息 Hotfix.login_s2c 没有处理"};
    dispatcher.Handle(Hotfix::OpcodeOf<Hotfix::reset_name_c2s>(), message);
    dispatcher.Handle(Hotfix::OpcodeOf<Hotfix::login_s2c>(), std::make_shared<Hotfix::login_s2c>());
    // The exchange also empties the global string, so a repeated run in the same process starts
    // clean.
    EXPECT_EQ(std::exchange(handled, {}), "Ann second");
    Hotfix::Game::Close();
    Model::Game::Close();
    // The list is static and outlives this test; left filled, it would still name these two
    // handlers for later tests.
    Hotfix::Game::additions.clear();
}
