#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <string>

// Reads and writes the packer's source files.
namespace Practice {

// Throws ContentError with the line of the mistake.
pugi::xml_document ReadXml(const std::filesystem::path& file, unsigned options = pugi::parse_default);
std::string ToText(const pugi::xml_document& document);

}  // namespace Practice
