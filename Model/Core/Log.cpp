/*
 * Forwards messages to the engine's log, each at its level, and formats exceptions as class name
 * and message.
 */
#include "Model/Core/Log.h"

#include <cxxabi.h>

#include "Engine/Core/Log.h"

namespace Model {

void Log::Error(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Error, msg); }
void Log::Error(const std::exception& e) {
    // The demangled name is allocated with malloc, hence std::free. It is null on failure, and the
    // raw name is logged instead.
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(e).name(), nullptr, nullptr, nullptr), std::free);
    Error(std::string(name ? name.get() : typeid(e).name()) + ": " + e.what());
}
void Log::Warning(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Warning, msg); }
void Log::Debug(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Debug, msg); }
void Log::Info(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Information, msg); }

}  // namespace Model
