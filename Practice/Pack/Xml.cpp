/*
 * Wraps pugixml so that callers get a document or a ContentError with a position, and text without
 * indentation.
 */
#include "Practice/Pack/Xml.h"

#include <sstream>

#include "Engine/Core/Files.h"
#include "Practice/Pack/Content.h"

namespace Practice {

pugi::xml_document ReadXml(const std::filesystem::path& file, unsigned options) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str(), options);
    if (!result) {
        const std::string text = Engine::ReadFile(file).substr(0, static_cast<std::size_t>(result.offset));
        throw ContentError(file.string() + ":" + std::to_string(std::ranges::count(text, '\n') + 1) + ": " +
                           result.description());
    }
    return document;
}

std::string ToText(const pugi::xml_document& document) {
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
}

}  // namespace Practice
