#pragma once

#include <exception>
#include <string_view>

namespace Hotfix {

// The game logic's log. Errors are always written, warnings only in development builds, everything else
// never: use Model::Log::Info for that.
class Log {
public:
    static void Error(std::string_view msg);
    static void Error(const std::exception& e);
    static void Warning(std::string_view msg);
    [[deprecated("writes nothing; Model::Log::Info does")]] static void Info(std::string_view) {}
    [[deprecated("writes nothing; Model::Log::Debug does")]] static void Debug(std::string_view) {}
    static void ShowMsg(std::string_view msg) { Error(msg); }
    template <class T>
    static void IsNull(const T& object, std::string_view msg) {
        if (!object) ShowMsg(msg);
    }
};

}  // namespace Hotfix
