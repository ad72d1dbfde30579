/*
 * Turns a command line into one run of the client, and the outcome into an exit code. Parse comes
 * first, because the content folder it yields holds the application file, whose identifier in turn
 * gives the default data folder; an error up to there returns 2. Then main sets the hooks, builds
 * the application with its display, sound, input and script, and stays in Run until the client
 * ends. script.Finish follows and throws if the script is incomplete, so that an unfinished script
 * returns 1 like other errors of the run.
 */
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <iostream>

#include "App/ScriptedRun.h"
#include "Engine/Audio/AudioDevice.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Input.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Start/Init.h"
#include "Model/Core/ApplicationFile.h"
#include "Model/Core/Game.h"
#include "Model/Core/Startup.h"

namespace {

constexpr std::string_view help = R"(The client. Without options it opens a window.

  --offscreen       no window and no sound; runs as fast as possible if another option says when to quit
  --size WxH        size of the window (default: the last one, at first 750x1334)
  --frames N        quit after N frames
  --click PART      click a part of a window as soon as possible; offscreen, quit after the last click:
                    --click UILobbyTop/headRoot --click UIPlayer/UISetting/soundToggleObject
  --until WINDOW    quit once that window is open and visible: --until UILevelChoose
  --picture FILE    write the last frame as a PNG file
  --pictures DIR    write PNG files of the frames after the last click, and strip.png with all of them
  --every N         write every Nth frame (default: 10)
  --data DIR        folder for settings and downloads (default: in the user's data folder)
  --content DIR     folder of the content that is installed with the client (default: content, beside the program)
  --dev             run as a development build: you choose account and server
  --log LEVEL       lowest level that the log prints: debug, information, warning or error
  --help            print this text

F11 switches to full screen and back.
)";

struct Options {
    bool offscreen = false, development = false;
    std::optional<int> frames;
    std::optional<Engine::Vector2> size;
    std::string data;
    // The path of the running program comes from the kernel, so the default doesn't depend on the
    // current directory. It is read for every new Options, even if --content replaces it later.
    std::string content = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content";
    ScriptedRun::Options script;
    Engine::LogLevel log = Engine::LogLevel::Information;
};

// An invalid command line. The message is for the user.
struct BadOption : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Reads the arguments from left to right; if an option with a single value is repeated, the last
// one counts, while --click adds to a list. Combinations are checked after the loop, so that the
// order of the options doesn't matter for them.
Options Parse(std::span<char* const> arguments) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        // Moves `i` on to the value, so that the loop doesn't take it for an option. It has to be
        // called once per value: a second call would consume the next argument.
        const auto value = [&]() -> std::string_view {
            if (i + 1 == arguments.size()) throw BadOption(std::string(name) + " needs a value");
            return arguments[++i];
        };
        const auto toNumber = [&](std::string_view text) {
            int found = 0;
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), found);
            // from_chars stops at the first character that doesn't fit, so the comparison with the
            // end rejects '12x'. Numbers too large for an int set `error`, and empty text does
            // too.
            if (error != std::errc{} || end != text.data() + text.size() || found < 1) {
                throw BadOption(std::string(name) + " takes a whole number from 1, not '" +
                                std::string(text) + "'");
            }
            return found;
        };
        const auto number = [&] { return toNumber(value()); };
        if (name == "--help") {
            std::cout << help;
            std::exit(0);
        } else if (name == "--offscreen") {
            options.offscreen = true;
        } else if (name == "--frames") {
            // Both need the number: Run takes it as the limit, and the script compares it with its
            // own count to know which frame to keep for --picture.
            options.frames = options.script.frames = number();
        } else if (name == "--every") {
            options.script.every = number();
        } else if (name == "--size") {
            const std::string_view text = value();
            const std::size_t cross = text.find('x');
            if (cross == text.npos)
                throw BadOption("--size takes width and height, as in 750x1334, not '" + std::string(text) +
                                "'");
            // 750x1334 is split at index 3 into 750 and 1334. A second x stays in the height,
            // where toNumber rejects it.
            options.size.emplace(static_cast<float>(toNumber(text.substr(0, cross))),
                                 static_cast<float>(toNumber(text.substr(cross + 1))));
        } else if (name == "--click") {
            options.script.clicks.emplace_back(value());
        } else if (name == "--pictures") {
            options.script.pictures = value();
        } else if (name == "--data") {
            options.data = value();
        } else if (name == "--picture") {
            options.script.picture = value();
        } else if (name == "--until") {
            options.script.until = value();
        } else if (name == "--dev") {
            // Cheats are compiled out of players' builds, so no option may enable them.
            if (!IS_DEVELOPMENT) throw BadOption("--dev needs a client that was built for developers");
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
            // The position in `levels` becomes the enumerator, 2 for warning, so the names have to
            // stay in the order of Engine::LogLevel.
            options.log = static_cast<Engine::LogLevel>(level - levels);
        } else {
            throw BadOption("there is no option '" + std::string(name) + "'; --help lists them");
        }
    }
    ScriptedRun::Options& script = options.script;
    // --every accepts numbers from 1, so 0 still means that it wasn't given. Without a folder that
    // is fine; with one it becomes 10 below.
    if (script.pictures.empty() && script.every > 0)
        throw BadOption("--every needs a folder: --pictures DIR");
    if (!script.pictures.empty() && script.every == 0) script.every = 10;
    // `--offscreen --click UILobbyTop` quits by itself after the click. Adding --frames turns that
    // off, because the frame limit then sets the end, and a visible window stays open for the
    // user.
    script.quits = options.offscreen && !options.frames && !script.clicks.empty();
    return options;
}

