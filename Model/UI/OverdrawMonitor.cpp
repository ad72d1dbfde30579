#include "Model/UI/OverdrawMonitor.h"

#include "Engine/Core/Application.h"
#include "Engine/Ui/CanvasPainter.h"

namespace Model {
namespace {

using Engine::Rect;
using Engine::Vector2;

// How much of a triangle lies in a rectangle.
float AreaIn(const Rect& rectangle, Vector2 a, Vector2 b, Vector2 c) {
    // Each edge cuts off what is beyond it, and adds a corner at most.
    std::array<Vector2, 7> corners{a, b, c};
    std::size_t count = 3;
    for (int edge = 0; edge < 4; ++edge) {
        const int axis = edge % 2;
        const float border = edge < 2 ? rectangle.Min()[axis] : rectangle.Max()[axis];
        const auto inwards = [&](Vector2 point) {
            return edge < 2 ? point[axis] - border : border - point[axis];
        };
        std::array<Vector2, 7> kept;
        std::size_t keptCount = 0;
        for (std::size_t i = 0; i < count; ++i) {
            const Vector2 from = corners[i], to = corners[(i + 1) % count];
            const float start = inwards(from), end = inwards(to);
            if (start >= 0) kept[keptCount++] = from;
            if ((start < 0) != (end < 0)) kept[keptCount++] = from + (to - from) * (start / (start - end));
        }
        corners = kept;
        count = keptCount;
    }
    float twice = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const Vector2 from = corners[i], to = corners[(i + 1) % count];
        twice += from.x * to.y - to.x * from.y;
    }
    return std::abs(twice) / 2;
}

float ShadedArea(const Engine::CanvasPicture& picture) {
    const Vector2 middle = Engine::Screen::Size() / 2;
    float area = 0;
    for (const auto& batch : picture.batches) {
        const Vector2 min = batch.clip.Min() - middle, max = batch.clip.Max() - middle;
        const Rect seen = Rect::FromMinMax({std::max(min.x, -middle.x), std::max(min.y, -middle.y)},
                                           {std::min(max.x, middle.x), std::min(max.y, middle.y)});
        for (std::uint32_t i = 0; i + 2 < batch.indexCount; i += 3) {
            const auto corner = [&](std::uint32_t which) {
                return picture.vertices[picture.indices[batch.firstIndex + i + which]].position;
            };
            area += AreaIn(seen, corner(0), corner(1), corner(2));
        }
    }
    return area;
}

}  // namespace

void OverdrawMonitor::Update() {
    const Engine::CanvasPicture& picture = Engine::CanvasPainter::Instance().Last();
    if (std::exchange(countedPicture, picture.version) != picture.version) {
        const Vector2 screen = Engine::Screen::Size();
        const float area = ShadedArea(picture), scale = Engine::Screen::PixelScale();
        OverdrawRatio = area / (screen.x * screen.y);
        TotalShadedFragments = std::llround(area * scale * scale);
        MaxOverdraw = std::max(MaxOverdraw, OverdrawRatio);
    }
    accumulatedIntervalOverdraw += OverdrawRatio;
    ++intervalFrames;
    intervalTime += Engine::Application::Current().clock.UnscaledDelta();
    if (intervalTime <= SampleTime) return;
    intervalTime -= SampleTime;
    IntervalAverageOverdraw = accumulatedIntervalOverdraw / static_cast<float>(intervalFrames);
    accumulatedIntervalOverdraw = 0;
    intervalFrames = 0;
}

}  // namespace Model
