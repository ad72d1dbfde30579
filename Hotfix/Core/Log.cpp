/*
 * Passes the logic's messages on to the host's log, and drops warnings unless the host is in debug
 * mode.
 */
#include "Hotfix/Core/Log.h"

#include "Model/Core/Define.h"
#include "Model/Core/Log.h"

namespace Hotfix {

void Log::Error(std::string_view msg) { Model::Log::Error(msg); }
void Log::Error(const std::exception& e) { Model::Log::Error(e); }
void Log::Warning(std::string_view msg) {
    if (Model::Define::IsDebug()) Model::Log::Warning(msg);
}

}  // namespace Hotfix
