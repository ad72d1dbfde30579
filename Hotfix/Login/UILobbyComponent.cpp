/*
 * Connects the lobby's buttons to the windows they open; if FindWindow doesn't find a window, the
 * click is only logged.
 */
#include "Hotfix/Login/UILobbyComponent.h"

#include "Engine/Ui/Button.h"
#include "Hotfix/UI/UIBtnComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Log.h"

namespace Hotfix {

void UILobbyComponent::Awake() {
    const auto open = [this](std::string_view button, std::string window) {
        // The name is captured by value, as the click comes after open has returned.
        mUI().BtnComponent().AddClick(Require<Engine::Button>(button), [window] {
            if (FindWindow(window)) {
                UIComponent::Instance().Show(window);
            } else {
                Model::Log::Info(window + " isn't built yet");
            }
        });
    };
    open("bagBtn", "UIBag");
    open("levelBtn", "UILevelChoose");
    open("rewardBtn", "UIMail");
}

}  // namespace Hotfix
