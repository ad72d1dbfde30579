/*
 * Loads the publisher's settings from a folder and puts the server addresses into texts that
 * contain their placeholders.
 */
#include "Model/Core/ApplicationFile.h"

#include "Engine/Core/Files.h"

namespace Model {

ApplicationFile ApplicationFile::Read(const std::filesystem::path& folder) {
    const std::filesystem::path file = folder / Name;
    if (!std::filesystem::exists(file)) throw std::runtime_error(file.string() + " is missing");
    try {
        return JsonHelper::FromJson<ApplicationFile>(Engine::ReadFile(file));
    } catch (const std::runtime_error& error) {
        // Parsing errors don't name the file by themselves, so the path is put in front; the error
        // for a missing file is thrown outside this block and has it already.
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

std::string ApplicationFile::WithAddresses(std::string text) const {
    for (const auto& [place, address] :
         {std::pair<std::string_view, const std::string&>{"CONTENT_SERVER", contentServer},
          {"ACCOUNT_SERVER", accountServer}}) {
        // The search resumes behind the inserted address, so an address that contains its own
        // placeholder can't cause an endless loop.
        for (std::size_t at = 0; (at = text.find(place, at)) != text.npos; at += address.size())
            text.replace(at, place.size(), address);
    }
    return text;
}

}  // namespace Model
