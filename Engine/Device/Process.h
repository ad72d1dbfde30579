#pragma once

#include <filesystem>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Engine {

// A program started without a shell and without input. What it writes is read while it runs, so that it never
// stands still before a full pipe. The process belongs to this object: destroying it ends a running one.
class Process {
public:
    // The program is looked up on the PATH; an empty folder means the current one. Throws std::system_error
    // when it can't be started.
    Process(const std::string& program, const std::vector<std::string>& arguments,
            const std::filesystem::path& folder = {});
    ~Process();
    Process(const Process&) = delete;

    // Waits for the end. Gives the exit code, or 128 and the signal's number when a signal ended it.
    int Wait();
    // What it has written so far.
    std::string Output() const;
    std::string ErrorText() const;

    // Starts a program that goes on by itself; what it writes is lost. Throws as above.
    static void StartAlone(const std::string& program, const std::vector<std::string>& arguments);

private:
    void Read(int outputPipe, int errorPipe);

    int exitCode = 0;
    mutable std::mutex lock;
    int id = 0;                     // guarded by the lock; 0 once it has ended
    std::string output, errorText;  // guarded by the lock
    std::thread reader;
};

}  // namespace Engine
