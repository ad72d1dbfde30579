/*
 * Builds the profile window from an information panel, a settings panel and a panel of buttons.
 * Fixed texts and click handlers are set once in Awake, while values that change are written by
 * Show and the Update methods, which read the player's record anew each time. The frame first
 * listens for changes of the name and the portrait and then shows the information panel, so later
 * events redraw just the part concerned.
 */
#include "Hotfix/Profile/Windows/UIPlayerComponent.h"

#include "Engine/Core/Application.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/SDKComponent.h"

namespace Hotfix {

namespace {

const PlayerInfoData& Record() { return *PlayerComponent::Instance().PlayerInfoData; }

void ShowComingSoon() { ShowSystemTips(LanguageKey::COMING_SOON); }

}  // namespace

void UIUserInformationComponent::Awake() {
    // Must be read before ShowExperience shrinks the bar; afterwards the full width can't be
    // recovered from the object.
    fullBar = expBar->transform.SizeDelta().x;
    const auto write = [this](std::string_view part, const std::string& text) {
        Require<Text>(part).SetText(text);
    };
    write("IDTxt", LanguageHelper::Get(LanguageKey::ROLE_ID, Record().Sid));
    // Placeholders: the client knows neither guilds nor server names yet.
    write("guildTxt", LanguageHelper::Get(LanguageKey::GUILD, "Kelvrane"));
    write("serverTxt", LanguageHelper::Get(LanguageKey::THE_SERVER, "S1"));
    write("replaceText", LanguageHelper::Get(LanguageKey::REPLACE));

    OnClick("renameBtn", [] {
        auto& windows = UIComponent::Instance();
        // The two windows take turns: the rename window's close button opens this one again.
        windows.Hide("UIPlayer");
        windows.Show("UIPlayerRename");
    });
    OnClick("copyIDBtn", [] {
        Engine::Application::Current().device.SetClipboard(Record().Sid);
        ShowSystemTips(LanguageKey::COPY_DONE);
    });
    for (const auto* button : {"serverBtn", "ReplaceHeadBtn", "GuildBtn", "RepairBtn"})
        OnClick(button, ShowComingSoon);
}

void UIUserInformationComponent::Show() {
    UpdatePlayerHead();
    UpdatePlayerName();
    ShowExperience();
    levelTxt->SetText(LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(Record().Level()));
    // The fight power shown is that of team 1, not a sum over the teams.
    fightText->SetText(std::to_string(TeamManagerComponent::Instance().GeTTeamData(1).GetTeamFightPower()));
}

void UIUserInformationComponent::UpdatePlayerName() {
    nameTxt->SetText(LanguageHelper::Get(LanguageKey::NAME, TextHelper::AsTyped(Record().PlayerName())));
}

void UIUserInformationComponent::UpdatePlayerHead() {
    head->SetInfo(Record().HeadImgName(), Record().Level());
}

void UIUserInformationComponent::ShowExperience() {
    // A level without a row gives an empty one, whose exp of 0 is treated like that of the last
    // level: no text.
    const int need = ConfigComponent::GetOrEmpty<player_level>(Record().Level()).exp;
    expTxt->SetText(need == 0 ? "" : std::to_string(Record().Exp()) + "/" + std::to_string(need));
    if (need == 0) return;  // the last level
    // The return above also keeps this division from a need of 0. With 150 of 200 points the share
    // is 0.75, so a bar 400 wide becomes 300. Points beyond the need are capped at the full width,
    // and the height stays as it is.
    const float share = static_cast<float>(Record().Exp()) / static_cast<float>(need);
    expBar->transform.SetSizeDelta({fullBar * std::min(share, 1.0f), expBar->transform.SizeDelta().y});
}

void UIUserButtonsComponent::Awake() {
    Say({{"buttonHeadText", LanguageKey::PLAYER_BUTTONS_TITLE},
         {"accountText", LanguageKey::PLAYER_BUTTON_ACCOUNT},
         {"communityText", LanguageKey::PLAYER_BUTTON_COMMUNITY},
         {"faqBtnText", LanguageKey::FAQ},
         {"redeemCodeText", LanguageKey::PLAYER_BUTTON_REDEEM_CODE},
         {"languageText", LanguageKey::PLAYER_BUTTON_LANGUAGE},
         {"serviceText", LanguageKey::PLAYER_BUTTON_SERVICE}});
    OnClick("AccountBtn", [] { UIComponent::Instance().Show("UIAccount"); });
    OnClick("faqBtn", [] {
        UIComponent::Instance().Hide("UISetting");
        // The SDK component can be absent, so the event is raised only if it exists. The analytics
        // event below is sent in both cases.
        if (Model::SDKComponent::InstanceOrNone())
            Model::Game::EventSystem().Run(Model::EventIdType::HELP_SHIFT_SHOW_FAQS);
        DataCollectHelper::FaqEvent();
        if (!Model::VendorLibraries::call) ShowComingSoon();  // no vendor library shows the pages
    });
    for (const auto* button : {"communityBtn", "redeemCodeBtn", "languageBtn", "serviceBtn"})
        OnClick(button, ShowComingSoon);
}

void UIPlayerComponent::Awake() {
    Say({{"titleTxt", LanguageKey::PLAYER_INFORMATION}});
    OnClick("closeBtn", [this] { Close(); });
}

void UIPlayerComponent::AddListener() {
    Listen(EventIdType::UPDATE_PLAYER_NAME, [this] { userInfo->UpdatePlayerName(); });
    Listen(EventIdType::UPDATE_PLAYER_HEAD, [this] { userInfo->UpdatePlayerHead(); });
    // Runs after the listeners are registered, so a change that follows this first drawing isn't
    // missed.
    userInfo->Show();
}

}  // namespace Hotfix
