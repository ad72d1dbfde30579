#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Model/View/AnimatorComponent.h"
#include "Model/View/Creature.h"
#include "Model/View/MoveComponent.h"

namespace Hotfix {

// What is seen of a unit: a model in the scene, what it carries, and the points by which others find its
// parts. Battles, explorers and windows use it alike; who a unit is, its rules know. CreatureFactory makes
// it, and whoever asked for it disposes it, which takes the model away and gives its bundle back.
class Body : public Entity {
public:
    using SceneObject = Engine::SceneObject;
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    enum class Kind { Hero, Boss, Npc };
    // A hero's role_model_res, or a boss' monster_model_proto.
    struct Look {
        int ModelId = 0;
        Kind Of = Kind::Hero;
        int Tid = 0;  // of a boss: the monster_case that it has its name from
    };

    void Awake(Look newLook, SceneObject* model, std::string bundleName);

    const Look& GetLook() const { return look; }
    bool IsBoss() const { return look.Of == Kind::Boss; }
    SceneObject& Model() const { return host->Model(); }
    bool HasModel() const { return host && host->HasModel(); }
    Model::AnimatorComponent& Animator() const { return *host->GetComponent<Model::AnimatorComponent>(); }
    Model::MoveComponent& Move() const { return *host->GetComponent<Model::MoveComponent>(); }
    Model::Creature& Host() const { return *host; }

    // Points of the model. What it lacks is the model itself.
    SceneObject& Head() const { return Point(head); }
    SceneObject& AboveHead() const { return Point(aboveHead); }  // moved by no action: for health bars
    SceneObject& Foot() const { return Point(foot); }
    SceneObject& HitPoint() const { return Point(hitPoint); }  // where blows land, and numbers rise
    // Of a boss' part from 1 to 7; of 0, of any other unit and of one that the model lacks, the body's.
    SceneObject& PartPoint(int part) const;

    Vector3 Position() const { return host->Position(); }
    Quaternion Rotation() const { return host->Rotation(); }
    void InitPosAndRot(Vector3 pos, Quaternion rot) const { Move().InitPosAndRot(pos, rot); }
    // Far out of sight, and back to where it was. Twice out is once.
    void MoveOut();
    void MoveIn();

    // Hidden it goes on moving. It is made hidden.
    void ShowInCamera() const;
    void HideInCamera() const;
    // An instance of a template that goes with the body; its bundle is given back with it. None when there is
    // no such template.
    SceneObject* LoadPart(const std::string& name);
    // What it carries, by the name of the bone. One that was hidden stays so when the body is shown.
    void AddChild(const std::string& name, SceneObject& object, SceneObject* parent);
    SceneObject* Get(std::string_view name) const;
    void Show(std::string_view name);
    void Hide(std::string_view name);

    void Dispose() override;

private:
    SceneObject& Point(const Engine::Handle<SceneObject>& point) const { return point ? *point : Model(); }

    Look look;
    std::vector<std::string> bundles;  // of the model and its parts
    Ref<Model::Creature> host;
    int layer = 0;  // the model's own
    Engine::Handle<SceneObject> head, aboveHead, foot, hitPoint;
    std::vector<Engine::Handle<SceneObject>> parts;
    std::map<std::string, Engine::Handle<SceneObject>, std::less<>> children;
    std::vector<const SceneObject*> hidden;
    struct Pose {
        Vector3 position;
        Quaternion rotation;
    };
    std::optional<Pose> poseBefore;  // it was moved out
};

}  // namespace Hotfix
