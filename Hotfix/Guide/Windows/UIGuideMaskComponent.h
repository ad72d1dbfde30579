#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class Material;
}

namespace Hotfix {

// A hole in the darkness over the screen: it begins large and closes in on the target, which it follows. It
// stands on the dark picture; the two kinds share that one, so that one of them is active at most.
class UIGuideMaskComponent : public AUIBaseComponent {
public:
    void Update(int milliseconds);

    bool IsActive() const;
    // None of them shows when the picture is off.
    void SetActive(bool value);
    // Nothing while it isn't active.
    void SetTarget(const SceneObject& newTarget);

protected:
    static constexpr float duration = 0.15f;  // seconds

    void Init(std::string_view shader);
    // Canvas units, from the canvas' middle.
    virtual void Begin(const Engine::Rect& canvas, const Engine::Rect& hole) = 0;
    virtual void Move(const Engine::Rect& hole, float seconds) = 0;

    std::shared_ptr<Engine::Material> material;

private:
    Engine::Rect Hole() const;
    void SetCenter(const Engine::Rect& hole);

    Engine::Handle<Image> relyImg;
    Engine::Handle<SceneObject> target;
    Engine::Vector2 center;
};

// Around the target.
class UIGuideMaskCircularComponent : public UIGuideMaskComponent {
public:
    void Awake();

private:
    void Begin(const Engine::Rect& canvas, const Engine::Rect& hole) override;
    void Move(const Engine::Rect& hole, float seconds) override;
    void SetRadius(float radius);

    float currentRadius = 0, velocity = 0;
};

// As wide and high as the target, and a little more.
class UIGuideMaskRectComponent : public UIGuideMaskComponent {
public:
    void Awake();

private:
    void Begin(const Engine::Rect& canvas, const Engine::Rect& hole) override;
    void Move(const Engine::Rect& hole, float seconds) override;
    void SetSize(Engine::Vector2 size);

    Engine::Vector2 currentSize, velocity;
};

}  // namespace Hotfix
