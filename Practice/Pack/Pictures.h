#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <vector>

#include "Engine/Assets/BundleFile.h"
#include "Practice/Pack/Cache.h"
#include "Practice/Pack/Content.h"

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
    // <textures> around them as single textures. A PNG file takes the place of the drawn picture of its name,
    // whose border and pivot stay. Those with mistakes are there, too, without content.
    std::vector<Engine::BundleFile> Draw(const std::string& name,
                                         const std::vector<std::filesystem::path>& sources, Cache& cache,
                                         Mistakes& mistakes) const;
    // A text with its places filled: "{gold.dark}", and "{eyes.dark}" where `parameters` has a tone for
    // "eyes". Throws ContentError.
    std::string Fill(std::string_view text,
                     const std::map<std::string, std::string, std::less<>>& parameters = {}) const;
    bool HasTone(std::string_view name) const;
    // All tones, as text.
    std::string Colors() const;
    // An SVG document as a PNG file.
    std::string Render(const std::string& svg, int width, int height, Cache& cache) const;

private:
    struct Stencils;
    std::unique_ptr<Stencils> stencils;
};

}  // namespace Practice
