#pragma once

#include <functional>

#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

// A question to the player, the argument of the windows "UIConfirm" and "UIConfirmWithIcon":
//
//     const auto answer = [](bool yes) { … };
//     UIComponent::Instance().Show("UIConfirm", UIConfirmData{.content = text, .callback = answer});
//
// A button without a text is not there.
struct UIConfirmData {
    std::string title = LanguageHelper::Get(LanguageKey::PROMPT);
    std::string content;
    std::string yesBtnText = LanguageHelper::Get(LanguageKey::YES);
    std::string noBtnText = LanguageHelper::Get(LanguageKey::NO);
    std::function<void(bool yes)> callback;
    // The item that the question is about, for the box with an icon.
    int tid = 0;
    int count = 0;
};

}  // namespace Hotfix
