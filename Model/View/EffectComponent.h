#pragma once

#include "Engine/Effects/ParticleSystem.h"
#include "Model/Config/HostRows.h"
#include "Model/Core/HostLayer.h"

namespace Model {

struct EffectDefine {
    static constexpr int POS_TYPE_LOCAL = 1;  // goes with whom it is shown at
    static constexpr int POS_TYPE_WORLD = 2;  // stays where he was
};

// One effect in the scene: a copy of its template that is shown, or waits to be shown again.
class BaseEffect : public Entity {
public:
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    void Awake(int id) { effectId = id; }
    // Throws when there is nothing to see of it.
    void Load();

    int Effectid() const { return effectId; }
    Engine::SceneObject& Object() const { return *object; }
    bool HasObject() const { return static_cast<bool>(object); }
    // It begins anew whenever it is switched on.
    void SetActive(bool on);
    bool IsActive() const { return object && object->IsActive(); }
    void SetEffectSpeed(float speed) const;

    Vector3 Position() const { return object->transform.Position(); }
    void SetPosition(Vector3 value) const { object->transform.SetPosition(value); }
    Quaternion Rotation() const { return object->transform.Rotation(); }
    void SetRotation(Quaternion value) const { object->transform.SetRotation(value); }

    // Whether it goes on after so many milliseconds more.
    bool OnUpdate(int frameTime);
    void Dispose() override;

private:
    void PlaySounds();

    int effectId = 0;
    std::string bundleName;
    Engine::Handle<Engine::SceneObject> object;
    std::int64_t duration = 0, proTime = 0;  // in ms; a duration of 0 has no end
    std::vector<std::vector<int>> sounds;    // still to play: id, delay in ms
};

// Shows effects in the scene by their rows in `effect_proto`.
class EffectComponent : public Component, public Singleton<EffectComponent> {
public:
    void Awake();

    // Gives the id by which it can be removed before it ends, or 0 when there is nothing to show, which is
    // logged. Without an anchor a world effect is where it was last.
    std::int64_t ShowEffect(int effectId, Engine::SceneObject* anchor);
    // Removing one that has ended is harmless.
    void RemoveEffect(std::int64_t id);
    BaseEffect* GetEffect(std::int64_t id) const;  // of those that are shown
    // Of the first one that is shown by this row.
    void SetEffectSpeed(int effectId, float speed) const;
    void Clean();

    void Update(int frameTime);
    void Dispose() override;

private:
    BaseEffect* TakeEffect(int effectId);
    void Retire(BaseEffect& effect);

    Engine::Handle<Engine::SceneObject> root;  // of world effects
    std::vector<Ref<BaseEffect>> showingList, cacheEffectList;
};

}  // namespace Model
