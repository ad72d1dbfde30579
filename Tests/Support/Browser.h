#pragma once

#include <chrono>
#include <string>
#include <thread>

#include "Engine/Core/Files.h"
#include "Tests/Support/TemporaryFolder.h"

// Stands in for the browser of the machine as long as it lives, so that no test opens pages there.
class Browser {
public:
    Browser() {
        Engine::ReplaceFile(folder.path / "xdg-open",
                            "#!/bin/sh\nprintf '%s|' \"$@\" > '" + opened.string() + ".new'\nmv '" +
                                opened.string() + ".new' '" + opened.string() + "'\n",
                            std::filesystem::perms::owner_all);
        setenv("PATH", (folder.path.string() + ":" + path).c_str(), 1);
    }
    ~Browser() { setenv("PATH", path.c_str(), 1); }
    Browser(const Browser&) = delete;

    // What it was told to open, with a "|" behind each argument. It may take a while.
    std::string Opened() const {
        for (int i = 0; i < 1000 && !exists(opened); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return Engine::ReadFile(opened);
    }

private:
    const TemporaryFolder folder;
    const std::filesystem::path opened = folder.path / "opened";
    const std::string path = getenv("PATH");
};
