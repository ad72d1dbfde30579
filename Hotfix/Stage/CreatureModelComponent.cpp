/*
 * Drives the look of a body through its skin's own material: a flash that grows over the first
 * updates, and a flag for each dead part. Awake reads the colour that SetFlash later scales and
 * puts back, so it has to run before Flash. Flash starts the timer, Update counts it down and ends
 * it, and Dispose removes the effects that Awake started.
 */
#include "Hotfix/Stage/CreatureModelComponent.h"

#include "Engine/Effects/Shadow.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Stage/Body.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/View/EffectComponent.h"

namespace Hotfix {
namespace {

constexpr int FlashTime = 150;  // ms

// Part 2 with "Dead" gives "_Part2Dead".
std::string PartProperty(int part, std::string_view what) {
    return "_Part" + std::to_string(part).append(what);
}

std::vector<int> EffectsOf(const Body::Look& look) {
    if (look.Of == Body::Kind::Boss) {
        return ConfigComponent::GetOrEmpty<monster_model_proto>(look.ModelId).model_effect;
    }
    return ConfigComponent::GetOrEmpty<role_model_res>(look.ModelId).model_effect;
}

}  // namespace

void CreatureModelComponent::Awake() {
    const Body& body = *GetParent<Body>();
    skin = body.Model().GetInDescendants<Engine::SkinnedMeshRenderer>();
    if (skin) flashColor = skin->OwnMaterial().Get<Engine::Color>("_FlashColor");
    if (auto* const effects = Model::EffectComponent::InstanceOrNone()) {
        for (const int id : EffectsOf(body.GetLook())) {
            if (id != 0) modelEffects.push_back(effects->ShowEffect(id, &body.Model()));
        }
    }
    Engine::SceneObject* const shadow = body.Model().Find("shadow");
    if (!shadow) return;
    shadow->SetActive(Model::DeviceHelper::DeviceLevel == 2);
    if (body.IsBoss()) shadow->GetOrAdd<Engine::ShadowShape>().radius = 1.15f;
    shadow->GetOrAdd<Engine::ShadowShape>();
}

void CreatureModelComponent::SetPartDead(int part, bool dead) {
    if (skin) skin->OwnMaterial().Set(Engine::PropertyId(PartProperty(part, "Dead")), dead ? 1.0f : 0.0f);
}

void CreatureModelComponent::Flash(int part) {
    if (!skin) return;
    // Update only resets the part in `flashing`, so without this the previous part would stay
    // coloured.
    if (flashLeft > 0 && part != flashing) SetFlash(flashing, 0);
    flashing = part;
    flashLeft = FlashTime;
    flashed = 0;
    SetFlash(part, 0.01f);
}

void CreatureModelComponent::SetFlash(int part, float strength) {
    Engine::Material& material = skin->OwnMaterial();
    if (part != 0)
        return material.Set(Engine::PropertyId(PartProperty(part, "ChangeCol")), strength > 0 ? 1.0f : 0.0f);
    const Engine::Color black{0, 0, 0, flashColor.a};
    // Starts near black and rises to the material's colour. Strength 0 puts that colour back for
    // the next flash.
    material.Set("_FlashColor", strength > 0 ? Lerp(black, flashColor, strength) : flashColor);
    material.Set("_ChangeCol", strength > 0 ? 1.0f : 0.0f);
}

void CreatureModelComponent::Update(int frameTime) {
    if (flashLeft <= 0 || !skin) return;
    flashed += frameTime;
    // With frames of 16 ms the strength goes 0.85 (16 / 18.75), then 1. The tenth frame brings
    // flashLeft to -10, which ends the flash.
    flashLeft -= frameTime;
    // It reaches full strength after an eighth of the time.
    SetFlash(flashing, flashLeft <= 0 ? 0 : std::min(static_cast<float>(flashed) / (FlashTime / 8.0f), 1.0f));
}

void CreatureModelComponent::Dispose() {
    if (IsDisposed()) return;
    if (auto* const effects = Model::EffectComponent::InstanceOrNone()) {
        for (const std::int64_t id : modelEffects) effects->RemoveEffect(id);
    }
    Component::Dispose();
}

}  // namespace Hotfix
