#pragma once

#include <memory>
#include <string>

#include "Engine/Assets/Asset.h"

namespace Engine {

// A sound: the content of a WAV or Ogg file.
class AudioClip : public Asset {
public:
    // Logs an error and returns null if the file is invalid or incomplete.
    static std::unique_ptr<AudioClip> FromFile(std::string name, std::string file);

    float Length() const { return length; }  // in seconds
    // Shared, because the file may still be read when the clip is destroyed.
    const std::shared_ptr<const std::string>& File() const { return file; }

private:
    AudioClip() = default;
    float length = 0;
    std::shared_ptr<const std::string> file;
};

}  // namespace Engine
