/*
 * Opens an activity window for a player with recorded victories; the static Sample enters itself
 * in the gallery's map.
 */
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// With two victories, so that there is some progress.
const Sample numbOne{"UIActivityNumbOne", [](Client& client) {
                         client.world.Game().Change(
                             [](Practice::Player& player) { player.Reached(Practice::Deed::Victory, 2); });
                         // Shown after the change, so that the victories precede the window.
                         UIComponent::Instance().Show("UIActivityNumbOne");
                     }};

}  // namespace
