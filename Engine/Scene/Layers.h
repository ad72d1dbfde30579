#pragma once

#include <algorithm>
#include <string_view>

// Layers of scene objects, by which cameras select what they draw. Code compares their numbers; templates and
// the game's rules use their names.
namespace Engine {

constexpr std::string_view LayerNames[] = {"Default",       "UI",         "Unit", "Map", "Ignore Camera",
                                           "UI Model Show", "PostEffect", "UI3D", "Role"};

// Returns -1 if there is no layer of this name.
constexpr int LayerNumber(std::string_view name) {
    const auto* const found = std::ranges::find(LayerNames, name);
    return found == std::end(LayerNames) ? -1 : static_cast<int>(found - LayerNames);
}

}  // namespace Engine
