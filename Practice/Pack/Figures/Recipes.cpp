/*
 * Turns XML recipes into figures. The constructor sorts the elements of all files into figures,
 * layers, poses and clips. Make then expands a figure's layers into a flat list of primitives,
 * reads the bones from it, builds the pieces on them and finally adds the ambient occlusion. The
 * maps hold handles into the loaded documents, which must therefore live as long as the maps do.
 */
#include "Practice/Pack/Figures/Recipes.h"

#include <sstream>

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Figures/AmbientOcclusion.h"
#include "Practice/Pack/Figures/Sheets.h"
#include "Practice/Pack/Figures/Solids.h"
#include "Practice/Pack/Xml.h"

namespace Practice {
namespace {

// Expand copies these elements as they are; any other name has to be a layer.
constexpr std::string_view primitives[] = {"bone", "soft", "tube", "wrap", "plate"};

// Walks the tree depth first, so a parent always has a lower index than its children. As the bind
// pose has no rotations, a position is a plain sum: a child at "0 .5 0" of a bone at height 1 ends
// up at height 1.5.
void AddBones(const pugi::xml_node& node, int parent, Bones& bones) {
    for (const pugi::xml_node& child : node.children("bone")) {
        const Vector3 at = Point(child, "at");
        const Vector3 from = parent < 0 ? Vector3() : bones.all[static_cast<std::size_t>(parent)].position;
        bones.all.push_back({child.attribute("name").value(), parent, at, from + at});
        AddBones(child, static_cast<int>(bones.all.size()) - 1, bones);
    }
}

// Raw format adds no indentation or line breaks to the drawing.
std::string InnerXml(const pugi::xml_node& node) {
    std::ostringstream text;
    for (const auto& child : node.children()) child.print(text, "", pugi::format_raw);
    return text.str();
}

// Without a <face> the drawing stays empty and the radius 0. A fallen face supplies only its
// drawing; place and size come from the other one.
Piece::Face ReadFace(const pugi::xml_node& soft, const Bones& bones) {
    Piece::Face face;
    for (const pugi::xml_node& node : soft.children("face")) {
        if (std::string_view(node.attribute("mood").value()) == "fallen") {
            face.fallenSvg = InnerXml(node);
            continue;
        }
        // Without its own bone, the face sits on the bone of the first solid in the soft element.
        const char* bone = node.attribute("bone").as_string(soft.first_child().attribute("bone").value());
        face.svg = InnerXml(node);
        face.at = bones.all[static_cast<std::size_t>(bones.Find(bone))].position + Point(node, "at");
        face.radius = Number(node, "r", 0.2f);
    }
    return face;
}

// Adds all pieces of an element, with their mirrored copies.
void AddPieces(const pugi::xml_node& node, float coarseness, Figure& figure) {
    const std::string_view kind = node.name();
    std::vector<Piece> made;
    if (kind == "soft") made.push_back(MakeSoft(node, figure.bones, coarseness));
    if (kind == "tube") made.push_back(MakeTube(node, figure.bones, coarseness));
    if (kind == "plate") made.push_back(MakePlate(node, figure.bones));
    if (kind == "wrap") {
        for (Piece& side : MakeWrap(node, figure.bones, coarseness)) made.push_back(std::move(side));
    }
    const std::string tone = node.attribute("tone").as_string("stone");
    for (std::size_t i = 0; i < made.size(); ++i) {
        Piece& piece = made[i];
        // A wrap yields two pieces, the outer side first and then the inner one, which takes the
        // lining's tone if there is one.
        piece.tone = i == 0 ? tone : node.attribute("lining").as_string(tone.c_str());
        piece.shine = Number(node, "shine", piece.tone == "skin" ? 0.0f : 1.0f);
        piece.glow = Number(node, "glow", 0);
        piece.line = Number(node, "line", 1);
        piece.isFaceted = piece.isFaceted || Flag(node, "facets");
        piece.isWound = node.attribute("stump") != nullptr;
        // stump="2" marks the wound that is left by part 2, and breaks="2" the part itself.
        // Neither means part 0.
        piece.part = static_cast<int>(Number(node, piece.isWound ? "stump" : "breaks", 0));
        if (kind == "soft") piece.face = ReadFace(node, figure.bones);
        // This has to come before the copies below, which take over the finished normals.
        if (kind != "soft" || piece.isFaceted) piece.MakeNormals();
        figure.pieces.push_back(piece);
        // The solids within a soft surface are mirrored one by one.
        if (kind != "soft" && Flag(node, "mirror")) figure.pieces.push_back(piece.Mirrored(figure.bones));
        // repeat="3 0 0 .5": three copies, each moved by that vector.
        const auto repeat = Numbers(node.attribute("repeat").value());
        // The count includes the original: "3 0 0 .5" adds two copies, moved ahead by 0.5 and 1.
        // Anything but four numbers adds none.
        for (int copy = 1; repeat.size() == 4 && copy < static_cast<int>(repeat[0]); ++copy) {
            figure.pieces.push_back(piece);
            for (Vector3& position : figure.pieces.back().positions)
                position += Vector3(repeat[1], repeat[2], repeat[3]) * static_cast<float>(copy);
        }
    }
}

}  // namespace

// Repeated names are noted as mistakes instead of thrown, and the first definition wins. The text
// gathers every file in the given order, whatever its kind.
Recipes::Recipes(const std::vector<std::filesystem::path>& files, const Look& look, Mistakes& mistakes)
    : look(look) {
    for (const std::filesystem::path& file : files) {
        documents.push_back(ReadXml(file));
        const pugi::xml_node root = documents.back().document_element();
        const std::string_view kind = root.name();
        std::ostringstream content;
        root.print(content, "", pugi::format_raw);
        text += content.str();
        for (const pugi::xml_node& node : root.children()) {
            if (node.type() != pugi::node_element) continue;
            if (kind == "poses") poses.append_copy(node);
            if (kind == "clips") clips.append_copy(node);
            if (kind == "look" && !layers.emplace(node.name(), node).second)
                mistakes.Note(file.string() + ": there are two layers <" + node.name() + ">");
            if (kind != "figures") continue;
            const std::string name = node.attribute("name").value();
            if (const auto [other, isNew] = origins.emplace(name, file); !isNew)
                mistakes.Note(file.string() + ": " + name + ": the name is used already, in " +
                              other->second.filename().string());
            // On a repeated name this keeps the first node, just as `origins` keeps the first
            // file, so both maps agree.
            figures.emplace(name, node);
        }
    }
}

std::vector<std::string> Recipes::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, node] : figures) names.push_back(name);
    return names;
}

