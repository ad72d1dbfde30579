#pragma once

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Model/Core/HostLayer.h"
#include "Model/Core/Startup.h"
#include "Practice/World.h"
#include "Tests/Support/Finger.h"

// The real client in the practice world, started and stepped by a test. Everything that a test adds to the
// layers' registries goes with it.
class Client {
public:
    using Register = std::function<void(Framework::Registry&)>;
    struct Options {
        Register host, logic;
        // What it has of the content; the rest would be downloaded.
        Practice::World::Installed installed = Practice::World::Installed::Everything;
        // Where it keeps its settings and downloads; without a folder nothing lasts.
        std::filesystem::path data;
        // Most tests do without a player; this one signs in as a new player does.
        bool logsIn = false;
        // A development build, whose player chooses account and server himself.
        bool development = false;
        // Whether pictures can be taken of it.
        Engine::Display::Kind picture = Engine::Display::Kind::None;
    };
    Client() : Client(Options()) {}
    explicit Client(Options options);
    ~Client();

    Practice::World world;
    Engine::Application app;
    Engine::Display display;
    Engine::Input input{app};
    Finger finger{app, input};

    // Touches a part of an open window by its named reference: Click("UIMail/claimBtn").
    void Click(const std::string& part);
    void Step(int frames = 1) { app.Step(frames); }
    // Steps until it is so; false when a minute of the client's time wasn't enough.
    bool Until(const std::function<bool()>& condition);

private:
    std::optional<Model::Startup> startup;
};
