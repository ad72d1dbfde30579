#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <vector>

#include "Engine/Assets/BundleFile.h"
#include "Practice/Pack/Cache.h"
#include "Practice/Pack/Content.h"

namespace Practice {

// Draws the pack's pictures. A picture is a stack of stencils with a few parameters:
//
//     <sprite name="big_button" size="208x84" border="28"> <button tone="gold"/> </sprite>
//
// Stencils (Content/Look) are pieces of SVG with placeholders: {width}, {width-8}, {tone.dark}. They are
// shared by all pictures, so that a colour is changed in one place.
class Look {
public:
    // Reads all stencils and colours in the folder. Throws ContentError.
    explicit Look(const std::filesystem::path& folder);
    ~Look();

    // Draws the bundle `name` from its files in Content/Pictures: sprites go into one atlas, those within
    // <textures> become single textures. A PNG file replaces the drawn picture of its name, but keeps its
    // border and pivot. Pictures with mistakes have no content, and aren't reported as missing.
    std::vector<Engine::BundleFile> Draw(const std::string& name,
                                         const std::vector<std::filesystem::path>& sources, Cache& cache,
                                         Mistakes& mistakes) const;
    // Replaces the placeholders in a text: "{gold.dark}", or "{eyes.dark}" if the parameter "eyes" names a
    // tone. Throws ContentError.
    std::string Fill(std::string_view text,
                     const std::map<std::string, std::string, std::less<>>& parameters = {}) const;
    bool HasTone(std::string_view name) const;
    // Returns all tones as text, for cache keys.
    std::string Colors() const;
    // Renders an SVG document to a PNG file.
    std::string Render(const std::string& svg, int width, int height, Cache& cache) const;

private:
    struct Stencils;
    std::unique_ptr<Stencils> stencils;
};

}  // namespace Practice
