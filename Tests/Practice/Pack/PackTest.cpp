#include "Practice/Pack/Pack.h"

#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Core/Files.h"
#include "Engine/Render/Sprite.h"
#include "Tests/Support/TemporaryFolder.h"

namespace {

namespace fs = std::filesystem;

class Pack : public testing::Test {
protected:
    TemporaryFolder folder;
    const fs::path sources = folder.path / "Sources", pack = folder.path / "Pack";

    void SetUp() override {
        Write("Config.xml",
              "<object rect='false'><AESEncryptPassword CryptKey='0123456789abcdef' "
              "CryptIV='0123456789abcdef'/></object>");
        fs::create_directories(sources / "Tables");
        Write("Look/look.xml",
              "<look><tone name='gold' base='#F0C040'/>"
              "<coin tone='gold'><circle cx='{width/2}' cy='{width/2}' r='{width/2-1}' "
              "fill='{tone.base}'/></coin></look>");
        Write("Pictures/common.xml",
              "<pictures><sprite name='coin' size='16' border='4'><coin/></sprite></pictures>");
        Write("Windows/styles.xml",
              "<styles><style name='button' is='image' sprite='common/coin'/></styles>");
        Write("Windows/UIOne.xml", "<object><button/></object>");
        Write("Windows/UITwo.xml", "<object><include template='UIOne'/></object>");
        Write("Sounds/tick.notes", "wood C5");
        Write("Resources/KV.xml", "<object/>");
    }
    void Write(const std::string& file, const std::string& text) {
        Engine::ReplaceFile(sources / file, text);
    }

    // The files that a build writes anew.
    std::set<std::string> Build() {
        std::map<fs::path, fs::file_time_type> before;
        for (const auto& entry : fs::recursive_directory_iterator(pack)) {
            // Into the past, as a build may take less than a tick of the file system's clock.
            fs::last_write_time(entry.path(), entry.last_write_time() - std::chrono::hours(1));
            before[entry.path()] = fs::last_write_time(entry.path());
        }
        Practice::BuildPack(sources, pack);
        std::set<std::string> written;
        for (const auto& entry : fs::recursive_directory_iterator(pack)) {
            const auto known = before.find(entry.path());
            if (entry.is_regular_file() && entry.path().parent_path().filename() != "Cache" &&
                (known == before.end() || known->second != entry.last_write_time())) {
                written.insert(entry.path().filename());
            }
        }
        return written;
    }
    std::string Version() const { return Engine::ReadFile(pack / "VersionCode.txt"); }
};

TEST_F(Pack, ABuildMakesOnlyWhatChanged) {
    fs::create_directories(pack);
    EXPECT_TRUE(Build().contains("tick.bundle"));
    EXPECT_EQ(Version(), "1.0.0\n");
    EXPECT_EQ(Build(), std::set<std::string>());

    Write("Windows/UIOne.xml", "<object><button name='x'/></object>");
    EXPECT_EQ(Build(), (std::set<std::string>{"uione.bundle", "Version.txt", "VersionCode.txt"}));
    EXPECT_EQ(Version(), "1.0.1\n");

    fs::remove(sources / "Sounds" / "tick.notes");
    Build();
    EXPECT_FALSE(fs::exists(pack / "StreamingAssets" / "tick.bundle"));
    EXPECT_EQ(Version(), "1.0.2\n");
}

TEST_F(Pack, TheManifestKnowsEveryNeed) {
    Practice::BuildPack(sources, pack);
    const auto bundle = Engine::Bundle::Load(pack / "StreamingAssets" / "StreamingAssets");
    const auto* manifest = bundle->Get<Engine::BundleManifest>("AssetBundleManifest");
    ASSERT_NE(manifest, nullptr);
    auto needs = manifest->GetAllDependencies("uitwo.bundle");
    std::sort(needs.begin(), needs.end());
    EXPECT_EQ(needs, (std::vector<std::string>{"common.bundle", "styles.bundle", "uione.bundle"}));
}

TEST_F(Pack, FeaturesAddToWhatAllShareInFilesOfTheirOwn) {
    Write("Pictures/common.shop.xml", "<pictures><sprite name='gem' size='8'><coin/></sprite></pictures>");
    Write("Windows/styles.shop.xml",
          "<styles><style name='price' is='button' sprite='common/gem'/></styles>");
    Practice::BuildPack(sources, pack);
    const auto common = Engine::Bundle::Load(pack / "StreamingAssets" / "common.bundle");
    const auto styles = Engine::Bundle::Load(pack / "StreamingAssets" / "styles.bundle");
    const auto* atlas = common->Get<Engine::SpriteAtlas>("common");
    ASSERT_NE(atlas, nullptr);
    EXPECT_NE(atlas->Get("coin"), nullptr);
    EXPECT_NE(atlas->Get("gem"), nullptr);
    EXPECT_FALSE(fs::exists(pack / "StreamingAssets" / "styles.shop.bundle"));
}

TEST_F(Pack, AMistakeIsNamedWithItsFile) {
    const struct {
        const char *file, *text, *message;
    } cases[] = {
        {"Pictures/common.xml", "<pictures><sprite name='x' size='9'><coinn/></sprite></pictures>",
         "x: there is no stencil <coinn>"},
        {"Pictures/common.xml", "<pictures><sprite name='x' size='9'><coin tone='red'/></sprite></pictures>",
         "{tone.base}"},
        {"Pictures/common.xml", "<pictures><sprite name='x'><coin/></sprite></pictures>", "x: size takes"},
        {"Pictures/common.xml", "<pictures>", "common.xml: "},
        {"Pictures/common.shop.xml", "<pictures><sprite name='coin' size='8'><coin/></sprite></pictures>",
         "common.shop.xml: coin: common.xml has this picture, too"},
        {"Windows/styles.shop.xml", "<styles><style name='button'/></styles>",
         "styles.shop.xml: there is another style <button>"},
        {"Sounds/tick.notes", "\nviolin C5", "tick.notes:2: there is no instrument violin"},
        {"Sounds/tick.notes", "wood H5", "tick.notes:1: no note: H5"},
        {"Sounds/tick.notes", "wood C5/-1", "tick.notes:1: no number above 0: -1"},
        {"Windows/UIOne.xml", "<object", "UIOne.xml: "},
    };
    for (const auto& [file, text, message] : cases) {
        const std::string good = fs::exists(sources / file) ? Engine::ReadFile(sources / file) : "<styles/>";
        Write(file, text);
        try {
            Practice::BuildPack(sources, pack);
            ADD_FAILURE() << text << " was packed";
        } catch (const Practice::ContentError& error) {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
        Write(file, good);
    }
}

}  // namespace
