/*
 * Starts a program, optionally waits for it, and wraps any failure in an error that names folder
 * and command.
 */
#include "Model/Core/ProcessHelper.h"

namespace Model {

std::unique_ptr<Engine::Process> ProcessHelper::Run(const std::string& exe,
                                                    const std::vector<std::string>& arguments,
                                                    const std::filesystem::path& workingDirectory,
                                                    Exit exit) {
    try {
        auto process = std::make_unique<Engine::Process>(exe, arguments, workingDirectory);
        if (exit == Exit::Wait && process->Wait() != 0) {
            // Thrown inside the try block, so that a bad exit code gets the same wrapping as a
            // failed start.
            throw std::runtime_error(process->Output() + " " + process->ErrorText());
        }
        return process;
    } catch (...) {
        std::string command = exe;
        // Joined with plain spaces for the message only; the process gets the arguments as a list.
        for (const std::string& argument : arguments) command += " " + argument;
        std::throw_with_nested(
            std::runtime_error("dir: " + (std::filesystem::current_path() / workingDirectory).string() +
                               ", command: " + command));
    }
}

}  // namespace Model
