#pragma once

#include "Engine/Core/Application.h"
#include "Model/Core/HostLayer.h"

// The real client, started and stepped by a test. Everything that a test adds to the layers' registries goes
// with it.
class Client {
public:
    using Register = std::function<void(Framework::Registry&)>;
    struct Options {
        Register host, logic;
    };
    explicit Client(Options options = {});
    ~Client();

    Engine::Application app;
    void Step(int frames = 1) { app.Step(frames); }
    // Steps until it is so; false when a minute of the client's time wasn't enough.
    bool Until(const std::function<bool()>& condition);
};
