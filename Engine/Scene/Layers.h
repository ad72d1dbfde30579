#pragma once

#include <algorithm>
#include <string_view>

// The layers of scene objects, by which cameras choose what they draw. Numbers are what code compares, names
// what templates and the game's rules use.
namespace Engine {

constexpr std::string_view LayerNames[] = {"Default",       "UI",         "Unit", "Map", "Ignore Camera",
                                           "UI Model Show", "PostEffect", "UI3D", "Role"};

// -1: there is none of this name.
constexpr int LayerNumber(std::string_view name) {
    const auto* const found = std::ranges::find(LayerNames, name);
    return found == std::end(LayerNames) ? -1 : static_cast<int>(found - LayerNames);
}

}  // namespace Engine
