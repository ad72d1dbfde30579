#pragma once

#include <filesystem>
#include <vector>

#include "Engine/Assets/BundleFile.h"

namespace Practice {

class Look;
class Mistakes;

// Builds the templates of the effects in a file of Content/Effects. Each becomes a bundle of its own. The
// elements in an <effect> are its layers: <star> is a StarShape (Engine/Effects/Shapes.h and Burst.h) with
// the element's attributes. Tones are given by name, "gold.light"; `of` names an <outline> of the file. An
// effect with mistakes is returned without content, so that references to it don't count as missing.
std::vector<Engine::BundleFile> BuildEffects(const std::filesystem::path& file, const Look& look,
                                             Mistakes& mistakes);

}  // namespace Practice
