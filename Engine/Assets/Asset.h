#pragma once

#include "Engine/Core/Object.h"

namespace Engine {

// A texture, sprite, clip or the like, loaded from a bundle or created at run time. Has the name that it has
// in its bundle. Belongs to its bundle or its creator; others keep a Handle, which becomes null when the
// asset is unloaded.
class Asset : public Object {};

}  // namespace Engine
