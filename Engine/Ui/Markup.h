#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "Engine/Core/Maths.h"

namespace Engine {

// Maximum text size in pixels. Larger glyphs would only waste memory.
constexpr int LargestSize = 300;

// A valid markup tag: <b>, <i>, <size=n> or <color=…>, or its closing tag. Unknown and unmatched tags are
// plain text, because the texts of other players arrive unescaped.
struct MarkupTag {
    enum class Kind { Bold, Italic, Size, Color } kind;
    bool closes;
    int first, end;  // its range in the text
    float size = 0;
    Color color = {};
};

// Returns all valid tags in the order of the text, properly nested.
std::vector<MarkupTag> FindMarkup(std::u16string_view text);

}  // namespace Engine
