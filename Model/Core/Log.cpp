#include "Model/Core/Log.h"

#include "Engine/Core/Log.h"

namespace Model {

void Log::Error(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Error, msg); }
void Log::Error(const std::exception& e) { Error(std::string(typeid(e).name()) + ": " + e.what()); }
void Log::Warning(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Warning, msg); }
void Log::Debug(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Debug, msg); }
void Log::Info(std::string_view msg) { Engine::WriteLog(Engine::LogLevel::Information, msg); }

}  // namespace Model
