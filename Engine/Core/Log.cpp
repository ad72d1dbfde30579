#include "Engine/Core/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace Engine {
namespace {

std::atomic<LogLevel> lowestLevel = LogLevel::Information;

// Not destroyed: lines may still be written while the process ends.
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

}  // namespace

void WriteLog(LogLevel level, std::string_view text) noexcept {
    try {
        std::lock_guard guard(Lock());
        if (level >= lowestLevel) {
            std::fprintf(stderr, "%s%.*s\n", Prefix(level), static_cast<int>(text.size()), text.data());
        }
        for (LogReader* reader : std::vector(Readers())) reader->read(level, text);
    } catch (...) {
        std::fputs("error: a line of the log was lost\n", stderr);
    }
}

void SetLogLevel(LogLevel lowest) { lowestLevel = lowest; }

void LogCaught(std::string_view where) noexcept {
    try {
        std::string line(where);
        try {
            throw;
        } catch (const std::exception& e) {
            line += ": ";
            line += e.what();
        } catch (...) {
            line += ": unknown exception";
        }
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
    std::lock_guard guard(Lock());
    std::erase(Readers(), this);
}

}  // namespace Engine
