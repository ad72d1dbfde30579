#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <string>

// Only for the pack builder's source files.
namespace Practice {

// Throws ContentError.
pugi::xml_document ReadXml(const std::filesystem::path& file, unsigned options = pugi::parse_default);
std::string ToText(const pugi::xml_document& document);

}  // namespace Practice
