/*
 * Fills a grid with one cell for each entry of the platform channel table and passes the name of a
 * clicked one to the callback.
 */
#include "Hotfix/Login/Windows/UILoginChannelComponent.h"

#include "Hotfix/Login/LoginComponent.h"

namespace Hotfix {

void UILoginChannelComponent::Awake() {
    constexpr auto& channels = ChannelNameDefine::PLATFORM_CHANNELS;
    auto& group = CreateGroupList<UILoginChannelItemComponent>(mUI(), Require<SceneObject>("grid"),
                                                               Require<SceneObject>("template"));
    group.OnCellRender = [](UILoginChannelItemComponent& cell, int index) { cell.Show(channels[index]); };
    group.OnCellClick = [this](UILoginChannelItemComponent&, SceneObject&, int index) {
        // The copy keeps the function alive until it returns, even if the member is destroyed
        // meanwhile.
        const Callback choose = callback;  // it may close this window
        if (choose) choose(std::string(channels[index]));
    };
    group.RefreshGroup(std::size(channels));
    OnClick("closeBtn", [this] { Close(); });
}

}  // namespace Hotfix
