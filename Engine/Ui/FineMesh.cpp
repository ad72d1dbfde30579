/*
 * Replaces each quad of a built mesh by a grid of smaller quads, whose corners take their
 * position, colour and texture coordinates from a bilinear blend of the four old corners.
 */
#include "Engine/Ui/FineMesh.h"

#include "Engine/Scene/Fields.h"

namespace Engine {

void FineMesh::Describe(Fields& fields) { fields("columns", columns)("rows", rows); }

void FineMesh::Change(UiMesh& mesh) {
    // Less than one column or row would divide by zero below. Such settings, and meshes that don't
    // consist of groups of four vertices, leave the mesh as it is.
    if (columns < 1 || rows < 1 || mesh.vertices.size() % 4 != 0) return;
    const UiMesh original = std::exchange(mesh, {});
    for (std::size_t first = 0; first < original.vertices.size(); first += 4) {
        const auto corner = [&](std::size_t i) -> const UiVertex& { return original.vertices[first + i]; };
        const auto at = [&](int column, int row) {
            const float x = static_cast<float>(column) / static_cast<float>(columns);
            const float y = static_cast<float>(row) / static_cast<float>(rows);
            const auto between = [&](auto UiVertex::*part) {
                // Corners 0 and 1 span the edge at y = 0, corners 3 and 2 the opposite one.
                return Lerp(Lerp(corner(0).*part, corner(1).*part, x),
                            Lerp(corner(3).*part, corner(2).*part, x), y);
            };
            return UiVertex{between(&UiVertex::position), between(&UiVertex::color), between(&UiVertex::uv)};
        };
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                mesh.AddQuad(
                    {at(column, row), at(column + 1, row), at(column + 1, row + 1), at(column, row + 1)});
            }
        }
    }
}

}  // namespace Engine
