/*
 * Builds bodies from configuration rows. Hero and Monster translate ids into a Look; CreateAsync
 * finds the model for it, loads the prefab, wraps it in a Body, then places and scales it and
 * gives heroes their weapon. The new body is hidden, so the caller has to call ShowInCamera when
 * it should be seen. The result is null if there is no model name or the prefab can't be loaded.
 */
#include "Hotfix/Stage/CreatureFactory.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Res/ResComponent.h"
#include "Hotfix/Stage/AnimatorEventComponent.h"
#include "Hotfix/Stage/CreatureModelComponent.h"
#include "Model/View/GameObjectHelper.h"

namespace Hotfix {
namespace {

using Engine::SceneObject;

// Types of weapons.
constexpr int OneHand = 1, TwoHands = 2, DifferentHands = 3;

// An empty name means that no model was found. The scale is in thousandths, and the weapon stays 0
// for bosses.
struct ModelOfLook {
    std::string name;
    int scale = 1000;
    int weapon = 0;
};

ModelOfLook FindModel(const Body::Look& look) {
    if (look.Of == Body::Kind::Boss) {
        const auto* const row = ConfigComponent::Get<monster_model_proto>(look.ModelId);
        return row ? ModelOfLook{row->model, row->c_scale} : ModelOfLook();
    }
    const auto* const row = ConfigComponent::Get<role_model_res>(look.ModelId);
    return row ? ModelOfLook{row->c_model, row->c_scale, row->c_weapon} : ModelOfLook();
}

Engine::Vector3 Uniform(int thousandths) {
    const float scale = static_cast<float>(thousandths) / 1000;
    return {scale, scale, scale};
}

// Attaches a weapon to that hand, if the model has it. An empty name stands for no weapon.
void Attach(Body& body, const std::string& name, std::string_view hand, int scale) {
    // The bone is looked up before the weapon is loaded, so a model without this hand doesn't load
    // a bundle for nothing.
    SceneObject* const bone = Model::GameObjectHelper::DeepFind(&body.Model(), hand);
    SceneObject* const weapon = bone && !name.empty() ? body.LoadPart(name) : nullptr;
    if (!weapon) return;
    body.AddChild(std::string(hand), *weapon, bone);
    // Local values relate to the parent, so they are set after AddChild. A zero position puts the
    // weapon right at the bone.
    weapon->transform.SetLocalPosition({});
    weapon->transform.SetLocalRotation({});
    weapon->transform.SetLocalScale(Uniform(scale));
}

void GiveWeapon(Body& body, int id) {
    const auto* const row = ConfigComponent::Get<weapon_poro>(id);
    if (!row) return;
    // For types that need just one resource. The left one is preferred if both are filled in.
    const std::string& only = row->left_res.empty() ? row->right_res : row->left_res;
    if (row->type == OneHand) {
        Attach(body, only, "weapon", row->scale);
    } else if (row->type == TwoHands || row->type == DifferentHands) {
        // A pair loads the same resource twice, once for each hand. Different hands use their own
        // resources, and an empty name leaves that hand free.
        const bool isPair = row->type == TwoHands;
        Attach(body, isPair ? only : row->left_res, "leftweapon", row->scale);
        Attach(body, isPair ? only : row->right_res, "rightweapon", row->scale);
    }
}

}  // namespace

Body::Look CreatureFactory::Hero(int tid, int star) {
    // An unknown pair of tid and star gives an empty row instead of a failure here; a missing
    // model is reported by CreateAsync.
    return {ConfigComponent::GetOrEmpty<role_model>(JoinKey(tid, star)).model, Body::Kind::Hero, tid};
}

Body::Look CreatureFactory::Monster(int caseId) {
    const auto& monster = ConfigComponent::GetOrEmpty<monster_case>(caseId);
    const auto& look = ConfigComponent::GetOrEmpty<monster_res_template>(monster.mould);
    // Type 0 looks use hero models, so such a monster counts as Kind::Hero and can carry a weapon.
    // Its Tid is still the monster_case and not a hero's.
    return {look.c_model, look.type == 0 ? Body::Kind::Hero : Body::Kind::Boss, caseId};
}

Engine::Task<Body*> CreatureFactory::CreateAsync(Body::Look look, SceneObject* anchorObject) {
    // The anchor may be destroyed while the prefab loads. A handle notices this, and the body is
    // then treated like one without an anchor; a plain pointer would dangle.
    const Engine::Handle<SceneObject> anchor(anchorObject);
    const ModelOfLook found = FindModel(look);
    if (found.name.empty()) {
        const char* const table = look.Of == Body::Kind::Boss ? "monster_model_proto" : "role_model_res";
        Engine::WriteLog(Engine::LogLevel::Error,
                         table + (" " + std::to_string(look.ModelId)) + " has no model");
        co_return nullptr;
    }
    SceneObject* const model = co_await PrefabHelper::LoadPrefabAsync(found.name);
    if (!model) co_return nullptr;
    Body& body = ComponentFactory::Create<Body>(look, model, found.name);
    if (anchor) {
        // The anchor only lends its position and rotation. The model doesn't become its child.
        body.InitPosAndRot(anchor->transform.Position(), anchor->transform.Rotation());
    } else {
        model->SetParent(Engine::Application::Current().scene.Find("Global/Unit"));
    }
    // A scale of 0 in the table counts as 1000, the normal size, since the model would otherwise
    // shrink to nothing. 1500 gives 1.5.
    model->transform.SetLocalScale(Uniform(found.scale == 0 ? 1000 : found.scale));
    if (look.Of == Body::Kind::Hero) GiveWeapon(body, found.weapon);
    body.AddComponent<CreatureModelComponent>();
    body.AddComponent<AnimatorEventComponent>();
    // Comes after GiveWeapon, so that the weapon is hidden together with the model.
    body.HideInCamera();
    co_return &body;
}

}  // namespace Hotfix
