/*
 * Finds out the device id and the language once, when a Device is constructed. The state of the
 * network and the screen keyboard is asked for at each call instead, unless a value was set, which
 * then wins. Clipboard calls reach the system only while SDL's video part is initialised;
 * otherwise a text kept in the Device stands in. Problems with the id file, the clipboard or the
 * browser are logged and don't reach the caller as exceptions.
 */
#include "Engine/Device/Device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <random>

#include "Engine/Core/Files.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Engine/Device/Process.h"

namespace Engine {
namespace {

constexpr std::string_view digits = "0123456789abcdef";

// 16 digits divide the generator's range evenly, so each digit is equally likely.
std::string NewId() {
    std::random_device chance;
    std::string id;
    while (id.size() < 32) id += digits[chance() % digits.size()];
    return id;
}

// The new id is made first, because it is also the fallback: if the file can't be read or saved,
// it is returned all the same, but the next start won't find it.
std::string LoadId(const std::filesystem::path& folder) {
    std::string id = NewId();
    if (folder.empty()) return id;
    const std::filesystem::path file = folder / "device";
    try {
        if (std::filesystem::exists(file)) {
            const std::string known = ReadFile(file);
            // The content must match exactly. Even a line break at the end makes it 33 characters
            // long, and the id is replaced.
            if (known.size() == id.size() && known.find_first_not_of(digits) == known.npos) return known;
            WriteLog(LogLevel::Warning, "The file with the device id is damaged. A new id is created");
        }
        ReplaceFile(file, id, std::filesystem::perms{0600});
    } catch (...) {
        LogCaught("The device id can't be read or saved");
    }
    return id;
}

int SystemLanguage() {
    // The index is the language's number.
    static constexpr std::string_view codes[] = {"af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl",
                                                 "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
                                                 "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
                                                 "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};
    constexpr int simplifiedChinese = 40, traditionalChinese = 41, unknown = 42;

    std::string_view locale;
    // The first variable that is set and not empty decides, in the order of precedence that POSIX
    // gives them.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (value && *value) {
            locale = value;
            break;
        }
    }
    // Cuts off region, encoding and variant: "de_DE.UTF-8" becomes "de", which is number 15. "C"
    // isn't in the table and gives 42.
    const std::string_view code = locale.substr(0, locale.find_first_of("_.@"));
    // Comes before the search in the table, which would give 6 without telling the two scripts
    // apart.
    if (code == "zh") {
        const bool traditional = locale.starts_with("zh_TW") || locale.starts_with("zh_HK");
        return traditional ? traditionalChinese : simplifiedChinese;
    }
    if (code == "nb" || code == "nn") return 26;  // both forms of Norwegian
    if (code == "hr" || code == "bs") return 31;  // Serbo-Croatian
    const auto* found = std::ranges::find(codes, code);
    return found == std::end(codes) ? unknown : static_cast<int>(found - codes);
}

bool IsOnThisMachine(std::string_view address) {
    const std::size_t scheme = address.find("://");
    if (scheme != address.npos) address.remove_prefix(scheme + 3);
    return address.starts_with("127.") || address.starts_with("localhost") || address.starts_with("[::1]");
}

bool HasWindowSystem() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

}  // namespace

Device::Device(const std::filesystem::path& dataFolder)
    : id(LoadId(dataFolder)), language(SystemLanguage()) {}

Device::Network Device::Reachability(std::string_view address) const {
    if (reachability) return *reachability;
    const bool isLocal = IsOnThisMachine(address);
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return Network::None;
    // Frees the list on each way out, including the return from within the loop.
    const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> interfaces(first, freeifaddrs);
    for (const ifaddrs* i = first; i; i = i->ifa_next) {
        const bool up = (i->ifa_flags & IFF_UP) && (i->ifa_flags & IFF_RUNNING);
        // The list has an entry for each address of an interface, also for families other than IP,
        // and the address may be null.
        const bool hasAddress =
            i->ifa_addr && (i->ifa_addr->sa_family == AF_INET || i->ifa_addr->sa_family == AF_INET6);
        // The loopback interface is normally up even on a machine without a network, so it counts
        // only for local servers.
        if (up && hasAddress && (isLocal || !(i->ifa_flags & IFF_LOOPBACK))) return Network::Local;
    }
    return Network::None;
}

bool Device::HasScreenKeyboard() const {
    return screenKeyboard.value_or(HasWindowSystem() && SDL_HasScreenKeyboardSupport());
}

std::string Device::Clipboard() const {
    if (!HasWindowSystem()) return clipboard;
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    // SDL allocates the text, so SDL_free must release it; the result is copied before that
    // happens.
    return text ? text.get() : "";
}

void Device::SetClipboard(const std::string& text) {
    // Kept in any case, since Clipboard returns this copy when there is no window system.
    clipboard = text;
    if (HasWindowSystem() && SDL_SetClipboardText(text.c_str()) != 0) {
        WriteLog(LogLevel::Warning,
                 std::string("The text can't be copied to the clipboard: ") + SDL_GetError());
    }
}

bool OpenWebPage(const std::string& address) {
    const std::string lower = ToLower(address);
    const std::size_t host = lower.starts_with("http://") ? 7 : lower.starts_with("https://") ? 8 : 0;
    // Refuses spaces and control characters. The parameter is unsigned so that the bytes of UTF-8
    // characters, from 0x80 up, pass.
    const bool clean = std::ranges::all_of(address, [](unsigned char c) { return c > ' ' && c != 0x7f; });
    if (host == 0 || host == address.size() || !clean) {
        WriteLog(LogLevel::Warning, "Only http and https pages are opened, not '" + address + "'");
        return false;
    }
    try {
        // Doesn't wait for the program: true means that it was started, not that the page was
        // shown.
        Process::StartDetached("xdg-open", {address});
        return true;
    } catch (...) {
        LogCaught("No browser could be started");
        return false;
    }
}

void ShowError(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

}  // namespace Engine
