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
    ~AudioClip() override;

    float Length() const { return length; }  // in seconds

private:
    friend class AudioSource;
    struct Samples;
    AudioClip() = default;
    float length = 0;
    std::unique_ptr<Samples> samples;
};

}  // namespace Engine
