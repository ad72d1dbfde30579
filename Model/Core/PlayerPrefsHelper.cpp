/*
 * Stores settings under keys that are either global or specific to an account and server. Each
 * access makes two choices from the caller's plain key: StoreOf picks the settings or the
 * credentials, and ParseKey builds the stored name. AccountId and ServerId must therefore be set
 * before account-specific keys are used. The setters don't call Save themselves.
 */
#include "Model/Core/PlayerPrefsHelper.h"

#include "Engine/Core/Application.h"

namespace Model {
namespace {

// Keys in this list are stored unchanged. Adding or removing one changes its stored name, so
// values saved under the old name are no longer found.
constexpr std::string_view globalKeys[] = {PlayerPrefsDefine::LOGIN_CHANNEL, PlayerPrefsDefine::TOKEN,
                                           PlayerPrefsDefine::ACCOUNT,       PlayerPrefsDefine::SERVER,
                                           PlayerPrefsDefine::SERVER_TYPE,   PlayerPrefsDefine::SOUND_VOLUME,
                                           PlayerPrefsDefine::MUSIC_VOLUME};

// Returns where the key is stored. Earlier versions stored the token in plain text: moves it.
Engine::Settings& StoreOf(std::string_view key) {
    auto& app = Engine::Application::Current();
    if (key != PlayerPrefsDefine::TOKEN) return app.settings;
    if (app.settings.Has(key)) {
        // A token that is already among the credentials wins over the old one.
        if (!app.credentials.Has(key)) app.credentials.SetString(key, app.settings.GetString(key));
        // Saved before the old entry is deleted, so an interruption between the steps doesn't lose
        // the token.
        app.credentials.Save();
        app.settings.Delete(key);
        app.settings.Save();
    }
    return app.credentials;
}

}  // namespace

std::string PlayerPrefsHelper::ParseKey(std::string_view key) {
    if (std::ranges::find(globalKeys, key) != std::end(globalKeys)) return std::string(key);
    // With account "42" and server 3, "battle_time_Scale" becomes
    // "Thrakel_Vorrim_42_3_battle_time_Scale".
    return "Thrakel_Vorrim_" + AccountId + "_" + std::to_string(ServerId) + "_" + std::string(key);
}

std::int32_t PlayerPrefsHelper::GetInt(std::string_view key, std::int32_t defaultValue) {
    // StoreOf needs the plain key, since it compares it with TOKEN.
    return StoreOf(key).GetInt(ParseKey(key), defaultValue);
}
void PlayerPrefsHelper::SetInt(std::string_view key, std::int32_t value) {
    StoreOf(key).SetInt(ParseKey(key), value);
}
float PlayerPrefsHelper::GetFloat(std::string_view key, float defaultValue) {
    return StoreOf(key).GetFloat(ParseKey(key), defaultValue);
}
void PlayerPrefsHelper::SetFloat(std::string_view key, float value) {
    StoreOf(key).SetFloat(ParseKey(key), value);
}
std::string PlayerPrefsHelper::GetString(std::string_view key, std::string_view defaultValue) {
    return StoreOf(key).GetString(ParseKey(key), defaultValue);
}
void PlayerPrefsHelper::SetString(std::string_view key, std::string_view value) {
    StoreOf(key).SetString(ParseKey(key), value);
}
bool PlayerPrefsHelper::HasKey(std::string_view key) { return StoreOf(key).Has(ParseKey(key)); }

void PlayerPrefsHelper::Save() {
    auto& app = Engine::Application::Current();
    // Saves both stores, since callers don't know which one holds their key.
    app.settings.Save();
    app.credentials.Save();
}

void PlayerPrefsHelper::DeleteAll() {
    auto& app = Engine::Application::Current();
    app.settings.DeleteAll();
    app.credentials.DeleteAll();
}

}  // namespace Model
