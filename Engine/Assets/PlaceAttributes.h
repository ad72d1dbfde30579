#pragma once

#include <optional>
#include <string_view>

namespace Engine {

class Transform;

// Sets what an attribute of a template says about an object's place: at, size, pivot, pos, rotation or scale.
// False: the text is no value for it. None: the attribute is about something else.
std::optional<bool> SetPlace(Transform& transform, std::string_view attribute, std::string_view text);

}  // namespace Engine
