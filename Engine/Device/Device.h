#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Properties of the machine, and services of its system. Properties are read at the start; tests can change
// them. Main thread only.
class Device {
public:
    enum class Network { None, Carrier, Local };

    static constexpr std::string_view EngineVersion = "1.0";

    // Without a folder, each instance has another id.
    explicit Device(const std::filesystem::path& dataFolder);

    // 32 hexadecimal digits, the same at every start from one data folder.
    std::string id;
    // The system's language as a number from 0 to 42; 6 is Chinese, 10 English, 42 unknown.
    int language;

    // Returns how a server can be reached at the moment. A desktop has a local network or none. For servers
    // on this machine, the loopback interface is enough.
    Network Reachability(std::string_view address) const;
    void SetReachability(std::optional<Network> value) { reachability = value; }

    // Returns the text that was copied last, by this client or, if it has a window, by any program.
    std::string Clipboard() const;
    void SetClipboard(const std::string& text);

    // Returns true if an on-screen keyboard covers a part of the screen during text input.
    bool HasScreenKeyboard() const;
    void SetScreenKeyboard(bool value) { screenKeyboard = value; }

    // Set by the game, and used by other parts of the engine.
    bool screenSleeps = true;
    bool multiTouch = false;
    int antiAliasing = 2;    // samples: 2 or 4
    int shaderDetail = 600;  // 900 on good devices

private:
    std::optional<Network> reachability;
    std::optional<bool> screenKeyboard;
    std::string clipboard;
};

// Opens a page in the system's browser. Logs a warning and returns false if the address isn't http:// or
// https://, or if there is no browser.
bool OpenWebPage(const std::string& address);

// Shows a message box, and waits until it is closed. Does nothing without a display.
void ShowError(const std::string& title, const std::string& text);

}  // namespace Engine
