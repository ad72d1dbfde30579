#pragma once

#include <memory>
#include <string>

#include "Engine/Assets/Asset.h"

namespace Engine {

// A sound: the content of a WAV or Ogg file.
class AudioClip : public Asset {
public:
    // None, and a line in the log, when it is no whole sound.
    static std::unique_ptr<AudioClip> FromFile(std::string name, std::string file);

    float Length() const { return length; }  // in seconds
    // Outlives the clip where somebody still reads it.
    const std::shared_ptr<const std::string>& File() const { return file; }

private:
    AudioClip() = default;
    float length = 0;
    std::shared_ptr<const std::string> file;
};

}  // namespace Engine