// Returns the folder where the user's system stores application data.
std::string UsualDataFolder(const std::string& identifier) {
    const char* const data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::filesystem::path(data) / identifier;  // relative paths are invalid
    const char* const home = std::getenv("HOME");
    // An empty HOME counts as unset, because it would lead to a relative path, and the data would
    // land wherever the client was started.
    if (!home || !*home) throw BadOption("HOME isn't set; choose a folder with --data");
    return std::filesystem::path(home) / ".local" / "share" / identifier;
}

void PrepareDataFolder(const std::string& folder) {
    std::error_code ignored;
    // The error can be ignored because access decides: if the folder couldn't be created, access
    // fails as well. Creating files in a folder takes the right to enter it besides the right to
    // write, hence X_OK.
    std::filesystem::create_directories(folder, ignored);
    if (access(folder.c_str(), W_OK | X_OK) != 0) {
        throw BadOption("can't write to the folder '" + folder + "'; choose another one with --data");
    }
}

// The handler can't capture anything, so it reports through this global. It does no more than set
// the flag; RequestQuit is called from the Poll step, outside the handler, where ordinary code may
// run.
volatile std::sig_atomic_t endWanted = 0;

// Makes Ctrl+C, SIGTERM and a closed terminal close the client like its window's button, so that it
// disconnects and saves its settings. A second Ctrl+C kills a client that doesn't respond. The other signals
// often come in pairs, from the session or terminal and from the program that started the client: the second
// is ignored.
void QuitOnSignals(Engine::Application& application) {
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
        // std::signal returns the previous handler, so this call asks and sets at once. Any other
        // previous handler is replaced by the next call.
        if (std::signal(signal, SIG_IGN) == SIG_IGN) continue;  // keep ignoring it: nohup
        std::signal(signal, [](int received) {
            endWanted = 1;
            if (received == SIGINT) std::signal(received, SIG_DFL);
        });
    }
    application.On(Engine::FrameStep::Poll, [&application] {
        if (endWanted) application.RequestQuit();
    });
}

// Reports why the client ends. Players who start it from their desktop, without options, see no terminal.
void Report(const std::exception& error, bool hasOptions, const std::string& name) {
    std::cerr << "client: " << error.what() << '\n';
    // A dialog appears if the client was started without options and stderr isn't a terminal.
    // Scripts, which pass options, are thus not held up by a window.
    if (hasOptions || isatty(STDERR_FILENO)) return;
    // The name is still empty if the application file couldn't be read.
    Engine::ShowError(name.empty() ? "client" : name, error.what());
}

}  // namespace

int main(int argc, char** argv) {
    const bool hasOptions = argc > 1;
    Options options;
    Model::ApplicationFile file;
    try {
        options = Parse({argv + 1, argv + argc});
        file = Model::ApplicationFile::Read(options.content);
        // An explicit --data wins, and then neither XDG_DATA_HOME nor HOME has to be set.
        if (options.data.empty()) options.data = UsualDataFolder(file.identifier);
        PrepareDataFolder(options.data);
    } catch (const std::runtime_error& e) {
        Report(e, hasOptions, file.name);
        return 2;
    }
    // Keep running if nobody reads the log any more. Not SIG_IGN: child processes would inherit that.
    std::signal(SIGPIPE, [](int) {});
    Engine::SetLogLevel(options.log);
    Model::Hotfix::entry = Hotfix::Init::Start;
    Hotfix::BattleManagerComponent::MakeShow = Hotfix::PictureStage::Make;
    Hotfix::GuideComponent::IsOn = options.script.clicks.empty();
    // Decides about the clock below. `--offscreen --frames 300` uses stepped time, whereas
    // --offscreen alone stays in real time, as nothing would end it. --until counts as an end
    // because the script gives up after its timeout.
    const bool hasEnd = options.frames || options.script.quits || !options.script.until.empty();
    using Engine::Clock;
    Engine::Application application(
        {.time = options.offscreen && hasEnd ? Clock::Mode::Stepped : Clock::Mode::Real,
         .developmentBuild = options.development,
         .dataFolder = options.data,
         .contentFolder = options.content,
         .productName = file.name,
         .identifier = file.identifier});
    try {
        using Engine::Display;
        // --size takes precedence over both of these. Offscreen runs don't look at the last window
        // size, so their pictures don't depend on how somebody left the window.
        const Engine::Vector2 usualSize =
            options.offscreen ? Display::DefaultSize : Display::LastSize(application);
        Display display(application, options.offscreen ? Display::Kind::Offscreen : Display::Kind::Window,
                        application.options.productName.c_str(), options.size.value_or(usualSize));
        const std::filesystem::path icon = application.options.contentFolder / Model::ApplicationFile::Icon;
        if (std::filesystem::exists(icon)) display.SetIcon(icon);
        std::optional<Engine::AudioDevice> audio;
        if (!options.offscreen) audio.emplace(application);
        Engine::Input input(application);
        // The callback refers to `input` and `audio`, which therefore have to live until Run has
        // returned. Offscreen, `audio` stays empty and events go to the input alone.
        display.onEvent = [&](const SDL_Event& event) {
            input.Take(event, [&](Engine::Vector2 point) { return display.ToScreen(point); });
            if (audio) audio->Take(event);
        };
        const Model::Startup client(application);
        QuitOnSignals(application);
        // Declared after the display and the input because it holds references to both, and is
        // thus destroyed before them.
        const ScriptedRun script(application, display, input, options.script);
        application.Run(options.frames);
        // Skipped if Run throws: the error of the client is then reported, not the unfinished
        // script.
        script.Finish();
    } catch (const std::exception& e) {
        Report(e, hasOptions, file.name);
        return 1;
    }
    return 0;
}
