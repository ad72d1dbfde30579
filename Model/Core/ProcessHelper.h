#pragma once

#include <filesystem>
#include <memory>

#include "Engine/Device/Process.h"

namespace Model {

// For development tools. The game itself starts no programs.
struct ProcessHelper {
    enum class Exit { Wait, LetRun };
    // Starts a program without a window or shell. Throws std::runtime_error with folder, command and (nested)
    // output if that fails, or if Exit::Wait is given and the exit code isn't 0.
    static std::unique_ptr<Engine::Process> Run(const std::string& exe,
                                                const std::vector<std::string>& arguments,
                                                const std::filesystem::path& workingDirectory, Exit exit);
};

}  // namespace Model
