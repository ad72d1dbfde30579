#pragma once

#include "Engine/Effects/ParticleSystem.h"
#include "Model/Config/HostRows.h"
#include "Model/Core/HostLayer.h"

namespace Model {

struct EffectDefine {
    static constexpr int POS_TYPE_LOCAL = 1;  // moves with its anchor
    static constexpr int POS_TYPE_WORLD = 2;  // stays where the anchor was
};

// An instance of an effect's template: visible, or cached for reuse.
class BaseEffect : public Entity {
public:
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    void Awake(int id) { effectId = id; }
    // Throws std::runtime_error if the effect has no row or no template.
    void Load();

    int Effectid() const { return effectId; }
    Engine::SceneObject& Object() const { return *object; }
    bool HasObject() const { return static_cast<bool>(object); }
    // Restarts the effect when it becomes active.
    void SetActive(bool on);
    bool IsActive() const { return object && object->IsActive(); }
    void SetEffectSpeed(float speed);
    bool IsReusable() const { return object && !hasNewSpeed; }

    Vector3 Position() const { return object->transform.Position(); }
    void SetPosition(Vector3 value) const { object->transform.SetPosition(value); }
    Quaternion Rotation() const { return object->transform.Rotation(); }
    void SetRotation(Quaternion value) const { object->transform.SetRotation(value); }

    // Returns false once the effect has ended.
    bool OnUpdate(int frameTime);
    void Dispose() override;

private:
    void PlaySounds();

    int effectId = 0;
    bool hasNewSpeed = false;  // not that of its template
    std::string bundleName;
    Engine::Handle<Engine::SceneObject> object;
    std::int64_t duration = 0, proTime = 0;  // in ms; with a duration of 0, it never ends
    std::vector<std::vector<int>> sounds;    // still to play: id, delay in ms
};

// Shows effects in the scene by their rows in `effect_proto`.
class EffectComponent : public Component, public Singleton<EffectComponent> {
public:
    void Awake();

    // Returns an id for RemoveEffect. If the effect can't be shown, logs that and returns 0. Without an
    // anchor, effects in world space stay at their last position.
    std::int64_t ShowEffect(int effectId, Engine::SceneObject* anchor);
    // Does nothing if the effect has ended.
    void RemoveEffect(std::int64_t id);
    BaseEffect* GetEffect(std::int64_t id) const;  // null if it isn't visible
    // Only affects the first visible effect with this row.
    void SetEffectSpeed(int effectId, float speed) const;
    void Clean();

    void Update(int frameTime);
    void Dispose() override;

private:
    BaseEffect* TakeEffect(int effectId);
    void Retire(BaseEffect& effect);

    Engine::Handle<Engine::SceneObject> root;  // parent of effects in world space
    std::vector<Ref<BaseEffect>> showingList, cacheEffectList;
};

}  // namespace Model
