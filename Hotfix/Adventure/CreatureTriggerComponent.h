#pragma once

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// An event that is raised when the team's leader crosses this distance to a boss. Height is ignored.
struct TriggerInfo {
    float Dis = 0;
    Event<int, Body*, Body*> eventType;
    bool showsZone = false;  // show a warning ring around the boss while the leader is inside
};

// Makes a boss watch the leader of the player's team. An event needs movement across its distance: a leader
// who was inside from the beginning raises none.
class CreatureTriggerComponent : public Component {
public:
    static constexpr int ENTER = 0, EXIT = 1;

    void Awake(std::vector<TriggerInfo> infos);
    void Update();
    void Dispose() override;

private:
    void ShowZone(bool shown);

    std::vector<TriggerInfo> triggers;
    Body* self = nullptr;
    Ref<Body> watched;
    Engine::Vector3 lastPlace;  // of the watched leader
    std::int64_t triggerEffect = 0;
};

// Starts the battle when the boss has noticed the team.
class BattleStartWaring_Event : public AEvent<int, Body*, Body*> {
    void Run(int type, Body* boss, Body* leader) override;
};

}  // namespace Hotfix
