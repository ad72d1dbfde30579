#pragma once

#include "Hotfix/Battle/Arena.h"
#include "Hotfix/Battle/BattleShow.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

class BattleStoryComponent;

// Shows a battle in its scene: models that run, attack and fall as the rules say, effects, projectiles and
// cameras. Preparation fails if the scene or a model is missing.
class PictureStage final : public BattleShow {
public:
    // For BattleManagerComponent::MakeShow.
    static std::unique_ptr<BattleShow> Make() { return std::make_unique<PictureStage>(); }
    PictureStage();
    ~PictureStage() override;
    // For windows that follow units. Returns the unit's body in the current battle, or null.
    static Body* BodyOf(const Creature& unit);
    // Returns true while windows that follow bodies should stop moving.
    static bool IsCameraShaking();

    Engine::Task<bool> Prepare(const Battle& battle) override;
    Engine::Task<> Open(const Battle& battle) override;
    Engine::Task<> Close(const Battle& battle, int winFaction) override;

    void Act(Creature& unit, std::string_view action) override;
    void Rush(Creature& unit, const BattleTarget& target, int distance, int milliseconds) override;
    void WalkBack(Creature& unit, int milliseconds) override;
    void Halt(Creature& unit) override;

    void ShowEffect(Creature& unit, int effectId) override;
    void ShowHit(Creature& unit, int effectId, const std::vector<int>& parts) override;
    void Hurt(Creature& unit, const std::vector<int>& parts) override;
    void BreakPart(Creature& unit, int part) override;

    void ShowVitro(const BattleVitro& vitro) override;
    void RemoveVitro(const BattleVitro& vitro) override;
    void ShowBuff(const BattleBuff& buff) override;
    void RemoveBuff(const BattleBuff& buff) override;

    void StartFeature(int number, const battle_feature_proto& row, Creature& caster,
                      const std::vector<Creature*>& targets) override;
    void EndFeature(int number) override;
    void PlayStory(int story, Creature* unit, const std::function<void()>& then) override;

private:
    struct Actor {
        Ref<Body> body;
        Engine::Vector3 home;
        Engine::Quaternion homeRotation;
        std::string action;  // the last one that the rules requested
    };
    struct Feature {
        const battle_feature_proto* row;
        std::vector<Creature*> units;  // without duplicates
        Engine::Handle<Engine::SceneObject> room;
        int slowedEffect = 0;
        float Number(std::size_t index) const;  // of its row's int_paramsList; 0 if it is missing
    };

    Actor* Find(const Creature& unit);
    Engine::Task<bool> MakeBodies(const Battle& battle);
    void Place(const Creature& unit, Actor& actor) const;
    Engine::Task<> ShowBoss(const Battle& battle, const Creature& boss);
    Engine::Task<> RunIn(const Battle& battle);
    void ShowDefeat(const Creature& unit, Body& body) const;
    Engine::SceneObject& StartOf(const BattleVitro& vitro, const Body& caster, const Body& target) const;
    void OpenRoom(Feature& feature, Creature& caster);
    void CloseRoom(const Feature& feature);
    static void UndoFeature(const Feature& feature);
    void LookAt(const Feature& feature, const Body& body);
    static void SetSpeed(Actor* actor, float speed);

    Arena arena;
    Ref<BattleStoryComponent> stories;
    std::map<const Creature*, Actor> actors;
    std::map<const void*, std::int64_t> lasting;  // effects of projectiles and buffs
    std::map<int, Feature> features;
};

}  // namespace Hotfix
