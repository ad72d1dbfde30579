#pragma once

#include <memory>

namespace Engine {

class Application;

// Makes the application's audio sources heard while it lives. Where there is no sound card it says so once,
// and the client runs on in silence.
class AudioDevice {
public:
    explicit AudioDevice(Application& application);
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;

private:
    struct Mixer;
    std::unique_ptr<Mixer> mixer;
};

}  // namespace Engine
