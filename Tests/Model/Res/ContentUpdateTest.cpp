/*
 * Runs whole clients against a practice server to check how they update their content at the
 * start. A test prepares three things: what the application brings along (Installed), what earlier
 * downloads left in the data folder (Have), and what the server publishes (Offer). It then steps
 * the client until it has started or shows a question or message, and looks at the files, the
 * requests and the log. Downloads outlive a client, so several clients in one test act as
 * successive starts on the same device.
 */
#include <gtest/gtest.h>

#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Files.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Model/Core/Game.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/Res/VersionConfig.h"
#include "Model/UI/UIComponent.h"
#include "Practice/Pack/Content.h"
#include "Tests/Support/Browser.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

namespace {

using Fault = Practice::HttpServer::Fault;
using Installed = Practice::World::Installed;
using Model::VersionConfig;

// The hotfix code sets this callback when it runs, which is after the update, so it marks the end
// of the whole start.
bool Started() { return Model::Game::Hotfix().Update != nullptr; }

// Reads the list that belongs to the pack. It is the basis of each offer and tells which hashes
// intact files have.
VersionConfig ServersList() {
    const auto file = Practice::PackFolder() / "StreamingAssets" / "Version.txt";
    return Model::JsonHelper::FromJson<VersionConfig>(Engine::ReadFile(file));
}

// Each test has a new data folder. The folder must come before the path that is made from it,
// because members are initialized in this order.
class ContentUpdate : public testing::Test {
protected:
    TemporaryFolder data;
    const std::filesystem::path updates = data.path / "Content";

    void Have(const std::string& file, std::string_view content) {
        Engine::ReplaceFile(updates / file, content);
    }
    std::string Has(const std::string& file) const {
        // A word for missing files lets tests compare the state of several files in one string.
        return std::filesystem::exists(updates / file) ? Engine::ReadFile(updates / file) : "nothing";
    }
    Client::Options With(Installed installed) const { return {.installed = installed, .data = data.path}; }

    // Publishes another version on the server, with changed files.
    static void Offer(Client& client, const std::string& version,
                      const std::map<std::string, std::string>& files = {}) {
        // Starts from the pack's own list each time, so a second offer drops the files of the
        // first unless they are given again.
        VersionConfig list = ServersList();
        list.Version = version;
        const std::string folder = "/Release/Android/" + version + "/StreamingAssets/";
        for (const auto& [name, content] : files) {
            // The hash and the size match the content, so the client accepts it even if it isn't a
            // real bundle.
            list.FileInfoDict.Set(
                name, {name, Model::MD5Helper::BytesMD5(content), static_cast<std::int64_t>(content.size())});
            client.world.Content().Replace(folder + name, content);
            // One more word per changed file makes the sum differ from the pack's. Without files,
            // it stays the same.
            list.TotalMD5 += "changed";
        }
        // The line break at the end must not become part of the version that the client stores.
        client.world.Content().Replace("/Release/Android/VersionCode.txt", version + "\r\n");
        client.world.Content().Replace(folder + "Version.txt", Model::JsonHelper::ToJson(list));
    }

    // Returns the styles of all windows, with another font size.
    static std::string StylesWithLabelsOf(std::string_view size) {
        auto files = Engine::UnpackBundle(
            Engine::ReadFile(Practice::PackFolder() / "StreamingAssets" / "styles.bundle"));
        std::string& styles = files.front().content;
        // Replaces the two digits between the quotation marks of the first "26", so the new size
        // should have two digits as well.
        styles.replace(styles.find("\"26\"") + 1, 2, size);
        return Engine::PackBundle(files);
    }
    static Engine::Text& TextOf(Client& client, std::string_view object) {
        // The object must exist, since a missing one would be a null pointer here. Says therefore
        // looks for it first.
        return *client.app.scene.FindByName(object)->Get<Engine::Text>();
    }

    static bool IsAsked() {
        // Tests call this from the first step on, when there may be no UI component yet.
        auto* windows = Model::UIComponent::InstanceOrNone();
        return windows && windows->Get("UIConfirmPackage");
    }

