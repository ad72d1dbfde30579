#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

PubTask Task(Client& client, int tid) {
    auto& pub = PubComponent::Instance();
    if (pub.IsExpired()) {
        client.world.Game().Change([](Practice::Player& player) {
            player.Set(AttrKeyDefine::VIP_LEVEL, 2);
            for (int hero = 1001; hero <= 1008; ++hero) player.possessions.AddHero(hero, 4);
        });
        client.Step(3);
        pub.RequestTasks().Forget();
        client.Until([&] { return !pub.IsExpired(); });
    }
    const auto tasks = pub.GetAllTask();
    return *std::ranges::find(tasks, tid, [](const PubTask& task) { return task->Proto->Id; });
}

void Start(Client& client, int tid) {
    const PubTask task = Task(client, tid);
    if (task->State() != PubDefine::TASK_STATE_UNSTART) return;
    std::vector<std::string> sids;
    for (const CreatureData* role : PubHelper::AutoFillRoles(*task)) sids.push_back(role->Sid);
    PubComponent::Instance().StartTask(task->Sid, sids).Forget();
    client.Until([&] { return task->State() != PubDefine::TASK_STATE_UNSTART; });
}

const Sample samples[]{
    {"UIPub",
     [](Client& client) {
         Start(client, 1);
         client.world.Game().MoveClock(std::chrono::seconds(31));
         Start(client, 4);
         PubComponent::Instance().SetLock(Task(client, 5)->Sid, true).Forget();
         UIComponent::Instance().Show("UIPub");
     }},
    {"UIPubTask",
     [](Client& client) {
         UIComponent::Instance().Show("UIPubTask", Task(client, 3));
         client.Click("UIPubTask/role_grid/0");
         client.Click("UIRoleQuickSelect/LoopList/0");
         client.Click("UIRoleQuickSelect/LoopList/1");
     }},
    {"UIPubTaskView",
     [](Client& client) {
         Start(client, 4);
         UIComponent::Instance().Show("UIPubTaskView", Task(client, 4));
     }},
};

}  // namespace
