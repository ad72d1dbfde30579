/*
 * Checks rules of the practice server for items, heroes and gear. The first test goes through a
 * logged-in client, whose records must agree with the server after each request. The second
 * changes the player's possessions on the server directly, without a client.
 */
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Practice/Pack/Content.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

// Requests that the bag's windows send. The client's records follow from the pushes before each reply.
TEST(PracticeServer, ItemsCanBeSoldComposedAndWorn) {
    constexpr int whetstone = 1050103, shard = 1061002, helmet = 4001011;
    Client client;
    // The items are added before the login, so the client learns of them with its first data.
    client.world.Game().Change([&](Practice::Player& player) {
        for (const auto& [item, count] : {std::pair{whetstone, 5}, {shard, 45}, {helmet, 2}})
            player.possessions.AddItem(item, count);
    });
    client.LogIn();

    const std::int64_t before = client.Gold();
    item_sale_c2s sale;
    sale.set_item_tid(whetstone);
    sale.set_item_num(3);
    client.Ask(sale);
    client.Ask(sale);  // refused: only two are left
    EXPECT_EQ(client.Owns(whetstone), 2);
    // Three were sold for 20 each. The refused request changed neither the gold nor the count.
    EXPECT_EQ(client.Gold(), before + 60);

    const auto& roster = RoleComponent::Instance();
    compose_chip_c2s composition;
    composition.set_tid(shard);
    composition.set_count(1);
    client.Ask(composition);
    // One hero costs 40 of the 45 shards.
    EXPECT_EQ(client.Owns(shard), 5);
    EXPECT_EQ(roster.GetRoleCount(), 6);

    const CreatureData& hero = *roster.GetRoleList()[0];
    const std::int64_t bare = hero.GetByKey(AttrKeyDefine::MAX_HP);
    const auto& helmets = ItemComponent::Instance().EquipDatas().Values();
    ASSERT_EQ(std::ranges::distance(helmets), 2);
    equip_up_c2s dress;
    dress.set_role_id(hero.Sid);
    // Puts on two equal helmets in turn, so the second has to replace the first. Afterwards the
    // request still holds the second one's id, which is all that undressing sends. Health returns
    // to its old value only if the first helmet no longer counts.
    for (const EquipData* each : helmets) {
        dress.clear_equip_ids();
        dress.add_equip_ids(each->Sid);
        client.Ask(dress);
    }
    EXPECT_GT(hero.GetByKey(AttrKeyDefine::MAX_HP), bare);
    equip_down_c2s undress;
    undress.set_role_id(hero.Sid);
    *undress.mutable_equip_ids() = dress.equip_ids();
    client.Ask(undress);
    EXPECT_EQ(hero.GetByKey(AttrKeyDefine::MAX_HP), bare);
}

TEST(PracticeServer, GearOfRemovedHeroesCanBeWornAgain) {
    Practice::GameServer server(Practice::ContentFolder());
    server.Change([](Practice::Player& state) {
        auto& player = state.possessions;
        player.AddItem(4001011, 1);
        // The ids are copied as strings, because the hero's own is needed while he is removed.
        const std::string helmet = player.Items()[0].sid(), hero = player.AddHero(1003, 1).sid();
        ASSERT_TRUE(player.PutOn(*player.FindHero(hero), helmet));
        player.RemoveHero(hero);
        EXPECT_TRUE(player.PutOn(player.AddHero(1003, 1), helmet));
    });
}
