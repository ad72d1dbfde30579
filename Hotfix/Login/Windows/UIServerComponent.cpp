/*
 * Lists the visible servers, filtered anew at each opening, and hands the clicked one to the
 * opener's callback before closing.
 */
#include "Hotfix/Login/Windows/UIServerComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UIServerItemComponent::Show(const ServerListProto& server) {
    text->SetText(ServerListHelper::GetServerName(&server));
    // The lamp is looked up with Find and may be missing; such a cell shows just the name.
    if (lamp)
        lamp->SetColor(server.IsOpen != 0 ? Engine::Color(0.45f, 0.9f, 0.4f)
                                          : Engine::Color(0.6f, 0.6f, 0.7f));
}

void UIServerComponent::Awake() {
    Say({{"title_text", LanguageKey::SERVER}});
    loopList->OnCellRender = [](UIServerItemComponent& cell, const ServerListProto& server) {
        cell.Show(server);
    };
    loopList->OnCellClick = [this](UIServerItemComponent&, SceneObject&, const ServerListProto& server) {
        // Runs before Close because the server is only a reference, handed out by this window's
        // own list.
        if (callback) callback(server);
        Close();
    };
    OnClick(
        "closeBtn", [this] { Close(); }, Press::Plain);
}

void UIServerComponent::OnShow(const WindowData& data) {
    callback = data.Get<Callback>(0);
    std::vector<ServerListProto> servers;
    std::ranges::copy_if(ServerListHelper::ServerList(), std::back_inserter(servers),
                         &ServerListHelper::IsVisible);
    loopList->ObjectsToFill(std::move(servers));
}

}  // namespace Hotfix
