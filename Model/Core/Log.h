#pragma once

#include <exception>
#include <string_view>

namespace Model {

// The host's diagnostics, from any thread. Callers format their texts; writing never fails.
//
// Some texts, here and in exceptions, are Chinese. They stay as they are, because logs are searched for them;
// new ones are English.
class Log {
public:
    static void Error(std::string_view msg);
    static void Error(const std::exception& e);  // its class and message
    static void Warning(std::string_view msg);
    static void Info(std::string_view msg);
    static void Debug(std::string_view msg);
    static void Trace(std::string_view msg) { Debug(msg); }
};

}  // namespace Model
