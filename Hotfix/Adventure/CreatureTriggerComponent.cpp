/*
 * Compares the leader's distance to a boss before and after the latest step, and raises an event
 * for each trigger distance crossed, with a warning ring and sound where the trigger asks for
 * them. The component sits on the boss's Body and keeps at most one ring. The handler at the end
 * reacts to entering alone and requests the battle.
 */
#include "Hotfix/Adventure/CreatureTriggerComponent.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/PositionHelper.h"

namespace Hotfix {
namespace {

constexpr int MONSTER_GENERAL_COMBAT_ZONE = 10001;

}  // namespace

void CreatureTriggerComponent::Awake(std::vector<TriggerInfo> infos) {
    triggers = std::move(infos);
    self = GetParent<Body>();
}

void CreatureTriggerComponent::Update() {
    const auto* const scene = VorrimComponent::InstanceOrNone();
    Body* const leader = scene ? scene->Leader() : nullptr;
    if (!leader) return;
    const Engine::Vector3 place = leader->Position();
    // Both distances are taken from the boss's present position, so just the leader's own step
    // counts. After a change of leader, this frame only stores the new starting point, as the gap
    // between two leaders is no movement.
    const float before = Model::PositionHelper::Distance2D(std::exchange(lastPlace, place), self->Position());
    const float now = Model::PositionHelper::Distance2D(place, self->Position());
    if (!(std::exchange(watched, leader) == leader)) return;
    const Ref<CreatureTriggerComponent> life = this;  // handlers may end the scene
    for (std::size_t i = 0; life && i < triggers.size(); ++i) {
        // A copy, because a handler may dispose this component; for the same reason the ring is
        // switched before the event.
        const TriggerInfo trigger = triggers[i];
        // With Dis 5, a step from 5.5 to 4.8 enters and one from 4.8 to 5.2 leaves. Standing still
        // gives equal distances and no event.
        const bool enters = now < trigger.Dis && before >= trigger.Dis;
        const bool leaves = now > trigger.Dis && before <= trigger.Dis;
        if (!enters && !leaves) continue;
        if (trigger.showsZone) ShowZone(enters);
        Game::EventSystem().Run(trigger.eventType, enters ? ENTER : EXIT, self, leader);
    }
}

void CreatureTriggerComponent::ShowZone(bool shown) {
    auto& effects = Model::EffectComponent::Instance();
    effects.RemoveEffect(std::exchange(triggerEffect, 0));
    if (!shown) return;
    Game::EventSystem().Run(EventIdType::PlaySound, int{SoundDefine::SOUND_MONSTER_WARNING});
    triggerEffect = effects.ShowEffect(MONSTER_GENERAL_COMBAT_ZONE, &self->Model());
}

void CreatureTriggerComponent::Dispose() {
    if (IsDisposed()) return;
    // Without a ring, disposal doesn't touch EffectComponent.
    if (triggerEffect != 0) ShowZone(false);
    Component::Dispose();
}

// Requests the battle from the server, as the level's window does.
void BattleStartWaring_Event::Run(int type, Body* boss, Body* leader) {
    if (type != CreatureTriggerComponent::ENTER) return;
    boss->Move().TurnImmediately(leader->Position());
    const auto& scene = VorrimComponent::Instance();
    scene.ForceStopCreatureMove();
    LevelManagerComponent::Instance()
        .SendBattleRequest(scene.LevelId(), LevelDefine::LEVEL_TYPE_MAIN)
        .Forget();
}

}  // namespace Hotfix
