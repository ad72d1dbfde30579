#pragma once

#include <functional>
#include <string_view>

// The console log of the whole program. Any thread may write; writing never fails towards the caller.
namespace Engine {

enum class LogLevel { Debug, Information, Warning, Error };

void WriteLog(LogLevel level, std::string_view text) noexcept;

// Lines below this level, at first Information, are not printed. Readers get them all the same.
void SetLogLevel(LogLevel lowest);

// One line about what was caught, for code that goes on after a failure. Call it inside a catch block.
void LogCaught(std::string_view where) noexcept;
// For code that lets the exception pass: whoever catches and logs it also names this place. Inside a catch
// block.
void NameFailure(std::string_view where) noexcept;

// While it lives, every line of the log is also given to `read`, on the thread that writes it.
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
