/*
 * Asks for the player's first name and fills the input with random suggestions on request. A
 * suggestion joins a surname and a given name, each drawn from its own range of rows in the same
 * table. It is only put into the input, so the player can still edit it before confirming.
 */
#include "Hotfix/Profile/Windows/UIPlayerSetNameComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/RandomHelper.h"

namespace Hotfix {

namespace {

// Chooses a random row. The constant contains the first and the last one.
std::string RandomNamePart(int constant) {
    const int first = ConstHelper::GetConst(constant, 0), last = ConstHelper::GetConst(constant, 1);
    // The upper bound is exclusive, hence the 1: constants 1 and 50 give RandomNumber(1, 51),
    // which returns 1 to 50.
    return RandomPlayerNameHelper::GetRandomPlayerName(Model::RandomHelper::RandomNumber(first, last + 1));
}

std::string RandomName() {
    const std::string surname = RandomNamePart(ConstProtoDefine::PLAYER_RANDOM_SURNAME);
    const std::string givenName = RandomNamePart(ConstProtoDefine::PLAYER_RANDOM_NAME);
    // The parts are joined without a space. "Stone" and "Mara" become "MaraStone" in English and
    // "StoneMara" in other languages.
    return LanguageHelper::AppLanguage() == Model::LanguageDefine::English ? givenName + surname
                                                                           : surname + givenName;
}

}  // namespace

std::string RandomPlayerNameHelper::GetRandomPlayerName(int id) {
    return LanguageHelper::Get(ConfigComponent::GetOrEmpty<player_random_name>(id).name);
}

void UIPlayerSetNameComponent::Awake() {
    Say({{"nameTipTxt", LanguageKey::SET_NAME_TIPS},
         {"placeholderTxt", LanguageKey::NAME_INPUT_TIPS},
         {"confirmBtnTxt", LanguageKey::CONFIRM}});
    OnClick("confirmBtn", [this] {
        PlayerHelper::SetName(inputField->GetText(), [] { UIComponent::Instance().Hide("UIPlayerSetName"); });
    });
    OnClick("randomBtn", [this] { inputField->SetText(RandomName()); });
}

}  // namespace Hotfix
