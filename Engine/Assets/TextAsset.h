#pragma once

#include "Engine/Assets/Asset.h"

namespace Engine {

// A text or any other bytes from a bundle: tables, settings, level data.
class TextAsset : public Asset {
public:
    explicit TextAsset(std::string content) : content(std::move(content)) {}
    const std::string& Text() const { return content; }

private:
    std::string content;
};

}  // namespace Engine
