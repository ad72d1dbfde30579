#pragma once

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// At this distance on the ground an event tells that the team's leader has come near, or left.
struct TriggerInfo {
    float Dis = 0;
    Event<int, Body*, Body*> eventType;
    bool showsZone = false;  // as long as he is within, a ring around the boss warns him
};

// Makes a boss watch the leader of the player's team. Whoever stands still, or is there when it begins to
// watch, trips nothing.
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
    Engine::Vector3 lastPlace;  // of whom it watches
    std::int64_t triggerEffect = 0;
};

// The boss has seen the team: they fight.
class BattleStartWaring_Event : public AEvent<int, Body*, Body*> {
    void Run(int type, Body* boss, Body* leader) override;
};

}  // namespace Hotfix
