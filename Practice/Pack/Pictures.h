#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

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

    struct Picture {
        std::string name;
        std::string png;
        // Edges that keep their size when the picture is stretched: left, bottom, right, top.
        float border[4] = {};
    };
    // All pictures of a file in Content/Pictures, in its order. Throws ContentError.
    std::vector<Picture> Draw(const std::filesystem::path& file) const;

private:
    struct Stencils;
    std::unique_ptr<Stencils> stencils;
};

}  // namespace Practice
