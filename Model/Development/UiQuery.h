#pragma once

#include <string>
#include <string_view>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/SceneObject.h"

// What a player sees and where he can touch it, by the names that templates give: for tests, and for
// developers who start the client with --click. The game itself never asks this.
//
//     UIPlayer                                an open window, of the host or of the game logic
//     UIPlayer/UISetting/soundToggleObject    what the template calls so (`ref`), in a panel of the window
//     UIGoldShop/gridNode/0/collectBtn        a part of the first item of a list, group or row
//
// What has no `ref` is found by its object's name. Steps in between may be left out where the name is unique.
namespace Model::UiQuery {

// Visible or not; none when there is no such part.
Engine::SceneObject* Find(std::string_view path);
// The same, but what is missing throws a line that says what is there instead.
Engine::SceneObject& Require(std::string_view path);

// The part is there to be seen: its window has ended the opening animation, and no loading screen hides it.
bool IsReady(std::string_view path);

// The middle of the part, in pixels of the screen, or what keeps a player from touching it there.
struct Touch {
    Engine::Vector2 point;
    std::string obstacle;
};
enum class For { Press, Drag };
Touch TouchOf(std::string_view path, For purpose = For::Press);

}  // namespace Model::UiQuery
