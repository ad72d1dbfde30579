#pragma once

#include <filesystem>
#include <pugixml.hpp>

#include "Practice/Pack/Figures/Piece.h"
#include "Practice/Pack/Pictures.h"

namespace Practice {

// A figure in its bind pose.
struct Figure {
    std::string name;
    std::string with;  // the kind of weapon, which selects stance and clips; empty: the figure can't move
    bool facesLeft = false;  // an enemy: shared clips are mirrored, so that it turns to the viewer
    Bones bones;
    std::vector<Piece> pieces;
    bool isUnlit = false;  // without lighting, for the ground of lands
};

// The readable sources of all models: <figure>s, the layers that they consist of, and the poses and clips
// that they share. See Content/Models/Recipes.md.
class Recipes {
public:
    Recipes(const std::vector<std::filesystem::path>& files, const Look& look, Mistakes& mistakes);

    std::vector<std::string> Names() const;
    bool Moves(const std::string& name) const { return !!figures.at(name).attribute("with"); }
    std::string Weapon(const std::string& name) const { return figures.at(name).attribute("weapon").value(); }
    const std::filesystem::path& FileOf(const std::string& name) const { return origins.at(name); }
    // Returns the file of its bundle that tells how windows show it.
    std::string SkeletonData(const std::string& name) const;
    // Builds a figure. `coarseness` is 1 for figures that are seen large; higher values give fewer triangles.
    // Throws ContentError.
    Figure Make(const std::string& name, float coarseness) const;
    // All sources as text, for cache keys.
    const std::string& Text() const { return text; }

    pugi::xml_node Poses() const { return poses; }
    pugi::xml_node Clips() const { return clips; }

private:
    using Parameters = std::map<std::string, std::string, std::less<>>;
    void Expand(const pugi::xml_node& from, const Parameters& parameters, pugi::xml_node into,
                int depth) const;
    void Fill(pugi::xml_node node, const Parameters& parameters) const;

    const Look& look;
    std::vector<pugi::xml_document> documents;
    std::map<std::string, pugi::xml_node, std::less<>> layers, figures;
    std::map<std::string, std::filesystem::path> origins;  // the file of each figure
    pugi::xml_document motion;                             // the poses and clips of all files
    pugi::xml_node poses = motion.append_child("poses"), clips = motion.append_child("clips");
    std::string text;
};

}  // namespace Practice
