#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

// Small values that outlive the client: whole numbers, floats and texts under raw keys, in one file that only
// its owner can read. A value is there as soon as it is set; the file follows at the end of that frame, as
// nobody knows how long the client is left alive. Main thread only.
class Settings {
public:
    // Without a file the values live as long as this object. A file that can't be read is logged, kept under
    // another name, and the settings start empty.
    explicit Settings(std::filesystem::path file);

    // The fallback is for keys that are not there or hold another kind of value.
    std::int32_t GetInt(std::string_view key, std::int32_t fallback = 0) const;
    float GetFloat(std::string_view key, float fallback = 0) const;
    std::string GetString(std::string_view key, std::string_view fallback = {}) const;
    void SetInt(std::string_view key, std::int32_t value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);
    bool Has(std::string_view key) const { return values.contains(key); }

    void Delete(std::string_view key);
    void DeleteAll();
    // Replaces the file as a whole. A failure is logged; the values stay, and the next call tries again.
    void Save();
    // The same, if something has changed since the last try.
    void SaveNews();

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    template <class T>
    T Get(std::string_view key, T fallback) const;
    void Set(std::string_view key, Value value);

    std::filesystem::path file;
    std::map<std::string, Value, std::less<>> values;
    bool changed = false;  // since the file was written
    bool hasNews = false;  // since that was last tried
};

}  // namespace Engine
