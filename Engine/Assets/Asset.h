#pragma once

#include "Engine/Core/Object.h"

namespace Engine {

// Something loaded from a bundle or made at run time: texture, sprite, clip, template. Its name is the one it
// has in its bundle. Whoever made it owns it (a bundle all that came from it); everybody else keeps a Handle,
// which reads none once it is unloaded.
class Asset : public Object {};

}  // namespace Engine
