#pragma once

#include <filesystem>

#include "Model/Res/VersionConfig.h"
#include "Practice/Pack/Content.h"

namespace Practice {

// Builds a world's content from its readable sources. Afterwards the folder contains:
//
//     StreamingAssets/       the bundles, their manifest and "Version.txt"
//     VersionCode.txt        the version
//     Application/           what is installed with the application: scenes, start-up texts, the first
//                            windows, the icon, and Application.json (Model/Core/ApplicationFile.h)
//     install.html           the page that leads players to a newer application
//     Server/                only with a version: the files for a web server, which players download
//
// Each folder of the sources holds one kind of file. A file becomes the bundle of its name, up to the first
// dot, so that a feature can add to shared bundles in a file of its own: "common.shop.xml" has more sprites
// for the atlas "common", "styles.shop.xml" more styles, "item_proto.shop.tsv" more rows.
//
//     Tables/*.tsv           all in the bundle "config"
//     Windows/*.xml          templates of windows, their parts and effects, and the styles that they share
//     Scenes/*               templates of scenes and stages
//     Effects/*.xml          visual effects, a bundle for each
//     Models/*               recipes of figures (Models/Recipes.md), or binary glTF files; a bundle for each
//     Pictures/*.xml         sprites of an atlas, or single textures; drawn with the stencils in Look
//     Pictures/ATLAS/*.png   finished sprites or textures; they replace drawn ones of the same name
//     Pictures/*.png         a texture each
//     Sounds/*               .notes, .ogg or .wav
//     Fonts/*                .ttf, .otf or .ttc
//     Shaders/*              all in the bundle "Shader"
//     Animations/*.xml       all in the bundle "uianimations"
//     Materials/*.xml        all in the bundle "uimaterials"
//     Resources/*            all in Resources.bundle, which is installed with the application
//
// The dependencies between bundles are found in the templates. Unchanged files aren't written again. Without
// a version, clients compare the content at each start: that is for development. Then nothing is built if
// neither the packer nor the sources nor the pack have changed.
//
// Returns remarks about what may not be intended, each in a line. Throws ContentError with all mistakes, or if
// the version isn't higher than the published one.
std::string BuildPack(const std::filesystem::path& sources, const std::filesystem::path& folder,
                      const std::string& version = std::string(Model::VersionHelper::DEBUG_VERSION));

// Returns the digests and sizes of a folder's files. The version isn't set.
Model::VersionConfig ListContent(const std::filesystem::path& folder);

}  // namespace Practice
