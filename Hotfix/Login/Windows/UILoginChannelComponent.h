#pragma once

#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

class UILoginChannelItemComponent : public AUIBaseComponent {
public:
    void Show(std::string_view channel) { text->SetText(std::string(channel)); }

private:
    Part<Text> text = Require("Text");
};

// Lets the player choose a publisher's channel to sign in with. The callback must close it:
//
//   Show("UILoginChannel", UILoginChannelComponent::Callback([](const std::string& channel) { … }))
class UILoginChannelComponent : public AUIBaseComponent {
public:
    using Callback = std::function<void(const std::string& channel)>;

    void Awake();
    void OnShow(const WindowData& data) override { callback = data.Get<Callback>(0); }

private:
    Callback callback;
};

}  // namespace Hotfix
