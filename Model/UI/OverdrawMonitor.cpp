/*
 * Estimates overdraw from geometry instead of reading pixels back: it adds up the visible areas of
 * all triangles drawn, overlaps included, and divides by the area of the screen. Windows are
 * measured in Update from the last canvas picture, the scene in a callback of the main camera
 * after it has rendered. Update adds both fractions for the frame's results and collects them into
 * averages per interval.
 */
#include "Model/UI/OverdrawMonitor.h"

#include "Engine/Core/Application.h"
#include "Engine/Render/StaticMesh.h"
#include "Engine/Render/WorldPainter.h"
#include "Engine/Ui/CanvasPainter.h"

namespace Model {
namespace {

using Engine::Rect;
using Engine::Vector2;

// Returns the area of the triangle's part in the rectangle. Negative if its corners are clockwise.
float ClippedArea(const Rect& rectangle, Vector2 a, Vector2 b, Vector2 c) {
    // Clip at each edge of the rectangle, which adds one corner at most.
    std::array<Vector2, 7> corners{a, b, c};
    std::size_t count = 3;
    // Edges 0 to 3 are the left, bottom, right and top one. Each pass keeps the corners on the
    // inner side of its edge and adds a point wherever the outline crosses it. If nothing is left,
    // the remaining loops do nothing and the area is 0.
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
            // The distances to the edge give the crossing point: from -1 to 3, it lies at -1 / (-1
            // - 3) = 0.25 of the way.
            if ((start < 0) != (end < 0)) kept[keptCount++] = from + (to - from) * (start / (start - end));
        }
        corners = kept;
        count = keptCount;
    }
    float twice = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const Vector2 from = corners[i], to = corners[(i + 1) % count];
        // The cross products of neighbouring corners add up to twice the signed area. For (0, 0),
        // (2, 0), (0, 2) they are 0, 4 and 0, so the area is 2.
        twice += from.x * to.y - to.x * from.y;
    }
    return twice / 2;
}

float ShadedArea(const Engine::CanvasPicture& picture) {
    const Vector2 middle = Engine::Screen::Size() / 2;
    float area = 0;
    for (const auto& batch : picture.batches) {
        // Vertices are relative to the middle of the screen, but clip rectangles to its corner. On
        // a screen of 800 x 600, a clip from 0 to 800 becomes -400 to 400.
        const Vector2 min = batch.clip.Min() - middle, max = batch.clip.Max() - middle;
        const Rect seen = Rect::FromMinMax({std::max(min.x, -middle.x), std::max(min.y, -middle.y)},
                                           {std::min(max.x, middle.x), std::min(max.y, middle.y)});
        for (std::uint32_t i = 0; i + 2 < batch.indexCount; i += 3) {
            const auto corner = [&](std::uint32_t which) {
                return picture.vertices[picture.indices[batch.firstIndex + i + which]].position;
            };
            // Triangles of windows count whichever way they wind, hence the absolute value.
            area += std::abs(ClippedArea(seen, corner(0), corner(1), corner(2)));
        }
    }
    return area;
}

// Returns a fraction of the picture. Ignores outlines: all but a narrow edge of them is hidden by meshes.
float ShadedFraction(const Engine::WorldPicture& picture) {
    struct Corner {
        Vector2 place;  // multiplied by depth
        float depth;
    };
    // Corners nearer than this, or behind the camera, must be cut off before the division by
    // depth, which would fail at zero and mirror negative depths.
    constexpr float nearest = 0.01f;
    const Rect whole = Rect::FromMinMax({-1, -1}, {1, 1});
    float area = 0;
    for (const auto& batch : picture.batches) {
        if (batch.kind == Engine::WorldPicture::Batch::Outline) continue;
        // A static mesh brings its own vertices, but its indices are in the picture like all
        // others.
        const auto& vertices = batch.staticMesh ? batch.staticMesh->Vertices() : picture.vertices;
        const auto corner = [&](std::uint32_t index) -> Corner {
            const Engine::Vector3 at = vertices[picture.indices[index]].position;
            const Engine::Vector3 clip = picture.view.toClip.Point(at);
            const float* const m = picture.view.toClip.m;
            // The depth is the fourth clip coordinate, computed here from the bottom row of the
            // matrix, which is stored by columns.
            return {{clip.x, clip.y}, m[3] * at.x + m[7] * at.y + m[11] * at.z + m[15]};
        };
        for (std::uint32_t i = batch.firstIndex; i + 2 < batch.firstIndex + batch.indexCount; i += 3) {
            const std::array corners{corner(i), corner(i + 1), corner(i + 2)};
            std::array<Vector2, 4> seen;  // clipped at the near plane
            std::size_t count = 0;
            for (std::size_t each = 0; each < 3; ++each) {
                const Corner &from = corners[each], &to = corners[(each + 1) % 3];
                if (from.depth >= nearest) seen[count++] = from.place / from.depth;
                if ((from.depth < nearest) == (to.depth < nearest)) continue;
                // Between the depths 0.51 and -0.49, `way` is -0.5 / -1 = 0.5. The depth at the
                // crossing is `nearest`, which is why the next line divides by it.
                const float way = (nearest - from.depth) / (to.depth - from.depth);
                seen[count++] = (from.place + (to.place - from.place) * way) / nearest;
            }
            float fraction = 0;
            // Up to four corners remain and are split into a fan of triangles around the first.
            // The view from -1 to 1 has an area of 4, so dividing by 4 yields a fraction.
            for (std::size_t last = 2; last < count; ++last)
                fraction += ClippedArea(whole, seen[0], seen[last - 1], seen[last]) / 4;
            const bool bothSides = batch.kind == Engine::WorldPicture::Batch::Translucent;
            // Clockwise triangles have a negative area. They show their back and count only in
            // translucent batches, which are drawn from both sides.
            area += bothSides ? std::abs(fraction) : std::max(fraction, 0.0f);
        }
    }
    return area;
}

}  // namespace

