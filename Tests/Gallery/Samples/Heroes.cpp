#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleQuickSelectComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

UIComponent& Manager() { return UIComponent::Instance(); }

// A player who has been here for a while.
void Collect(Client& client) {
    if (RoleComponent::Instance().GetRoleCount() >= 40) return;
    client.world.Game().Change([](Practice::Player& player) {
        for (int i = 0; i < 40; ++i) {
            const int tid = 1001 + i % 8;
            player.possessions.AddHero(tid, player.Find<role_proto>(tid).star + i / 8 % 3, 1 + i * 7 % 30);
        }
    });
    client.Until([] { return RoleComponent::Instance().GetRoleCount() >= 40; });
}

const Sample samples[]{
    {"UISkillTips", [](Client&) { Manager().Show("UISkillTips", 103, true, 40); }},
    {"UIRoleQuickSelect",
     [](Client& client) {
         Collect(client);
         Manager().Show("UIRoleQuickSelect",
                        UIRoleQuickSelectComponent::HeadAction([](auto& head, auto& role) {
                            head.Show(role);
                            head.SetMarkActive(role.GetByKey(AttrKeyDefine::LEVEL) > 25);
                        }));
     }},
};

}  // namespace