    static bool Says(Client& client, std::string_view words) {
        return client.app.scene.FindByName("descText") &&
               TextOf(client, "descText").GetText().find(words) != std::string::npos;
    }

    static std::vector<std::string> Fetched(Client& client) {
        std::vector<std::string> bundles;
        // Lists the requests in their order, with a repeated one for each new attempt. Version
        // files are left out, so an empty result means that no content was fetched.
        for (const auto& request : client.world.Content().Server().Requests()) {
            const std::string file = request.target.substr(request.target.rfind('/') + 1);
            if (!file.ends_with(".txt")) bundles.push_back(file);
        }
        return bundles;
    }
};

TEST_F(ContentUpdate, DownloadsMissingAndChangedFilesOnly) {
    const std::string version = ServersList().Version;
    {
        Client client(With(Installed::FirstWindows));
        // The percentage is visible for a part of the download only, so it has to be remembered
        // from step to step. The text doesn't exist at first.
        bool sawProgress = false;
        ASSERT_TRUE(client.Until([&] {
            const auto* bar = client.app.scene.FindByName("progressText");
            sawProgress = sawProgress || (bar && bar->Get<Engine::Text>()->GetText().ends_with("%"));
            return Started();
        }));
        EXPECT_TRUE(sawProgress);
        EXPECT_EQ(TextOf(client, "versionText").GetText(), version);
        EXPECT_GT(Fetched(client).size(), 5u);
        // With 100 files, for example, the whole start has to take fewer than 200 frames.
        EXPECT_LT(client.app.clock.Frame(), 2 * Fetched(client).size()) << "small files share a frame";
        EXPECT_EQ(Has("VersionCode.txt"), version);
        // Finding a row shows that the downloaded tables are also in use, not just stored.
        EXPECT_NE(Hotfix::ConfigComponent::Get<Hotfix::const_params>(51), nullptr);
    }
    {
        // The second start has the same data folder and finds everything there.
        Client client(With(Installed::FirstWindows));
        ASSERT_TRUE(client.Until(Started));
        EXPECT_EQ(Fetched(client), std::vector<std::string>());
    }
    Client client(With(Installed::FirstWindows));
    // Of all the files in the list, just this one differs from what the folder has.
    Offer(client, "0.9.9", {{"ui_click.bundle", "new"}});
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Fetched(client), std::vector<std::string>{"ui_click.bundle"});
    EXPECT_EQ(Has("ui_click.bundle"), "new");
    EXPECT_EQ(Has("VersionCode.txt"), "0.9.9");
}

TEST_F(ContentUpdate, RetriesAfterEveryServerError) {
    const struct {
        Fault fault;
        const char* target;
        const char* log;
        // The number of log lines for two failures in a row. A failed bundle is logged each time,
        // a failed version file just once.
        int lines;
        const char* says;  // shown to the player
    } cases[] = {
        {Fault::ErrorStatus, "VersionCode.txt", "VersionCode.txt can't be fetched", 1, "No connection"},
        {Fault::Close, "Version.txt", "Version.txt can't be used", 1, "No connection"},
        {Fault::Cut, "ui_click.bundle", "download bundle error: ui_click.bundle", 2, "No connection"},
        {Fault::ErrorStatus, "ui_click.bundle", "download bundle error: ui_click.bundle", 2, "No connection"},
        {Fault::WrongBody, "ui_click.bundle", "download bundle error: ui_click.bundle", 2, "was damaged"},
        {Fault::EmptyBody, "ui_click.bundle", "download bundle error: ui_click.bundle", 2, "was damaged"},
    };
    for (const auto& [fault, target, log, lines, says] : cases) {
        SCOPED_TRACE(std::string(target) + " " + std::to_string(static_cast<int>(fault)));
        // Every case needs an empty folder, otherwise the files of the case before would make its
        // download unnecessary. It is declared before the client, so it is deleted after the
        // client has ended.
        const TemporaryFolder folder;
        const ExpectedLog expected(log);
        Client client({.installed = Installed::FirstWindows, .data = folder.path});
        // Two requests for the target fail and the third succeeds.
        client.world.Content().Server().Add({.fault = fault, .times = 2, .target = target});
        const float begun = client.app.clock.RealSeconds();
        ASSERT_TRUE(client.Until([&] { return Says(client, says); }));
        // The message must also go away again when the third attempt works.
        ASSERT_TRUE(client.Until([&] { return !Says(client, says); }));
        ASSERT_TRUE(client.Until(Started));
        EXPECT_GE(client.app.clock.RealSeconds() - begun, 2);  // attempts are one second apart
        // Damaged or shortened bytes from the failed attempts must not be left in the file.
        EXPECT_EQ(Model::MD5Helper::FileMD5(folder.path / "Content" / "ui_click.bundle"),
                  ServersList().FileInfoDict.Get("ui_click.bundle").MD5);
        EXPECT_EQ(expected.Count(), lines);
    }
}

