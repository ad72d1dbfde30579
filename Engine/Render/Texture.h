#pragma once

#include "Engine/Assets/Asset.h"

namespace Engine {

// A picture that can be drawn: read from a file, drawn into by a camera, or made by code.
class Texture : public Asset {
public:
    virtual int Width() const = 0;
    virtual int Height() const = 0;
};

}  // namespace Engine
