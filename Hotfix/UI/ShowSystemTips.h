#pragma once

#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

// Shows a short message (a toast) in front of everything: a text, or a LanguageKey with its arguments.
//
//     ShowSystemTips(LanguageKey::SYSTEM_OPEN, level);
void ShowSystemTips(const std::string& text);
template <class... A>
void ShowSystemTips(int languageKey, const A&... arguments) {
    ShowSystemTips(LanguageHelper::Get(languageKey, arguments...));
}

}  // namespace Hotfix