TEST_F(ContentUpdate, ContinuesAnInterruptedDownload) {
    {
        Client client(With(Installed::FirstWindows));
        // Leaving the block destroys the client in the middle of its download.
        ASSERT_TRUE(client.Until([&] { return Fetched(client).size() >= 4; }));
    }
    // The version is written after the files, so its absence tells the next start that the
    // download wasn't finished.
    EXPECT_EQ(Has("VersionCode.txt"), "nothing");
    Client client(With(Installed::FirstWindows));
    ASSERT_TRUE(client.Until(Started));
    const VersionConfig list = ServersList();
    for (const std::string& bundle : Fetched(client)) {
        EXPECT_EQ(Model::MD5Helper::FileMD5(updates / bundle), list.FileInfoDict.Get(bundle).MD5);
    }
    EXPECT_EQ(Has("VersionCode.txt"), list.Version);
}

TEST_F(ContentUpdate, FollowsContentThatChangesDuringTheDownload) {
    const ExpectedLog expected("download bundle error: ui_click.bundle");
    Client client(With(Installed::Everything));
    Offer(client, "1.9.9", {{"ui_click.bundle", "new"}});
    const std::string folder = "/Release/Android/1.9.9/StreamingAssets/";
    // The list still has the hash of "new", so the file that the server sends now can't match it.
    // This is how an upload in progress looks to a client.
    client.world.Content().Replace(folder + "ui_click.bundle", "newer");
    ASSERT_TRUE(client.Until([&] { return expected.Count() == 1; }));
    // The version stays 1.9.9, so the client can't notice the change by its number. It has to read
    // the list again after the error to learn the new hash and the additional file.
    Offer(client, "1.9.9", {{"ui_click.bundle", "newer"}, {"late.bundle", "another one"}});
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Has("ui_click.bundle") + ", " + Has("late.bundle"), "newer, another one");
}

TEST_F(ContentUpdate, ReplacesFoldersWithFilesAndFilesWithFolders) {
    // Leaves a folder where the update brings a file, and a file where it needs a folder.
    Have("effects/fire.bundle", "old");
    Have("maps/forest", "old");
    Client client(With(Installed::Everything));
    Offer(client, "1.9.9", {{"effects", "new"}, {"maps/forest/oak.bundle", "new"}});
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Has("effects") + ", " + Has("maps/forest/oak.bundle"), "new, new");
}

TEST_F(ContentUpdate, RetriesUntilAFileCanBeWritten) {
    const ExpectedLog expected("download bundle error: ui_click.bundle");
    Client client(With(Installed::FirstWindows));
    // One failed request causes a pause before the next attempt, and the test uses it to block the
    // path.
    client.world.Content().Server().Add({.fault = Fault::ErrorStatus, .target = "ui_click.bundle"});
    ASSERT_TRUE(client.Until([&] { return expected.Count() == 1; }));
    // A folder with the file's name keeps the download from being stored there.
    std::filesystem::create_directories(updates / "ui_click.bundle" / "in the way");
    // One line came from the server's error, the other three from attempts to write the file.
    ASSERT_TRUE(client.Until([&] { return expected.Count() == 4; }));
    EXPECT_FALSE(Started());
    EXPECT_TRUE(Says(client, "Is there enough space on this device?"));
    std::filesystem::remove_all(updates / "ui_click.bundle");
    ASSERT_TRUE(client.Until(Started));
    // One request failed and one succeeded. The three attempts to write needed no further request,
    // because the client still had the bytes.
    EXPECT_EQ(std::ranges::count(Fetched(client), "ui_click.bundle"), 2) << "the bytes are kept";
}

