#include "Practice/Servers/StateFile.h"

#include "Engine/Core/Files.h"
#include "Engine/Core/Log.h"

namespace Practice {

using Engine::LogLevel;
using Engine::WriteLog;

void StateFile::Read(const std::function<void(const Model::JsonValue&)>& understand) {
    if (!IsKept() || !std::filesystem::exists(file)) return;
    try {
        understand(Model::ParseJson(Engine::ReadFile(file)));
    } catch (const std::exception& problem) {
        const std::string aside = file.string() + ".unreadable";
        std::error_code error;
        std::filesystem::rename(file, aside, error);
        WriteLog(LogLevel::Warning, "What the practice world kept can't be read (" +
                                        std::string(problem.what()) + "). It begins anew; the old file is " +
                                        aside);
    }
}

void StateFile::Keep(std::string text) {
    if (text == kept) return;
    try {
        Engine::ReplaceFile(file, text);
        kept = std::move(text);
        fails = false;
    } catch (const std::exception& problem) {
        if (!std::exchange(fails, true))
            WriteLog(LogLevel::Warning, std::string("The practice world can't be kept: ") + problem.what());
    }
}

}  // namespace Practice
