/*
 * Fits a panel's anchors to the safe area of the screen, which comes from the engine or, in editor
 * mode, from a simulated device. Refresh runs on creation and in every frame, but moves the
 * anchors only when the area has changed.
 */
#include "Model/UI/SafeArea.h"

#include "Engine/Scene/Fields.h"
#include "Engine/Ui/Canvas.h"
#include "Model/Core/Define.h"
#include "Model/Core/Log.h"

namespace Model {
namespace {

using Engine::Rect;

// Fractions of the screen: in portrait and in landscape orientation.
constexpr Rect NSA_iPhoneX[] = {{0, 0.04187192f, 1, 0.9039409f}, {0.05418719f, 0.056f, 0.8916256f, 0.944f}};
constexpr Rect NSA_iPhoneXsMax[] = {{0, 0.03794643f, 1, 0.9129464f},
                                    {0.04910714f, 0.05072464f, 0.9017857f, 0.9492754f}};

Rect GetSafeArea() {
    if (!Define::IsEditorMode() || SafeArea::Sim == SafeArea::SimDevice::None)
        return Engine::Screen::SafeArea();
    const Engine::Vector2 size = Engine::Screen::Size();
    const auto& device = SafeArea::Sim == SafeArea::SimDevice::iPhoneX ? NSA_iPhoneX : NSA_iPhoneXsMax;
    // A square screen counts as landscape.
    const Rect& fraction = device[size.y > size.x ? 0 : 1];
    return {fraction.x * size.x, fraction.y * size.y, fraction.width * size.x, fraction.height * size.y};
}

}  // namespace

void SafeArea::Describe(Engine::Fields& fields) { fields("ConformX", ConformX)("ConformY", ConformY); }

void SafeArea::OnCreated() {
    if (!Owner().transform.HasRect()) {
        Log::Error("SafeArea: '" + Owner().Name() + "' has no layout rectangle");
        Owner().Destroy();
        // Refresh needs the layout rectangle, so it must not run for an object without one.
        return;
    }
    Refresh();
}

void SafeArea::Refresh() {
    Rect area = GetSafeArea();
    if (area == LastSafeArea) return;
    // Keeps the area as reported, before ConformX and ConformY widen it, because the next frame
    // compares a reported area too.
    LastSafeArea = area;
    const Engine::Vector2 size = Engine::Screen::Size();
    if (!ConformX) area = {0, area.y, size.x, area.height};
    if (!ConformY) area = {area.x, 0, area.width, size.y};
    // On a screen of 1000 x 2000, the area (0, 100, 1000, 1800) gives anchors from (0, 0.05) to
    // (1, 0.95).
    Owner().transform.SetAnchors({area.x / size.x, area.y / size.y},
                                 {(area.x + area.width) / size.x, (area.y + area.height) / size.y});
}

}  // namespace Model
