/*
 * Plays two clients in one world: the test drives the first in its own process and starts the
 * second as a separate program that works through a list of clicks and exits. Plays blocks until
 * that program has ended, so the two sides take turns: one acts, then the other looks for the
 * result in its own windows.
 */
#include <gtest/gtest.h>

#include "Engine/Device/Process.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/TemporaryFolder.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

namespace {

// A second client in the same world: the program itself, which exits after its last click. It keeps its
// account between runs.
struct OtherClient {
    const Client& client;
    // Each run gets this same folder as --data, which is how the account outlives the process.
    TemporaryFolder data;

    void Plays(const std::vector<std::string>& touches) {
        // Of the first client's world, only the content folder is handed over.
        std::vector<std::string> arguments{"--offscreen", "--content", client.world.ContentFolder(), "--data",
                                           data.path};
        for (const std::string& part : touches) arguments.insert(arguments.end(), {"--click", part});
        Engine::Process program(
            std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../App/client", arguments);
        // A fatal assertion leaves only this method, so the calling test goes on after a failed
        // run.
        ASSERT_EQ(program.Wait(), 0) << program.ErrorText();
    }
};

}  // namespace

TEST(TwoClients, FriendsFightABossWhileItsOwnerIsOffline) {
    const Watched watched;
    Client client;
    client.LogIn();
    OtherClient other{client};
    const std::string others = "UIFriend/recommendViewRoot/LoopList/0",
                      friends = "UIFriend/friendListViewRoot";
    other.Plays({"UILobbyTop/friendBtn", "UIFriend/tabGroup/3", "UIFriend/welfareViewRoot/searchBtn",
                 "UIReward/btnCollect", "UIFriend/tabGroup/1", others + "/invitationBtn"});

    client.Click("UILobbyTop/friendBtn");
    client.Click("UIFriend/tabGroup/2");
    ASSERT_TRUE(client.Shows("UIFriend/requestViewRoot/LoopList/1"));
    client.Click("UIFriend/requestViewRoot/LoopList/1/agreeBtn");
    client.Click("UIFriend/tabGroup/0");
    ASSERT_TRUE(client.Shows(friends + "/LoopList/1"));
    client.Click(friends + "/LoopList/1/giveBtn");

    other.Plays({"UILobbyTop/friendBtn", friends + "/oneKeyBtn", "UIReward/btnCollect"});
    ASSERT_TRUE(client.Shows(friends + "/LoopList/1/getBtn"));
    client.Click(friends + "/LoopList/1/getBtn");
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Owns(CurrencyDefine::FriendHeart), 1);

    // The other program has exited by now, so the owner of this boss is offline during the whole
    // fight.
    client.Click(friends + "/LoopList/1/bossBtn");
    client.Click("UIFriendBossHeadEnter/hitBossBtn");
    HuntTogether(client);
    client.Click("UIFriendBossSettlement/getBtn");
    EXPECT_TRUE(client.Shows(friends + "/LoopList/1/bossBtn")) << "it is hurt, but alive";
}

TEST(TwoClients, MessagesReachOtherClients) {
    Client client;
    client.LogIn();
    client.Click("UILobby/chatBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/4"));
    client.Type("UIMessageBoard/input", "Hello, idiot!");
    client.Click("UIMessageBoard/sendBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/5"));
    // The second client is judged only by its exit code, in Plays. It is sent to row 5, the row
    // that the new message took in the first client's list.
    OtherClient{client}.Plays(
        {"UIQuickBar/btnGrid/2", "UILobby/chatBtn", "UIMessageBoard/LoopList/5/headRoot/headBtn"});
}
