#include "Hotfix/Heroes/GameResHelper.h"
#include "Hotfix/Heroes/ItemComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Pack/Content.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

// What the bag's windows will ask for. The records follow from what the server pushes before its reply.
TEST(PracticeServer, SellsComposesAndDresses) {
    constexpr int gold = 1010001, whetstone = 1050103, shard = 1061002, helmet = 4001011;
    Client client({.logsIn = true});
    client.world.Game().Change([&](Practice::Player& player) {
        for (const auto& [item, count] : {std::pair{whetstone, 5}, {shard, 45}, {helmet, 2}})
            player.possessions.AddItem(item, count);
    });
    ASSERT_TRUE(
        client.Until([] { return UIComponent::InstanceOrNone() && UIComponent::Instance().Get("UILobby"); }));
    const auto ask = [&client](const google::protobuf::Message& request) {
        auto asked = SendRequest(request, Lock::Nothing);
        EXPECT_TRUE(client.Until([&] { return asked.IsDone(); }));
        client.Step();
    };

    const std::int64_t before = GameResHelper::GetItemNum(gold);
    item_sale_c2s sale;
    sale.set_item_tid(whetstone);
    sale.set_item_num(3);
    ask(sale);
    ask(sale);  // there aren't so many left
    EXPECT_EQ(GameResHelper::GetItemNum(whetstone), 2);
    EXPECT_EQ(GameResHelper::GetItemNum(gold), before + 60);

    const auto& roster = RoleComponent::Instance();
    compose_chip_c2s composition;
    composition.set_tid(shard);
    composition.set_count(1);
    ask(composition);
    EXPECT_EQ(GameResHelper::GetItemNum(shard), 5);
    EXPECT_EQ(roster.GetRoleCount(), 6);

    const CreatureData& hero = *roster.GetRoleList()[0];
    const std::int64_t bare = hero.GetByKey(AttrKeyDefine::MAX_HP);
    const auto& helmets = ItemComponent::Instance().EquipDatas().Values();
    ASSERT_EQ(std::ranges::distance(helmets), 2);
    equip_up_c2s dress;
    dress.set_role_id(hero.Sid);
    for (const EquipData* each : helmets) {
        dress.clear_equip_ids();
        dress.add_equip_ids(each->Sid);
        ask(dress);
    }
    EXPECT_GT(hero.GetByKey(AttrKeyDefine::MAX_HP), bare);
    equip_down_c2s undress;
    undress.set_role_id(hero.Sid);
    *undress.mutable_equip_ids() = dress.equip_ids();
    ask(undress);
    EXPECT_EQ(hero.GetByKey(AttrKeyDefine::MAX_HP), bare);
}

TEST(PracticeServer, AHeroThatIsGivenUpLeavesItsGear) {
    Practice::GameServer server(Practice::ContentFolder());
    server.Change([](Practice::Player& state) {
        auto& player = state.possessions;
        player.AddItem(4001011, 1);
        const std::string helmet = player.Items()[0].sid(), hero = player.AddHero(1003, 1).sid();
        ASSERT_TRUE(player.PutOn(*player.FindHero(hero), helmet));
        player.RemoveHero(hero);
        EXPECT_TRUE(player.PutOn(player.AddHero(1003, 1), helmet));
    });
}
