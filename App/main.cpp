#include <unistd.h>

#include <charconv>
#include <csignal>
#include <iostream>

#include "Engine/Audio/AudioDevice.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Display.h"
#include "Engine/Ui/Input.h"
#include "Hotfix/Core/Init.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/Startup.h"
#include "Model/UI/UIComponent.h"

namespace {

constexpr std::string_view help = R"(The client. Without options it opens a window.

  --offscreen       no window and no sound
  --frames N        quit after N frames
  --until WINDOW    quit once that window is open and in sight: --until UILobby
  --picture FILE    write the last frame as a PNG file
  --data DIR        folder of the settings and downloads (default: data)
  --content DIR     folder of the content that came with the application (default: content)
  --dev             a development build: accounts and servers are chosen by hand
  --log LEVEL       what the log prints: debug, information, warning or error
  --help            this text
)";

struct Options {
    bool offscreen = false, development = false;
    std::optional<int> frames;
    std::string data = "data", content = "content", picture, until;
    Engine::LogLevel log = Engine::LogLevel::Information;
};

// What is wrong with the options, for the player to read.
struct BadOption : std::runtime_error {
    using std::runtime_error::runtime_error;
};

Options Parse(std::span<char* const> arguments) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        const auto value = [&]() -> std::string_view {
            if (i + 1 == arguments.size()) throw BadOption(std::string(name) + " needs a value");
            return arguments[++i];
        };
        if (name == "--help") {
            std::cout << help;
            std::exit(0);
        } else if (name == "--offscreen") {
            options.offscreen = true;
        } else if (name == "--frames") {
            const std::string_view text = value();
            int frames = 0;
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), frames);
            if (error != std::errc{} || end != text.data() + text.size() || frames < 1) {
                throw BadOption("--frames takes a whole number from 1, not '" + std::string(text) + "'");
            }
            options.frames = frames;
        } else if (name == "--data") {
            options.data = value();
        } else if (name == "--picture") {
            options.picture = value();
        } else if (name == "--until") {
            options.until = value();
        } else if (name == "--dev") {
            options.development = true;
        } else if (name == "--content") {
            options.content = value();
        } else if (name == "--log") {
            static constexpr std::string_view levels[] = {"debug", "information", "warning", "error"};
            const std::string_view text = value();
            const auto* level = std::ranges::find(levels, text);
            if (level == std::end(levels)) {
                throw BadOption("--log takes debug, information, warning or error, not '" +
                                std::string(text) + "'");
            }
            options.log = static_cast<Engine::LogLevel>(level - levels);
        } else {
            throw BadOption("there is no option '" + std::string(name) + "'; --help lists them");
        }
    }
    return options;
}

void PrepareDataFolder(const std::string& folder) {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    if (access(folder.c_str(), W_OK | X_OK) != 0) {
        throw BadOption("nothing can be kept in the folder '" + folder + "'; --data names another");
    }
}

volatile std::sig_atomic_t endWanted = 0;

// Ctrl+C and the end of the player's session close the client as its window's button does, so that it says
// goodbye and keeps its settings. A second signal ends one that no longer listens.
void QuitOnSignals(Engine::Application& application) {
    for (const int signal : {SIGINT, SIGTERM}) {
        std::signal(signal, [](int received) {
            endWanted = 1;
            std::signal(received, SIG_DFL);
        });
    }
    application.On(Engine::FrameStep::Poll, [&application] {
        if (endWanted) application.RequestQuit();
    });
}

// The loading window stays until the player is in the game; the login stands before it.
bool IsBehindLoading(const Engine::SceneObject& window) {
    const auto* loading = Model::UIComponent::Instance().Get("UILoadingRes");
    if (!loading) return false;
    const Engine::SceneObject& cover = loading->RootObject();
    return window.Parent() != cover.Parent() || window.SiblingIndex() < cover.SiblingIndex();
}

// Quits when the window has stood there for long enough to have ended its opening animation, and tells so.
void QuitOnceOpen(Engine::Application& application, const std::string& window, bool& wasSeen) {
    application.On(Engine::FrameStep::Draw, [&application, &wasSeen, window, frames = 0]() mutable {
        const auto* windows = Hotfix::UIComponent::InstanceOrNone();
        const auto* ui = windows ? windows->Get(window) : nullptr;
        const bool isInSight = ui && ui->IsActive() && !IsBehindLoading(*ui->RootObject);
        frames = isInSight ? frames + 1 : 0;
        if (frames < 15) return;
        wasSeen = true;
        application.RequestQuit();
    });
}

}  // namespace

int main(int argc, char** argv) {
    Options options;
    try {
        options = Parse({argv + 1, argv + argc});
        PrepareDataFolder(options.data);
    } catch (const BadOption& e) {
        std::cerr << "client: " << e.what() << '\n';
        return 2;
    }
    Engine::SetLogLevel(options.log);
    Model::Hotfix::entry = Hotfix::Init::Start;
    Engine::Application application({.developmentBuild = options.development,
                                     .dataFolder = options.data,
                                     .contentFolder = options.content,
                                     .productName = "Heroes of Vorrim"});
    try {
        using Engine::Display;
        Display display(application, options.offscreen ? Display::Kind::Offscreen : Display::Kind::Window,
                        application.options.productName.c_str());
        std::optional<Engine::AudioDevice> audio;
        if (!options.offscreen) audio.emplace(application);
        Engine::Input input(application);
        display.onEvent = [&](const SDL_Event& event) {
            input.Take(event, [&](Engine::Vector2 point) { return display.ToScreen(point); });
        };
        const Model::Startup client(application);
        QuitOnSignals(application);
        bool wasSeen = options.until.empty();
        if (!wasSeen) QuitOnceOpen(application, options.until, wasSeen);
        application.Run(options.frames);
        if (!options.picture.empty()) display.SavePicture(options.picture);
        if (!wasSeen) throw std::runtime_error("it ended before " + options.until + " was open");
    } catch (const std::exception& e) {
        std::cerr << "client: " << e.what() << '\n';
        return 1;
    }
    return 0;
}
