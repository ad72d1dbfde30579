#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class Material;
}

namespace Hotfix {

// A hole in the dark mask over the screen, which shrinks to the target and follows it. Both shapes are
// components of the same image, so at most one of them is active.
class UIGuideMaskComponent : public AUIBaseComponent {
public:
    void Update(int milliseconds);

    bool IsActive() const;
    // Neither shape is visible while the image is disabled.
    void SetActive(bool value);
    // Does nothing while this shape is inactive.
    void SetTarget(const SceneObject& newTarget);

protected:
    static constexpr float duration = 0.15f;  // seconds

    void Init(std::string_view shader);
    // In canvas units, from the canvas's centre.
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

// A circle around the target.
class UIGuideMaskCircularComponent : public UIGuideMaskComponent {
public:
    void Awake();

private:
    void Begin(const Engine::Rect& canvas, const Engine::Rect& hole) override;
    void Move(const Engine::Rect& hole, float seconds) override;
    void SetRadius(float radius);

    float currentRadius = 0, velocity = 0;
};

// A rectangle that is a little larger than the target.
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
