/*
 * Runs the client without a window against a practice world in the test's own process, and judges
 * it from outside: by its exit code, its error text and the files it writes. The fixture supplies
 * the options that every run needs, and the tests add theirs. Two tests start the client through a
 * shell, to close its log pipe early or to learn its process ID.
 */
#include <gtest/gtest.h>
#include <signal.h>

#include <thread>

#include "Engine/Device/Process.h"
#include "Practice/World.h"
#include "Tests/Support/TemporaryFolder.h"

// Runs the client as a separate process.
namespace {

// Relative to the test's own executable, so the working directory doesn't matter.
const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../App/client";

// Everything is installed, so these runs don't depend on downloads. GoogleTest makes a new fixture
// for each test, so a test can change its world or data folder without affecting the next.
struct ProgramTest : testing::Test {
    Practice::World world{Practice::World::Installed::Everything};
    TemporaryFolder data;

    std::vector<std::string> Arguments(const std::vector<std::string>& options) const {
        std::vector<std::string> all{"--offscreen", "--content", world.ContentFolder(), "--data", data.path};
        // The test's options come last. The case with a second --data relies on this: its folder
        // is the one that the client must complain about.
        all.insert(all.end(), options.begin(), options.end());
        return all;
    }
};

}  // namespace

TEST_F(ProgramTest, ReportsErrorsInExitCodeAndLog) {
    const struct {
        std::vector<std::string> options;
        int exitCode;
        const char* says;
    } cases[] = {
        {{"--frames", "many"}, 2, "--frames takes a whole number from 1, not 'many'"},
        {{"--size", "750"}, 2, "--size takes width and height, as in 750x1334, not '750'"},
        {{"--data", "/dev/null/here"}, 2, "can't write to the folder '/dev/null/here'"},
        {{"--fast"}, 2, "there is no option '--fast'"},
        {{"--frames", "1", "--picture", "/no such folder/x.png"}, 1, "can't be written"},
        {{"--frames", "5"}, 0, "host: "},
        {{"--frames", "5", "--until", "UILobby"}, 1, "the client ended before UILobby was open"},
        {{"--frames", "900", "--dev", "--until", "UILogin"}, 0, "The client has started"},
    };
    // The client exits with 2 if it rejects an option's value or name, and with 1 if the run
    // itself fails. /dev/null is a file, so a folder below it can't be created by any user.
    for (const auto& [options, exitCode, says] : cases) {
        Engine::Process client(program, Arguments(options));
        EXPECT_EQ(client.Wait(), exitCode) << client.ErrorText();
        EXPECT_NE(client.ErrorText().find(says), std::string::npos) << client.ErrorText();
    }
}

TEST_F(ProgramTest, EndsWithAMessageIfItsOwnFilesAreMissing) {
    // Removes the link in this world's folder; the pack's file stays.
    std::filesystem::remove(world.ContentFolder() / "common.bundle");
    Engine::Process client(program, Arguments({"--frames", "900"}));
    EXPECT_EQ(client.Wait(), 1);
    const std::string text = client.ErrorText();
    EXPECT_TRUE(text.ends_with("not found: common.bundle)\n")) << text;
    EXPECT_NE(text.find("client: Files of the game are missing"), text.npos) << text;
}

TEST_F(ProgramTest, KeepsRunningIfTheLogPipeCloses) {
    // `head` exits after one line, so the client's later output goes to a closed pipe.
    // PIPESTATUS[0] is the client's exit code, where `$?` would be that of `head`. It needs bash;
    // plain sh may not have it.
    std::vector<std::string> arguments{"-c", "\"$0\" \"$@\" 2>&1 | head -n 1; exit ${PIPESTATUS[0]}",
                                       program};
    for (const std::string& argument : Arguments({"--frames", "300"})) arguments.push_back(argument);
    EXPECT_EQ(Engine::Process("bash", arguments).Wait(), 0);
}

TEST_F(ProgramTest, ClicksThroughWindowsAndTakesPictures) {
    const std::string film = data.path / "film";
    Engine::Process client(program, Arguments({"--click", "UILobbyTop/headRoot", "--until", "UIPlayer",
                                               "--pictures", film, "--every", "5"}));
    EXPECT_EQ(client.Wait(), 0) << client.ErrorText();
    EXPECT_TRUE(std::filesystem::exists(film + "/frame-00005.png"));
    EXPECT_TRUE(std::filesystem::exists(film + "/strip.png"));
    Engine::Process lost(program, Arguments({"--click", "UILobbyTop/nowhere", "--frames", "300"}));
    EXPECT_EQ(lost.Wait(), 1);
    EXPECT_NE(lost.ErrorText().find("UILobbyTop has no 'nowhere'"), std::string::npos) << lost.ErrorText();
}

TEST_F(ProgramTest, StartsInOrderAndQuitsOnSignals) {
    // exec keeps the process ID, so the number that the shell prints is the client's.
    std::vector<std::string> arguments{"-c", "echo $$; exec \"$0\" \"$@\"", program};
    for (const std::string& argument : Arguments({})) arguments.push_back(argument);
    Engine::Process client("sh", arguments);
    const auto started = [&] {
        return client.ErrorText().find("The client has started") != std::string::npos;
    };
    // Waits up to 600 * 100 ms, a minute. Running out of time isn't an error here: the next check
    // then fails and shows the log.
    for (int tenths = 0; tenths < 600 && !started(); ++tenths) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    // One search for the whole block: it also fails if another line comes between these.
    EXPECT_NE(client.ErrorText().find("host: ConfigComponent\n"
                                      "logic: ResComponent\n"
                                      "logic: AtlasManagerComponent\n"
                                      "logic: UIComponent\n"
                                      "logic: DaysComponent\n"
                                      "logic: LoginComponent\n"
                                      "logic: AudioComponent\n"
                                      "logic: BGMComponent\n"
                                      "logic: AutoLoginComponent\n"),
              std::string::npos)
        << client.ErrorText();
    // The second signal arrives about 1 ms later, when the client may still be quitting. It must
    // not change the exit code.
    for (int sender = 0; sender < 2; ++sender) {  // the end of a session, and the program that started it
        kill(std::stoi(client.Output()), SIGTERM);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(client.Wait(), 0) << client.ErrorText();
}
