#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "Engine/Assets/BundleFile.h"
#include "Practice/Pack/Cache.h"

namespace Practice {

// Draws the pack's pictures. A picture is a stack of stencils, written down in a few parameters:
//
//     <sprite name="big_button" size="208x84" border="28"> <button tone="gold"/> </sprite>
//
// The stencils (Content/Look) are pieces of SVG with places for the parameters: {width}, {width-8},
// {tone.dark}. So the look of all windows is said once, and a changed colour changes everywhere.
class Look {
public:
    // Reads all stencils and colours of the folder. Throws ContentError.
    explicit Look(const std::filesystem::path& folder);
    ~Look();

    // The bundle of this name from its files in Content/Pictures: their sprites as one atlas, and those with
    // <textures> around them as single textures. Throws ContentError.
    std::vector<Engine::BundleFile> Draw(const std::string& name,
                                         const std::vector<std::filesystem::path>& sources,
                                         Cache& cache) const;
    // A text with its places for colours filled: "{gold.dark}". Throws ContentError.
    std::string Fill(std::string_view text) const;

private:
    struct Stencils;
    std::unique_ptr<Stencils> stencils;
};

}  // namespace Practice
