#pragma once

#include <filesystem>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Engine {

// Runs a program without a shell and without input. Its output is read all the time, so that a full pipe
// never blocks it. The destructor kills the process if it is still running.
class Process {
public:
    // Searches the PATH for the program. An empty folder means the current one. Throws std::system_error if
    // the program can't be started.
    Process(const std::string& program, const std::vector<std::string>& arguments,
            const std::filesystem::path& folder = {});
    ~Process();
    Process(const Process&) = delete;

    // Waits for the end. Returns the exit code, or 128 plus the number of the signal that ended it.
    int Wait();
    // Return what it has written so far.
    std::string Output() const;
    std::string ErrorText() const;

    // Starts a program that runs independently, and discards its output. Throws like the constructor.
    static void StartDetached(const std::string& program, const std::vector<std::string>& arguments);

private:
    void Read(int outputPipe, int errorPipe);

    int exitCode = 0;
    mutable std::mutex lock;
    int id = 0;                     // guarded by the lock; 0 once it has ended
    std::string output, errorText;  // guarded by the lock
    std::thread reader;
};

}  // namespace Engine
