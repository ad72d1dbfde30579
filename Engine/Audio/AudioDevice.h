#pragma once

#include <memory>

union SDL_Event;

namespace Engine {

class Application;

// Plays the application's audio sources. If there is no sound card, this is logged once, and the client runs
// without sound.
class AudioDevice {
public:
    explicit AudioDevice(Application& application);
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;

    // Handles the loss of the device, as when a headset is unplugged or the sound server restarts: opens the
    // default device again, and retries until there is one.
    void Take(const SDL_Event& event);

private:
    struct Mixer;
    bool Open();
    void Step();

    std::unique_ptr<Mixer> mixer;  // null without a device
    float nextTry = 0;
};

}  // namespace Engine
