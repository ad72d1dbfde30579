/*
 * Loads the saved text through a callback and replaces the file when the text has changed.
 * Standard exceptions end here as log entries, so the caller goes on.
 */
#include "Practice/Servers/StateFile.h"

#include "Engine/Core/Files.h"
#include "Engine/Core/Log.h"

namespace Practice {

using Engine::LogLevel;
using Engine::WriteLog;

void StateFile::Read(const std::function<void(const Model::JsonValue&)>& load) {
    if (!IsEnabled() || !std::filesystem::exists(file)) return;
    try {
        load(Model::ParseJson(Engine::ReadFile(file)));
    } catch (const std::exception& problem) {
        const std::string aside = file.string() + ".unreadable";
        std::error_code error;
        // Moves the file out of the way of the next Save. With an error code, a failed rename
        // doesn't throw.
        std::filesystem::rename(file, aside, error);
        WriteLog(LogLevel::Warning, "The saved practice world can't be read (" + std::string(problem.what()) +
                                        "). A new one begins. The old file was renamed to " + aside);
    }
}

void StateFile::Save(std::string text) {
    if (text == saved) return;
    try {
        Engine::ReplaceFile(file, text);
        // Set only after the file was replaced, so a text that failed is tried again by the next
        // Save.
        saved = std::move(text);
        hasFailed = false;
    } catch (const std::exception& problem) {
        // Only the first of several failures in a row is logged; a success starts over.
        if (!std::exchange(hasFailed, true))
            WriteLog(LogLevel::Warning, std::string("The practice world can't be saved: ") + problem.what());
    }
}

}  // namespace Practice
