/*
 * Writes log lines to stderr and to the registered readers, and describes exceptions in one line.
 * One mutex guards the output and the list of readers; it is recursive because a reader may log
 * something itself. While an exception is rethrown, NameFailure gathers places in a record of the
 * current thread. LogCaught takes this record, appends it to the message and leaves it empty for
 * the next exception.
 */
#include "Engine/Core/Log.h"

#include <cxxabi.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <mutex>

namespace Engine {
namespace {

std::atomic<LogLevel> lowestLevel = LogLevel::Information;

// Never destroyed: static destructors may still write to the log.
std::recursive_mutex& Lock() {
    static auto* lock = new std::recursive_mutex;
    return *lock;
}
std::vector<LogReader*>& Readers() {
    static auto* readers = new std::vector<LogReader*>;
    return *readers;
}

const char* Prefix(LogLevel level) {
    switch (level) {
        case LogLevel::Error:
            return "error: ";
        case LogLevel::Warning:
            return "warning: ";
        case LogLevel::Information:
        case LogLevel::Debug:
            break;
    }
    return "";
}

// Replaces control characters: texts from servers must not send commands to the terminal.
std::string WithoutControls(std::string_view text) {
    std::string line(text);
    for (std::size_t i = 0; i < line.size(); ++i) {
        const auto c = static_cast<unsigned char>(line[i]);
        // In UTF-8 these characters are 0xC2 and a byte from 0x80 to 0x9F. That second byte alone
        // proves nothing, as it also occurs in letters such as É (C3 89). Both bytes are replaced,
        // since a leftover 0xC2 would be invalid.
        const bool isC1 = c >= 0x80 && c < 0xa0 && i > 0 && line[i - 1] == '\xc2';  // U+0080 to U+009F
        if (isC1) line[i - 1] = '?';
        if (isC1 || (c < ' ' && c != '\n' && c != '\t') || c == 0x7f) line[i] = '?';
    }
    return line;
}

// Collects the places that an exception passes on its way to LogCaught.
struct NamedFailure {
    std::exception_ptr error;
    std::string places;
};
thread_local NamedFailure namedFailure;

std::string ClassName(const std::type_info& type) {
    int status = 0;
    // __cxa_demangle allocates with malloc, hence std::free. It returns null on failure, and then
    // the raw name is used.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    return name ? name.get() : type.name();
}

}  // namespace

void WriteLog(LogLevel level, std::string_view text) noexcept {
    try {
        std::lock_guard guard(Lock());
        if (level >= lowestLevel) {
            std::fprintf(stderr, "%s%s\n", Prefix(level), WithoutControls(text).c_str());
        }
        // Readers get the text with its control characters. The loop runs over a copy because a
        // callback that creates a LogReader changes the list.
        for (LogReader* reader : std::vector(Readers())) reader->read(level, text);
    } catch (...) {
        std::fputs("error: a log line was lost\n", stderr);
    }
}

void SetLogLevel(LogLevel lowest) { lowestLevel = lowest; }

void NameFailure(std::string_view where) noexcept {
    try {
        const auto current = std::current_exception();
        // The stored pointer keeps its exception alive, so a later one can't get the same address
        // and inherit the places.
        if (namedFailure.error != current) namedFailure = {current, ""};
        namedFailure.places += (namedFailure.places.empty() ? "" : ", in ") + std::string(where);
    } catch (...) {
        namedFailure = {};
    }
}

void LogCaught(std::string_view where) noexcept {
    try {
        std::string line(where);
        const NamedFailure named = std::exchange(namedFailure, {});
        try {
            throw;
        } catch (const std::exception& e) {
            line += ": ";
            // Our own exceptions explain themselves. Others ("map::at") need their type.
            if (typeid(e) != typeid(std::runtime_error) && typeid(e) != typeid(std::logic_error)) {
                line += ClassName(typeid(e)) + ": ";
            }
            line += e.what();
        } catch (...) {
            line += ": unknown exception";
        }
        // The inner handlers have ended, so the current exception is the caller's again. Places of
        // another exception, which was named but not logged, don't match and are left out.
        if (named.error && named.error == std::current_exception()) line += " (in " + named.places + ")";
        WriteLog(LogLevel::Error, line);
    } catch (...) {
        WriteLog(LogLevel::Error, where);
    }
}

LogReader::LogReader(Read read) : read(std::move(read)) {
    std::lock_guard guard(Lock());
    Readers().push_back(this);
}

LogReader::~LogReader() {
    // Waits for a WriteLog on another thread, so that it doesn't call `read` after the object is
    // gone.
    std::lock_guard guard(Lock());
    std::erase(Readers(), this);
}

}  // namespace Engine