void OverdrawMonitor::Watch(Engine::Camera* camera) {
    if (watched.Get() == camera) return;
    if (watched) watched->onRendered.Remove(listening);
    watched = camera;
    // The area measured with the previous camera must not be added to later frames.
    sceneArea = 0;
    if (!camera) return;
    listening = camera->onRendered.Add(
        [this] { sceneArea = ShadedFraction(Engine::WorldPainter::Instance().Last()); });
}

void OverdrawMonitor::Dispose() {
    if (IsDisposed()) return;
    // The camera's listener captures `this`, so it has to be removed before the component goes.
    Watch(nullptr);
    Component::Dispose();
}

// Leaves the sums of the current interval alone, so that it continues after StartMeasurement
// unless ResetSampling is called.
void OverdrawMonitor::Stop() {
    isMeasuring = false;
    Watch(nullptr);
}

void OverdrawMonitor::StartMeasurement() {
    isMeasuring = true;
    countedPicture = Engine::CanvasPainter::Instance().Last().version;  // drawn before this call
}

void OverdrawMonitor::ResetSampling() {
    accumulatedIntervalFragments = 0;
    accumulatedIntervalOverdraw = intervalTime = 0;
    intervalFrames = 0;
}

void OverdrawMonitor::Update() {
    if (!isMeasuring) return;
    Watch(Engine::Camera::Main());
    const Engine::CanvasPicture& picture = Engine::CanvasPainter::Instance().Last();
    const Vector2 screen = Engine::Screen::Size();
    // Walks the triangles only if the canvas picture has a new version; otherwise the previous
    // windowsArea still applies.
    if (std::exchange(countedPicture, picture.version) != picture.version)
        windowsArea = ShadedArea(picture) / (screen.x * screen.y);
    const float scale = Engine::Screen::PixelScale();
    OverdrawRatio = windowsArea + sceneArea;
    // The scale applies to both width and height: a ratio of 2.5 on 800 x 600 with a scale of 2
    // makes 4,800,000 pixels.
    TotalShadedFragments = std::llround(OverdrawRatio * screen.x * screen.y * scale * scale);
    MaxOverdraw = std::max(MaxOverdraw, OverdrawRatio);
    accumulatedIntervalFragments += TotalShadedFragments;
    accumulatedIntervalOverdraw += OverdrawRatio;
    ++intervalFrames;
    intervalTime += Engine::Application::Current().clock.UnscaledDelta();
    if (intervalTime <= SampleTime) return;
    // At least one frame has been counted by now, so intervalFrames isn't zero. The integer
    // division drops the remainder.
    IntervalShadedFragments = accumulatedIntervalFragments / intervalFrames;
    IntervalAverageOverdraw = accumulatedIntervalOverdraw / static_cast<float>(intervalFrames);
    const float excess = intervalTime - SampleTime;
    ResetSampling();
    // ResetSampling also clears intervalTime, so the excess is saved before and restored after it.
    // An interval of 1 second that ends at 1.02 starts the next at 0.02.
    intervalTime = excess;
}

}  // namespace Model
