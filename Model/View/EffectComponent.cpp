/*
 * Shows the effects described by effect_proto rows and plays their sounds. ShowEffect takes an
 * idle effect from cacheEffectList or loads a new one, places it as its row says and adds it to
 * showingList. Update advances the shown effects, and Retire either caches an ended one for
 * TakeEffect or disposes of it. A BaseEffect keeps its bundle loaded from Load until Dispose, so
 * cached effects hold theirs as well.
 */
#include "Model/View/EffectComponent.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Config/ProtoConfigComponent.h"
#include "Model/Core/Log.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/AudioComponent.h"
#include "Model/View/GameObjectHelper.h"

namespace Model {
namespace {

const effect_proto* RowOf(int effectId) {
    return ProtoConfigComponent::Instance().Get<effect_proto>(effectId);
}

}  // namespace

void BaseEffect::Load() {
    const effect_proto* const row = RowOf(effectId);
    if (!row) throw std::runtime_error("effect_proto has no such row");
    if (row->name->empty()) throw std::runtime_error("its row has no name");
    auto& resources = ResourcesComponent::Instance();
    resources.LoadBundle(*row->name);
    try {
        object = &resources.Instantiate(*row->name, *row->name);
    } catch (...) {
        // `bundleName` is still empty here, so Dispose wouldn't unload this bundle.
        resources.UnloadBundle(*row->name);
        throw;
    }
    bundleName = *row->name;
    // Stays hidden until ShowEffect has placed it. SetActive ignores calls that change nothing, so
    // it also needs this state to set up the time and sounds later.
    object->SetActive(false);
    duration = row->duration;
}

void BaseEffect::SetActive(bool on) {
    if (!object || object->IsActive() == on) return;
    object->SetActive(on);
    proTime = 0;
    sounds.clear();
    // A fresh copy for each showing, because PlaySounds removes the entries that it has handled.
    if (const effect_proto* const row = on ? RowOf(effectId) : nullptr) sounds = *row->sounds;
}

void BaseEffect::SetEffectSpeed(float speed) {
    if (!object) return;
    hasNewSpeed = true;
    for (auto* const particles : object->GetAll<Engine::ParticleSystem>()) particles->speed = speed;
}

void BaseEffect::PlaySounds() {
    const float timeScale = Engine::Application::Current().clock.timeScale;
    std::erase_if(sounds, [&](const std::vector<int>& sound) {
        if (sound.size() < 2 || sound[0] == 0) return true;
        // The second number is the delay, multiplied by the time scale. A delay of 25 at a scale
        // of 0.5 gives 12.5, which rounds to 12, so the sound plays once `proTime` reaches 12.
        if (static_cast<double>(proTime) < Engine::RoundHalfToEven(static_cast<float>(sound[1]) * timeScale))
            return false;
        if (auto* const audio = AudioComponent::InstanceOrNone()) audio->Play(sound[0]);
        return true;
    });
}

bool BaseEffect::OnUpdate(int frameTime) {
    if (!object) return false;  // destroyed with its anchor
    proTime += frameTime;
    if (!sounds.empty()) PlaySounds();
    // False means that the effect has ended. With a duration of 0 it runs until it is removed.
    return duration == 0 || proTime < duration;
}

void BaseEffect::Dispose() {
    if (IsDisposed()) return;
    if (object) object->Destroy();
    object = nullptr;
    auto* const resources = ResourcesComponent::InstanceOrNone();
    // The exchange empties the name, so the bundle is unloaded once.
    if (resources && !bundleName.empty()) resources->UnloadBundle(std::exchange(bundleName, {}));
    Entity::Dispose();
}

void EffectComponent::Awake() { root = Engine::Application::Current().scene.Find("Global/Effect"); }

BaseEffect* EffectComponent::TakeEffect(int effectId) {
    const auto idle = std::find_if(cacheEffectList.rbegin(), cacheEffectList.rend(), [&](const auto& effect) {
        // Skips cached effects whose object has been destroyed in the meantime.
        return effect && effect->HasObject() && effect->Effectid() == effectId;
    });
    if (idle != cacheEffectList.rend()) {
        BaseEffect* const effect = idle->Get();
        // The base of a reverse iterator is the element after it, so it takes the next one's base
        // to erase the element found.
        cacheEffectList.erase(std::next(idle).base());
        return effect;
    }
    BaseEffect& effect = ComponentFactory::Create<BaseEffect>(effectId);
    try {
        effect.Load();
        return &effect;
    } catch (...) {
        Engine::LogCaught("Error Effect ID is :" + std::to_string(effectId));
        effect.Dispose();
        return nullptr;
    }
}

std::int64_t EffectComponent::ShowEffect(int effectId, Engine::SceneObject* anchor) {
    BaseEffect* const effect = TakeEffect(effectId);
    if (!effect) return 0;
    // The row exists: Load throws without it, and TakeEffect then returns null.
    const effect_proto& row = *RowOf(effectId);
    Engine::SceneObject& object = effect->Object();
    const std::vector<float>& numbers = *row.offset;
    const Engine::Vector3 offset =
        numbers.size() < 3 ? Engine::Vector3() : Engine::Vector3{numbers[0], numbers[1], numbers[2]};
    if (row.pos_type == EffectDefine::POS_TYPE_LOCAL) {
        Engine::SceneObject* point =
            row.pos_name->empty() ? nullptr : GameObjectHelper::DeepFind(anchor, *row.pos_name);
        // Without a point of that name, the effect goes on the anchor itself.
        if (!point) point = anchor;
        if (point) {
            object.SetParent(point);
            object.transform.SetLocalPosition(offset);
            object.transform.SetLocalRotation({});
            // On a hidden layer, the effect must be hidden, too.
            for (auto* const part : object.GetAll<Engine::Behaviour>())
                part->Owner().SetLayer(point->Layer());
        }
    } else if (row.pos_type == EffectDefine::POS_TYPE_WORLD) {
        object.SetParent(root.Get());
        // The anchor gives only the starting pose. The effect stays below `root` and doesn't
        // follow it.
        if (anchor) {
            effect->SetPosition(anchor->transform.Position() + offset);
            effect->SetRotation(anchor->transform.Rotation());
        }
    }
    // The row holds thousandths: 1500 becomes a scale of 1.5.
    const float scale = static_cast<float>(row.scale) / 1000;
    object.transform.SetLocalScale({scale, scale, scale});
    showingList.push_back(effect);
    effect->SetActive(true);
    return effect->Id;
}

BaseEffect* EffectComponent::GetEffect(std::int64_t id) const {
    const auto found = std::ranges::find_if(
        showingList, [&](const Ref<BaseEffect>& effect) { return effect && effect->Id == id; });
    return found == showingList.end() ? nullptr : found->Get();
}

void EffectComponent::RemoveEffect(std::int64_t id) {
    if (BaseEffect* const effect = GetEffect(id)) Retire(*effect);
}

void EffectComponent::Retire(BaseEffect& effect) {
    // Leaves this list first, so that a cached or disposed effect gets no more updates from it.
    std::erase(showingList, Ref<BaseEffect>(&effect));
    const effect_proto* const row = RowOf(effect.Effectid());
    // Don't cache effects that are attached to a unit: they are destroyed with it.
    if (!effect.IsReusable() || !row || row->pos_type == EffectDefine::POS_TYPE_LOCAL)
        return effect.Dispose();
    effect.SetActive(false);
    cacheEffectList.push_back(&effect);
}

void EffectComponent::SetEffectSpeed(int effectId, float speed) const {
    // New effects are added at the end, so this finds the one shown longest.
    const auto found = std::ranges::find_if(
        showingList, [&](const Ref<BaseEffect>& effect) { return effect && effect->Effectid() == effectId; });
    if (found != showingList.end()) (*found)->SetEffectSpeed(speed);
}

void EffectComponent::Update(int frameTime) {
    // Iterate over a copy: sounds and ended effects may add or remove others.
    for (const Ref<BaseEffect>& effect : std::vector(showingList)) {
        // The first check skips effects that an earlier one has disposed of, the second those that
        // vanished during their own OnUpdate.
        if (effect && !effect->OnUpdate(frameTime) && effect) Retire(*effect);
    }
}

void EffectComponent::Clean() {
    for (auto* const list : {&showingList, &cacheEffectList}) {
        // Empties the member before disposing, so the loop runs over a list that nothing else can
        // change.
        for (const Ref<BaseEffect>& effect : std::exchange(*list, {})) {
            if (effect) effect->Dispose();
        }
    }
}

void EffectComponent::Dispose() {
    if (IsDisposed()) return;
    Clean();
    Component::Dispose();
}

}  // namespace Model
