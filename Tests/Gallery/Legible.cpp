/*
 * Goes through the visible graphics and reports texts that overflow their area, are cut off by
 * their clip, leave the screen at a side or are partly covered. The fit is measured with the
 * text's own layout, while the other checks compare rectangles on the screen. Upright texts are
 * remembered with their window and visible part, and later opaque graphics of the same window are
 * compared with them. This works only if VisibleGraphics() lists what is drawn first at the start.
 */
#include "Tests/Gallery/Legible.h"

#include <gtest/gtest.h>

#include <regex>
#include <sstream>

#include "Engine/Render/Camera.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"

using namespace Engine;

namespace {

// Some overflow is tolerated: the height may exceed the room by less than one font size, so at
// size 20 a room of 30 takes a text below 50. The width counts only for texts that don't wrap,
// with a margin of 3.
bool Fits(const Text& text) {
    static const std::regex markup("<[^>]*>");
    const Vector2 room = text.Owner().transform.Size();
    const auto isTorn = [&](const std::string& word) {  // Chinese words may wrap
        // A single byte outside ASCII exempts the whole word.
        return std::ranges::all_of(word, isascii) && text.Arrange(word).lines.size() > 1;
    };
    // Tags would be measured as letters, so "<b>Attack</b>" is checked as "Attack".
    std::istringstream words(std::regex_replace(text.GetText(), markup, ""));
    return std::none_of(std::istream_iterator<std::string>(words), {}, isTorn) &&
           text.PreferredHeight() < room.y + static_cast<float>(text.Style().size) &&
           (text.Style().wraps || text.PreferredWidth() < room.x + 3);
}

// Without an overlap, the size becomes zero instead of negative: for 0 to 10 and 20 to 30, min is
// 20 and max is 10, which is raised to 20.
Rect Common(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vector2 max{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
    return Rect::FromMinMax(min, {std::max(min.x, max.x), std::max(min.y, max.y)});
}

// Returns the area on the screen. For a text, this is the area of its letters, without the space around them.
Rect Ink(const VisibleGraphic& shown) {
    Rect place = shown.graphic->Owner().transform.LocalRect();
    if (const auto* const text = dynamic_cast<const Text*>(shown.graphic)) {
        const std::vector<Rect> lines = text->LinesOf({0, text->Layout().characters.size() - 1});
        // An empty area makes the caller skip this text.
        if (lines.empty()) return {};
        Vector2 min = lines.front().Min(), max = lines.front().Max();
        for (const Rect& line : lines) {
            min = {std::min(min.x, line.x), std::min(min.y, line.y)};
            max = {std::max(max.x, line.Max().x), std::max(max.y, line.Max().y)};
        }
        // A fifth of the first line's height is taken off at the top and at the bottom, so a line
        // of 30 loses 6 at both.
        const Vector2 air{0, lines.front().height * 0.2f};
        place = Rect::FromMinMax(min + air, max - air);
    }
    const Transform& transform = shown.graphic->Owner().transform;
    const auto onScreen = [&](Vector2 corner) {
        return Vector2(shown.eye->WorldToScreen(transform.ToWorld({corner.x, corner.y, 0})));
    };
    // Two opposite corners describe an unrotated graphic exactly, but a tilted one only roughly.
    const Vector2 a = onScreen(place.Min()), b = onScreen(place.Max());  // some are mirrored
    return Rect::FromMinMax({std::min(a.x, b.x), std::min(a.y, b.y)},
                            {std::max(a.x, b.x), std::max(a.y, b.y)});
}

// Climbs to the object right below the nearest canvas above the graphic, or to the root if there
// is none. Under a nested canvas, that canvas's child counts as the window.
const SceneObject* WindowOf(const VisibleGraphic& shown) {
    const SceneObject* object = &shown.graphic->Owner();
    while (object->Parent() && !object->Parent()->Get<Canvas>()) object = object->Parent();
    return object;
}

bool IsOpaque(const VisibleGraphic& shown) {
    const auto* const text = dynamic_cast<const Text*>(shown.graphic);
    // The three factors multiply: 0.8 * 0.7 * 1 = 0.56 counts as opaque, 0.7 * 0.7 * 1 = 0.49
    // doesn't.
    const float alpha = shown.alpha * shown.graphic->GetColor().a * shown.graphic->Tint().a;
    return alpha > 0.5f && (text ? !text->GetText().empty() : shown.graphic->MainTexture() != nullptr);
}

bool IsUpright(const VisibleGraphic& shown) {
    const auto corners = shown.graphic->Owner().transform.WorldCorners();
    return std::abs(corners[0].y - corners[3].y) < 0.01f;
}

// Returns true if the text is in a list that scrolls horizontally: such a list may show a part of it.
bool ScrollsSideways(const Text& text) {
    // The search goes up to the root, so an outer horizontal list counts even if an inner one
    // scrolls vertically.
    for (const SceneObject* object = &text.Owner(); object; object = object->Parent()) {
        if (const auto* const view = object->Get<ScrollView>(); view && view->horizontal) return true;
    }
    return false;
}

}  // namespace

void ExpectTextsAreLegible() {
    struct Seen {
        const Text* text;
        const SceneObject* window;
        Rect visible;
    };
    std::vector<Seen> before;  // upright texts, from back to front
    for (const VisibleGraphic& shown : VisibleGraphics()) {
        const auto* const text = dynamic_cast<const Text*>(shown.graphic);
        // This stands before the opacity filter, so that faint texts are measured too.
        // Expectations don't end the function, so one call reports several faults.
        if (text && shown.alpha > 0)
            EXPECT_TRUE(Fits(*text)) << text->GetText() << " doesn't fit into its area";
        if (!IsOpaque(shown)) continue;
        const Rect ink = Ink(shown), visible = Common(ink, shown.clip);
        if (visible.width < 4 || visible.height < 4) continue;
        // A text 100 wide may lose 2 at its sides; 97 visible is a fault. Lost height isn't
        // reported here.
        const bool isCutOff = text && visible.width < ink.width - 2 && !ScrollsSideways(*text);
        EXPECT_FALSE(isCutOff) << text->GetText() << " is cut off at its side";
        const SceneObject* const window = WindowOf(shown);
        for (const Seen& seen : before) {
            if (seen.window != window) continue;
            // For a text of 100 x 20, a graphic over 30 x 20 of it is a fault, one over all of it
            // isn't, and an overlap of up to 4 in either direction is ignored.
            const Rect common = Common(seen.visible, visible);
            // Graphics that cover all of the text are frames, or hide it on purpose.
            const bool isHalfOver =
                common.width > 4 && common.height > 4 &&
                (common.width < seen.visible.width - 2 || common.height < seen.visible.height - 2);
            EXPECT_FALSE(isHalfOver) << seen.text->GetText() << " is partly covered by "
                                     << shown.graphic->Owner().Name();
        }
        // Tilted texts can cover others, but aren't remembered as covered, since their rectangle
        // is too rough.
        if (!text || !IsUpright(shown)) continue;
        EXPECT_TRUE(ink.x > -1 && ink.Max().x < Screen::Size().x + 1)
            << text->GetText() << " is partly outside of the screen";
        // Added after the comparison, or the text would be compared with itself.
        before.push_back({text, window, visible});
    }
}
