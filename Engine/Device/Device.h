#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// What the client knows of the machine it runs on and asks of it. Facts are read at the start; tests write
// what they need. Main thread only.
class Device {
public:
    enum class Network { None, Carrier, Local };

    static constexpr std::string_view EngineVersion = "1.0";

    // Without a folder each client is another device.
    explicit Device(const std::filesystem::path& dataFolder);

    // 32 hexadecimal digits, the same at every start from one data folder.
    std::string id;
    // The system's language as a number from 0 to 42; 6 is Chinese, 10 English, 42 unknown.
    int language;

    // The way to a server's address, as of now. A desktop has a local network or none; the loopback is one
    // for servers on this machine.
    Network Reachability(std::string_view address) const;
    void SetReachability(std::optional<Network> value) { reachability = value; }

    // What was written last, by this client or, in a window, by any other program.
    std::string Clipboard() const;
    void SetClipboard(const std::string& text);

    // Whether a keyboard comes onto the screen, and covers a part of it, while something is written.
    bool HasScreenKeyboard() const;
    void SetScreenKeyboard(bool value) { screenKeyboard = value; }

    // Switches that the game sets and the engine's parts read.
    bool screenSleeps = true;
    bool multiTouch = false;
    int antiAliasing = 2;    // samples: 2 or 4
    int shaderDetail = 600;  // 900 on good devices

private:
    std::optional<Network> reachability;
    std::optional<bool> screenKeyboard;
    std::string clipboard;
};

// Shows a page in the system's browser. Only http:// and https:// addresses are opened; everything else is
// logged and gives false, as does a machine without a browser.
bool OpenWebPage(const std::string& address);

// Shows a message box, and waits until it is closed. Does nothing without a display.
void ShowError(const std::string& title, const std::string& text);

}  // namespace Engine
