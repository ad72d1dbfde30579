#pragma once

#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// One of the platforms to sign in with.
class UIAccountItemComponent : public AUIBaseComponent {
public:
    enum class Look { Usual, Gray };
    void Show(std::string_view channel, const std::string& state, Look look);

private:
    using AUIBaseComponent::Show;
    Part<Image> button = Require("Button"), icon = Require("icon");
    Part<Text> text = Require("Text"), nameText = Require("nameText");
};

// The account window. Guests can bind their account to a platform, to use it on other devices. All players
// can switch to another account that has a player; the client then restarts at the login. Opened with a
// callback, it only lets the player choose a platform:
//   Show("UIAccount", UIAccountComponent::Callback([](const std::string& channel) { … }))
class UIAccountComponent : public AUIBaseComponent {
public:
    using Callback = std::function<void(const std::string& channel)>;

    void Awake();
    void OnShow(const WindowData& data) override;

private:
    using Account = LoginComponent::Account;
    using Self = Ref<UIAccountComponent>;
    enum class State { Default, Bind, Switch, Pick };
    void Show(State newState);

    ItemGroup<UIAccountItemComponent>& CreateGroup(std::string_view grid,
                                                   void (UIAccountComponent::*choose)(int));
    void ChooseToBind(int index);
    void ChooseToSwitch(int index);
    void SignInToSwitch(const std::string& channel);
    static Engine::Task<> Bind(Self self, Account signedIn);
    static Engine::Task<> BindNow(Self self, Account signedIn);
    static Engine::Task<> Switch(Account signedIn);

    Part<Text> titleText = Require("titleText");
    Part<SceneObject> backButton = Require("backButton"), defaultContent = Require("defaultContent"),
                      bindContent = Require("bindContent"), changeContent = Require("changeContent");
    ItemGroup<UIAccountItemComponent>* bindGroup = nullptr;
    ItemGroup<UIAccountItemComponent>* switchGroup = nullptr;
    State state = State::Default;
    bool isBinding = false;
    Callback callback;
};

}  // namespace Hotfix
