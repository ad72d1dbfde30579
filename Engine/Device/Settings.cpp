/*
 * Holds typed values in a map that mirrors one flat JSON object. The constructor fills the map,
 * the getters read only from it, and the setters and deletions change it and raise two flags.
 * `changed` stays set until a write has succeeded, `hasUnsavedChanges` only until one is
 * attempted. So `SaveChanges` doesn't repeat a failed write until something changes again, while a
 * direct call of `Save` does.
 */
#include "Engine/Device/Settings.h"

#include <nlohmann/json.hpp>

#include "Engine/Core/Files.h"
#include "Engine/Core/Log.h"

namespace Engine {

Settings::Settings(std::filesystem::path path) : file(std::move(path)) {
    if (file.empty() || !std::filesystem::exists(file)) return;
    try {
        const auto json = nlohmann::json::parse(ReadFile(file));
        for (const auto& [key, value] : json.items()) {
            if (value.is_string()) {
                values[key] = value.get<std::string>();
            } else if (value.is_number_float()) {
                values[key] = value.get<float>();
            } else if (value.is_number()) {  // NaN and infinity were written as null, and are skipped
                values[key] = value.get<std::int32_t>();
            }
        }
    } catch (...) {
        values.clear();
        LogCaught("The settings in " + file.string() + " can't be read and start empty");
        // With an error code, a failed rename doesn't throw out of the constructor.
        std::error_code ignored;
        std::filesystem::rename(file, file.string() + ".damaged", ignored);
    }
}

template <class T>
T Settings::Get(std::string_view key, T fallback) const {
    const auto found = values.find(key);
    // `get_if` gives null for another type, without conversion: an integer 3 read with `GetFloat`
    // returns the fallback.
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : std::move(fallback);
}

std::int32_t Settings::GetInt(std::string_view key, std::int32_t fallback) const {
    return Get<std::int32_t>(key, fallback);
}
float Settings::GetFloat(std::string_view key, float fallback) const { return Get<float>(key, fallback); }
std::string Settings::GetString(std::string_view key, std::string_view fallback) const {
    return Get<std::string>(key, std::string(fallback));
}

void Settings::Set(std::string_view key, Value value) {
    Value& stored = values[std::string(key)];
    if (stored == value) return;
    stored = std::move(value);
    changed = hasUnsavedChanges = true;
}
void Settings::SetInt(std::string_view key, std::int32_t value) { Set(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Set(key, value); }
void Settings::SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Settings::Delete(std::string_view key) {
    if (const auto found = values.find(key); found != values.end()) {
        values.erase(found);
        changed = hasUnsavedChanges = true;
    }
}

void Settings::DeleteAll() {
    if (values.empty()) return;
    values.clear();
    changed = hasUnsavedChanges = true;
}

void Settings::SaveChanges() {
    if (hasUnsavedChanges) Save();
}

void Settings::Save() {
    // Cleared before the attempt, so that a write which fails isn't repeated in every frame.
    hasUnsavedChanges = false;
    if (file.empty() || !changed) return;
    try {
        // Without this, an empty map would be written as null instead of an empty object.
        nlohmann::json json = nlohmann::json::object();
        for (const auto& [key, value] : values) {
            std::visit([&, &name = key](const auto& v) { json[name] = v; }, value);
        }
        // Replace invalid UTF-8: otherwise, one such string would prevent all settings from being saved.
        const std::string text = json.dump(4, ' ', false, nlohmann::json::error_handler_t::replace);
        ReplaceFile(file, text, std::filesystem::perms{0600});
        // Reached only if nothing has thrown, so after a failure the values still count as
        // unwritten.
        changed = false;
    } catch (...) {
        LogCaught("The settings could not be saved");
    }
}

}  // namespace Engine
