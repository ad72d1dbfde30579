/*
 * Sends the client back to the login at random moments and expects it to reach the lobby again.
 * The fixture draws a number of frames, steps that far and restarts; the tests differ in what is
 * going on meanwhile: a battle that loads, a black room or a download. The clients log in by
 * themselves, so after a restart a test only has to wait.
 */
#include <gtest/gtest.h>

#include <random>

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/TemporaryFolder.h"
#include "Tests/Support/Watched.h"

// Restarts the client while it loads, moves and waits. The address sanitizer checks that nothing reads freed
// memory; the next start must work. The times are random: run with --gtest_shuffle, and with
// --gtest_repeat=20 for a hundred of them.

using namespace Hotfix;

namespace {

struct Restart : testing::Test {
    // GoogleTest's seed is 0 unless the tests are shuffled, so a plain run always restarts at the
    // same times, and a shuffled one can be repeated with its seed.
    std::mt19937 random{static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed())};
    const Watched watched;

    // Steps 0 to mostFrames - 1 frames, for example 0 to 39 for 40, before the restart. mostFrames
    // has to be positive, because it is the divisor.
    void After(Client& client, int mostFrames) {
        const int frames = static_cast<int>(random() % static_cast<unsigned>(mostFrames));
        SCOPED_TRACE(frames);
        client.Step(frames);
        Model::Game::BackToLogin();
        client.Step();
    }
    // Also waits for the level manager, which the tests use right afterwards. InstanceOrNone is
    // needed because the question is asked during the restart too, when there may be none.
    static bool IsInLobby(Client& client) {
        return client.Until(
            [&] { return client.Sees("UILobby") && LevelManagerComponent::InstanceOrNone(); });
    }
};

}  // namespace

TEST_F(Restart, WhileABattleLoads) {
    Client client({.logsIn = true});
    for (int round = 0; round < 5; ++round) {
        ASSERT_TRUE(IsInLobby(client));
        LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
        After(client, 40);
    }
    // The loop checks each restart at the beginning of the next round, so the last one is checked
    // here.
    EXPECT_TRUE(IsInLobby(client));
}

TEST_F(Restart, InABlackRoom) {
    constexpr int bosses = LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE;
    const auto isDark = [] {
        const auto* const camera = Model::CameraComponent::Instance().MainCamera();
        return camera && camera->Owner().transform.Position().x > 1000;
    };
    Client client({.logsIn = true});
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(IsInLobby(client));
        const auto team = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllMembers();
        TeamHelper::SendSetTeamRequest(TeamHelper::GetTeamIdByLevelType(bosses), team).Forget();
        // Nobody awaits the request for the team, so these frames let it get through before the
        // battle is requested.
        client.Step(3);
        LevelManagerComponent::Instance().SendBattleRequest(2001, bosses).Forget();
        ASSERT_TRUE(client.Until(isDark));
        After(client, 30);
    }
    EXPECT_TRUE(IsInLobby(client));
}

TEST_F(Restart, DuringADownload) {
    // Declared before the client and therefore destroyed after it, so the folder outlasts
    // everything that writes to it.
    const TemporaryFolder data;
    Client client({.installed = Practice::World::Installed::FirstWindows, .data = data.path, .logsIn = true});
    // Doesn't wait for the lobby between the restarts, because they are meant to interrupt the
    // download.
    for (int round = 0; round < 8; ++round) After(client, 60);
    EXPECT_TRUE(IsInLobby(client));
}
