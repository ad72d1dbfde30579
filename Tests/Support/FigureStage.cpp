/*
 * Builds a scene with one fixed main camera and fills it with characters from the pack's bundles.
 * Put asks Find for the model, which loads a bundle at its first use and keeps it in the map, then
 * places a copy of it. Pose works on a figure that Put has returned.
 */
#include "Tests/Support/FigureStage.h"

#include "Engine/Figures/Skeleton.h"
#include "Practice/Pack/Content.h"

using namespace Engine;

FigureStage::FigureStage(Display::Kind kind)
    : display(app, kind), camera(SceneObject::Create("camera").Add<Camera>()) {
    camera.role = CameraRole::Main;
    camera.background = {0.36f, 0.25f, 0.5f, 1};
    camera.fieldOfView = 34;
    camera.nearPlane = 2;
    camera.farPlane = 100;
    Transform& eye = camera.Owner().transform;
    eye.SetPosition({0, 7.5f, 20.8f});
    // The target lies 22 units ahead and 4.94 below the eye, so the camera looks down by about 13
    // degrees.
    eye.SetRotation(Quaternion::Look(Vector3(0, 2.56f, -1.2f) - eye.Position()));
}

const SceneObject& FigureStage::Find(const std::string& model) {
    auto& bundle = bundles[model];
    // A failed load leaves the entry null, so the next call tries again.
    if (!bundle) bundle = Bundle::Load(Practice::PackFolder() / "StreamingAssets" / (model + ".bundle"));
    const auto* found = bundle ? bundle->Get<SceneObject>(model) : nullptr;
    if (!found) throw std::runtime_error("there is no model " + model);
    return *found;
}

SceneObject& FigureStage::Put(const std::string& model, Vector3 place, float turn,
                              const std::string& weapon) {
    SceneObject& figure = Instantiate(Find(model));
    figure.transform.SetLocalPosition(place);
    figure.transform.SetLocalEulerAngles({0, turn, 0});
    figure.transform.SetLocalScale({2, 2, 2});
    if (!weapon.empty()) Instantiate(Find(weapon), figure.Get<Skeleton>()->Find("weapon"));
    return figure;
}

void FigureStage::Pose(SceneObject& figure, const std::string& clip, float seconds) {
    auto& animator = *figure.Get<Animator>();
    // Turned off so that later frames don't move the figure on from the moment set by Evaluate.
    animator.SetEnabled(false);
    animator.Play(clip);
    animator.Evaluate(seconds);
}

void FigureStage::PutBattle() {
    Put("hero_brann", {2.4f, 0, -1.9f}, -50, "weapon_hammer");
    Put("hero_ysolde", {1, 0, 1.1f}, -50, "weapon_sword");
    Put("hero_nyx", {2, 0, 4.2f}, -50, "weapon_moon_staff");
    Put("boss_morgrath", {-0.8f, 0, -4.6f}, 20);
    Put("monster_capling", {-2, 0, 2}, 42);
}