TEST_F(ContentUpdate, ChecksAllFilesIfTheLocalVersionIsInvalid) {
    const ExpectedLog unreadable("The content's version can't be read"), damaged("can't be loaded"),
        closed("UILoadingRes UI 错误");
    // Two zero bytes in place of the remaining numbers. The size is explicit because the literal
    // would end at the first of them.
    Have("VersionCode.txt", std::string("1.\0\0", 4));
    // The loading window itself is damaged too, so the first start has to update without showing
    // it.
    Have("uiloadingres.bundle", "damaged");
    {
        Client client(With(Installed::FirstWindows));
        ASSERT_TRUE(client.Until(Started));
        EXPECT_EQ(Has("VersionCode.txt"), ServersList().Version);
    }
    Client client(With(Installed::FirstWindows));
    ASSERT_TRUE(client.Until(Started));
    EXPECT_TRUE(client.app.scene.FindByName("descText"));
    // Counts both starts together. If the second one met the same problems again, the sum would be
    // higher.
    EXPECT_EQ(unreadable.Count() + closed.Count(), 2);
}

TEST_F(ContentUpdate, SkipsFilesThatAreRemovedDuringTheDownload) {
    const ExpectedLog expected("download bundle error: gone.bundle");
    Client client(With(Installed::Everything));
    Offer(client, "1.9.9", {{"gone.bundle", "old"}});
    client.world.Content().Server().Add(
        {.fault = Fault::ErrorStatus, .times = 1000, .target = "gone.bundle"});
    ASSERT_TRUE(client.Until([&] { return expected.Count() == 2; }));
    // This offer starts from the pack's list again, so gone.bundle is no longer in it. The client
    // must read the new list and stop asking for the file.
    Offer(client, "1.9.9", {{"ui_click.bundle", "new"}});
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Has("ui_click.bundle") + ", " + Has("gone.bundle"), "new, nothing");
}

// Publishers delete the folders of old versions.
TEST_F(ContentUpdate, SwitchesToTheNewestVersionIfItsOwnIsRemoved) {
    const auto forget = [](Client& client, const char* version) {
        // Fails whatever is requested under this name, as if it had been deleted.
        client.world.Content().Server().Add({.fault = Fault::ErrorStatus, .times = 1000, .target = version});
    };
    {
        const ExpectedLog expected("0.0.0/StreamingAssets/Version.txt can't be used");
        Client client(With(Installed::FirstWindows));
        // An empty version code counts as 0.0.0, and this is the folder where the client looks for
        // its list.
        client.world.Content().Replace("/Release/Android/VersionCode.txt", "");  // wrong at the first start
        forget(client, "/0.0.0/");
        ASSERT_TRUE(client.Until([&] { return Says(client, "No connection"); }));
        // The client has to ask for the version code again, not just for the list that failed.
        Offer(client, "0.1.0");
        ASSERT_TRUE(client.Until(Started));
        // The second half starts without downloads.
        std::filesystem::remove_all(updates);
    }
    const ExpectedLog expected("download bundle error: old.bundle"),
        gone("1.9.9/StreamingAssets/Version.txt can't be used");
    Client client(With(Installed::Everything));
    Offer(client, "1.9.9", {{"old.bundle", "old"}});
    // The errors come one after the other: first a bundle is gone, then also the list that the
    // client reads again because of it. Only the version code can lead it to 1.10.0.
    forget(client, "old.bundle");
    ASSERT_TRUE(client.Until([&] { return expected.Count() == 1; }));
    forget(client, "/1.9.9/");
    ASSERT_TRUE(client.Until([&] { return gone.Count() == 1; }));
    Offer(client, "1.10.0", {{"ui_click.bundle", "new"}});
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Has("ui_click.bundle") + ", " + Has("VersionCode.txt"), "new, 1.10.0");
}

