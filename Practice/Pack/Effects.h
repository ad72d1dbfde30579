#pragma once

#include <filesystem>
#include <vector>

#include "Engine/Assets/BundleFile.h"

namespace Practice {

class Look;
class Mistakes;

// Templates of the effects that a file of Content/Effects describes, each "fx_NAME.xml" for a bundle of its
// own. Below <effect> each element is a layer (Engine/Effects/Shapes.h and Burst.h: <star> is a StarShape)
// with its settings; tones go by their names, "gold.light", and `of` names an <outline> of the file. Those
// with mistakes are there, too, without content.
std::vector<Engine::BundleFile> BuildEffects(const std::filesystem::path& file, const Look& look,
                                             Mistakes& mistakes);

}  // namespace Practice
