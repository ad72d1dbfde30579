#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "Engine/Core/Maths.h"

namespace Engine {

// Of texts, in pixels. Larger letters would take memory that nobody sees.
constexpr int LargestSize = 300;

// A tag that takes effect: <b>, <i>, <size=n> or <color=…> with its end. Texts of other players arrive raw,
// so whatever is no such tag, or has no partner, is just text.
struct MarkupTag {
    enum class Kind { Bold, Italic, Size, Color } kind;
    bool closes;
    int first, end;  // its characters
    float size = 0;
    Color color = {};
};

// In the order of the text, properly nested.
std::vector<MarkupTag> FindMarkup(std::u16string_view text);

}  // namespace Engine
