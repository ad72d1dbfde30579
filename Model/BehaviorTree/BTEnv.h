#pragma once

#include <any>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

#include "Model/Core/Framework/ComponentClass.h"

namespace Model {

// Values that the nodes of a tree share while it runs.
class BTEnv {
public:
    static constexpr std::string_view NodePath = "NodePath";  // the ids of the nodes that have run, in order
    static constexpr std::string_view BTSource = "BTSource";  // a string: who runs the tree, for the log

    // Stores string literals as std::string.
    template <class T>
    void Set(std::string_view key, T value) {
        using Kept = std::conditional_t<std::is_same_v<T, const char*>, std::string, T>;
        values.insert_or_assign(std::string(key), Kept(std::move(value)));
    }
    void Remove(std::string_view key) {
        if (const auto found = values.find(key); found != values.end()) values.erase(found);
    }
    bool ContainKey(std::string_view key) const { return values.contains(key); }

    // Returns null if the key is missing or has another type.
    template <class T>
    const T* Find(std::string_view key) const {
        const auto found = values.find(key);
        return found == values.end() ? nullptr : std::any_cast<T>(&found->second);
    }
    // Returns a value-initialised T if the key is missing. Throws if it has another type.
    template <class T>
    T Get(std::string_view key) const {
        const auto found = values.find(key);
        if (found == values.end() || !found->second.has_value()) return T{};
        if (const T* value = std::any_cast<T>(&found->second)) return *value;
        throw std::runtime_error("不能把" + std::string(key) + "转换为" +
                                 std::string(Framework::ShortNameOf<T>()));
    }

private:
    std::map<std::string, std::any, std::less<>> values;
};

}  // namespace Model
