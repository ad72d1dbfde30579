/*
 * Builds a small set under /Global/ModelShow: a group, a camera and a lamp that share one layer.
 * CreateTexture gives the camera its target, and Make loads a body into the group, still hidden,
 * so the caller has to activate it. The destructor and SetActive check the handles first, as the
 * objects may be gone before the stage.
 */
#include "Hotfix/Stage/ModelStage.h"

#include "Engine/Core/Application.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Model/Core/LayerNames.h"

namespace Hotfix {

using Engine::SceneObject;
using Model::LayerNames;

ModelStage::ModelStage(Engine::Vector3 sun) {
    SceneObject* const root = Engine::Application::Current().scene.Find("/Global/ModelShow");
    if (!root) throw std::runtime_error("the scene has no object /Global/ModelShow");
    const int layer = LayerNames::GetLayerInt(LayerNames::UI_MODEL_SHOW);
    group = &SceneObject::Create("Group", root);

    SceneObject& eye = SceneObject::Create("ModelCamera", root);
    eye.transform.SetLocalEulerAngles({0, 180, 0});
    camera = &eye.Add<Engine::Camera>();
    camera->background = {0, 0, 0, 0};
    // The mask has one bit for each layer: layer 5 would give 1 << 5 = 32.
    camera->layers = 1u << layer;
    camera->order = -1;  // render before the window that shows the texture

    SceneObject& lamp = SceneObject::Create("light", root);
    lamp.transform.SetRotation(Engine::Quaternion::FromEuler(sun));
    lamp.SetLayer(layer);
    light = &lamp.Add<Engine::Light>();
}

ModelStage::~ModelStage() {
    Engine::RenderTexture::Release(texture);
    if (light) light->Owner().Destroy();
    if (camera) camera->Owner().Destroy();
    if (group) group->Destroy();
}

void ModelStage::SetActive(bool on) {
    if (group) group->SetActive(on);
    if (camera) camera->Owner().SetActive(on);
    if (light) light->Owner().SetActive(on);
}

void ModelStage::CreateTexture(const Engine::RenderTexture::Kind& kind, const char* name) {
    const auto old = std::exchange(texture, Engine::RenderTexture::Take(kind, name));
    camera->target = texture;
    // Destroyed last, when the camera already has its new target.
    Engine::RenderTexture::Destroy(old);
}

void ModelStage::AddToLayer(SceneObject& object) const {
    object.SetParent(group.Get());
    LayerNames::SetObjectLayer(LayerNames::UI_MODEL_SHOW, &object);
}

// The weak pointer keeps a pending load from holding the stage alive. It is locked after the
// await, as the stage can go away during the load.
Engine::Task<Body*> ModelStage::Make(std::weak_ptr<ModelStage> stage, Body::Look look) {
    Body* const body = co_await CreatureFactory::CreateAsync(look);
    const std::shared_ptr<ModelStage> there = stage.lock();
    if (!body || !there) {
        if (body) body->Dispose();
        co_return nullptr;
    }
    there->AddToLayer(body->Model());
    body->Model().SetActive(false);
    co_return body;
}

}  // namespace Hotfix
