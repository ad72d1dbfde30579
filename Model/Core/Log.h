#pragma once

#include <exception>
#include <string_view>

namespace Model {

// The host's log. Can be called from any thread. Never throws.
//
// Some messages, here and in exceptions, are Chinese. Don't translate them: people search logs for them. New
// messages are English.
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
