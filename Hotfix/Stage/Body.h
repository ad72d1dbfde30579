#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Model/View/AnimatorComponent.h"
#include "Model/View/Creature.h"
#include "Model/View/MoveComponent.h"

namespace Hotfix {

// The visible side of a unit: a model in the scene, its weapons, and named points on it. Battles, exploration
// and windows use it; the rules know the rest about a unit. Created by CreatureFactory; the caller must
// dispose it, which destroys the model and releases its bundle.
class Body : public Entity {
public:
    using SceneObject = Engine::SceneObject;
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    enum class Kind { Hero, Boss, Npc };
    // `ModelId` is a role_model_res for heroes and a monster_model_proto for bosses.
    struct Look {
        int ModelId = 0;
        Kind Of = Kind::Hero;
        int Tid = 0;  // for bosses the monster_case, which has the name
    };

    void Awake(Look newLook, SceneObject* model, std::string bundleName);

    const Look& GetLook() const { return look; }
    bool IsBoss() const { return look.Of == Kind::Boss; }
    SceneObject& Model() const { return host->Model(); }
    bool HasModel() const { return host && host->HasModel(); }
    Model::AnimatorComponent& Animator() const { return *host->GetComponent<Model::AnimatorComponent>(); }
    Model::MoveComponent& Move() const { return *host->GetComponent<Model::MoveComponent>(); }
    Model::Creature& Host() const { return *host; }

    // Points of the model, or the model itself if it lacks them.
    SceneObject& Head() const { return Point(head); }
    SceneObject& AboveHead() const { return Point(aboveHead); }  // not animated, for health bars
    SceneObject& Foot() const { return Point(foot); }
    SceneObject& HitPoint() const { return Point(hitPoint); }  // for hits and floating numbers
    // For a boss's parts 1 to 7. For 0, other units and missing parts, returns the point of the body.
    SceneObject& PartPoint(int part) const;

    Vector3 Position() const { return host->Position(); }
    Quaternion Rotation() const { return host->Rotation(); }
    void InitPosAndRot(Vector3 pos, Quaternion rot) const { Move().InitPosAndRot(pos, rot); }
    // Moves the body far away from the scene and back. A second MoveOut does nothing.
    void MoveOut();
    void MoveIn();

    // Hidden bodies continue to move. New ones are hidden.
    void ShowInCamera() const;
    void HideInCamera() const;
    // Creates an instance of a template that is destroyed with the body, and its bundle released. Returns
    // null if there is no such template.
    SceneObject* LoadPart(const std::string& name);
    // Attachments, by the names of their bones. Hidden ones stay hidden when the body is shown.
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
    int layer = 0;  // the original one
    Engine::Handle<SceneObject> head, aboveHead, foot, hitPoint;
    std::vector<Engine::Handle<SceneObject>> parts;
    std::map<std::string, Engine::Handle<SceneObject>, std::less<>> children;
    std::vector<const SceneObject*> hidden;
    struct Pose {
        Vector3 position;
        Quaternion rotation;
    };
    std::optional<Pose> poseBefore;  // before MoveOut
};

}  // namespace Hotfix
