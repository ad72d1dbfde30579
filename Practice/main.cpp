#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

#include "Practice/World.h"

// Starts the practice world's servers and the client, which gets all options, and ends with the client.
// Whichever of the two is killed, the other one doesn't stay behind.
namespace {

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
    closefrom(STDERR_FILENO + 1);  // the servers' lines are no business of the client
    execv(program.c_str(), arguments.data());
    _exit(127);
}

}  // namespace

int main(int argc, char** argv) {
    try {
        Practice::World world(Practice::World::Installed::FirstWindows);
        signal(SIGINT, SIG_IGN);  // the terminal tells the client, too
        const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../App/client";
        std::cout << "Another player joins with: " << program.lexically_normal().string() << " --content "
                  << world.ContentFolder().string() << " --data data-2" << std::endl;
        std::string name = program, contentOption = "--content", contentFolder = world.ContentFolder();
        std::vector<char*> arguments{name.data(), contentOption.data(), contentFolder.data()};
        arguments.insert(arguments.end(), argv + 1, argv + argc);
        client = Start(program, std::move(arguments));
        signal(SIGTERM, [](int) { kill(client, SIGTERM); });

        int status = 0;
        while (waitpid(client, &status, 0) < 0 && errno == EINTR) {
        }
        return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
    } catch (const std::exception& error) {
        std::cerr << "practice: " << error.what() << '\n';
        return 1;
    }
}
