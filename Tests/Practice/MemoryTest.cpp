/*
 * Runs the practice server against a world file in a temporary folder and checks what outlives a
 * restart. Each call of Change starts a new server on that file and lets a function look at or
 * alter the player, so whatever a later call sees has passed through the file. Between two servers
 * the tests also edit the file as plain text, which ties them to the compact form of its JSON.
 * Results leave the callbacks through captured variables, because the player belongs to a server
 * that ends with the call.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Pack/Content.h"
#include "Practice/Servers/GameServer.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Neighbours.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

// Saving the practice world, and loading it from changed and damaged files.
using namespace Hotfix;
using namespace std::chrono_literals;
using Practice::GameServer;

namespace {

// A state type that only these tests know. Its name is also its key under "states" in the file, so
// renaming it means changing the texts in the tests below.
struct Keepsakes {
    struct Shelf {
        std::array<std::string, 2> places;
        bool isFull = false;
    };
    std::map<int, Shelf> shelves;
    // The default isn't empty, so a state that was reset can be told from one that was loaded.
    std::map<std::string, std::set<int>> labels{{"first", {1}}};
    std::vector<reward_info> gifts;
    std::int64_t worth = 0;
};

struct PracticeMemory : testing::Test {
    TemporaryFolder folder;
    std::filesystem::path file = folder.path / "kept/world.json";

    // Starts a new server, which loads the file, and changes its first player.
    void Change(const std::function<void(Practice::Player&)>& change) {
        // The server is local, so it's gone before the next one opens the same file.
        GameServer server(Practice::ContentFolder(), file);
        server.Change(change);
    }
    std::int64_t Gold() {
        std::int64_t gold = 0;
        Change([&](Practice::Player& player) { gold = player.possessions.Count(CurrencyDefine::Gold); });
        return gold;
    }
};

}  // namespace

TEST_F(PracticeMemory, AllStateIsLoadedAtTheNextStart) {
    std::string hero;
    Change([&](Practice::Player& player) {
        auto& keepsakes = player.Of<Keepsakes>();
        // A negative key, quotes, a line break, Chinese text and the byte FF, which is never valid
        // in UTF-8.
        keepsakes.shelves[-3] = {.places = {"a \"cup\"\n", "杯子 \xff"}, .isFull = true};
        // Replaces the default: if loading merged into it, "first" would come back and the
        // comparison below would fail.
        keepsakes.labels = {{"", {}}, {"two", {2, 22}}};
        // 2^40 doesn't fit into 32 bits.
        keepsakes.gifts.emplace_back().set_count(1LL << 40);
        // The smallest value has no positive counterpart in 64 bits, so reading the digits first
        // and negating them afterwards would overflow.
        keepsakes.worth = std::numeric_limits<std::int64_t>::min();
        // The same type is kept for the player, for the day and for the world; three different
        // numbers show that they aren't mixed up.
        player.OfToday<Keepsakes>().worth = 7;
        player.world.Of<Keepsakes>().worth = 8;
        Practice::Welcome(player, "Traveller");
        hero = player.possessions.Heroes().front().sid();
        player.possessions.Set(player.Hero(hero), AttrKeyDefine::LEVEL, 9);
        player.Did(Practice::Deed::Draw, 2);
    });
    // Its save has to carry the unused states over, or the next start would find the defaults.
    Change([](Practice::Player&) {});  // a server that doesn't use these states
    Change([&](Practice::Player& player) {
        const auto& keepsakes = player.Of<Keepsakes>();
        // An ASSERT leaves only this function, which is enough to protect the calls of at() below.
        ASSERT_EQ(keepsakes.shelves.size(), 1u);
        EXPECT_EQ(keepsakes.shelves.at(-3).places[0], "a \"cup\"\n");
        EXPECT_TRUE(keepsakes.shelves.at(-3).places[1].starts_with("杯子"))
            << "invalid UTF-8 must not make the file unreadable";
        EXPECT_TRUE(keepsakes.shelves.at(-3).isFull);
        EXPECT_EQ(keepsakes.labels, (std::map<std::string, std::set<int>>{{"", {}}, {"two", {2, 22}}}));
        EXPECT_EQ(keepsakes.gifts.at(0).count(), 1LL << 40);
        EXPECT_EQ(keepsakes.worth, std::numeric_limits<std::int64_t>::min());
        EXPECT_EQ(player.OfToday<Keepsakes>().worth, 7);
        EXPECT_EQ(player.world.Of<Keepsakes>().worth, 8);
        EXPECT_EQ(player.Info().player_name(), "Traveller");
        EXPECT_EQ(Practice::Possessions::Get(player.Hero(hero), AttrKeyDefine::LEVEL), 9);
        EXPECT_EQ(player.AllDeeds().Count(Practice::Deeds::Daily, Practice::Deed::Draw), 2);
        // If new ids clashed with loaded ones, the look-up by sid could return an older item
        // instead of the new heart.
        const std::size_t items = player.possessions.Items().size();
        player.Give({{CurrencyDefine::FriendHeart, 1}}, nullptr);
        EXPECT_EQ(player.possessions.Items().size(), items + 1);
        EXPECT_EQ(player.Item(player.possessions.Items().back().sid()).tid(), CurrencyDefine::FriendHeart)
            << "ids are unique";
    });
}

TEST_F(PracticeMemory, ChangedAndDamagedFilesDoNotPreventTheStart) {
    Change([](Practice::Player& player) { player.Give({{CurrencyDefine::Gold, 5}}, nullptr); });
    Engine::ReplaceFile(file.string() + ".Xq3fT1", "{\"time\":17");  // a crash while writing has left this
    EXPECT_EQ(Gold(), 5);

    // Another version may have saved a state with other types: only that state is reset.
    std::string text = Engine::ReadFile(file);
    // Searches from the player's key, so that the text goes into this player's states. It has no
    // comma at its end and therefore fits only into an empty object: this player has used no state
    // yet.
    const std::string_view states = "\"states\":{";
    text.insert(text.find(states, text.find("\"1001\"")) + states.size(),
                R"("Keepsakes":{"gifts":5},"Gone":[1])");
    Engine::ReplaceFile(file, text);
    {
        ExpectedLog expected{"has reset its Keepsakes"};
        Change(
            [](Practice::Player& player) { EXPECT_TRUE(player.Of<Keepsakes>().labels.contains("first")); });
    }
    EXPECT_EQ(Gold(), 5);
    EXPECT_NE(Engine::ReadFile(file).find(R"("Gone":[1])"), std::string::npos)
        << "another version may still need it";

    // Half a file, an empty one, valid JSON of the wrong kind, and the right structure with an
    // unusable id.
    for (const std::string& damaged : {text.substr(0, text.size() / 2), std::string(), std::string("[]"),
                                       std::string(R"({"players":{"1001":{"info":{"sid":"?"}}}})")}) {
        Engine::ReplaceFile(file, damaged);
        ExpectedLog expected{"can't be read"};
        // The world starts afresh without the 5 gold, and the damaged text is kept beside it,
        // replacing that of the round before.
        EXPECT_EQ(Gold(), 0) << damaged;
        EXPECT_EQ(Engine::ReadFile(file.string() + ".unreadable"), damaged);
    }
}

TEST_F(PracticeMemory, HeroesAndItemsWithoutARowAreKeptUntilItReturns) {
    constexpr int whetstone = 1050103;
    // Replaces the first match after the player's key. That key has quotes and a hero's tid has
    // none, so the two 1001 can't be confused.
    const auto replace = [this](const std::string& old, const std::string& by) {
        std::string text = Engine::ReadFile(file);
        const std::size_t at = text.find(old, text.find("\"1001\""));
        ASSERT_NE(at, text.npos);
        Engine::ReplaceFile(file, text.replace(at, old.size(), by));
    };
    std::size_t heroes = 0;
    Change([&](Practice::Player& player) {
        Practice::Welcome(player, "Traveller");
        player.Give({{whetstone, 3}}, nullptr);
        heroes = player.possessions.Heroes().size();
    });
    // The comma belongs to the search text, so a longer number that starts with the same digits
    // doesn't match.
    const std::string hero = "\"tid\":1001,", renamed = "\"tid\":9999,";
    const std::string item = "\"tid\":1050103,", renamedItem = "\"tid\":99,";
    replace(hero, renamed);
    replace(item, renamedItem);
    // This server can't show the two entries but must still save them, or the replacements below
    // would find nothing to rename back.
    Change([&](Practice::Player& player) {
        EXPECT_EQ(player.possessions.Heroes().size(), heroes - 1);
        EXPECT_EQ(player.possessions.Count(whetstone), 0);
    });
    replace(renamed, hero);
    replace(renamedItem, item);
    Change([&](Practice::Player& player) {
        EXPECT_EQ(player.possessions.Heroes().size(), heroes);
        EXPECT_EQ(player.possessions.Count(whetstone), 3);
    });
}

TEST_F(PracticeMemory, TimeDoesNotGoBackWithTheClock) {
    int time = 0;
    {
        GameServer server(Practice::ContentFolder(), file);
        server.MoveClock(48h);  // the next server's clock is two days behind
        server.Change([&](Practice::Player& player) { time = player.world.Now(); });
    }
    // Each start is compared with the one before. The upper limit matters as well: a correction of
    // two days that was added anew at every start would pass the first check only.
    for (int start = 0; start < 3; ++start) {
        Change([&](Practice::Player& player) {
            EXPECT_GE(player.world.Now(), time);
            EXPECT_LE(player.world.Now(), time + 120);
            time = player.world.Now();
        });
    }
}
