#include <fcntl.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

#include "Engine/Core/Log.h"
#include "Practice/World.h"

// Starts the practice servers and the client. The client gets all other options. If either process is killed,
// the other one ends, too.
namespace {

namespace fs = std::filesystem;

constexpr std::string_view help =
    R"(Starts the practice world, and a client that plays in it. The world is stored with the client's settings.
Pictures and runs without a window use a temporary world.

  --new-world       delete the stored world and start a new one
  --servers         start only the servers, for installed clients on this machine; Ctrl+C stops them

)";

// Returns the folder to store the world in, or an empty path if the world is temporary.
fs::path MemoryFor(std::span<char* const> arguments) {
    constexpr std::string_view passing[] = {"--offscreen", "--picture", "--pictures"};
    fs::path data = "data";
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        if (std::ranges::count(passing, std::string_view(arguments[i])) > 0) return {};
        if (arguments[i] == std::string_view("--data") && i + 1 < arguments.size()) data = arguments[i + 1];
    }
    return data / "practice-world";
}

// Locks the folder. Only one process can use it; the lock is released when that ends, however it does.
bool Claim(const fs::path& memory) {
    std::error_code error;
    fs::create_directories(memory, error);
    const int folder = open(memory.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) == 0) return true;
    Engine::WriteLog(Engine::LogLevel::Warning,
                     folder < 0 ? "The practice world can't be stored in " + memory.string()
                                : "The practice world in " + memory.string() +
                                      " is in use. This run has a temporary one.");
    return false;
}

// Serves clients that are started separately, until a signal ends the process.
void Serve(const fs::path& memory) {
    sigset_t ends;
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before the servers' threads start: they inherit the mask
    const Practice::World world(Practice::World::Installed::FirstWindows, memory,
                                Practice::World::Ports::OfTheApplication);
    std::cout << "The practice servers are ready for installed clients. Ctrl+C stops them." << std::endl;
    int received = 0;
    sigwait(&ends, &received);
}

pid_t client = 0;

pid_t Start(const std::filesystem::path& program, std::vector<char*> arguments) {
    arguments.push_back(nullptr);
    const pid_t parent = getpid();
    const pid_t child = fork();
    if (child < 0) throw std::system_error(errno, std::generic_category(), "the client can't be started");
    if (child > 0) return child;
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (getppid() != parent) _exit(1);
    signal(SIGINT, SIG_DFL);
    signal(SIGTERM, SIG_DFL);
    closefrom(STDERR_FILENO + 1);  // don't let the client inherit the servers' sockets
    execv(program.c_str(), arguments.data());
    _exit(127);
}

}  // namespace

int main(int argc, char** argv) {
    try {
        std::vector<char*> options(argv + 1, argv + argc);
        const bool isNew = std::erase(options, std::string_view("--new-world")) > 0;
        const bool onlyServes = std::erase(options, std::string_view("--servers")) > 0;
        const fs::path here = fs::read_symlink("/proc/self/exe").parent_path();
        std::string program = (here / "../App/client").lexically_normal();
        if (std::ranges::count(options, std::string_view("--help")) > 0) {
            std::cout << help << std::flush;
            // Replace this process: creating or resetting a world just for the help would be wrong.
            execl(program.c_str(), program.c_str(), "--help", nullptr);
            throw std::system_error(errno, std::generic_category(), "the client can't be started");
        }
        fs::path memory = MemoryFor(options);
        if (!memory.empty() && !Claim(memory)) memory.clear();
        if (isNew && !memory.empty()) {
            for (const auto& kept : fs::directory_iterator(memory)) fs::remove_all(kept);
        }
        if (onlyServes) {
            Serve(memory);
            return 0;
        }
        Practice::World world(Practice::World::Installed::FirstWindows, memory);
        signal(SIGINT, SIG_IGN);  // the terminal sends it to the client, too
        std::cout << "Another player can join with: " << program << " --content "
                  << world.ContentFolder().string() << " --data data-2" << std::endl;
        std::string contentOption = "--content", contentFolder = world.ContentFolder();
        std::vector<char*> arguments{program.data(), contentOption.data(), contentFolder.data()};
        arguments.insert(arguments.end(), options.begin(), options.end());
        client = Start(program, std::move(arguments));
        for (const int end : {SIGTERM, SIGHUP}) {
            // Ignored under nohup: then the process survives its terminal.
            if (signal(end, SIG_IGN) != SIG_IGN) signal(end, [](int received) { kill(client, received); });
        }

        int status = 0;
        while (waitpid(client, &status, 0) < 0 && errno == EINTR) {
        }
        if (WIFEXITED(status)) return WEXITSTATUS(status);
        // Report it here: the shell reports signals only for its own child processes.
        std::cerr << "practice: the client was terminated by a signal: " << strsignal(WTERMSIG(status))
                  << '\n';
        return 128 + WTERMSIG(status);
    } catch (const std::exception& error) {
        std::cerr << "practice: " << error.what() << '\n';
        return 1;
    }
}
