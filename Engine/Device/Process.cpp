/*
 * Starts other programs, either watched by a Process or detached. A Process has a thread that
 * collects the program's output and errors from two pipes, then reaps it and stores the exit code;
 * Wait joins this thread, so the code is final afterwards. `lock` guards the texts, which may be
 * fetched while the program runs, and the id, which is 0 once the program was reaped.
 */
#include "Engine/Device/Process.h"

#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <system_error>

extern char** environ;

namespace Engine {
namespace {

// Both ends are closed on exec, so programs started meanwhile don't inherit them. A read end of -1
// was handed over to another owner.
struct Pipe {
    Pipe() {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), "pipe");
        read = ends[0];
        write = ends[1];
    }
    ~Pipe() {
        if (read >= 0) close(read);
        close(write);
    }
    Pipe(const Pipe&) = delete;
    int read, write;
};

// Without `outputs`, discards what the program writes.
pid_t Start(const std::string& program, const std::vector<std::string>& arguments,
            const std::filesystem::path& folder, std::optional<std::pair<int, int>> outputs) {
    // The argument list starts with the program itself and ends with a null pointer. The casts are
    // needed only for the signature: posix_spawnp doesn't change the words.
    std::vector<char*> words{const_cast<char*>(program.c_str())};
    for (const std::string& argument : arguments) words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addopen(&actions, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    if (outputs) {
        // The duplicates stay open in the new program, although the originals are closed on exec.
        posix_spawn_file_actions_adddup2(&actions, outputs->first, STDOUT_FILENO);
        posix_spawn_file_actions_adddup2(&actions, outputs->second, STDERR_FILENO);
    } else {
        posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
        posix_spawn_file_actions_adddup2(&actions, STDOUT_FILENO, STDERR_FILENO);
    }
    // Don't pass on our descriptors: if a browser kept a connection open, the player would seem to be online.
    posix_spawn_file_actions_addclosefrom_np(&actions, STDERR_FILENO + 1);
    if (!folder.empty()) posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());

    pid_t id = 0;
    const int error = posix_spawnp(&id, program.c_str(), &actions, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // posix_spawnp returns its error instead of setting errno. The actions are released before
    // this throws.
    if (error != 0) throw std::system_error(error, std::generic_category(), program);
    return id;
}

// Follows the shells' convention for signals: a program ended by SIGKILL, which is 9, gives 137.
int ExitCode(int status) { return WIFSIGNALED(status) ? 128 + WTERMSIG(status) : WEXITSTATUS(status); }

}  // namespace

Process::Process(const std::string& program, const std::vector<std::string>& arguments,
                 const std::filesystem::path& folder) {
    // The write ends are closed when the constructor is left. If this process kept one, the reader
    // would never see the end of the output.
    Pipe out, error;
    id = Start(program, arguments, folder, std::pair(out.write, error.write));
    reader = std::thread(&Process::Read, this, std::exchange(out.read, -1), std::exchange(error.read, -1));
}

// Kills a program that still runs, then joins the reader: destroying a joinable std::thread would
// end the whole client.
Process::~Process() {
    {
        std::lock_guard guard(lock);
        if (id != 0) kill(id, SIGKILL);
    }
    Wait();
}

int Process::Wait() {
    if (reader.joinable()) reader.join();
    return exitCode;
}

std::string Process::Output() const {
    std::lock_guard guard(lock);
    return output;
}

std::string Process::ErrorText() const {
    std::lock_guard guard(lock);
    return errorText;
}

void Process::Read(int outputPipe, int errorPipe) {
    // Watch the process, too: a child that outlives it may keep the pipes open forever.
    const int process = static_cast<int>(syscall(SYS_pidfd_open, id, 0));
    std::string* const texts[] = {&output, &errorText};
    pollfd sources[] = {{outputPipe, POLLIN, 0}, {errorPipe, POLLIN, 0}, {process, POLLIN, 0}};
    bool ended = false;
    while (sources[0].fd >= 0 || sources[1].fd >= 0) {
        // After its end, read only what is left in the pipes.
        if (poll(sources, 3, ended ? 0 : -1) == 0) break;
        for (int i = 0; i < 2; ++i) {
            // Set at the end of a pipe, too; read then returns 0.
            if (!sources[i].revents) continue;
            std::array<char, 4096> piece;
            const ssize_t count = read(sources[i].fd, piece.data(), piece.size());
            if (count > 0) {
                std::lock_guard guard(lock);
                texts[i]->append(piece.data(), static_cast<std::size_t>(count));
            } else {
                // poll skips negative descriptors. The pipe itself is closed after the loop,
                // through the parameter.
                sources[i].fd = -1;
            }
        }
        if (sources[2].revents) {
            ended = true;
            sources[2].fd = -1;
        }
    }
    close(outputPipe);
    close(errorPipe);
    close(process);

    // Reap it while the lock is held: afterwards, its id may belong to another process.
    int status = 0;
    siginfo_t info;
    // Waits without reaping and without the lock. The program may have closed its pipes and still
    // be running, and the destructor must be able to take the lock to kill it. Its id stays
    // reserved until waitpid below, which then returns at once.
    waitid(P_PID, static_cast<id_t>(id), &info, WEXITED | WNOWAIT);
    std::lock_guard guard(lock);
    waitpid(id, &status, 0);
    id = 0;
    exitCode = ExitCode(status);
}

void Process::StartDetached(const std::string& program, const std::vector<std::string>& arguments) {
    const pid_t id = Start(program, arguments, {}, std::nullopt);
    // Somebody has to reap the program, or it would remain as a zombie for as long as the client
    // runs.
    std::thread([id] { waitpid(id, nullptr, 0); }).detach();
}

}  // namespace Engine
