#pragma once

#include "Engine/Scene/Fields.h"

namespace Engine {

// Easing functions. Their numbers are used by the game's rules and tables.
enum class Ease {
    Unset,  // linear
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce
};
template <>
struct EnumNames<Ease> {
    static constexpr std::string_view names[] = {
        "Unset",     "Linear",    "InSine",     "OutSine",    "InOutSine",    "InQuad",    "OutQuad",
        "InOutQuad", "InCubic",   "OutCubic",   "InOutCubic", "InQuart",      "OutQuart",  "InOutQuart",
        "InQuint",   "OutQuint",  "InOutQuint", "InExpo",     "OutExpo",      "InOutExpo", "InCirc",
        "OutCirc",   "InOutCirc", "InElastic",  "OutElastic", "InOutElastic", "InBack",    "OutBack",
        "InOutBack", "InBounce",  "OutBounce",  "InOutBounce"};
};

// Returns exactly 0 at 0, and 1 at 1. In between, some functions leave that range.
float Evaluate(Ease ease, float progress);

// A smooth curve through points, with a slope of zero at each. Templates write "0, 0 | 0.5, 1.2 | 1, 1". The
// default is from (0, 0) to (1, 1); without any points it is a straight line between them.
class Curve {
public:
    float operator()(float time) const;
    std::vector<Vector2> points{{0, 0}, {1, 1}};
};
bool ReadField(Curve& value, std::string_view text, FieldReader& reader);

}  // namespace Engine
