#pragma once

#include "Engine/Core/Format.h"
#include "Hotfix/Config/LanguageKey.h"

namespace Hotfix {

// Returns the texts of the game logic in the application's language. Texts have numbers (LanguageKey) or, in
// tables, text keys. If a text is missing, logs its key and returns the key itself.
//
//     LanguageHelper::Get(LanguageKey::TIME_DAY_AGO, days)
class LanguageHelper {
public:
    static std::string Get(int id);
    static std::string Get(std::string_view key);
    template <class Key, class... Arguments>
    requires(sizeof...(Arguments) > 0) static std::string Get(Key key, const Arguments&... arguments) {
        return Engine::Format(Get(key), arguments...);
    }

    // 6 is Chinese, 10 English.
    static int AppLanguage();
    static void SetAppLanguage(int value);
};

}  // namespace Hotfix
