#pragma once

#include <filesystem>

#include "Model/Res/VersionConfig.h"
#include "Practice/Pack/Content.h"

namespace Practice {

// Builds a world's content out of its readable sources. Afterwards the folder holds
//
//     StreamingAssets/       the bundles, their manifest and "Version.txt"
//     VersionCode.txt        its version
//     Application/           what an application brings itself: scenes, start-up texts, its first windows, its
//                            icon, and Application.json (Model/Core/ApplicationFile.h)
//     install.html           the page that leads players to a newer application
//     Server/                with a version: what a web server offers to players
//
// Each folder of the sources has its kind of file, and each file becomes the bundle of its name, up to the
// first dot. So a feature adds to what all share in a file of its own: "common.shop.xml" has more sprites for
// the atlas "common", "styles.shop.xml" more styles, "item_proto.shop.tsv" more rows.
//
//     Tables/*.tsv           all together the bundle "config"
//     Windows/*.xml          templates of windows, their parts and effects; also the styles that they share
//     Scenes/*               what the world is made of
//     Effects/*.xml          what flashes and flies there, each effect a bundle
//     Models/*               recipes of figures (Models/Recipes.md), or glTF binaries; a bundle each
//     Pictures/*.xml         sprites of an atlas, or single textures; drawn with the stencils in Look
//     Pictures/ATLAS/*.png   sprites or textures as they are; they take the places of drawn ones
//     Pictures/*.png         a texture each
//     Sounds/*               .notes, .ogg or .wav
//     Fonts/*                .ttf, .otf or .ttc
//     Shaders/*              all together the bundle "Shader"
//     Animations/*.xml       all together the bundle "uianimations"
//     Materials/*.xml        all together the bundle "uimaterials"
//     Resources/*            all together Resources.bundle, which comes with the application
//
// What a bundle needs of others is found in its templates. Files that stay the same are left alone. Content
// for one's own use has no version: clients always compare it. Throws ContentError, also where the version
// isn't higher than the one that the folder has for players.
//
// Returns remarks: what isn't wrong, but may not be intended.
std::vector<std::string> BuildPack(
    const std::filesystem::path& sources, const std::filesystem::path& folder,
    const std::string& version = std::string(Model::VersionHelper::DEBUG_VERSION));

// The digests and sizes of a folder's files, without a version yet.
Model::VersionConfig ListContent(const std::filesystem::path& folder);

}  // namespace Practice
