#pragma once

#include <string>
#include <string_view>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/SceneObject.h"

// Finds what a player sees and can touch, by the names in templates. For tests, and for developers who start
// the client with --click. The game itself doesn't use it.
//
//    UIPlayer                                an open window, of the host or of the game logic
//    UIPlayer/UISetting/soundToggleObject    the part with this `ref`, in a panel of the window
//    UIGoldShop/gridNode/0/collectBtn        a part of the first item of a list, group or row
//
// Parts without `ref` are found by their object's name. Omit steps in between if the name is unique.
namespace Model::UiQuery {

// Also finds hidden parts. Returns null if there is no such part.
Engine::SceneObject* Find(std::string_view path);
// Throws std::runtime_error if there is no such part. The message says what there is instead.
Engine::SceneObject& Require(std::string_view path);

// Returns true if the part is visible: its window has opened and no loading screen covers it.
bool IsReady(std::string_view path);

// The centre of the part, in pixels, and what prevents players from touching it there, if anything.
struct Touch {
    Engine::Vector2 point;
    std::string obstacle;
};
enum class For { Press, Drag };
Touch TouchOf(std::string_view path, For purpose = For::Press);

}  // namespace Model::UiQuery
