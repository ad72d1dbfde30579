/*
 * Checks the arguments, locks the output folder and runs BuildPack. The exit code is 2 for wrong
 * usage, 1 for a failed build and 0 otherwise, even if there are remarks.
 */
#include <fcntl.h>
#include <sys/file.h>

#include <iostream>

#include "Practice/Pack/Pack.h"

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const bool hasVersion = arguments.size() == 4 && arguments[2] == "--version";
    if (arguments.size() != 2 && !hasVersion) {
        std::cerr << "packer SOURCES FOLDER [--version 1.2.3]: builds a world's content into the folder.\n"
                     "With a version, FOLDER/Server is what players download: put it on a web server.\n";
        return 2;
    }
    // Wait for another packer: two at a time would mix their files. The lock ends with the process.
    std::error_code ignored;
    std::filesystem::create_directories(arguments[1], ignored);
    // The folder has to exist before it can be opened and locked, hence the creation above. The
    // descriptor is never closed here, as that would release the lock.
    flock(open(arguments[1].c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC), LOCK_EX);
    try {
        const auto remarks = hasVersion ? Practice::BuildPack(arguments[0], arguments[1], arguments[3])
                                        : Practice::BuildPack(arguments[0], arguments[1]);
        if (!remarks.empty()) std::cerr << "The pack is built. Is the following intended?\n" << remarks;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
    return 0;
}
