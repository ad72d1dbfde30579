#pragma once

#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

class UIServerItemComponent : public AUIBaseComponent {
public:
    void Show(const ServerListProto& server);

private:
    Part<Text> text = Require("text");
    Part<Image> lamp = Find("lamp");  // whether it is open
};

// Lets the player choose a game server. Opened with a callback for the chosen one:
//   Show("UIServer", UIServerComponent::Callback([](const ServerListProto& server) { … }))
class UIServerComponent : public AUIBaseComponent {
public:
    using Callback = std::function<void(const ServerListProto&)>;

    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<LoopList<UIServerItemComponent, ServerListProto>> loopList = Require("loopList");
    Callback callback;
};

}  // namespace Hotfix