// An unknown name throws std::out_of_range from the map, not ContentError.
std::string Recipes::SkeletonData(const std::string& name) const {
    const pugi::xml_node source = figures.at(name);
    pugi::xml_document file;
    pugi::xml_node skeleton = file.append_child("skeleton");
    skeleton.append_attribute("figure").set_value(name.c_str());
    if (const auto weapon = source.attribute("weapon")) skeleton.append_copy(weapon);
    skeleton.append_attribute("turn").set_value(Flag(source, "left") ? -25 : 25);
    skeleton.append_attribute("height").set_value(source.attribute("height").as_string("1.5"));
    return ToText(file);
}

// Replaces placeholders in the attributes of a node and all its descendants, in place. It must
// therefore work on copies, never on the sources, which other figures use with other parameters.
void Recipes::Fill(pugi::xml_node node, const Parameters& parameters) const {
    for (pugi::xml_attribute attribute : node.attributes()) {
        if (std::string_view(attribute.value()).find('{') != std::string_view::npos) {
            attribute.set_value(look.Fill(attribute.value(), parameters).c_str());
        }
    }
    for (const pugi::xml_node& child : node.children()) Fill(child, parameters);
}

void Recipes::Expand(const pugi::xml_node& from, const Parameters& parameters, pugi::xml_node into,
                     int depth) const {
    // A layer that uses itself, directly or through others, would otherwise recurse without end.
    // Figures are at depth 0, so 16 nested layers are allowed.
    if (depth > 16) throw ContentError(std::string("<") + from.name() + "> contains itself");
    for (const pugi::xml_node& node : from.children()) {
        if (node.type() != pugi::node_element) continue;
        if (std::ranges::find(primitives, std::string_view(node.name())) != std::end(primitives)) {
            // The whole subtree is copied, so layers are not looked up inside a primitive.
            Fill(into.append_copy(node), parameters);
            continue;
        }
        const auto layer = layers.find(std::string_view(node.name()));
        if (layer == layers.end()) throw ContentError(std::string("there is no layer <") + node.name() + ">");
        // A layer sees only its own defaults and what its user passes on, not the parameters
        // further out. With a default r=".1", <arm r="{size}"/> gives the layer the user's value
        // of size as r, while <arm/> leaves .1.
        Parameters given;
        for (const pugi::xml_attribute& standard : layer->second.attributes())
            given[standard.name()] = standard.value();
        for (const pugi::xml_attribute& own : node.attributes())
            given[own.name()] = look.Fill(own.value(), parameters);
        // The target stays the same, so layers leave no element of their own and the result is a
        // flat list in reading order.
        Expand(layer->second, given, into, depth + 1);
    }
}

Figure Recipes::Make(const std::string& name, float coarseness) const {
    const pugi::xml_node source = figures.at(name);
    Figure figure{name, source.attribute("with").value(), Flag(source, "left"), {}, {}};
    Parameters parameters;
    for (const pugi::xml_attribute& attribute : source.attributes())
        parameters[attribute.name()] = attribute.value();
    pugi::xml_document expanded;
    const pugi::xml_node root = expanded.append_child("figure");
    // Tells the error message which element was being built. It points into `expanded`, so both
    // are declared outside the try block for the handler to use.
    std::string_view element = "figure";
    try {
        Expand(source, parameters, root, 0);
        // All bones have to exist before the first piece, since pieces look them up by name,
        // including the opposite ones for mirroring.
        AddBones(root, -1, figure.bones);
        for (const pugi::xml_node& node : root.children()) {
            element = node.name();
            if (element != "bone") AddPieces(node, coarseness, figure);
        }
        // Comes last, as it needs the complete list of pieces.
        AddAmbientOcclusion(figure.pieces);
    } catch (const ContentError& error) {
        throw ContentError(name + ": <" + std::string(element) + ">: " + error.what());
    }
    return figure;
}

}  // namespace Practice
