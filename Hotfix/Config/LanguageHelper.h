#pragma once

#include "Engine/Core/Format.h"
#include "Hotfix/Config/LanguageKey.h"

namespace Hotfix {

// Every text of the game logic, in the language of the application. Texts of the code have numbers
// (LanguageKey), those of tables have text keys. For a missing one the key itself is shown, and a line in the
// log names it.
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
