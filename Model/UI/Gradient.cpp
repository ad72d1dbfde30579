/*
 * Overwrites the colour of each vertex by its place in its rectangle, so the graphic's own vertex
 * colours are lost. Needs a stream with six vertices per rectangle.
 */
#include "Model/UI/Gradient.h"

#include "Engine/Scene/Fields.h"

void Gradient::SetColors(const Engine::Color& top, const Engine::Color& bottom) {
    topColor = top;
    bottomColor = bottom;
    MarkDirty();
}

void Gradient::Describe(Engine::Fields& fields) { fields("topColor", topColor)("bottomColor", bottomColor); }

void Gradient::Change(Engine::UiMesh& mesh) {
    std::vector<Engine::UiVertex> stream = mesh.Stream();
    for (std::size_t i = 0; i < stream.size(); ++i) {
        // Of the six vertices of a rectangle, these are at its top.
        const std::size_t corner = i % 6;
        // Vertex 11 is corner 5 and gets topColor; vertex 8 is corner 2 and gets bottomColor.
        stream[i].color = corner < 2 || corner == 5 ? topColor : bottomColor;
    }
    mesh.SetStream(std::move(stream));
}