// Sign-in pages of public networks and error pages of busy servers may come with status 200.
TEST_F(ContentUpdate, KeepsTheOldContentUntilResponsesAreValid) {
    // Four lists that are valid JSON and differ from the real one in a single entry.
    VersionConfig withoutTables = ServersList(), outside = ServersList(), clash = ServersList(),
                  huge = ServersList();
    withoutTables.FileInfoDict.Remove("config.bundle");
    // The name leads out of the content folder, into the data folder above it. The last check of
    // this test looks for the file there.
    outside.FileInfoDict.Set("../outside", {"../outside", "", 4});
    // A file config.bundle is already in the list, and a path can't be a file and a folder at
    // once.
    clash.FileInfoDict.Set("config.bundle/a", {"config.bundle/a", "", 4});
    // Adding the size of any other file to this one would overflow 64 bits.
    huge.FileInfoDict.Set("huge.bundle", {"huge.bundle", "", INT64_MAX});
    const std::string whole = Model::JsonHelper::ToJson(ServersList());
    const struct {
        const char* file;
        std::string lie, reason;
        // Most cases have the complete content installed. The others start with the first windows,
        // where the client can't fall back on an installed copy.
        Installed installed = Installed::Everything;
    } cases[] = {
        {"VersionCode.txt", "<html>Welcome to our hotel!</html>", "is not a version",
         Installed::FirstWindows},
        {"VersionCode.txt", "{}", "is not a version"},
        {"Version.txt", "", "can't be used"},
        {"Version.txt", "<html>Welcome to our hotel!</html>", "can't be used", Installed::FirstWindows},
        {"Version.txt", R"({"error": "too many requests"})", "Version or TotalMD5 is missing"},
        {"Version.txt", whole.substr(0, whole.size() / 2), "can't be used"},
        {"Version.txt", Model::JsonHelper::ToJson(withoutTables), "\"config.bundle\" is missing",
         Installed::FirstWindows},
        {"Version.txt", Model::JsonHelper::ToJson(outside), "invalid file name \"../outside\""},
        {"Version.txt", Model::JsonHelper::ToJson(clash), "\"config.bundle\" is both a file and a folder"},
        {"Version.txt", Model::JsonHelper::ToJson(huge), "\"huge.bundle\" has an invalid size"},
    };
    for (const auto& [file, lie, reason, installed] : cases) {
        SCOPED_TRACE(lie.substr(0, 60) + (installed == Installed::Everything ? " with all content" : ""));
        const ExpectedLog expected(reason);
        // Differs from both the installed and the offered file, so any change by the client would
        // show.
        Have("ui_click.bundle", "what the player has");
        Client client(With(installed));
        // Publishes a complete and valid update first, of which one file is then replaced by the
        // wrong response.
        Offer(client, "1.9.9", {{"ui_click.bundle", "new"}});
        const std::string folder = "/Release/Android/";
        const bool isCode = file == std::string("VersionCode.txt");
        // The version code lies beside the folders of the versions, the list lies inside of one.
        client.world.Content().Replace(folder + (isCode ? "" : "1.9.9/StreamingAssets/") + file, lie);
        ASSERT_TRUE(client.Until([&] { return Says(client, "makes no sense"); }));
        // Further frames give the client the opportunity to do something wrong. It has to keep
        // waiting, leave the file alone and not repeat the log line.
        client.Step(90);
        EXPECT_FALSE(Started());
        EXPECT_EQ(Has("ui_click.bundle"), "what the player has");
        EXPECT_EQ(expected.Count(), 1);

        // The same offer again overwrites the wrong response in either place.
        Offer(client, "1.9.9", {{"ui_click.bundle", "new"}});
        ASSERT_TRUE(client.Until(Started));
        EXPECT_EQ(Has("ui_click.bundle"), "new");
        // The next case must not find the files of this one.
        std::filesystem::remove_all(updates);
    }
    EXPECT_FALSE(std::filesystem::exists(data.path / "outside"));
}

