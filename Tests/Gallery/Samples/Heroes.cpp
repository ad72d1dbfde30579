/*
 * Opens the hero windows for a player with a large collection. Samples that need heroes first have
 * them added on the practice server and wait until the client's RoleComponent has them, then read
 * them from there and pass them to the window. The rest pass fixed values.
 */
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleAttrShowComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleCostSelectComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleQuickSelectComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleStarUpComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleViewComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

UIComponent& Manager() { return UIComponent::Instance(); }

// Gives the player many heroes.
void Collect(Client& client) {
    // Counts the heroes the client knows, so a later sample finds the collection in place and adds
    // nothing.
    if (RoleComponent::Instance().GetRoleCount() >= 40) return;
    client.world.Game().Change([](Practice::Player& player) {
        for (int i = 0; i < 40; ++i) {
            // Goes round the ids 1001 to 1008, while each full round of eight raises the star by
            // 0, 1 or 2. For i = 10 this gives id 1003, one star above its configured value, and 1
            // + 70 % 30 = 11 as the last argument, which stays between 1 and 30.
            const int tid = 1001 + i % 8;
            player.possessions.AddHero(tid, player.Find<role_proto>(tid).star + i / 8 % 3, 1 + i * 7 % 30);
        }
    });
    // The change is made on the server, so the client's own count has to catch up before a sample
    // reads the list.
    client.Until([] { return RoleComponent::Instance().GetRoleCount() >= 40; });
}

// Takes the first hero of the default order; collecting before that keeps the list from being
// empty.
Ref<CreatureData> Best(Client& client) {
    Collect(client);
    return RoleComponent::Instance().GetRoleListDefault().front();
}

const Sample samples[]{
    {"UIRoleMain",
     [](Client& client) {
         Collect(client);
         Manager().Show("UIRoleMain");
     }},
    {"UIRoleView",
     [](Client& client) {
         Collect(client);
         // Indexes 4 and 5 rely on the heroes collected just before.
         const auto heroes = RoleComponent::Instance().GetRoleListDefault();
         Manager().Show("UIRoleView",
                        RoleViewData{.sid = heroes[5]->Sid, .heroes = {heroes[4]->Sid, heroes[5]->Sid}});
     }},
    {"UIRoleAttrShow",
     [](Client&) { Manager().Show("UIRoleAttrShow", AttrValues([](int key) { return key * key; })); }},
    {"UIRoleUpgrade", [](Client& client) { Manager().Show("UIRoleUpgrade", Best(client)); }},
    {"UIRoleGradeUpgrade", [](Client& client) { Manager().Show("UIRoleGradeUpgrade", Best(client)); }},
    {"UIRoleStarUp",
     [](Client& client) {
         Manager().Show("UIRoleStarUp", RoleStarUpData{.role = Best(client), .value = 5, .fightPower = 100});
     }},
    {"UISkillTips", [](Client&) { Manager().Show("UISkillTips", 103, true, 40); }},
    {"UIRoleCostSelect",
     [](Client& client) {
         Collect(client);
         auto heroes = RoleComponent::Instance().GetRolesByRaceAndStar(RoleDefine::Element_All, 3);
         // Preselects the third hero of the filtered list, which therefore needs at least three
         // entries.
         Manager().Show("UIRoleCostSelect", RoleCostSelectData{heroes, {heroes[2]->Sid}, 2, nullptr});
     }},
    {"UIRoleQuickSelect",
     [](Client& client) {
         Collect(client);
         Manager().Show("UIRoleQuickSelect",
                        UIRoleQuickSelectComponent::HeadAction([](auto& head, auto& role) {
                            head.Show(role);
                            // Marks only heroes above level 25, so the window can show heads with
                            // and without a mark.
                            head.SetMarkActive(role.GetByKey(AttrKeyDefine::LEVEL) > 25);
                        }));
     }},
    {"UIRoleFusion",
     [](Client& client) {
         Collect(client);
         Manager().Show("UIRoleFusion");
         // The cells appear some time after the window opens, so the click waits for the first
         // one. If none comes, the window stays without a selection.
         if (client.Until([&] { return client.Sees("UIRoleFusion/LoopList/0"); }))
             client.finger.Click(client.Part("UIRoleFusion/LoopList/0"));
     }},
    {"UIRoleCompound",
     [](Client& client) {
         Collect(client);
         Manager().Show("UIRoleCompound");
     }},
};

}  // namespace
