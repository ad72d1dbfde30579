#pragma once

#include <filesystem>
#include <memory>

#include "Engine/Device/Process.h"

namespace Model {

// For development tools that run others. The game starts no program.
struct ProcessHelper {
    enum class Exit { Wait, LetRun };
    // Starts a program without a window and without a shell. A failure, and with Exit::Wait an exit code
    // other than 0, throws with the folder, the command and what the program wrote.
    static std::unique_ptr<Engine::Process> Run(const std::string& exe,
                                                const std::vector<std::string>& arguments,
                                                const std::filesystem::path& workingDirectory, Exit exit);
};

}  // namespace Model
