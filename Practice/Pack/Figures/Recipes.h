#pragma once

#include <filesystem>
#include <pugixml.hpp>

#include "Practice/Pack/Figures/Piece.h"
#include "Practice/Pack/Pictures.h"

namespace Practice {

// A figure as it stands, before it moves.
struct Figure {
    std::string name;
    std::string with;        // what it holds: decides how it stands and strikes; empty: it never moves
    bool facesLeft = false;  // enemies turn the other way in clips that all share
    Bones bones;
    std::vector<Piece> pieces;
    bool isUnlit = false;  // drawn in its tones as they are
};

// The readable sources of all models: <figure>s, the <look> of layers that they are put together from, and
// the poses and clips that they share. Content/Models/Recipes.md tells how they are written.
class Recipes {
public:
    Recipes(const std::vector<std::filesystem::path>& files, const Look& look, Mistakes& mistakes);

    std::vector<std::string> Names() const;
    bool Moves(const std::string& name) const { return !!figures.at(name).attribute("with"); }
    std::string Weapon(const std::string& name) const { return figures.at(name).attribute("weapon").value(); }
    const std::filesystem::path& FileOf(const std::string& name) const { return origins.at(name); }
    // How it stands in windows, as a file of its bundle.
    std::string InWindows(const std::string& name) const;
    // `coarseness` 1 is for where a figure is seen large. Throws ContentError.
    Figure Make(const std::string& name, float coarseness) const;
    // Everything that a figure may be made from, as text.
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
    std::map<std::string, std::filesystem::path> origins;  // of the figures
    pugi::xml_document motion;                             // what all files say of it
    pugi::xml_node poses = motion.append_child("poses"), clips = motion.append_child("clips");
    std::string text;
};

}  // namespace Practice
