/*
 * Turns a navmesh XML element into a NavMesh. Text attributes are parsed into NavMesh::Parts, and
 * the NavMesh constructor then checks that they fit together, so only the number syntax is checked
 * here.
 */
#include "Engine/Navigation/NavMeshFile.h"

#include <stdexcept>

namespace Engine {
namespace {

// Only spaces separate numbers: "0 -1 12" gives {0, -1, 12}, while "1,2" throws at the comma, as
// does a number too large for int. An empty or absent attribute gives an empty list.
std::vector<int> ReadList(const pugi::xml_attribute& attribute) {
    std::vector<int> numbers;
    const std::string_view text = attribute.value();
    const char* at = text.data();
    const char* const end = at + text.size();
    while (at != end) {
        if (*at == ' ') {
            ++at;
            continue;
        }
        const auto [next, error] = std::from_chars(at, end, numbers.emplace_back());
        if (error != std::errc())
            throw std::runtime_error(std::string("not a list of integers: ") + attribute.name());
        at = next;
    }
    return numbers;
}

Vector3 ReadPlace(const pugi::xml_attribute& attribute) {
    float numbers[3];
    if (!ReadNumbers(attribute.value(), numbers, 3))
        throw std::runtime_error(std::string("not three numbers: ") + attribute.name());
    return {numbers[0], numbers[1], numbers[2]};
}

}  // namespace

std::unique_ptr<NavMesh> ReadNavMesh(const pugi::xml_node& node) {
    NavMesh::Parts parts;
    parts.origin = ReadPlace(node.attribute("origin"));
    parts.cell = ReadPlace(node.attribute("cell"));
    parts.places = ReadList(node.attribute("places"));
    for (const pugi::xml_node area : node.children("area")) {
        parts.areas.push_back({ReadList(area.attribute("corners")), ReadList(area.attribute("neighbours"))});
    }
    return std::make_unique<NavMesh>(parts);
}

}  // namespace Engine
