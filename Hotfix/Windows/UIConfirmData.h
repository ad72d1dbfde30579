#pragma once

#include <functional>

#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

// A question to the player: the argument of the windows "UIConfirm" and "UIConfirmWithIcon".
//
//     const auto answer = [](bool yes) { … };
//     UIComponent::Instance().Show("UIConfirm", UIConfirmData{.content = text, .callback = answer});
//
// Buttons without a text are hidden.
struct UIConfirmData {
    std::string title = LanguageHelper::Get(LanguageKey::PROMPT);
    std::string content;
    std::string yesBtnText = LanguageHelper::Get(LanguageKey::YES);
    std::string noBtnText = LanguageHelper::Get(LanguageKey::NO);
    std::function<void(bool yes)> callback;
    // The item in question, for "UIConfirmWithIcon".
    int tid = 0;
    int count = 0;
};

}  // namespace Hotfix
