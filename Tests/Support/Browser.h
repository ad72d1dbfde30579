#pragma once

#include <chrono>
#include <string>
#include <thread>

#include "Engine/Core/Files.h"
#include "Tests/Support/TemporaryFolder.h"

// Replaces the machine's browser while this object exists, so that tests don't open pages there.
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

    // Waits until the browser was started. Returns its arguments, each followed by a "|".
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
