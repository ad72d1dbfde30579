#pragma once

#include <source_location>

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Model/Core/HostLayer.h"
#include "Model/Core/Startup.h"
#include "Practice/World.h"
#include "Tests/Support/Finger.h"

// The real client in the practice world. Tests play it as a player does:
//
//     Client client;
//     client.LogIn();
//     client.Click("UILobbyTop/headRoot");
//     ASSERT_TRUE(client.Shows("UIPlayer"));
//     client.Click("UIPlayer/UISetting/soundToggleObject");
//
// Parts are named by their window and their key in its template (Model/Development/UiQuery.h). Input functions
// wait until a player could touch the part, then touch the screen at its position. If he can't, the test ends
// with the reason. Everything that a test adds to the layers' registries is removed with the client.
class Client {
public:
    using Register = std::function<void(Framework::Registry&)>;
    struct Options {
        Register host, logic;
        // The content that is installed. Everything else is downloaded.
        Practice::World::Installed installed = Practice::World::Installed::Everything;
        // The folder for settings and downloads. If it is empty, nothing is saved.
        std::filesystem::path data;
        // The folder for the state of the practice world. If it is empty, the world is new and isn't saved.
        std::filesystem::path practiceWorld;
        // Logs in automatically, as the program does. Only for tests of the login itself; all others call
        // LogIn.
        bool logsIn = false;
        // Enables the guide and the stories.
        bool guided = false;
        // A development build, in which the player selects account and server.
        bool development = false;
        // Needed for screenshots.
        Engine::Display::Kind picture = Engine::Display::Kind::None;
        Engine::Vector2 screen = Engine::Display::DefaultSize;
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

    // Logs in, by default as a new player, and waits for the lobby.
    void LogIn(Where where = Where::current());
    // Waits until the services of both layers have started. For tests without a player.
    void Start(Where where = Where::current());

    // Waits until the window, or this part of it, is visible and ready: its opening animation has ended, it
    // has been loaded, and no loading screen covers it. Returns false after a minute of the client's time.
    bool Shows(const std::string& part);
    // Waits until the part is gone or hidden. Returns false after a minute of the client's time.
    bool Hides(const std::string& part);
    // Returns true if the part is visible now, even if it is being animated.
    bool Sees(const std::string& part) const;

    // To test that a click does nothing, don't wait: client.finger.Click(client.Part("UIReward/btnCollect"));
    void Click(const std::string& part, Where where = Where::current());
    void Hold(const std::string& part, int milliseconds, Where where = Where::current());
    // Drags from the middle of one part to that of another.
    void Drag(const std::string& from, const std::string& to, Where where = Where::current());
    // Drags from the middle of the part, by this many pixels to the right and up.
    void Swipe(const std::string& part, Engine::Vector2 way, Where where = Where::current());
    // Replaces the text of an input field.
    void Type(const std::string& field, const std::string& text, Where where = Where::current());

    // Returns the text of a label or of an input field, or the first text within the part.
    std::string Text(const std::string& part, Where where = Where::current()) const;
    // Returns the state of a toggle.
    bool IsOn(const std::string& part, Where where = Where::current()) const;
    bool IsDotted(const std::string& part, Where where = Where::current()) const;
    // Returns the number of items in a list, visible or not, or in a row.
    int Count(const std::string& list, Where where = Where::current()) const;
    Engine::SceneObject& Part(const std::string& part, Where where = Where::current()) const;

    std::int64_t Gold() const;
    std::int64_t Diamonds() const;
    std::int64_t Owns(int item) const;

    // Sends a request to the game server as a window does. Returns the reply, whatever its code.
    std::shared_ptr<const google::protobuf::Message> Ask(const google::protobuf::Message& request,
                                                         Where where = Where::current());

    // Runs frames until the condition is true. Returns false after a minute of the client's time.
    bool Until(const std::function<bool()>& condition);
    // Runs a number of frames: if the number matters, or to test that something doesn't happen.
    void Step(int frames = 1) { app.Step(frames); }

private:
    Engine::Vector2 Reach(const std::string& part, bool forDrag, const Where& where);

    bool logsIn = false;
    std::optional<Model::Startup> startup;
};
