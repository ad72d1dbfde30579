/*
 * Draws a hole in the mask by giving a shader the target's centre and a size. The base class
 * follows the target, and the two shapes decide how large the hole is. `Init` has to come first,
 * as it makes the material. After `SetActive(true)`, `SetTarget` opens the hole wide through
 * `Begin`, and each `Update` narrows it through `Move`. The shapes share one image, and the
 * material it carries tells which of them is active.
 */
#include "Hotfix/Guide/Windows/UIGuideMaskComponent.h"

#include "Engine/Render/Material.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/ShaderManager.h"

namespace Hotfix {

using Engine::Rect;
using Engine::Vector2;

void UIGuideMaskComponent::Init(std::string_view shader) {
    relyImg = mUI().RootObject->Get<Image>();
    material = std::make_shared<Engine::Material>(ShaderManager::GetShader(shader));
}

bool UIGuideMaskComponent::IsActive() const {
    return relyImg && relyImg->IsEnabled() && relyImg->GetMaterial() == material.get();
}

void UIGuideMaskComponent::SetActive(bool value) {
    // A shape takes away only its own material. Switching the rectangle off after the circle was
    // switched on thus leaves the circle in place.
    if (!relyImg || (!value && relyImg->GetMaterial() != material.get())) return;
    relyImg->SetMaterial(value ? material.get() : nullptr);
}

Rect UIGuideMaskComponent::Hole() const {
    return target->transform.RectIn(relyImg->Owner().GetInParents<Engine::Canvas>()->Owner().transform);
}

void UIGuideMaskComponent::SetCenter(const Rect& hole) {
    center = hole.Center();
    material->Set("_Center", Engine::Color{center.x, center.y, 0, 0});
}

void UIGuideMaskComponent::SetTarget(const SceneObject& newTarget) {
    if (!IsActive()) return;
    target = const_cast<SceneObject*>(&newTarget);
    const Rect hole = Hole();
    SetCenter(hole);
    Begin(relyImg->Owner().GetInParents<Engine::Canvas>()->Owner().transform.LocalRect(), hole);
}

void UIGuideMaskComponent::Update(int milliseconds) {
    if (!IsActive() || !target) return;
    const Rect hole = Hole();
    if (!(hole.Center() == center)) SetCenter(hole);
    Move(hole, static_cast<float>(milliseconds) / 1000);
}

// The circle

void UIGuideMaskCircularComponent::Awake() { Init(ShaderDefine::SHADER_UI_MASK_CIRCULAR); }

void UIGuideMaskCircularComponent::SetRadius(float radius) {
    currentRadius = radius;
    material->Set("_Silder", radius);
}

// Starts with a circle that reaches the farthest corner, so the whole canvas is clear. On a canvas
// of 800 by 600 around the origin, a middle at (80, 60) gives x = 480, y = 360 and a radius of
// 600.
void UIGuideMaskCircularComponent::Begin(const Rect& canvas, const Rect& hole) {
    velocity = 0;
    const Vector2 middle = hole.Center();
    const float x = std::max(middle.x - canvas.x, canvas.Max().x - middle.x);
    const float y = std::max(middle.y - canvas.y, canvas.Max().y - middle.y);
    SetRadius(Vector2{x, y}.Length());
}

void UIGuideMaskCircularComponent::Move(const Rect& hole, float seconds) {
    constexpr float margin = 5;
    // Half the diagonal reaches the target's corners. A target of 60 by 80 ends with a radius of
    // 100 / 2 + 5 = 55.
    const float radius =
        Engine::Approach(currentRadius, hole.Size().Length() / 2 + margin, velocity, duration, seconds);
    if (!Engine::IsNear(radius, currentRadius)) SetRadius(radius);
}

// The rectangle

void UIGuideMaskRectComponent::Awake() { Init(ShaderDefine::SHADER_UI_MASK_RECT); }

void UIGuideMaskRectComponent::SetSize(Vector2 size) {
    currentSize = size;
    material->Set("_Side", Engine::Color{size.x, size.y, 0, 0});
}

void UIGuideMaskRectComponent::Begin(const Rect& canvas, const Rect&) {
    velocity = {};
    SetSize(canvas.Size());
}

// The axes shrink separately, each with its own velocity. The margin counts for both sides
// together: a target of 100 by 40 ends with a hole of 150 by 90, 25 more on each side.
void UIGuideMaskRectComponent::Move(const Rect& hole, float seconds) {
    constexpr float margin = 50;
    Vector2 size;
    for (const int axis : {0, 1}) {
        size[axis] = Engine::Approach(currentSize[axis], hole.Size()[axis] + margin, velocity[axis], duration,
                                      seconds);
    }
    if (!(size == currentSize)) SetSize(size);
}

}  // namespace Hotfix
