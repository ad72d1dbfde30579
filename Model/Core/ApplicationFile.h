#pragma once

#include <filesystem>

#include "Model/Core/JsonHelper.h"

namespace Model {

// "Application.json" in the folder of what the application brings: what a publisher calls it, and where its
// servers are.
struct ApplicationFile {
    std::string name;
    std::string identifier;                    // under which a store knows it, and its folder of settings
    std::string contentServer, accountServer;  // addresses without a slash at the end
    std::vector<std::string> firstWindows;     // what it needs before its first download
    using json =
        JsonFields<&ApplicationFile::name, &ApplicationFile::identifier, &ApplicationFile::contentServer,
                   &ApplicationFile::accountServer, &ApplicationFile::firstWindows>;

    static constexpr std::string_view Name = "Application.json";
    static constexpr std::string_view Icon = "Icon.png";  // beside it, if there is one
    // Throws std::runtime_error, which names the file, where it is missing or can't be read.
    static ApplicationFile Read(const std::filesystem::path& folder);
    // The text with the servers' addresses in the places of CONTENT_SERVER and ACCOUNT_SERVER.
    std::string WithAddresses(std::string text) const;
};

}  // namespace Model
