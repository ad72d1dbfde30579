#pragma once

#include "Engine/Core/Format.h"
#include "Model/Core/HostLayer.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

// Language codes as devices report them.
struct LanguageDefine {
    // clang-format off
    enum : int {
        Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English,
        Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian,
        Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian,
        SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese,
        ChineseSimplified, ChineseTraditional, Unknown
    };
    // clang-format on
};

// Keys of the texts that are needed before tables are loaded.
struct LanguageKeyDefine {
    static constexpr std::string_view CHECKING_RESOURCES = "checking_resources";
    static constexpr std::string_view DOWNLOAD_RESOURCES = "download_resources";
    static constexpr std::string_view LOADING_RESOURCES = "loading_resources";
    static constexpr std::string_view CONTENT_UNREACHABLE = "content_unreachable";
    static constexpr std::string_view CONTENT_UNREADABLE = "content_unreadable";
    static constexpr std::string_view CONTENT_DAMAGED = "content_damaged";
    static constexpr std::string_view CONTENT_NOT_STORED = "content_not_stored";
    static constexpr std::string_view RECONNECT = "reconnect";
    static constexpr std::string_view LOST_CONNECTION = "lost_connection";
    static constexpr std::string_view UPDATE_RES_NOTICE = "update_res_notice";
    static constexpr std::string_view UPGRADE_NOTICE = "upgrade_notice";
    static constexpr std::string_view START_FAILED = "start_failed";
    static constexpr std::string_view LOGIN_ACCOUNT = "login_account";
    static constexpr std::string_view REQUEST_SERVER_LIST = "request_server_list";
    static constexpr std::string_view REQUEST_GAME_SERVER = "request_game_server";
    static constexpr std::string_view REQUEST_GAME_DATA = "request_game_data";
};

struct LanguageProto {
    std::string Id, c_chinese, c_english;
    using json = JsonFields<&LanguageProto::Id, &LanguageProto::c_chinese, &LanguageProto::c_english>;
};

// The application's language, and its built-in texts.
class LanguageConfigComponent : public Component, public Singleton<LanguageConfigComponent> {
public:
    static constexpr std::string_view prefKey = "choose_language";

    void Awake();

    // The player's choice, or else the device's language. Always Chinese or English.
    int AppLanguage() const { return appLanguage; }
    // Stores the player's choice. Texts that are already visible don't change.
    void SetAppLanguage(int value);
    static bool IsSupportLanguage(int language);

    // Returns the text in the application's language. If it is missing, logs that and returns the key.
    std::string Get(std::string_view key) const;
    template <class... Arguments>
    std::string Get(std::string_view key, const Arguments&... arguments) const {
        return Engine::Format(Get(key), arguments...);
    }

private:
    int appLanguage = LanguageDefine::English;
    std::map<std::string, LanguageProto, std::less<>> protos;
};

}  // namespace Model
