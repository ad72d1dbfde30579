/*
 * Joins a model and its host creature into one object with named points, attachments and
 * visibility. Awake looks the points up once and keeps handles to them. Hiding changes layers and
 * doesn't deactivate objects, so hidden ones go on moving and can be restored to a visible layer.
 * The names of loaded bundles are collected along the way, and Dispose releases them after
 * destroying the model.
 */
#include "Hotfix/Stage/Body.h"

#include "Hotfix/Res/ResComponent.h"
#include "Model/Core/LayerNames.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/GameObjectHelper.h"

namespace Hotfix {
namespace {

// The bones of a boss's parts 1 to 7.
constexpr std::string_view PartBones[] = {"head",       "front_hand1", "front_hand2", "back_foot1",
                                          "back_foot2", "chest",       "tail"};
// The chest, as parts count from 1.
constexpr int BodyPart = 6;

}  // namespace

void Body::Awake(Look newLook, SceneObject* model, std::string bundle) {
    look = newLook;
    host = &Model::ComponentFactory::Create<Model::Creature>(model);
    host->BundleName = bundle;
    bundles = {std::move(bundle)};
    // Remembered before HideInCamera changes it, so that ShowInCamera can restore it.
    layer = model->Layer();
    const auto find = [&](std::string_view name) { return Model::GameObjectHelper::DeepFind(model, name); };
    head = find("head");
    hitPoint = find("chest");
    aboveHead = model->Find("head_alone");
    foot = model->Find("foot");
    if (!IsBoss()) return;
    // A missing bone is stored as an empty handle, so that the index stays the part number minus
    // 1.
    for (const std::string_view bone : PartBones) parts.emplace_back(find(bone));
}

Engine::SceneObject& Body::PartPoint(int part) const {
    const auto at = [&](int number) { return parts[static_cast<std::size_t>(number - 1)].Get(); };
    if (parts.empty()) return HitPoint();
    // Part 3 is parts[2], "front_hand2". Parts 0 and 8 or a missing bone lead to the chest, and
    // without a chest to HitPoint.
    if (part >= 1 && part <= static_cast<int>(parts.size()) && at(part)) return *at(part);
    return at(BodyPart) ? *at(BodyPart) : HitPoint();
}

void Body::MoveOut() {
    // A second call would otherwise record the faraway pose as the one to return to.
    if (poseBefore) return;
    poseBefore = {Position(), Rotation()};
    InitPosAndRot(Model::CameraComponent::GetMoveOutPos(poseBefore->position), poseBefore->rotation);
}

void Body::MoveIn() {
    // Clears the pose, so that a second MoveIn does nothing and the next MoveOut records a new
    // one.
    const auto pose = std::exchange(poseBefore, std::nullopt);
    if (pose) InitPosAndRot(pose->position, pose->rotation);
}

void Body::ShowInCamera() const {
    Model::LayerNames::SetObjectLayer(Model::LayerNames::GetLayerStr(layer), &Model(), hidden);
}

void Body::HideInCamera() const {
    Model::LayerNames::SetObjectLayer(Model::LayerNames::INGORE_CAMERA, &Model());
}

Engine::SceneObject* Body::LoadPart(const std::string& name) {
    SceneObject* const part = PrefabHelper::LoadPrefab(name);
    // One entry for each successful load, even of the same name, so that loads and unloads
    // balance.
    if (part) bundles.push_back(name);
    return part;
}

void Body::AddChild(const std::string& name, SceneObject& object, SceneObject* parent) {
    children.emplace(name, &object);
    object.SetParent(parent ? parent : &Model());
}

Engine::SceneObject* Body::Get(std::string_view name) const {
    const auto found = children.find(name);
    return found == children.end() ? nullptr : found->second.Get();
}

void Body::Show(std::string_view name) {
    SceneObject* const object = Get(name);
    if (!object) return;
    // Removes all entries of the object, so one Show undoes repeated calls of Hide.
    std::erase(hidden, object);
    // Uses the model's current layer, not the original one: an attachment shown on a hidden body
    // appears only together with the body.
    Model::LayerNames::SetObjectLayer(Model::LayerNames::GetLayerStr(Model().Layer()), object);
}

void Body::Hide(std::string_view name) {
    SceneObject* const object = Get(name);
    if (!object) return;
    hidden.push_back(object);
    Model::LayerNames::SetObjectLayer(Model::LayerNames::INGORE_CAMERA, object);
}

void Body::Dispose() {
    if (IsDisposed()) return;
    Entity::Dispose();
    if (host) {
        if (host->HasModel()) host->Model().Destroy();
        host->Dispose();
    }
    // Comes after the model is destroyed, so that its assets aren't unloaded while it uses them.
    // The resource component may already be gone at shutdown.
    for (const std::string& bundle : std::exchange(bundles, {})) {
        if (ResComponent::InstanceOrNone()) PrefabHelper::UnloadPrefab(bundle);
    }
}

}  // namespace Hotfix
