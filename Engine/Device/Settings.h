#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

// Persistent integers, floats and strings, in one file that only its owner can read. Changes are visible
// immediately and saved at the end of the frame, because the client may be killed at any time. Main thread
// only.
class Settings {
public:
    // Without a file, the values are kept in memory only. If the file can't be read, this is logged, the file
    // is renamed, and the settings start empty.
    explicit Settings(std::filesystem::path file);
    // Reads the file again: another client that uses the same folder may have written it.
    Settings Stored() const { return Settings(file); }

    // Return the fallback if the key is missing or has a value of another type.
    std::int32_t GetInt(std::string_view key, std::int32_t fallback = 0) const;
    float GetFloat(std::string_view key, float fallback = 0) const;
    std::string GetString(std::string_view key, std::string_view fallback = {}) const;
    void SetInt(std::string_view key, std::int32_t value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);
    bool Has(std::string_view key) const { return values.contains(key); }

    void Delete(std::string_view key);
    void DeleteAll();
    // Replaces the whole file. If this fails, the error is logged, and the next call tries again.
    void Save();
    // Saves if something has changed since the last attempt.
    void SaveChanges();

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    template <class T>
    T Get(std::string_view key, T fallback) const;
    void Set(std::string_view key, Value value);

    std::filesystem::path file;
    std::map<std::string, Value, std::less<>> values;
    bool changed = false;            // since the file was written
    bool hasUnsavedChanges = false;  // since the last attempt to write it
};

}  // namespace Engine
