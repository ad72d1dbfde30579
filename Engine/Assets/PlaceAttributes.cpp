/*
 * Turns the placing attributes of a template into calls on a Transform. SetPlace chooses by name:
 * "at" and "size" set the anchors through Cover, from a side and a fraction, and the others are
 * read as one to three numbers. The side isn't stored, so SetSize recovers it from the anchors or
 * the pivot. The order of calls can therefore matter: on a fully stretched object, a new pivot
 * changes the side that a later size uses.
 */
#include "Engine/Assets/PlaceAttributes.h"

#include "Engine/Scene/Fields.h"
#include "Engine/Ui/Alignment.h"

namespace Engine {
namespace {

// "100%-20": a fraction of the parent's size, and what is added to it.
struct Extent {
    float share = 0, pixels = 0;
};
// "100%-20" gives share 1 and pixels -20, "50%" gives 0.5 and 0, and "30" gives 0 and 30.
std::optional<Extent> ReadExtent(std::string_view text) {
    Extent extent;
    if (const auto percent = text.find('%'); percent != text.npos) {
        if (!ReadNumbers(text.substr(0, percent), &extent.share, 1)) return std::nullopt;
        extent.share /= 100;
        text = Trim(text.substr(percent + 1));
        if (text.starts_with('+')) text.remove_prefix(1);
        if (text.empty()) return extent;
    }
    if (!ReadNumbers(text, &extent.pixels, 1)) return std::nullopt;
    return extent;
}

// Lets the anchors cover a fraction of the parent's size, aligned to a side: 0 is left or bottom.
void Cover(Transform& transform, Vector2 side, Vector2 share) {
    // On an axis with side 1 and share 0.25, the anchors become 0.75 and 1.
    const Vector2 min = side * (Vector2{1, 1} - share);
    transform.SetAnchors(min, min + share);
}
// Returns that side. If the anchors cover the whole parent, it is the pivot's.
Vector2 Side(const Transform& transform) {
    // Reverses Cover: anchors 0.75 and 1 leave a rest of 0.75, so the side is 0.75 / 0.75 = 1.
    // With no rest it would divide by zero.
    Vector2 side = transform.Pivot();
    for (int axis = 0; axis < 2; ++axis) {
        const float min = transform.AnchorMin()[axis], rest = 1 - (transform.AnchorMax()[axis] - min);
        if (rest > 0) side[axis] = min / rest;
    }
    return side;
}

bool SetAt(Transform& transform, std::string_view text) {
    const auto& names = EnumNames<Alignment>::names;
    const auto* const found = std::ranges::find(names, text);
    if (found == std::end(names)) return false;
    const Vector2 side = Share(static_cast<Alignment>(found - names));
    // Keeps the fraction and moves only the side. The pivot follows, so that Side still finds it
    // at full size.
    Cover(transform, side, transform.AnchorMax() - transform.AnchorMin());
    transform.SetPivot(side);
    return true;
}

bool SetSize(Transform& transform, std::string_view text) {
    const auto comma = text.find(',');
    const auto width = ReadExtent(text.substr(0, comma));
    const auto height = comma == text.npos ? width : ReadExtent(text.substr(comma + 1));
    if (!width || !height) return false;
    Cover(transform, Side(transform), {width->share, height->share});
    transform.SetSizeDelta({width->pixels, height->pixels});
    return true;
}

void SetPosition(Transform& transform, const float* numbers, bool withDepth) {
    if (!transform.HasRect()) return transform.SetLocalPosition({numbers[0], numbers[1], numbers[2]});
    transform.SetAnchoredPosition({numbers[0], numbers[1]});
    if (!withDepth) return;
    // Read after the anchored position is set, so that x and y are the new ones.
    const Vector3 now = transform.LocalPosition();
    transform.SetLocalPosition({now.x, now.y, numbers[2]});
}

}  // namespace

std::optional<bool> SetPlace(Transform& transform, std::string_view attribute, std::string_view text) {
    if (attribute == "at") return SetAt(transform, text);
    if (attribute == "size") return SetSize(transform, text);
    if (attribute != "pivot" && attribute != "pos" && attribute != "rotation" && attribute != "scale")
        return {};

    float numbers[3] = {};
    const auto count = 1 + std::ranges::count(text, ',');
    // The count is checked first because the array holds three numbers.
    if (count > 3 || !ReadNumbers(text, numbers, static_cast<int>(count))) return false;
    if (attribute == "rotation") {
        if (count == 2) return false;
        transform.SetLocalEulerAngles(count == 1 ? Vector3{0, 0, numbers[0]}
                                                 : Vector3{numbers[0], numbers[1], numbers[2]});
    } else if (attribute == "scale") {
        // "2" scales all axes by 2, while "2,3" gives 2, 3 and 1.
        transform.SetLocalScale({numbers[0], numbers[count == 1 ? 0 : 1],
                                 count == 1   ? numbers[0]
                                 : count == 2 ? 1
                                              : numbers[2]});
    } else if (count == 1) {
        return false;
    } else if (attribute == "pivot") {
        transform.SetPivot({numbers[0], numbers[1]});
    } else {
        SetPosition(transform, numbers, count == 3);
    }
    return true;
}

}  // namespace Engine
