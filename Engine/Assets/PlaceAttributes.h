#pragma once

#include <optional>
#include <string_view>

namespace Engine {

class Transform;

// Applies one of the attributes at, size, pivot, pos, rotation and scale of a template. Returns false if the
// text is invalid, and std::nullopt if it is another attribute.
std::optional<bool> SetPlace(Transform& transform, std::string_view attribute, std::string_view text);

}  // namespace Engine
