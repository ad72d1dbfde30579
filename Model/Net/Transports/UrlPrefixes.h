/*
 * Turns one semicolon-separated string into a list of trimmed URL prefixes, in their order.
 */
#pragma once

#include <string>
#include <vector>

#include "Engine/Scene/Fields.h"

namespace Model {

// Splits "http://*:8000/; http://*:8001/game/". Skips empty parts.
inline std::vector<std::string> UrlPrefixes(std::string_view all) {
    std::vector<std::string> prefixes;
    while (!all.empty()) {
        const auto end = std::min(all.find(';'), all.size());
        if (const auto prefix = Engine::Trim(all.substr(0, end)); !prefix.empty())
            prefixes.emplace_back(prefix);
        // At the last part `end` equals the size, so `end + 1` must be clamped.
        all.remove_prefix(std::min(end + 1, all.size()));
    }
    return prefixes;
}

}  // namespace Model
