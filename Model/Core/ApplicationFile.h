#pragma once

#include <filesystem>

#include "Model/Core/JsonHelper.h"

namespace Model {

// "Application.json" in the application's content folder: its name and its servers, as set by the publisher.
struct ApplicationFile {
    std::string name;
    std::string identifier;                    // for app stores, and the name of the settings folder
    std::string contentServer, accountServer;  // addresses without a trailing slash
    std::vector<std::string> firstWindows;     // installed with it, for the first download
    using json =
        JsonFields<&ApplicationFile::name, &ApplicationFile::identifier, &ApplicationFile::contentServer,
                   &ApplicationFile::accountServer, &ApplicationFile::firstWindows>;

    static constexpr std::string_view Name = "Application.json";
    static constexpr std::string_view Icon = "Icon.png";  // in the same folder; optional
    // Throws std::runtime_error with the file's path if it is missing or invalid.
    static ApplicationFile Read(const std::filesystem::path& folder);
    // Replaces CONTENT_SERVER and ACCOUNT_SERVER with the servers' addresses.
    std::string WithAddresses(std::string text) const;
};

}  // namespace Model