TEST_F(ContentUpdate, PlayersCanRestartAfterAFailedStart) {
    const ExpectedLog damaged("config.bundle can't be loaded"), ended("The client can't start");
    Client client(With(Installed::Everything));
    // The list has the hash of these bytes, so the download is accepted. The problem appears when
    // the tables are loaded.
    Offer(client, "1.9.9", {{"config.bundle", "rubbish"}});
    ASSERT_TRUE(client.Until(IsAsked));
    EXPECT_FALSE(Started());
    // The pack's config.bundle is in the list again, so the restart after the click has to replace
    // the bad file.
    Offer(client, "1.10.0", {{"ui_click.bundle", "new"}});
    client.Click("UIConfirmPackage/OKBtn");
    ASSERT_TRUE(client.Until(Started));
}

// Otherwise, players of the first release with damaged or deleted downloads could never start again.
TEST_F(ContentUpdate, ChecksDownloadsEvenIfAllVersionsAreEqual) {
    // The downloads, the server and the application all get the version 1.1.0 in this test, so
    // comparing versions can't reveal the damaged file.
    Have("VersionCode.txt", "1.1.0");
    Have("config.bundle", "damaged");
    std::vector<std::size_t> questions;
    // The first start meets the damage and the second finds it settled. The third has an
    // application that brings less content, so it depends on downloads although the versions are
    // equal.
    for (const auto installed : {Installed::Everything, Installed::Everything, Installed::FirstWindows}) {
        Client client(With(installed));
        Offer(client, "1.1.0");
        const auto list = client.world.ContentFolder() / "Version.txt";
        auto brought = Model::JsonHelper::FromJson<VersionConfig>(Engine::ReadFile(list));
        brought.Version = "1.1.0";
        // Changes the list that the application brings along. This has to happen before the first
        // step, when the client hasn't read it yet.
        Engine::ReplaceFile(list, Model::JsonHelper::ToJson(brought));
        ASSERT_TRUE(client.Until(Started));
        questions.push_back(client.world.Content().Server().Requests().size());
    }
    // The only request is the one for the version code. Reading the list again would make it two.
    EXPECT_EQ(questions[1], 1u) << "nothing had to be checked";
}

TEST_F(ContentUpdate, AnEmptyVersionDoesntRequireANewApplication) {
    Have("VersionCode.txt", "1.0.0");
    Client client(With(Installed::Everything));
    client.world.Content().Replace("/Release/Android/VersionCode.txt", "");
    // Waiting for either outcome ends the test quickly if the client asks by mistake.
    ASSERT_TRUE(client.Until([&] { return Started() || IsAsked(); }));
    EXPECT_FALSE(IsAsked());
}

TEST_F(ContentUpdate, Version10ComesAfterVersion9) {
    // Compared as text, "1.10.0" would come before "1.9.9" and the second update would be left
    // out. Both rounds use the same folder, and the file's content tells which version it came
    // from.
    for (const char* version : {"1.9.9", "1.10.0"}) {
        Client client(With(Installed::Everything));
        Offer(client, version, {{"ui_click.bundle", version}});
        ASSERT_TRUE(client.Until(Started));
        EXPECT_EQ(Has("ui_click.bundle") + ", " + Has("VersionCode.txt"),
                  std::string(version) + ", " + version);
    }
}

