/*
 * Puts the bubble's root at the given position, then moves only its text box sideways.
 */
#include "Hotfix/Lobby/UiLobbyParadeTipsComponent.h"

#include "Hotfix/Lobby/ParadeRules.h"

namespace Hotfix {

void UiLobbyParadeTipsComponent::SetUp(const std::string& strtext, Engine::Vector3 place) {
    mUI().RootObject->transform.SetPosition(place);
    ground->SetText(strtext);
    auto& box = ground->Owner().transform;
    const float room = (ParadeGroup::pageWidth - box.Size().x) / 2 - 14;
    const float x = mUI().RootObject->transform.LocalPosition().x;  // from the middle of the page
    Engine::Vector3 aside = box.LocalPosition();
    // With room 300 and x 350, the box shifts by -50. A box too wide for the page is centred.
    aside.x = std::clamp(x, std::min(-room, 0.0f), std::max(room, 0.0f)) - x;
    box.SetLocalPosition(aside);
}

}  // namespace Hotfix
