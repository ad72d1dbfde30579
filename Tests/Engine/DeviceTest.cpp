/*
 * Checks what the device layer leaves behind outside the program: files, child processes, a
 * browser start and the language taken from the environment. The persistence tests write through
 * one object and then build another on the same path, so what the second one returns has come from
 * the disk. Where a message is expected, its ExpectedLog is created before the call that logs it.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>

#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Engine/Device/Process.h"
#include "Tests/Support/Browser.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Engine;

TEST(Settings, ArePersistent) {
    const TemporaryFolder folder;
    std::string device;
    {
        Application client({.dataFolder = folder.path});
        device = client.device.id;
        // Step is what writes this value. The check reads the file through a second Settings while
        // the client still lives, so the client's destructor can't have saved it.
        client.settings.SetInt("server", -8);
        client.Step();
        EXPECT_EQ(Settings(folder.path / "settings.json").GetInt("server"), -8)
            << "saved at the end of the frame";
        // No Step follows these changes, so the end of the client's scope has to save them.
        client.settings.SetInt("server", -7);
        client.settings.SetFloat("volume", 1);
        client.settings.SetFloat("broken", NAN);
        // The quote, the backslash and the line break need escapes in JSON. The last byte is not
        // valid UTF-8 and comes back as U+FFFD.
        client.settings.SetString("name", "张三 \"\\\n\xff");
        client.credentials.SetString("token", "secret");
    }
    for (const auto& file : std::filesystem::directory_iterator(folder.path)) {
        EXPECT_EQ(file.status().permissions(), std::filesystem::perms{0600}) << file.path();
    }
    EXPECT_EQ(ReadFile(folder.path / "settings.json").find("secret"), std::string::npos);

    Application client({.dataFolder = folder.path});
    EXPECT_EQ(client.device.id, device);
    EXPECT_EQ(client.settings.GetInt("server"), -7);
    EXPECT_EQ(client.settings.GetFloat("volume"), 1);
    EXPECT_EQ(client.settings.GetFloat("broken", 2), 2);
    EXPECT_EQ(client.settings.GetInt("volume", 42), 42) << "another type";
    EXPECT_EQ(client.settings.GetString("name"), "张三 \"\\\n\uFFFD");
    EXPECT_EQ(client.credentials.GetString("token"), "secret");
    client.settings.DeleteAll();
    EXPECT_FALSE(client.settings.Has("server"));
    EXPECT_TRUE(client.credentials.Has("token"));
}

TEST(Device, ADamagedIdIsReplacedPermanently) {
    const TemporaryFolder folder;
    // Empty, too short with 17 characters, and 32 characters of which the last is no hexadecimal
    // digit: the right length alone isn't enough.
    for (const char* damaged : {"", "0123456789abcdef\n", "0123456789ABCDEF0123456789abcde/"}) {
        ReplaceFile(folder.path / "device", damaged);
        const ExpectedLog expected{"The file with the device id is damaged"};
        const std::string id = Device(folder.path).id;
        EXPECT_EQ(id.size(), 32u);
        EXPECT_NE(id, damaged);
        EXPECT_EQ(Device(folder.path).id, id);
        EXPECT_EQ(expected.Count(), 1);
    }
}

TEST(Settings, ADamagedFileIsRenamedAndAFailedSaveKeepsTheValues) {
    const TemporaryFolder folder;
    const auto file = folder.path / "settings.json";
    ReplaceFile(file, "{\"server\": ");
    ExpectedLog damaged{"can't be read"}, unsaved{"could not be saved"};
    Settings settings(file);
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged"));

    settings.SetInt("server", 1);
    settings.Save();
    // The Save above has to come first. The damaged file was renamed away, and only a new regular
    // file at settings.json keeps a folder from being created in its place.
    Settings blocked(folder.path / "settings.json" / "below");  // no folder can be made there
    blocked.SetInt("server", 2);
    blocked.SaveChanges();
    blocked.SaveChanges();
    EXPECT_EQ(unsaved.Count(), 1) << "not in each frame";
    blocked.Save();
    EXPECT_EQ(unsaved.Count(), 2);
    EXPECT_EQ(blocked.GetInt("server"), 2);
    EXPECT_EQ(Settings(file).GetInt("server"), 1);
}

// The shell fills the error pipe before it writes any output. A reader that waited for the end of
// the output first would hang.
TEST(Process, BothOutputsAreReadWhileItRuns) {
    // More than a pipe holds, first on one and then on the other.
    Process talker("sh", {"-c", "head -c 300000 /dev/zero >&2; head -c 300000 /dev/zero; pwd; exit 3"}, "/");
    EXPECT_EQ(talker.Wait(), 3);
    EXPECT_EQ(talker.ErrorText().size(), 300000u);
    EXPECT_EQ(talker.Output().substr(300000), "/\n");
}

TEST(Process, RunsWithoutAShellAndEndsWithItsOwner) {
    Process echo("echo", {"$HOME; `id`", "b c"});
    EXPECT_EQ(echo.Wait(), 0);
    EXPECT_EQ(echo.Output(), "$HOME; `id` b c\n");
    EXPECT_THROW(Process("no-such-program", {}), std::system_error);

    const auto start = std::chrono::steady_clock::now();
    { const Process sleeper("sleep", {"100"}); }
    // The shell exits at once while its background sleep holds the pipes for 100 seconds, so Wait
    // must go by the exit of the process and not by the end of its output. Waiting for either
    // sleep would exceed the limit of 50 seconds.
    Process parent("sh", {"-c", "sleep 100 & echo $!"});  // its child keeps the pipes open
    EXPECT_EQ(parent.Wait(), 0);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(50));
    // The output is the number of the background sleep and a line break, which is cut off before
    // kill gets it.
    Process("kill", {parent.Output().substr(0, parent.Output().size() - 1)}).Wait();
}

TEST(Process, InheritsNoFileDescriptors) {
    const TemporaryFolder folder;
    const int line = open((folder.path / "line").c_str(), O_CREAT | O_RDWR, 0600);  // not O_CLOEXEC
    // The listing shows the target of each descriptor that the shell holds, so an inherited one
    // would reveal the file's name.
    Process child("sh", {"-c", "ls -l /proc/$$/fd"});
    child.Wait();
    EXPECT_EQ(child.Output().find("line"), std::string::npos) << child.Output();
    close(line);
}

TEST(Device, OnlyWebPagesGoToTheBrowser) {
    const Browser browser;
    {
        ExpectedLog refused{"Only http and https pages are opened"};
        for (const char* address :
             {"file:///etc/passwd", "https://", "--help", "http://a b", "", "httpx://a"}) {
            EXPECT_FALSE(OpenWebPage(address)) << address;
        }
    }
    const std::string address = "HTTPS://example.org/?a=$HOME&b=`id`;c='d'";
    EXPECT_TRUE(OpenWebPage(address));
    EXPECT_EQ(browser.Opened(), address + "|");

    setenv("PATH", "", 1);
    ExpectedLog none{"No browser could be started"};
    EXPECT_FALSE(OpenWebPage(address));
}

TEST(Device, ReadsTheSystemsLanguage) {
    const struct {
        const char* locale;
        int number;
    } cases[] = {{"zh_CN.UTF-8", 40}, {"zh_TW", 41}, {"en_GB.UTF-8", 10},
                 {"de", 15},          {"vi_VN", 39}, {"C", 42}};
    for (const auto& [locale, number] : cases) {
        // LC_ALL takes precedence over the other locale variables, so the result doesn't depend on
        // the machine's own settings.
        setenv("LC_ALL", locale, 1);
        EXPECT_EQ(Device({}).language, number) << locale;
    }
    unsetenv("LC_ALL");
}
