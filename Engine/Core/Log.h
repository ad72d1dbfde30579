#pragma once

#include <functional>
#include <string_view>

// The program's log, written to stderr. Thread-safe. Never throws.
namespace Engine {

enum class LogLevel { Debug, Information, Warning, Error };

void WriteLog(LogLevel level, std::string_view text) noexcept;

// Sets the lowest level that is printed, Information by default. LogReaders get all levels.
void SetLogLevel(LogLevel lowest);

// Logs the current exception in one line, for code that handles it. Call it inside a catch block.
void LogCaught(std::string_view where) noexcept;
// Adds a place to the current exception, for code that rethrows it: LogCaught prints these places, too. Call
// it inside a catch block.
void NameFailure(std::string_view where) noexcept;

// Passes each log line to `read` while this object exists, on the thread that logs it.
class LogReader {
public:
    using Read = std::function<void(LogLevel, std::string_view)>;
    explicit LogReader(Read read);
    ~LogReader();
    LogReader(const LogReader&) = delete;
    LogReader& operator=(const LogReader&) = delete;

private:
    Read read;
    friend void WriteLog(LogLevel, std::string_view) noexcept;
};

}  // namespace Engine
