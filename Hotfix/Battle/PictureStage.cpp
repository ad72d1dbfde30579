/*
 * Shows a battle in the scene with bodies, effects, camera and windows. Prepare loads the arena
 * and a body for each unit, Open plays the entrance, and Close plays the end; in between, the
 * battle reports actions, movements, hits, buffs and features one by one. `actors` links units to
 * bodies, `lasting` links buffs and vitros to the effects that must be removed with them, and
 * `features` holds the running features by number. Calls for a unit without a body mostly do
 * nothing. The coroutines keep asking whether their battle is still shown, so that leaving it ends
 * their waits early.
 */
#include "Hotfix/Battle/PictureStage.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Core/Application.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/BattleStoryComponent.h"
#include "Hotfix/Battle/BattleWindows.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Res/ResComponent.h"
#include "Hotfix/Stage/AnimatorEventComponent.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Hotfix/Stage/CreatureModelComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/UI/UILoadingComponent.h"
#include "Model/Core/TimerComponent.h"
#include "Model/View/ActionNameDefine.h"
#include "Model/View/AudioComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/PositionHelper.h"

namespace Hotfix {
namespace {

using Engine::Vector3;
using Model::ActionNameDefine;
using Model::CameraComponent;

constexpr float EntranceSeconds = 2, EntranceWay = 15;
constexpr float PanelSpeed = 2;

// The stage that was created last. The static methods use it, as their callers have no stage at
// hand.
PictureStage* current = nullptr;

// Films the body with its model's own camera, if it has one, and hides the battle's windows.
void Film(Body& body, int fov, int farClip) {
    // Whether the model has a camera shows only after the call, so the windows are hidden
    // afterwards. The callback brings them back.
    body.GetComponent<AnimatorEventComponent>()->PlayCameraAnim(fov, farClip, &BattleWindows::Show);
    if (body.Animator().IsPlayingCameraAnim()) BattleWindows::Hide();
}

// Compares addresses, so a battle that has been replaced by the next one counts as left, too.
bool IsShown(const Battle& battle) {
    const auto* const manager = BattleManagerComponent::InstanceOrNone();
    return manager && &manager->Battle() == &battle;
}

// Returns early if the battle is left. The stage isn't destroyed while this waits.
Engine::Task<> Wait(const Battle& battle, float seconds) {
    // Waits in slices, so that leaving the battle is noticed after 66 ms at most: 100 ms are split
    // into 66 and 34.
    constexpr int step = 66;
    for (int left = static_cast<int>(seconds * 1000); left > 0 && IsShown(battle); left -= step) {
        co_await TimeHelper::Timer().WaitAsync(std::min(left, step));
    }
}

// Returns when the screen is black.
Engine::Task<> Darken(const Battle& battle) {
    // The flag is shared with the callback because the panel may finish after this coroutine has
    // returned early.
    const auto isBlack = std::make_shared<bool>(false);
    const auto finished = [isBlack] { *isBlack = true; };
    // The panel stays black when it has finished. Brighten must follow, or the screen remains
    // dark.
    UIHelper::ShowBlackPanel(Fade::ToBlack, finished, UIBlackPanelComponent::AtEnd::Stays, PanelSpeed);
    while (!*isBlack && IsShown(battle)) co_await Wait(battle, 0.033f);
}
void Brighten() {
    UIHelper::ShowBlackPanel(Fade::FromBlack, nullptr, UIBlackPanelComponent::AtEnd::Closes, PanelSpeed);
}

// Returns the id of the running effect, or 0 if the table has no effect here or the component is
// gone.
std::int64_t Show(int effect, Engine::SceneObject& at) {
    auto* const effects = Model::EffectComponent::InstanceOrNone();
    return effect != 0 && effects ? effects->ShowEffect(effect, &at) : 0;
}

void Remove(std::int64_t effect) {
    if (auto* const effects = Model::EffectComponent::InstanceOrNone()) effects->RemoveEffect(effect);
}

// Returns true for black rooms away from the scene. Others only add an object to it.
bool IsAway(const battle_feature_proto& row) {
    return row.type == BattleFeatureDefine::BLACK_ROOM && row.is_hide == 1;
}

// Returns true for actions that loop until the next one.
bool IsLooping(std::string_view action) {
    return std::ranges::count(ActionNameDefine::ACTION_NAME_LIST, action) > 0;
}

}  // namespace

// Parameters missing from the row count as 0, so rows may list just the first ones.
float PictureStage::Feature::Number(std::size_t index) const {
    return index < row->int_paramsList.size() ? static_cast<float>(row->int_paramsList[index]) : 0;
}

PictureStage::PictureStage() { current = this; }

// Removes what belongs to this stage first: features, effects and bodies. The camera and the
// remaining effects and sounds are shared, and are cleaned only if no newer stage has taken over.
PictureStage::~PictureStage() {
    if (stories) stories->Dispose();
    // The units have been destroyed already: don't access them.
    for (const auto& [number, feature] : features) UndoFeature(feature);
    for (const auto& [owner, effect] : lasting) Remove(effect);
    for (const auto& [unit, actor] : actors) {
        if (actor.body) actor.body->Dispose();
    }
    if (current != this) return;  // the next battle uses the camera already
    current = nullptr;
    if (auto* const camera = CameraComponent::InstanceOrNone()) camera->Clean();
    // Some effects and sounds have no end of their own.
    if (auto* const effects = Model::EffectComponent::InstanceOrNone()) effects->Clean();
    if (auto* const audio = Model::AudioComponent::InstanceOrNone()) audio->Clean();
}

// A unit whose body has been destroyed counts as one without a body, so callers needn't check
// `body` again.
PictureStage::Actor* PictureStage::Find(const Creature& unit) {
    const auto found = actors.find(&unit);
    return found == actors.end() || !found->second.body ? nullptr : &found->second;
}

Body* PictureStage::BodyOf(const Creature& unit) {
    const Actor* const actor = current ? current->Find(unit) : nullptr;
    return actor ? actor->body.Get() : nullptr;
}

// Goes by the running features, not by the camera: true from StartFeature to EndFeature of a
// shake.
bool PictureStage::IsCameraShaking() {
    return current && std::ranges::any_of(current->features, [](const auto& feature) {
               return feature.second.row->type == BattleFeatureDefine::SHAKE_CAMERA;
           });
}

// Returns false if the arena or a body can't be loaded, or if the battle is left meanwhile. The
// counters are set before the first wait, so that the progress starts at 0 of all units.
Engine::Task<bool> PictureStage::Prepare(const Battle& battle) {
    const battle_result& result = BattleManagerComponent::Instance().Config();
    stories = &ComponentFactory::Create<BattleStoryComponent>(&battle, &result);
    UILoadingHelper::LoadedUnitCount = 0;
    UILoadingHelper::TotalUnitCount = static_cast<int>(battle.Logic.Teams().size());
    if (!co_await arena.Enter(result.level_id(), result.level_type(),
                              BattleManagerComponent::Instance().IsBossBattle()))
        co_return false;
    if (!IsShown(battle)) co_return false;
    co_return co_await MakeBodies(battle);
}

Engine::Task<bool> PictureStage::MakeBodies(const Battle& battle) {
    // Walks over a copy, since the battle may be left and its list may go while a body loads. For
    // the same reason the unit isn't accessed after the wait until IsShown has confirmed the
    // battle.
    for (const Creature* const unit : std::vector<Creature*>(battle.Logic.Teams())) {
        const auto kind = unit->IsBoss() ? Body::Kind::Boss : Body::Kind::Hero;
        Body* const body = co_await CreatureFactory::CreateAsync({unit->ModelId(), kind, unit->Tid()});
        UILoadingHelper::LoadedUnitCount = UILoadingHelper::LoadedUnitCount + 1;
        if (!IsShown(battle)) {
            // The body isn't in `actors` yet, so the destructor wouldn't dispose of it.
            if (body) body->Dispose();
            co_return false;
        }
        if (!body) co_return false;
        Actor& actor = actors[unit];
        actor.body = body;
        Place(*unit, actor);
        body->Animator().SetAnimatorController(true);
        body->Animator().PlayWithTrans(ActionNameDefine::IDLE);
    }
    co_return true;
}

void PictureStage::Place(const Creature& unit, Actor& actor) const {
    // A boss has a place of its own; the others stand by position and side. `home` is where
    // WalkBack and Close return them to.
    const Engine::Transform& place =
        unit.IsBoss() ? arena.BossPlace() : arena.PlaceOf(unit.Loaction(), unit.Faction());
    actor.home = place.Position();
    actor.homeRotation = place.Rotation();
    if (unit.IsBoss()) {
        const auto& model = ConfigComponent::GetOrEmpty<monster_model_proto>(unit.ModelId());
        // Multiplied from the right, so the model's extra turn applies on top of the direction of
        // the place.
        actor.homeRotation =
            actor.homeRotation * Engine::Quaternion::FromEuler({0, static_cast<float>(model.c_y_axes), 0});
        actor.body->Model().transform.SetLocalScale(place.LocalScale());  // replaces the one of its row
    }
    actor.body->InitPosAndRot(actor.home, actor.homeRotation);
    // Parts that were lost in an earlier fight.
    for (int part = BattleDefine::PART_HEAD; part <= BattleDefine::PART_TAIL; ++part) {
        if (unit.HasPart(part) && unit.Data.GetPartHp(part) < 1)
            actor.body->GetComponent<CreatureModelComponent>()->SetPartDead(part, true);
    }
}

Engine::Task<> PictureStage::Open(const Battle& battle) {
    // RunIn returns the camera to this pose when its animation ends, so record it before any
    // entrance moves the camera.
    CameraComponent::Instance().Record(CameraComponent::BATTLE_START_POSE);
    for (const char* const window : {"UIBattleHUD", "UIHp", "UIDamage"}) {
        if (FindWindow(window)) UIComponent::Instance().Show(window);
    }
    const auto& teams = battle.Logic.Teams();
    // Buffs from the start were added before the units had bodies. Show them now: some effects are short.
    for (const Creature* const unit : teams) {
        for (const BattleBuff* const buff : unit->Buffs->GetBuffList()) ShowBuff(*buff);
    }
    // The first unit that isn't on the player's side decides the entrance. Without one, or if it
    // is no boss or has no body, the team runs in.
    const auto leader = std::ranges::find_if(
        teams, [](const Creature* unit) { return unit->Faction() != BattleDefine::FACTION_1; });
    if (leader != teams.end() && (*leader)->IsBoss() && Find(**leader)) {
        co_await ShowBoss(battle, **leader);
    } else {
        co_await RunIn(battle);
    }
    // ShowBoss doesn't show the team if c_hide_team is 1, and shows nobody if the appearance is
    // switched off. Make up for both here.
    for (const auto& [unit, actor] : actors) {
        if (actor.body) actor.body->ShowInCamera();
    }
}

// The boss appears in front of the team and roars.
Engine::Task<> PictureStage::ShowBoss(const Battle& battle, const Creature& boss) {
    const auto& model = ConfigComponent::GetOrEmpty<monster_model_proto>(boss.ModelId());
    // A handle, because the wall is used again after several waits and may have been destroyed by
    // then.
    const Engine::Handle<Engine::SceneObject> wall(Engine::Application::Current().scene.FindByName("wall"));
    if (wall) wall->SetActive(false);  // it would block the boss's own camera
    if (model.c_appear_switch == 1) {
        for (const auto& [unit, actor] : actors) {
            if (!actor.body) continue;
            const bool isHidden = model.c_hide_team == 1 && unit->Faction() == BattleDefine::FACTION_1;
            if (!isHidden) actor.body->ShowInCamera();
            // Hidden units play along, so everyone returns to idle together below.
            actor.body->Animator().Play(ActionNameDefine::SHOW);
        }
        Body& body = *Find(boss)->body;
        Film(body, model.c_appear_fov, model.c_farclip);
        const float length = std::max(body.Animator().StateLength(), 0.1f);
        const bool isFilmed = body.Animator().IsPlayingCameraAnim();
        // With a film, the darkening begins at 85% of the action: after 3.4 of 4 seconds. The
        // screen then stays black until the film has ended, which hides the jump of the camera
        // back to its old pose.
        co_await Wait(battle, isFilmed ? length * 0.85f : length);
        if (isFilmed && IsShown(battle)) {  // fade to black while the camera returns
            co_await Darken(battle);
            while (IsShown(battle) && body.Animator().IsPlayingCameraAnim()) co_await Wait(battle, 0.033f);
            if (IsShown(battle)) Brighten();
        }
        for (const auto& [unit, actor] : actors) {
            if (actor.body) actor.body->Animator().PlayWithTrans(ActionNameDefine::IDLE);
        }
        if (wall) wall->SetActive(true);
    }
    if (UIComponent::Instance().Get("UIBattleStart")) UIComponent::Instance().Hide("UIBattleStart");
}

// The player's side runs in; the other side is already there.
Engine::Task<> PictureStage::RunIn(const Battle& battle) {
    arena.PlayCamera(arena.Row().c_battle_amin,
                     [] { CameraComponent::Instance().Recover(CameraComponent::BATTLE_START_POSE, false); });
    for (const auto& [unit, actor] : actors) {
        if (!actor.body) continue;
        actor.body->ShowInCamera();
        if (unit->Faction() != BattleDefine::FACTION_1) continue;
        // Starts EntranceWay behind home, as seen in the unit's own direction: one that faces +x
        // with its home at x = 5 starts at x = -10 and covers 15 in 2 seconds.
        const Vector3 back = actor.homeRotation * Vector3{0, 0, -EntranceWay};
        actor.body->InitPosAndRot(actor.home + back, actor.homeRotation);
        actor.body->Move().MoveToDest(actor.home, static_cast<int>(EntranceSeconds * 1000), nullptr, false,
                                      std::string(ActionNameDefine::RUN));
    }
    // A little longer than the run, so that the last step is finished before Open goes on.
    co_await Wait(battle, EntranceSeconds + 0.1f);
}

Engine::Task<> PictureStage::Close(const Battle& battle, int winFaction) {
    auto& windows = UIComponent::Instance();
    for (const char* const window : {"UIBattleStart", "UIBattleHUD", "UIHp", "UIDamage"}) {
        if (windows.Get(window)) windows.Hide(window);
    }
    // Leaves time for the last blow and the fall before the screen changes.
    co_await Wait(battle,
                  static_cast<float>(ConstHelper::GetConst(ConstProtoDefine::BATTLE_END_DELAY_TIME)) / 1000);
    if (!IsShown(battle)) co_return;
    // Shared with the camera's callback, which may come after this coroutine has ended. It stays
    // false after a defeat, which has no film, so the last loop ends at once.
    const auto isFilming = std::make_shared<bool>(false);
    if (winFaction == BattleDefine::FACTION_1) {
        co_await Darken(battle);
        if (!IsShown(battle)) co_return;
        Brighten();
        *isFilming = true;
        arena.PlayCamera(arena.Row().c_battle_winamin, [isFilming] { *isFilming = false; });
        for (const auto& [unit, actor] : actors) {
            if (actor.body && unit->IsDead()) actor.body->HideInCamera();  // a boss may still be falling
        }
    }
    for (const auto& [unit, actor] : actors) {
        // Only survivors of the winning side celebrate. They may still be on their way back from
        // an attack: stop the movement before placing them at home, or it would carry them on.
        if (!actor.body || unit->IsDead() || unit->Faction() != winFaction) continue;
        actor.body->Move().Stop();
        actor.body->InitPosAndRot(actor.home, actor.homeRotation);
        actor.body->Animator().Play(ActionNameDefine::WIN);
    }
    // The pose is shown for at least 1.2 seconds, and longer if the film of a victory takes
    // longer.
    co_await Wait(battle, 1.2f);
    while (*isFilming && IsShown(battle)) co_await Wait(battle, 0.033f);
}

void PictureStage::Act(Creature& unit, std::string_view action) {
    Actor* const actor = Find(unit);
    if (!actor) return;
    // Remember the latest action even if it can't start yet. When a break is followed by a looping
    // action, the end of the break finds a different name here and starts that action.
    actor->action = action;
    Model::AnimatorComponent& animator = actor->body->Animator();
    if (IsLooping(action)) {
        // A boss that breaks is usually stunned at once. It reels first.
        if (!animator.IsPlaying(ActionNameDefine::LIMB)) animator.PlayWithTrans(action);
        return;
    }
    // The rules may be a frame ahead of the movement.
    if (action != ActionNameDefine::HURT) actor->body->Move().Arrive();
    const bool breaks = action == ActionNameDefine::LIMB;
    if (breaks) SetSpeed(actor, 1);  // the end of a slow motion wouldn't reach it
    // Keeps a copy of the name, since the view may point to text that is gone when the animation
    // ends. The body is looked up again because it may have been destroyed by then.
    const auto finished = [this, &unit, action = std::string(action)] {
        Actor* const acted = Find(unit);
        if (!acted) return;
        if (acted->action != action) {  // another action has started since, or waits for the end of this one
            if (IsLooping(acted->action)) acted->body->Animator().PlayWithTrans(acted->action);
            return;
        }
        // A defeated unit doesn't return to idle and doesn't report the end of its action, so it
        // stays down until it is hidden.
        if (action == ActionNameDefine::DEAD) return ShowDefeat(unit, *acted->body);
        acted->body->Animator().PlayWithTrans(ActionNameDefine::IDLE);
        // If the unit was hurt or broken, its state answers with the order IDLE, which comes back
        // to Act as "idle" and replaces the remembered action.
        unit.State->OnActionOver();
    };
    animator.Play(action, finished, breaks);  // a break slows everything else down
}

// Defeated units dissolve into stars.
void PictureStage::ShowDefeat(const Creature& unit, Body& body) const {
    const auto effect =
        unit.IsBoss() ? ConstProtoDefine::CONST_MONSTER_DEAD_EFFECTID : ConstProtoDefine::CONST_DEAD_EFFECTID;
    // The effect starts at once and the body disappears after the delay, so that the stars cover
    // the change.
    Show(ConstHelper::GetConst(effect), body.Foot());
    const float delay =
        static_cast<float>(ConstHelper::GetConst(ConstProtoDefine::CONST_DEAD_DELAY_MS)) / 1000;
    Engine::Sequence(body.Model()).Insert(delay, [fallen = Ref<Body>(&body)] {
        if (fallen) fallen->Model().SetActive(false);  // so that no black room shows it again
    });
}

void PictureStage::Rush(Creature& unit, const BattleTarget& target, int distance, int milliseconds) {
    Actor* const actor = Find(unit);
    const Actor* const victim = target.Target ? Find(*target.Target) : nullptr;
    // A skill that the unit uses on itself needs no rush, and there would be no direction to go.
    if (!actor || !victim || actor == victim) return;
    // Aim at a part only if exactly one is hit. With none or several, part 0 is passed.
    const int part = target.DamagePart.size() == 1 ? target.DamagePart.front() : 0;
    Vector3 goal = victim->body->PartPoint(part).transform.Position();
    if (target.Target->IsBoss()) goal = arena.SpotNear(goal);
    const Vector3 from = actor->body->Position(), way = goal - from;
    // Stops `distance` short of the goal: if it is 10 away and the distance is 3, the unit covers
    // 7. On arrival it turns by x and z alone, so that a part high above the ground doesn't tilt
    // the body.
    actor->body->Move().MoveToDest(
        from + way.Normalized() * (way.Length() - static_cast<float>(distance)), milliseconds,
        [body = actor->body, way] {
            if (body) body->Move().TurnImmediately(body->Position() + Vector3{way.x, 0, way.z});
        },
        true, std::string(ActionNameDefine::RUSH));
}

void PictureStage::WalkBack(Creature& unit, int milliseconds) {
    Actor* const actor = Find(unit);
    if (!actor) return;
    // The last callback turns the unit back to its first direction, as it walks home facing
    // another way. It holds its own copy of the rotation and checks whether the body still exists.
    actor->body->Move().MoveToDest(
        actor->home, milliseconds,
        [body = actor->body, rotation = actor->homeRotation] {
            if (body) body->Move().TurnImmediately(rotation);
        },
        false, std::string(ActionNameDefine::BACK));
}

// Leaves a unit that has arrived alone, so calling this for one at rest changes nothing.
void PictureStage::Halt(Creature& unit) {
    Actor* const actor = Find(unit);
    if (actor && !actor->body->Move().IsArrived()) actor->body->Move().Stop();
}

void PictureStage::ShowEffect(Creature& unit, int effectId) {
    if (const Actor* const actor = Find(unit)) Show(effectId, actor->body->Model());
}

void PictureStage::ShowHit(Creature& unit, int effectId, const std::vector<int>& parts) {
    const Actor* const actor = Find(unit);
    if (!actor) return;
    // Without parts, the effect appears once at the body's hit point; with parts, once at each of
    // them.
    if (parts.empty()) Show(effectId, actor->body->HitPoint());
    for (const int part : parts) Show(effectId, actor->body->PartPoint(part));
}

void PictureStage::Hurt(Creature& unit, const std::vector<int>& parts) {
    const Actor* const actor = Find(unit);
    if (!actor) return;
    // A boss flashes at one part, the last in the list. Heroes, and bosses hit at no certain part,
    // pass 0.
    actor->body->GetComponent<CreatureModelComponent>()->Flash(unit.IsBoss() && !parts.empty() ? parts.back()
                                                                                               : 0);
}

void PictureStage::BreakPart(Creature& unit, int part) {
    if (const Actor* const actor = Find(unit))
        actor->body->GetComponent<CreatureModelComponent>()->SetPartDead(part, true);
}

Engine::SceneObject& PictureStage::StartOf(const BattleVitro& vitro, const Body& caster,
                                           const Body& target) const {
    Engine::SceneObject* start = nullptr;
    // Types not listed start at the caster's weapon. If the model has no such object, or the arena
    // no middle for the side, the caster's hit point is used instead.
    switch (vitro.Row.pos_type) {
        case VitroDefine::POS_TYPE_CASTER:
            return caster.Model();
        case VitroDefine::POS_TYPE_TARGET:
            return target.Model();
        case VitroDefine::POS_TYPE_CASTER_TEAM:
            start = arena.MiddleOf(vitro.Caster.Faction());
            break;
        case VitroDefine::POS_TYPE_TARGET_TEAM:
            start = arena.MiddleOf(vitro.Target.Faction());
            break;
        default:
            start = caster.Get("weapon");
    }
    return start ? *start : caster.HitPoint();
}

void PictureStage::ShowVitro(const BattleVitro& vitro) {
    const Actor *const caster = Find(vitro.Caster), *const target = Find(vitro.Target);
    if (!caster || !target) return;
    const int part = vitro.DamagePart.size() == 1 ? vitro.DamagePart.front() : 0;
    Engine::SceneObject& goal = target->body->PartPoint(part);
    const std::int64_t id = Show(vitro.Row.effect_id, StartOf(vitro, *caster->body, *target->body));
    // Stored by address, so RemoveVitro must be called before the vitro is destroyed: a later one
    // at the same address would overwrite the id, and the effect could no longer be removed
    // through it.
    lasting[&vitro] = id;
    Model::BaseEffect* const effect = Model::EffectComponent::Instance().GetEffect(id);
    // Other types stay where they were created; just the flying ones are turned and moved.
    if (!effect || vitro.Row.type != VitroDefine::TYPE_FLY) return;
    const Vector3 from = effect->Position();
    const Vector3 way = goal.transform.Position() - from;
    // A way of length 0 has no direction to look in.
    if (way.Length() > 0) effect->SetRotation(Engine::Quaternion::Look(way.Normalized()));
    // Follow the target if it moves.
    const auto fly = [from, shown = Ref(effect), to = Engine::Handle(&goal)](float done) {
        if (shown && to) shown->SetPosition(Lerp(from, to->transform.Position(), done));
    };
    // The table counts frames. With 33 ms each, 20 frames take 0.66 seconds. `fly` mixes the fixed
    // start with the target's current position, so the effect meets a moving target exactly at the
    // end.
    const float seconds = static_cast<float>(vitro.Row.fly_time * BattleTime::FrameMs) / 1000;
    Engine::TweenValue(
        effect->Object(), [] { return 0.0f; }, fly, 1, seconds)
        .SetEase(Engine::Ease::Linear);
}

void PictureStage::RemoveVitro(const BattleVitro& vitro) {
    // Takes the entry out whatever the type, so no address of a removed vitro stays in the map.
    const auto found = lasting.extract(&vitro);
    // Effects that don't move end by themselves.
    if (!found.empty() && vitro.Row.type != VitroDefine::TYPE_DYNAMIC) Remove(found.mapped());
}

void PictureStage::ShowBuff(const BattleBuff& buff) {
    // The effects are sized for heroes. The HUD shows the buffs of a boss.
    const Actor* const actor = buff.Holder.IsBoss() ? nullptr : Find(buff.Holder);
    // Shares the map with the vitros. A buff without an effect has no entry, and RemoveBuff
    // ignores it.
    if (actor && buff.Row.effect_id != 0) lasting[&buff] = Show(buff.Row.effect_id, actor->body->Model());
}

void PictureStage::RemoveBuff(const BattleBuff& buff) {
    const auto found = lasting.extract(&buff);
    if (!found.empty()) Remove(found.mapped());
}

// Accepts null, so that the result of Find can be passed on directly.
void PictureStage::SetSpeed(Actor* actor, float speed) {
    if (actor) actor->body->Animator().SetAnimatorSpeed(speed);
}

// Moves the caster and targets to a dark room away from the scene.
void PictureStage::OpenRoom(Feature& feature, Creature& caster) {
    const battle_feature_proto& row = *feature.row;
    if (!row.str_paramsList.empty() && !row.str_paramsList[0].empty()) {
        feature.room = PrefabHelper::LoadPrefab(row.str_paramsList[0]);
    }
    if (feature.room) {
        // The parameters are the scale per mille and the turn per second: 1500, 30 and a duration
        // of 2000 ms give a scale of 1.5 and a turn of 60 within 2 seconds.
        const float scale = feature.Number(0) / 1000, seconds = static_cast<float>(row.duration) / 1000;
        // Rooms that aren't away stay at the position of their prefab, and neither camera nor
        // units move.
        if (IsAway(row)) feature.room->transform.SetPosition(CameraComponent::GetMoveOutPos(arena.Middle()));
        feature.room->transform.SetLocalScale({scale, scale, scale});
        Engine::TweenTurns(*feature.room, {0, feature.Number(1) * seconds, 0}, seconds);
    }
    // End all movements before the bodies are moved out: their destinations lie in the arena and
    // would pull the units back there.
    for (const Creature* const unit : feature.units) {
        if (const Actor* const actor = Find(*unit)) actor->body->Move().Arrive();
    }
    if (IsAway(row)) {
        CameraComponent::Instance().MoveOut();
        BattleWindows::HideAll();
        for (const Creature* const unit : feature.units) {
            if (const Actor* const actor = Find(*unit)) actor->body->MoveOut();
        }
    }
    const Actor* const actor = Find(caster);
    if (!actor) return;
    Film(*actor->body, 0, 0);
    // The third parameter is the time at which the film is cut. With 2000 and a duration of 3000,
    // the camera animation stops after 2 seconds and the room closes one second later.
    if (row.int_paramsList.size() > 2 && row.int_paramsList[2] < row.duration) {
        // The room stays open longer than the film.
        Engine::Sequence(actor->body->Model()).Insert(feature.Number(2) / 1000, [body = actor->body] {
            if (body) body->Animator().StopCameraAnim();
        });
    } else if (IsAway(row) && !actor->body->Animator().IsPlayingCameraAnim()) {
        LookAt(feature, *actor->body);
    }
}

// For models without their own camera: places the camera diagonally in front of them and moves it closer.
// Hides the others: a green hero can't be told from a green boss behind him.
void PictureStage::LookAt(const Feature& feature, const Body& body) {
    constexpr float aside = 66;  // degrees
    const auto way = [&](float angle) {
        return body.Rotation() * Engine::Quaternion::FromEuler({0, angle, 0}) * Vector3{0, 0, 1};
    };
    // Of the two diagonals, takes the one with the smaller z, so the camera doesn't change sides
    // with the direction of the body. For a body that looks along x, the candidates have z = -0.91
    // and 0.91, and the first is used.
    const Vector3 side = way(aside).z < way(-aside).z ? way(aside) : way(-aside);
    const Vector3 aft = way(0) * -0.4f;  // the weapon is drawn back
    // The camera moves from 9.4 to 8.8 away and from 2.4 to 2.1 high, while the point it looks at
    // rises from 1.0 to 1.9, following the leap.
    const Vector3 far = side * 9.4f + Vector3{0, 2.4f, 0}, near = side * 8.8f + Vector3{0, 2.1f, 0};
    const Vector3 chest{0, 1.0f, 0}, chestInTheLeap = way(0) * 0.3f + Vector3{0, 1.9f, 0};
    const auto turn = [](const Vector3& eye, const Vector3& at) {
        return Model::PositionHelper::GetVector3ToQuaternion(eye, at).ToEuler();
    };
    auto& camera = CameraComponent::Instance();
    // `aft` is added to the eye but not to the turn. The direction stays the same, so the camera
    // looks at a point 0.4 behind the body.
    camera.UpdateCamera(body.Position() + aft + far, turn(far, chest), 0, 0);
    camera.MoveTo(body.Position() + aft + near, turn(near, chestInTheLeap),
                  static_cast<float>(feature.row->duration) / 1000);
    for (const Creature* const unit : feature.units) {
        const Actor* const other = Find(*unit);
        // CloseRoom shows the others again.
        if (other && &*other->body != &body) other->body->HideInCamera();
    }
}

// Undoes everything that the feature has changed except the units.
void PictureStage::UndoFeature(const Feature& feature) {
    // The destructor calls this too, when the units are gone and components may be, so it must not
    // access `units`.
    auto* const effects = Model::EffectComponent::InstanceOrNone();
    if (feature.slowedEffect != 0 && effects) effects->SetEffectSpeed(feature.slowedEffect, 1);
    // A room exists only if the first text parameter named its prefab, so the index below is
    // valid. The object is destroyed before its prefab is unloaded.
    if (!feature.room) return;
    feature.room->Destroy();
    if (ResComponent::InstanceOrNone()) PrefabHelper::UnloadPrefab(feature.row->str_paramsList[0]);
}

// Expects the caster at the front of `units`, where StartFeature puts it. Bringing the units in
// and showing them undoes both the move in OpenRoom and the hiding in LookAt.
void PictureStage::CloseRoom(const Feature& feature) {
    // Stop the camera animation first: it restores the pose that it started from, in the room.
    if (const Actor* const caster = Find(*feature.units.front())) caster->body->Animator().StopCameraAnim();
    for (const Creature* const unit : feature.units) {
        const Actor* const actor = Find(*unit);
        if (!actor) continue;
        actor->body->MoveIn();
        actor->body->ShowInCamera();
    }
    BattleWindows::Show();
    UIComponent::Instance().ShowLoadingTransfer("Common");
}

void PictureStage::PlayStory(int story, Creature* unit, const std::function<void()>& then) {
    // Prepare creates `stories`, so no story can be played before it has run. Without a unit, 0 is
    // passed as its id.
    stories->TriggerStory(story, then, unit ? unit->Tid() : 0);
}

void PictureStage::StartFeature(int number, const battle_feature_proto& row, Creature& caster,
                                const std::vector<Creature*>& targets) {
    Feature& feature = features[number] = {&row, {&caster}};
    for (Creature* const target : targets) {
        // List a unit once even if it is hit twice or is the caster itself; otherwise it would be
        // moved out twice.
        if (std::ranges::find(feature.units, target) == feature.units.end()) feature.units.push_back(target);
    }
    auto& camera = CameraComponent::Instance();
    switch (row.type) {
        case BattleFeatureDefine::BLACK_ROOM:
            OpenRoom(feature, caster);
            break;
        case BattleFeatureDefine::SLOW_MOTION:
            // The first parameter is the speed per mille: 300 gives 0.3. Values above 1000 are
            // capped, so this can't speed anything up.
            for (const Creature* const unit : feature.units)
                SetSpeed(Find(*unit), std::min(feature.Number(0) / 1000, 1.0f));
            if (feature.Number(1) != 1) break;
            // Remembered so that UndoFeature can restore its speed; 0 means that there was no
            // effect.
            feature.slowedEffect = caster.Skills->GetPreFrameAttackEffectId();
            Model::EffectComponent::Instance().SetEffectSpeed(feature.slowedEffect,
                                                              std::min(feature.Number(0) / 1000, 1.0f));
            break;
        // Any other type shakes the camera, for the row's duration and with the first two
        // parameters.
        default:
            camera.ShakeCamera(static_cast<float>(row.duration) / 1000, feature.Number(0) / 1000,
                               static_cast<int>(feature.Number(1)));
    }
}

void PictureStage::EndFeature(int number) {
    // Taken out first, so that the search for rooms below sees only features that are still
    // running. A number that is unknown or has ended already is ignored.
    const auto ended = features.extract(number);
    if (ended.empty()) return;
    const Feature& feature = ended.mapped();
    UndoFeature(feature);
    // Slow motion hasn't moved the camera, so leave before it is reset. A unit may have lost its
    // body since; SetSpeed skips it.
    if (feature.row->type == BattleFeatureDefine::SLOW_MOTION) {
        for (const Creature* const unit : feature.units) SetSpeed(Find(*unit), 1);
        return;
    }
    if (feature.row->type == BattleFeatureDefine::BLACK_ROOM) CloseRoom(feature);
    auto& camera = CameraComponent::Instance();
    // If a shake ends while an away room is open, the room is still in `features` and the camera
    // goes out again. If the room itself ends and no other is open, the camera stays in the arena.
    camera.MoveIn();
    const bool isAway =
        std::ranges::any_of(features, [](const auto& running) { return IsAway(*running.second.row); });
    if (isAway) camera.MoveOut();  // the feature that has ended was a shake within a black room
}

}  // namespace Hotfix
