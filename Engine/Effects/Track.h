#pragma once

#include "Engine/Animation/Ease.h"

namespace Engine {

// A number that changes over time: "0 0.5, 6 1.2 out, 18 0.8" is 0.5 at first, 1.2 in frame 6 and 0.8 from
// frame 18 on. The optional word is the easing: `line` (default), `soft`, `in`, `out`, `over`.
class Track {
public:
    Track(float constant = 0) : keys{{0, constant, Ease::Linear}} {}
    float operator()(float frame) const;

    struct Key {
        float frame, value;
        Ease ease;
    };
    std::vector<Key> keys;  // at least one, in the order of time
};
bool ReadField(Track& value, std::string_view text, FieldReader& reader);

}  // namespace Engine
