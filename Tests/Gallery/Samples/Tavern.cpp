/*
 * Opens the tavern windows with tasks in different states. Prepare brings the board into that
 * state once, through real requests to the practice server, and waits after each step whose result
 * the next one needs. The samples then pick their task by its state with Find, not by its place in
 * the list.
 */
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

PubComponent& Tavern() { return PubComponent::Instance(); }

void Start(Client& client, const PubTask& task) {
    std::vector<std::string> heroes;
    // The request takes the heroes' sids, so the suggested heroes are reduced to those.
    for (const CreatureData* hero : PubHelper::AutoFillRoles(*task)) heroes.push_back(hero->Sid);
    Tavern().StartTask(task->Sid, heroes).Forget();
    client.Until([&] { return task->State() != PubDefine::TASK_STATE_UNSTART; });
}

// Heroes have finished one bounty and are out for another one, and a third is locked. These three stay on the board
// when a new day begins.
void Prepare(Client& client) {
    if (!IsFirst(client, "tavern")) return;
    client.world.Game().Change([](Practice::Player& player) {
        player.Set(AttrKeyDefine::VIP_LEVEL, 2);
        for (int hero = 1001; hero <= 1008; ++hero) player.possessions.AddHero(hero, 4);
    });
    client.Step(3);
    // Tasks are requested only after the client has had time to learn of the VIP level and the
    // heroes.
    Tavern().RequestTasks().Forget();
    client.Until([] { return !Tavern().IsExpired(); });
    // The list is kept from before the first start, so the indexes below don't depend on how the
    // board is sorted later.
    const auto tasks = Tavern().GetAllTask();  // the shortest first
    Start(client, tasks.front());
    // Lets the first task run out before the next one starts, which leaves one finished and one
    // under way.
    client.world.Game().MoveClock(std::chrono::seconds(31));
    Start(client, tasks[3]);
    Tavern().SetLock(tasks.back()->Sid, true).Forget();
    client.Until([&] { return tasks.back()->IsLock; });
}

// Takes a plain function pointer, so the lambdas passed here can't capture anything. A matching
// task must exist, because the result is dereferenced without a check; Prepare has to run first.
PubTask Find(bool (*matches)(const PubTask&)) {
    const auto tasks = Tavern().GetAllTask();
    return *std::ranges::find_if(tasks, matches);
}

const Sample samples[]{
    {"UIPub",
     [](Client& client) {
         Prepare(client);
         UIComponent::Instance().Show("UIPub");
     }},
    {"UIPubTask",
     [](Client& client) {
         Prepare(client);
         UIComponent::Instance().Show("UIPubTask", Find([](const PubTask& task) { return task->IsLock; }));
         // A click on the first slot opens the hero list, where two heroes are then picked.
         client.Click("UIPubTask/role_grid/0");
         client.Click("UIRoleQuickSelect/LoopList/0");
         client.Click("UIRoleQuickSelect/LoopList/1");
     }},
    {"UIPubTaskView",
     [](Client& client) {
         Prepare(client);
         UIComponent::Instance().Show("UIPubTaskView",
                                      Find([](const PubTask& task) { return task->Workers.size() > 1; }));
     }},
};

}  // namespace