// Including bundles that the loading window has loaded before the update.
TEST_F(ContentUpdate, AppliesToTheLoadingWindow) {
    // Both windows use this background, which loads a bundle itself.
    const std::string background = Engine::PackBundle({{"UILoadingBackground.xml", R"(<object>
        <rawImage name="vista"> <UITextureLoader bundleName="loadingbackground" textureName="vista"/> </rawImage>
        <object name="sparks"/>
        <UILoadingEffectData effectDatas="effect_sparks, 0, sparks"/>
      </object>)"}});
    // The client already has this file, so the loading window uses it from the start.
    Have("uiloadingbackground.bundle", background);
    Client client(With(Installed::Everything));
    // The background is offered unchanged, while the styles get a label size of 99 instead of 26.
    Offer(client, "1.9.9",
          {{"styles.bundle", StylesWithLabelsOf("99")}, {"uiloadingbackground.bundle", background}});
    // The background loads its texture and its effect in coroutines, which may still run when the
    // client has started.
    ASSERT_TRUE(client.Until([] { return Started() && Engine::LiveCoroutines() == 0; }));
    // The label was created with the old styles before the download, so the window must have been
    // renewed.
    EXPECT_EQ(TextOf(client, "descText").Style().size, 99);
    EXPECT_EQ(TextOf(client, "versionText").GetText(), "1.9.9");
    EXPECT_TRUE(Model::ResourcesComponent::Instance().IsLoadedBundle("effect_sparks"));
    EXPECT_NE(client.app.scene.FindByName("vista")->Get<Engine::RawImage>()->GetTexture(), nullptr);
}

// Players continue with their present content. The next login loads all of the new one.
TEST_F(ContentUpdate, RunningClientsUpdateAtTheirNextLogin) {
    Client client(With(Installed::Everything));
    client.LogIn();
    auto tables =
        Engine::UnpackBundle(Engine::ReadFile(Practice::PackFolder() / "StreamingAssets" / "config.bundle"));
    for (auto& file : tables) {
        const std::string_view was = "Heroes' Gate";
        // The name occurs in some of the tables only. The others are packed again as they were.
        if (const auto at = file.content.find(was); at != std::string::npos)
            file.content.replace(at, was.size(), "The New Gate");
    }
    Offer(client, "1.9.9", {{"config.bundle", Engine::PackBundle(tables)}});
    const auto gate = [] { return Hotfix::LanguageHelper::Get(Hotfix::LanguageKey::PUB); };
    // The offer alone changes nothing for a client that is running.
    EXPECT_EQ(gate(), "Heroes' Gate");
    // The return to the login also runs the update. Two frames later the lobby is open again, now
    // with the new text.
    Model::Game::BackToLogin();
    client.Step(2);
    ASSERT_TRUE(client.Shows("UILobby"));
    EXPECT_EQ(gate(), "The New Gate");
    EXPECT_EQ(Fetched(client), std::vector<std::string>{"config.bundle"});
}

// Otherwise, players would have to reinstall the application.
TEST_F(ContentUpdate, RepairsDamagedFilesThatTheUpdateNeeds) {
    // This bundle can be loaded and has the right window in it, but none of the parts that the
    // window's code looks for.
    const std::string withoutParts = Engine::PackBundle(
        {{"UILoadingRes.xml", R"(<object> <CanvasConfig CanvasName="TopCanvas"/> </object>)"}});
    const struct {
        const char* file;
        std::string content;
        // Each of these lines is expected in the log, from the failed file to the window that
        // can't be shown.
        std::vector<std::string> log;
    } cases[] = {
        {"StreamingAssets",
         "damaged",
         {"StreamingAssets can't be loaded", "The content is damaged", "uiloadingres/UILoadingRes, line",
          "no Slider 'progressBar'", "The loading window can't show"}},
        {"uiloadingres.bundle", "damaged", {"uiloadingres.bundle can't be loaded", "UILoadingRes UI 错误"}},
        {"uiloadingres.bundle", withoutParts, {"no Slider 'progressBar'", "The loading window can't show"}},
    };
    for (const auto& [file, content, log] : cases) {
        SCOPED_TRACE(log.front());
        // A deque builds the objects in place and doesn't move them when it grows, as a vector
        // would.
        std::deque<ExpectedLog> expected;
        for (const std::string& line : log) expected.emplace_back(line);
        // A valid version, so the files aren't checked because of an unreadable one.
        Have("VersionCode.txt", "1.0.0");
        Have(file, content);
        Client client(With(Installed::FirstWindows));
        ASSERT_TRUE(client.Until(Started));
        // The file on the device must be the server's again, or the next start would meet the same
        // damage.
        EXPECT_EQ(Model::MD5Helper::FileMD5(updates / file), ServersList().FileInfoDict.Get(file).MD5);
    }
}

// Files that were downloaded by an older application would hide newer ones.
TEST_F(ContentUpdate, NewApplicationsReplaceOldDownloads) {
    // Older than the content of the application, so none of these files may be used.
    Have("VersionCode.txt", "0.9.0");
    Have("config.bundle", "old");
    // A label size of 77 would show that the old styles are still in use. The application's own
    // have 26.
    Have("styles.bundle", StylesWithLabelsOf("77"));
    Have("StreamingAssets", Engine::ReadFile(Practice::PackFolder() / "StreamingAssets" / "StreamingAssets"));
    Client client(With(Installed::Everything));
    ASSERT_TRUE(client.Until(Started));
    // The old file is deleted, and the row below then comes from the tables that the application
    // brought.
    EXPECT_EQ(Has("config.bundle"), "nothing");
    EXPECT_NE(Hotfix::ConfigComponent::Get<Hotfix::const_params>(51), nullptr);
    EXPECT_EQ(TextOf(client, "descText").Style().size, 26);
}

TEST_F(ContentUpdate, AsksForANewerApplicationIfNecessary) {
    // Records the pages that the client opens.
    const Browser browser;
    Have("VersionCode.txt", "1.0.0");
    Client client(With(Installed::Everything));
    // A higher first number can't be reached by downloading content, as 1.9.9 or 1.10.0 can in the
    // tests above.
    Offer(client, "2.0.0", {{"ui_click.bundle", "new"}});
    ASSERT_TRUE(client.Until(IsAsked));
    // The client has to wait for the answer, however many frames pass.
    client.Step(60);
    EXPECT_FALSE(Started());
    client.Click("UIConfirmPackage/OKBtn");
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Model::UIComponent::Instance().Get("UIConfirmPackage"), nullptr);
    // After the click, the player continues with the present content. The offered bundle isn't
    // fetched, as it belongs to the newer application.
    EXPECT_EQ(Fetched(client), std::vector<std::string>());
    EXPECT_EQ(browser.Opened(), client.world.Content().Address() + "/Release/install.html|");
    // The practice pack has to contain the page whose address was opened.
    EXPECT_TRUE(std::filesystem::exists(Practice::PackFolder() / "install.html"));
}

TEST_F(ContentUpdate, AsksBeforeItUsesMobileData) {
    {
        Client client(With(Installed::FirstWindows));
        // Set before the first step, so the client doesn't begin with another kind of network.
        client.app.device.SetReachability(Engine::Device::Network::Carrier);
        ASSERT_TRUE(client.Until(IsAsked));
        client.Step(60);
        // The question comes before the first bundle is requested.
        EXPECT_EQ(Fetched(client), std::vector<std::string>());
        client.Click("UIConfirmPackage/cancelBtn");
        client.Step(2);
        // Refusing ends the application, because the first windows alone aren't enough to play.
        EXPECT_TRUE(client.app.HasQuit());
    }
    // Nothing was downloaded by the client above, so this one has to ask again.
    Client client(With(Installed::FirstWindows));
    client.app.device.SetReachability(Engine::Device::Network::Carrier);
    ASSERT_TRUE(client.Until(IsAsked));
    client.Click("UIConfirmPackage/OKBtn");
    ASSERT_TRUE(client.Until(Started));
    EXPECT_EQ(Has("VersionCode.txt"), ServersList().Version);
}

TEST(Versions, AreOrderedNumerically) {
    using Model::VersionHelper;
    // An empty text is accepted and comes before 0.0.1.
    std::int64_t last = VersionHelper::GetVersionIntFromStr("");
    // Each version must be greater than the one before. The step from 1.9.99 to 1.10.0 fails if a
    // large last number spills over into the middle one.
    for (const char* version : {"0.0.1", "0.9.9", "1.2.3", "1.9.99", "1.10.0", "10.0.0"}) {
        const std::int64_t next = VersionHelper::GetVersionIntFromStr(version);
        EXPECT_GT(next, last) << version;
        // The number must hold all three parts, so that the same text can be made from it again.
        EXPECT_EQ(VersionHelper::GetVersionStr(next), version);
        last = next;
    }
    // Too few or too many parts, letters, a sign, an empty part and even a space at the end are
    // refused, not read as a similar version.
    for (const char* bad : {"1", "1.2", "1.2.x", "1.2.3.4", "a.b.c", "1.2.3 ", "-1.2.3", "1..3"}) {
        EXPECT_THROW(VersionHelper::GetVersionIntFromStr(bad), std::runtime_error) << bad;
    }
}

}  // namespace
