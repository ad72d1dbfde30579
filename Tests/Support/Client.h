#pragma once

#include <source_location>

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Model/Core/HostLayer.h"
#include "Model/Core/Startup.h"
#include "Practice/World.h"
#include "Tests/Support/Finger.h"

// The real client in the practice world, which a test plays as a player does:
//
//     Client client;
//     client.LogIn();
//     client.Click("UILobbyTop/headRoot");
//     ASSERT_TRUE(client.Shows("UIPlayer"));
//     client.Click("UIPlayer/UISetting/soundToggleObject");
//
// Parts are named by their window and what its template calls them (Model/Development/Sight.h). Every touch
// is one on the screen, at the place of the part. It waits until a player could do it; when he can't, the
// test ends there with a line that says why. Everything that a test adds to the layers' registries goes with
// it.
class Client {
public:
    using Register = std::function<void(Framework::Registry&)>;
    struct Options {
        Register host, logic;
        // What it has of the content; the rest would be downloaded.
        Practice::World::Installed installed = Practice::World::Installed::Everything;
        // Where it keeps its settings and downloads; without a folder nothing lasts.
        std::filesystem::path data;
        // Where its world is kept; without a folder it is a new one, and forgotten.
        std::filesystem::path memory;
        // Starts to sign in by itself, as the program does. For tests of the way to the lobby; the others
        // call LogIn.
        bool logsIn = false;
        // The player is led by the guide, and told stories.
        bool guided = false;
        // A development build, whose player chooses account and server himself.
        bool development = false;
        // Whether pictures can be taken of it.
        Engine::Display::Kind picture = Engine::Display::Kind::None;
        Engine::Vector2 screen = Engine::Display::UsualSize;
    };
    Client() : Client(Options()) {}
    explicit Client(Options options);
    ~Client();

    Practice::World world;
    Engine::Application app;
    Engine::Display display;
    Engine::Input input{app};
    Finger finger{app, input};

    using Where = std::source_location;

    // Signs in, as a new player where nothing else was said, and waits for the lobby.
    void LogIn(Where where = Where::current());
    // For tests without a player: waits until the services of both layers stand.
    void Start(Where where = Where::current());

    // Waits until the window, or this part of it, stands there: its opening animation is over, its parts are
    // loaded, and no loading screen before it. False when a minute of the client's time wasn't enough.
    bool Shows(const std::string& part);
    // Waits until it is gone, or hidden behind another window.
    bool Hides(const std::string& part);
    // Whether it is there now, wherever its animation is.
    bool Sees(const std::string& part) const;

    // What must not work goes without waiting: client.finger.Click(client.Part("UIReward/btnCollect"));
    void Click(const std::string& part, Where where = Where::current());
    void Hold(const std::string& part, int milliseconds, Where where = Where::current());
    // From the middle of one part to that of another.
    void Drag(const std::string& from, const std::string& to, Where where = Where::current());
    // From the middle of the part, so many pixels to the right and up.
    void Swipe(const std::string& part, Engine::Vector2 way, Where where = Where::current());
    // Replaces what stands in the field.
    void Type(const std::string& field, const std::string& text, Where where = Where::current());

    // What the part says: a text, an input field, or the first text in it.
    std::string Text(const std::string& part, Where where = Where::current()) const;
    // A toggle.
    bool IsOn(const std::string& part, Where where = Where::current()) const;
    bool IsDotted(const std::string& part, Where where = Where::current()) const;
    // The items of a list, in sight or not, or of a row.
    int Count(const std::string& list, Where where = Where::current()) const;
    Engine::SceneObject& Part(const std::string& part, Where where = Where::current()) const;

    // What the player has.
    std::int64_t Gold() const;
    std::int64_t Diamonds() const;
    std::int64_t Owns(int item) const;

    // Asks the game server as a window does, and waits for the answer, whatever it is.
    std::shared_ptr<const google::protobuf::Message> Ask(const google::protobuf::Message& request,
                                                         Where where = Where::current());

    // Steps until it is so; false when a minute of the client's time wasn't enough.
    bool Until(const std::function<bool()>& condition);
    // For what happens in a number of frames that the test is about, and for what must not happen.
    void Step(int frames = 1) { app.Step(frames); }

private:
    Engine::Vector2 Reach(const std::string& part, bool forDrag, const Where& where);

    bool logsIn = false;
    std::optional<Model::Startup> startup;
};
