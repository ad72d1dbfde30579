/*
 * Builds packs from a small set of sources in a temporary folder and examines the bundles, the
 * files that were written, or the text of the reported mistakes. The sources that the fixture
 * writes are free of mistakes, so each test adds just what it's about and can attribute the
 * outcome to it. Builds within a test share one pack folder, and what an earlier build left there
 * decides what a later one does, so the order of writing and building matters. The last test uses
 * no fixture: it checks the tables of the practice world itself.
 */
#include "Practice/Pack/Pack.h"

#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Core/Files.h"
#include "Engine/Render/Font.h"
#include "Engine/Render/Sprite.h"
#include "Engine/Render/Texture.h"
#include "Practice/Pack/Consistency.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

namespace {

namespace fs = std::filesystem;

class Pack : public testing::Test {
protected:
    TemporaryFolder folder;
    // Both paths are made from the folder above, which therefore has to be declared first.
    const fs::path sources = folder.path / "Sources", pack = folder.path / "Pack";
    // Found from the place of the running test program, so the working directory doesn't matter.
    // The link in /proc exists on Linux.
    const fs::path fonts = fs::read_symlink("/proc/self/exe").parent_path() / "../Fonts";

    // The sources form a chain: UITwo includes UIOne, whose button has a style that shows the
    // sprite common/coin, which the stencil coin draws in the tone gold. Several tests rely on
    // these links.
    void SetUp() override {
        Write("Config.xml",
              "<object rect='false'><AESEncryptPassword CryptKey='0123456789abcdef' "
              "CryptIV='0123456789abcdef'/></object>");
        // Made by hand, since no file is written into it here.
        fs::create_directories(sources / "Tables");
        // The expressions depend on the size of the sprite: with a width of 16, the circle has its
        // centre at 8 and a radius of 7.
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
        // Only UIOne is a first window, which decides what is installed with the application and
        // what is downloaded later.
        Write("Application.json",
              R"({"name": "One", "identifier": "one", "contentServer": "https://one.example",
"accountServer": "https://one.example/account", "firstWindows": ["UIOne"]})");
    }
    // Returns a binary glTF file that consists of its JSON only.
    static std::string Glb(const std::string& description) {
        // The second number is the length of the whole file: 12 bytes of file header and 8 of
        // chunk header before the JSON, so 120 for a description of 100 bytes. The numbers are
        // copied as they lie in memory, which gives the little-endian order of glTF on a
        // little-endian machine.
        const auto length = static_cast<std::uint32_t>(description.size());
        const std::uint32_t header[] = {2, 20 + length, length};
        // The size is passed because the numbers contain zero bytes, at which a plain C string
        // would end.
        return "glTF" + std::string(reinterpret_cast<const char*>(header), sizeof header) + "JSON" +
               description;
    }
    void Write(const std::string& file, const std::string& text) {
        Engine::ReplaceFile(sources / file, text);
    }

    // Builds the pack and returns the files that were written.
    std::set<std::string> Build() {
        // Files are recognised as written by comparing their times before and after the build. The
        // pack folder must exist already, or the iterator throws.
        std::map<fs::path, fs::file_time_type> before;
        for (const auto& entry : fs::recursive_directory_iterator(pack)) {
            // Set the times back: a build may take less than the resolution of the file system's clock.
            fs::last_write_time(entry.path(), entry.last_write_time() - std::chrono::hours(1));
            // Read back instead of calculated, since the file system may round the time it's
            // given.
            before[entry.path()] = fs::last_write_time(entry.path());
        }
        Practice::BuildPack(sources, pack);
        std::set<std::string> written;
        for (const auto& entry : fs::recursive_directory_iterator(pack)) {
            const auto known = before.find(entry.path());
            // A file counts if it's new or its time has changed. What lies directly in Cache is
            // the packer's own bookkeeping and is left out.
            if (entry.is_regular_file() && entry.path().parent_path().filename() != "Cache" &&
                (known == before.end() || known->second != entry.last_write_time())) {
                // Only the name is kept, so a bundle that is written both to StreamingAssets and
                // to Application appears once.
                written.insert(entry.path().filename());
            }
        }
        return written;
    }
    // Returns the mistakes that the packer reports, or "none".
    std::string Mistakes(const std::string& version = "0.0.0") {
        // Only ContentError becomes text; another exception fails the test. The default version is
        // the one of a development build.
        try {
            Practice::BuildPack(sources, pack, version);
            return "none";
        } catch (const Practice::ContentError& error) {
            return error.what();
        }
    }
};

TEST_F(Pack, OnlyChangedFilesAreWritten) {
    // Build looks through this folder before the packer has had a chance to create it.
    fs::create_directories(pack);
    EXPECT_TRUE(Build().contains("tick.bundle"));
    EXPECT_EQ(Build(), std::set<std::string>());

    // UITwo includes the changed window, yet its bundle stays as it is: it refers to UIOne instead
    // of containing it.
    Write("Windows/UIOne.xml", "<object><button name='x'/></object>");
    EXPECT_EQ(Build(), (std::set<std::string>{"uione.bundle", "Version.txt"}));

    // This page is copied without a new Version.txt, as it's no part of the versioned content.
    Write("install.html", "<!DOCTYPE html>");
    EXPECT_EQ(Build(), std::set<std::string>{"install.html"});
    fs::remove(sources / "install.html");
    fs::remove(sources / "Sounds" / "tick.notes");
    // The outputs of removed sources have to go too. Build returns only what was written, so the
    // test looks for the files itself.
    Build();
    EXPECT_FALSE(fs::exists(pack / "install.html"));
    EXPECT_FALSE(fs::exists(pack / "StreamingAssets" / "tick.bundle"));
}

TEST_F(Pack, NothingIsDoneWithoutChanges) {
    // Tells whether a build did its work or found nothing to do: a stray file in Cache disappears
    // in the first case and stays in the second. One that was left over is simply written again by
    // the next call.
    const auto isDone = [&] {
        const fs::path unused = pack / "Cache" / "unused";  // a build removes it
        Engine::ReplaceFile(unused, "");
        Practice::BuildPack(sources, pack);
        return !fs::exists(unused);
    };
    EXPECT_TRUE(isDone());
    EXPECT_FALSE(isDone());

    const fs::path sound = sources / "Sounds" / "tick.notes";
    // The old date is put back after the change, so only the contents can reveal it.
    const auto date = fs::last_write_time(sound);
    Write("Sounds/tick.notes", "wood C6");
    fs::last_write_time(sound, date);
    EXPECT_TRUE(isDone()) << "contents are compared, not dates";

    const fs::path linked = folder.path / "Linked";
    fs::rename(sources / "Sounds", linked);
    fs::create_directory_symlink(linked, sources / "Sounds");
    // Takes up whatever the move itself causes, so that the next result depends on the edited file
    // alone.
    isDone();
    Write("Sounds/tick.notes", "wood C7");
    EXPECT_TRUE(isDone()) << "a folder may be a link";

    // The sources are unchanged here: a build must also notice that one of its outputs is gone,
    // and restore it.
    for (const char* const file :
         {"StreamingAssets/common.bundle", "Application/uione.bundle", "VersionCode.txt"}) {
        fs::remove(pack / file);
        EXPECT_TRUE(isDone()) << file;
        EXPECT_TRUE(fs::exists(pack / file)) << file;
    }
    // The last repair was complete, so nothing is left to do.
    EXPECT_FALSE(isDone());
}

TEST_F(Pack, PublishedVersionsOnlyRise) {
    // The folder of published versions, which has a VersionCode.txt of its own beside the one of
    // the pack.
    const fs::path server = pack / "Server" / "Release" / "Android";
    Practice::BuildPack(sources, pack, "1.9.9");
    // It sets the pack's own version back to 0.0.0 but must leave the published 1.9.9 alone,
    // because the next version is compared with that one.
    Practice::BuildPack(sources, pack);  // a development build: nothing is published
    EXPECT_EQ(Engine::ReadFile(pack / "VersionCode.txt"), "0.0.0\n");
    EXPECT_EQ(Engine::ReadFile(server / "VersionCode.txt"), "1.9.9\n");
    // An equal version is refused as well. Only the first 39 characters are compared, which is
    // exactly this text; what follows them is left open.
    EXPECT_EQ(Mistakes("1.9.9").substr(0, 39), "version 1.9.9 must be higher than 1.9.9");
    EXPECT_THROW(Practice::BuildPack(sources, pack, "1.10"), std::runtime_error) << "not a version";
    // The parts are compared as numbers: 10 is above 9, although "1.10.0" comes before "1.9.9" as
    // text.
    Practice::BuildPack(sources, pack, "1.10.0");
    EXPECT_EQ(Engine::ReadFile(server / "VersionCode.txt"), "1.10.0\n");
    EXPECT_TRUE(fs::exists(server / "1.10.0" / "StreamingAssets" / "StreamingAssets"));
    EXPECT_TRUE(fs::exists(pack / "Application" / "uione.bundle"));
    EXPECT_FALSE(fs::exists(pack / "Application" / "uitwo.bundle")) << "it isn't installed, but downloaded";
    // 1.11.0 is above 1.10.0, so the version itself is no reason to refuse this build.
    Write("Resources/GlobalProto.txt", R"({"buildType": "Release", "storeUrl": "http://store.example"})");
    EXPECT_NE(Mistakes("1.11.0").find("GlobalProto.txt:1: storeUrl: "), std::string::npos);
}

TEST_F(Pack, FinishedFilesReplaceDrawnOnes) {
    Engine::Bitmap red(6, 4);
    const std::string png = Engine::WritePng(red);
    // The fixture already draws a sprite coin for the same atlas, 16 wide, while this picture is 6
    // wide. The picture gem has no drawn counterpart and is simply added.
    Write("Pictures/common/coin.png", png);
    Write("Pictures/common/gem.png", png);
    Write("Pictures/sky.png", png);
    // No real sound follows: the first four letters are enough for the packer to accept the file.
    Write("Sounds/song.ogg", "OggS…");
    Write("Fonts/Letters.ttf", Engine::ReadFile(fonts / "3-NotoSansHebrew-Regular.ttf"));
    Practice::BuildPack(sources, pack);
    const auto open = [&](const std::string& name) {
        return Engine::Bundle::Load(pack / "StreamingAssets" / (name + ".bundle"));
    };
    // Kept in a variable for as long as the atlas, which is a plain pointer obtained from this
    // bundle.
    const auto common = open("common");
    const auto* atlas = common->Get<Engine::SpriteAtlas>("common");
    // An ASSERT, because the lines below dereference these pointers.
    ASSERT_TRUE(atlas && atlas->Get("coin") && atlas->Get("gem"));
    EXPECT_EQ(atlas->Get("coin")->area.width, 6) << "it replaces the drawn one";
    EXPECT_EQ(atlas->Get("coin")->border.left, 4) << "the border of the drawn one is kept";
    EXPECT_TRUE(open("sky")->Get<Engine::Texture>("sky"));
    // The name of the bundle is in lower case, but the asset inside keeps the spelling of its
    // source file.
    EXPECT_TRUE(open("letters")->Get<Engine::Font>("Letters"));
    EXPECT_TRUE(fs::exists(pack / "StreamingAssets" / "song.bundle"));
}

TEST_F(Pack, ModelsFitIntoWindowsAtAnyScale) {
    // A triangle of two centimetres on a bone that scales it by 100.
    Write("Models/hero.glb", Glb(R"({"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[0]}],
"nodes":[{"name":"bone","scale":[100,100,100],"mesh":0}],"skins":[{"joints":[0]}],
"meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],
"animations":[{"name":"idle"},{"name":"run"},{"name":"attack"}],
"accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"}],
"bufferViews":[{"buffer":0,"byteLength":36}],"buffers":[{"byteLength":36,
"uri":"data:application/octet-stream;base64,AAAAAAAAAAAAAAAACtcjPAAAAAAAAAAAAAAAAArXozwAAAAA"}]})"));
    Practice::BuildPack(sources, pack);
    // Unpacked into plain files instead of loaded, because the test looks at the text of the
    // description that belongs to the model.
    const auto files = Engine::UnpackBundle(Engine::ReadFile(pack / "StreamingAssets" / "hero.bundle"));
    const auto data = std::ranges::find(files, "hero_SkeletonData.xml", &Engine::BundleFile::name);
    ASSERT_NE(data, files.end());
    // Without the bone's scale the triangle would be only 0.02 high; with it, 0.02 × 100 = 2. The
    // whole text is printed on failure, as a search doesn't show which height was found instead.
    EXPECT_NE(data->content.find("height=\"3\""), std::string::npos) << data->content;
}

TEST_F(Pack, TheManifestListsAllDependencies) {
    Practice::BuildPack(sources, pack);
    const auto bundle = Engine::Bundle::Load(pack / "StreamingAssets" / "StreamingAssets");
    const auto* manifest = bundle->Get<Engine::BundleManifest>("AssetBundleManifest");
    ASSERT_NE(manifest, nullptr);
    // UITwo names only UIOne; the styles and the atlas are reached through it. So the list has to
    // follow the links to their end, and it doesn't contain the bundle itself.
    auto dependencies = manifest->GetAllDependencies("uitwo.bundle");
    // Sorted, so that the test doesn't depend on the order in which the links are followed.
    std::sort(dependencies.begin(), dependencies.end());
    EXPECT_EQ(dependencies, (std::vector<std::string>{"common.bundle", "styles.bundle", "uione.bundle"}));
}

TEST_F(Pack, FeaturesAddToSharedBundlesInTheirOwnFiles) {
    // The part between the dots names the feature: the file adds to the atlas common. Its sprite
    // uses the shared stencil coin, and the style below builds on the button of styles.xml, so
    // features may use what the shared files define.
    Write("Pictures/common.shop.xml", "<pictures><sprite name='gem' size='8'><coin/></sprite></pictures>");
    Write("Windows/styles.shop.xml",
          "<styles><style name='price' is='button' sprite='common/gem'/></styles>");
    Practice::BuildPack(sources, pack);
    const auto common = Engine::Bundle::Load(pack / "StreamingAssets" / "common.bundle");
    const auto styles = Engine::Bundle::Load(pack / "StreamingAssets" / "styles.bundle");
    const auto* atlas = common->Get<Engine::SpriteAtlas>("common");
    // Stops here if there is no atlas, since it's used right below.
    ASSERT_NE(atlas, nullptr);
    EXPECT_NE(atlas->Get("coin"), nullptr);
    EXPECT_NE(atlas->Get("gem"), nullptr);
    EXPECT_FALSE(fs::exists(pack / "StreamingAssets" / "styles.shop.bundle"));
}

TEST_F(Pack, MistakesAreReportedWithTheirFile) {
    const struct {
        const char *file, *text, *message;
    } cases[] = {
        {"Pictures/common.xml", "<pictures><sprite name='x' size='9'><coinn/></sprite></pictures>",
         "x: there is no stencil <coinn>"},
        {"Pictures/common.xml", "<pictures><sprite name='x' size='9'><coin tone='red'/></sprite></pictures>",
         "{tone.base}"},
        {"Pictures/common.xml", "<pictures><sprite name='x'><coin/></sprite></pictures>", "x: size takes"},
        {"Pictures/common.xml", "<pictures>", "common.xml:1: "},
        {"Pictures/common.shop.xml", "<pictures><sprite name='coin' size='8'><coin/></sprite></pictures>",
         "common.shop.xml: coin: the name is used already, in common.xml"},
        {"Windows/styles.shop.xml", "<styles><style name='button'/></styles>",
         "styles.shop.xml: there are two styles <button>"},
        {"Sounds/tick.notes", "\nviolin C5", "tick.notes:2: there is no instrument violin"},
        {"Sounds/tick.notes", "wood H5", "tick.notes:1: 'H5' isn't a note"},
        {"Sounds/tick.notes", "wood C5/-1", "tick.notes:1: '-1' isn't a number above 0"},
        {"Windows/UIOne.xml", "<object", "UIOne.xml:1: "},
    };
    for (const auto& [file, text, message] : cases) {
        // Remembers the good text, so that one case doesn't disturb the next. A file that the case
        // adds has none and is left as an empty <styles/>.
        const std::string good = fs::exists(sources / file) ? Engine::ReadFile(sources / file) : "<styles/>";
        Write(file, text);
        EXPECT_NE(Mistakes().find(message), std::string::npos) << text;
        Write(file, good);
    }
}

TEST_F(Pack, OneBuildReportsAllMistakesWithFileAndLine) {
    const struct {
        std::string file, text, message;
    } cases[] = {
        {"Tables/shop_drop_list.tsv", "Id\titem_id\tnum\n1\t9999999\tmany\n",
         "shop_drop_list.tsv:2: item_id: there is no item 9999999\n"},
        {"Tables/loot.tsv", "Id\tc_drop_list\n1\t5:x\n",
         "loot.tsv:2: c_drop_list: \"x\" isn't a whole number\n"},
        {"Tables/item_proto.tsv", "Id\tc_item_name\tc_res_name\n1\tsword\tblade\n1\t\n",
         "item_proto.tsv:2: c_item_name: there is no text sword\n"},
        {"", "", "item_proto.tsv:2: c_res_name: there is no sprite blade\n"},
        {"", "", "item_proto.tsv:3: the key is used already, in item_proto.tsv:2\n"},
        {"Tables/role_model.tsv", "Id\tmodel\n1_1\t7\n",
         "role_model.tsv:2: model: there is no role_model_res 7\n"},
        {"Tables/role_model_res.tsv", "Id\tc_model\tc_card\n1\thero\tcard\n",
         "role_model_res.tsv:2: c_model: there is no model, window, effect, sound or scene hero\n"},
        {"", "", "role_model_res.tsv:2: c_card: there is no texture card\n"},
        {"Tables/role_proto.tsv", "Id\tskills\n", "role_proto.tsv:1: the table has no column \"skills\"\n"},
        {"Tables/heroes.tsv", "Id\n", "heroes.tsv: the game has no table of this name\n"},
        {"Pictures/a.xml", "<pictures><sprite name='x' size='9'><coin x='two'/></sprite></pictures>",
         "a.xml: x: <coin>: x takes a number, not 'two'\n"},
        {"Pictures/b.jpg", "", "b.jpg: pictures must be .png files"},
        {"Sounds/a.mp3", "", "a.mp3: sounds must be .ogg, .wav or .notes files\n"},
        {"Sounds/b.ogg", "RIFF", "b.ogg: this isn't a valid .ogg file\n"},
        {"Sounds/c.notes", "wood H5", "c.notes:1: 'H5' isn't a note\n"},
        {"Fonts/a.woff", "", "a.woff: fonts must be .ttf, .otf or .ttc files\n"},
        {"Effects/a.xml", "<effects><effect name='x'><star of='y'/></effect></effects>",
         "a.xml: x: there is no outline 'y'\n"},
        {"Lands/a.xml", "<land box='0 0 9 9'><rom/></land>", "a.xml: a land has no <rom>"},
        {"Models/a.glb", Glb(R"({"skins": [{}], "animations": [{"name": "Run"}]})"),
         "a.glb: these clips are missing: idle run attack; the file has Run\n"},
    };
    // Everything is written before the only build, so a packer that stopped at its first mistake
    // would fail nearly all of the checks below.
    for (const auto& [file, text, message] : cases) {
        if (!file.empty()) Write(file, text);
    }
    // The added line break lets the last mistake match too, as most of the expected messages end
    // with one to show that they're complete.
    const std::string all = Mistakes() + "\n";
    for (const auto& mistake : cases) {
        EXPECT_NE(all.find(mistake.message), std::string::npos) << mistake.message << "in\n" << all;
    }
    // The pack starts empty here, so the folder would exist if the build had written any bundle.
    EXPECT_FALSE(fs::exists(pack / "StreamingAssets")) << "nothing is written if there are mistakes";
}

TEST_F(Pack, BrokenFilesAreNotReportedAsMissing) {
    // The row refers to hero, card and coin. All three exist but are broken, so each must be
    // reported for what is wrong with its file, and not as missing from this row.
    Write("Tables/role_model_res.tsv", "Id\tc_model\tc_card\tc_role_icon\tsize\n1\thero\tcard\tcoin\t2\n");
    Write("Tables/role_model.tsv", "Id\tmodel\n1_1\t1\n");
    Write("Models/hero.glb", "glTF");
    Write("Pictures/card.png", "GIF");
    Write("Pictures/common.xml", "<pictures><sprite name='coin' size='x'><coin/></sprite></pictures>");
    // Must exist before the build, which logs this line while it reads the picture.
    const ExpectedLog expected("The picture 'card' isn't a PNG file");
    std::string all = Mistakes() + "\n";
    // Removes the temporary path wherever it occurs, with the slash after it, so that the rest can
    // be compared exactly. Each round takes one occurrence away, so the loop ends.
    for (std::size_t at; (at = all.find(sources.string() + "/")) != all.npos;)
        all.erase(at, sources.string().size() + 1);
    // The whole text is compared, so an extra report about a missing model, texture or sprite
    // would fail the test.
    EXPECT_EQ(all,
              "Tables/role_model_res.tsv:1: the table has no column \"size\"\n"
              "Models/hero.glb: this isn't a binary glTF file (.glb)\n"
              "Pictures/card.png: this isn't a valid PNG file\n"
              "Pictures/common.xml: coin: size takes WIDTHxHEIGHT or one number\n");
    Write("Pictures/common.xml", "<pictures>\n<sprite></pictures>");
    EXPECT_EQ(Mistakes(), (sources / "Pictures/common.xml").string() + ":2: Start-end tags mismatch");
}

// Chains end, heroes have models, and skills define what happens in their frames.
TEST_F(Pack, ChainsEndAndHeroesAreComplete) {
    // In equip_star, 2 and 3 lead to each other and are both reported; 1 and 4 merely lead into
    // that circle and aren't. In role_model, 70_1 belongs to hero 70: comparing without the
    // underscore would also take it for a row of hero 7. Skill 5 has the frames 8 and 9, but only
    // 5_8 is defined. The item table starts with a byte order mark and has Windows line ends,
    // which must not spoil its column name or keys.
    const struct {
        std::string table, text, message;
    } cases[] = {
        {"equip_star", "Id\tnext_id\n1\t2\n2\t3\n3\t2\n4\t1\n",
         "equip_star.tsv:3: next_id: the chain never ends: 3 leads back to this row\n"},
        {"item_proto", "\xEF\xBB\xBFId\r\n1\r\n2\r\n3\r\n4\r\n", ""},
        {"role_proto", "Id\n7\n70\n", "role_proto.tsv:2: role_model has no row for this hero, 7_…\n"},
        {"role_model", "Id\n70_1\n", ""},
        {"skill_cast_proto", "Id\tkey_frame\n5\t8, 9\n",
         "skill_cast_proto.tsv:2: key_frame: there is no skill_frame_proto 5_9\n"},
        {"skill_frame_proto", "Id\n5_8\n", ""},
    };
    for (const auto& [table, text, message] : cases) Write("Tables/" + table + ".tsv", text);
    const std::string all = Mistakes() + "\n";
    // An empty message is found in any text, so rows that only supply data pass.
    for (const auto& mistake : cases)
        EXPECT_NE(all.find(mistake.message), std::string::npos) << mistake.message << "in\n" << all;
    // Two for the circle, one for hero 7 without a model, two for the skills and one for the frame
    // 5_9.
    EXPECT_EQ(std::ranges::count(all, '\n'), 6) << all;  // both rows of the cycle; both heroes lack skills
}

TEST_F(Pack, ContradictionsBetweenRowsAreReportedOnce) {
    Write("Models/hero.glb",
          Glb(R"({"asset": {"version": "2.0"}, "scenes": [{}], "animations": [{"name": "attack"}]})"));
    // The main levels should run from 1 to 6 but are 1, 2, 4, 5 and 7. So 4 has no predecessor, 5
    // has no successor, and 7 lies beyond the end. Hero 7 gets the skills 1, 2 and 3 from
    // role_skill_up and 4 from its class; 2 and 3 share the misspelt clip atack, and 4 wants jump,
    // which the model hasn't got either.
    const std::pair<std::string, std::string> tables[] = {
        {"const_params", "Id\tvalues\nLEVEL_MAIN_START_LEVEL\t1\nLEVEL_MAIN_END_LEVEL\t6\n"},
        {"base_level_proto",
         "Id\tc_map_id\tenter_conditions\n1\t1\t1:1\n2\t1\t2:2\n4\t1\t2:3\n5\t1\t2:6\n7\t1\n99998\t1\n"},
        {"boss_level_proto", "Id\tenter_conditions\n1\t2:6\n2\t2:7\n"},
        {"map_info", "Id\tlevel_limit\n1\t1, 4\n"},
        {"role_proto", "Id\trole_class\n7\t1\n"},
        {"role_model", "Id\tmodel\n7_1\t1\n"},
        {"role_model_res", "Id\tc_model\n1\thero\n"},
        {"role_skill_up", "Id\tskill_up\n7_20\t1, 2, 3\n"},
        {"class_levelup", "Id\tskill_id\n1\t4\n"},
        {"skill_proto", "Id\tcast_id\n1\t1\n2\t2\n3\t2\n4\t3\n5\t4\n"},
        {"skill_cast_proto", "Id\taction_name\n1\tattack\n2\tatack\n3\tjump\n4\tused by nobody\n"},
        {"anim_event_proto", "Id\n1-attack-5\n1-atack-5\n2-attack-5\n"},
        {"language_proto", "Id\tc_chinese\tc_english\nCONFIRM\t好\n"},
        {"server_code_language", "Id\tc_english\n0\tFine\n"},
        {"language_script_proto", "Id\tc_chinese\tc_english\na\t\tA\nb\t乙\tB\nc\n"},
    };
    for (const auto& [table, text] : tables) Write("Tables/" + table + ".tsv", text);
    // Texts also come from this resource, so it's checked for both languages like the tables.
    Write("Resources/LanguageProto.txt", R"({"Id": "hello", "c_chinese": "你好"})");
    std::string all = Mistakes() + "\n";
    for (std::size_t at; (at = all.find(sources.string() + "/")) != all.npos;)
        all.erase(at, sources.string().size() + 1);
    // The exact text shows the silent cases too. Level 4 waits for the missing level 3, which
    // isn't reported a second time; level 99998 doesn't count as a main level; cast 4 belongs to
    // no hero's skill; and the script row c is empty in both languages, so nothing is left to
    // translate. The skills 2 and 3 share one message because they share one cast.
    EXPECT_EQ(
        all,
        "Tables/base_level_proto.tsv:4: no level leads to this one: level 3 is missing\n"
        "Tables/base_level_proto.tsv:6: no level leads to this one: LEVEL_MAIN_END_LEVEL in const_params is "
        "6\n"
        "Tables/base_level_proto.tsv:5: level 6 is missing after this one: LEVEL_MAIN_END_LEVEL in "
        "const_params is 6\n"
        "Tables/map_info.tsv:2: level_limit: the first and the last level of this chapter are 1, 5\n"
        "Tables/base_level_proto.tsv:3: enter_conditions: this level never opens: it waits for itself\n"
        "Tables/base_level_proto.tsv:5: enter_conditions: this level never opens: it waits for level 6, "
        "which comes later\n"
        "Tables/boss_level_proto.tsv:3: enter_conditions: this level never opens: it waits for level 7, "
        "but the main levels end at 6\n"
        "Tables/skill_cast_proto.tsv:3: action_name: no model that uses skill 2, 3 has the clip atack: "
        "hero\n"
        "Tables/skill_cast_proto.tsv:4: action_name: no model that uses skill 4 has the clip jump: hero\n"
        "Tables/anim_event_proto.tsv:3: no model has the clip atack\n"
        "Tables/anim_event_proto.tsv:4: neither role_model_res nor monster_model_proto has a row 2\n"
        "Tables/language_script_proto.tsv:2: c_chinese: this text is missing in Chinese\n"
        "Tables/server_code_language.tsv:2: c_chinese: this text is missing in Chinese\n"
        "Tables/language_proto.tsv:2: c_english: this text is missing in English\n"
        "Resources/LanguageProto.txt:1: c_english: this text is missing in English\n");
}

TEST_F(Pack, MisspeltFoldersAreReported) {
    // This name resembles none of the packer's folders, so it's ignored. The exact comparison
    // below would show a message about it.
    Write("Drafts/notes.txt", "");
    Write("sound/tock.notes", "wood C5");
    EXPECT_EQ(Mistakes(), (sources / "sound").string() +
                              ": the packer reads no folder of this name; rename it to Sounds");
    fs::remove_all(sources / "sound");
    const std::string png = Engine::WritePng(Engine::Bitmap(6, 4));
    Write("Pictures/comon/coin.png", png);
    Write("Pictures/commons/coin.png", png);
    // Both new folders resemble common, but this window uses commons, so only comon can be a slip.
    Write("Windows/UIThree.xml", "<object><image sprite='commons/coin'/></object>");
    EXPECT_EQ(Mistakes(), (sources / "Pictures/comon").string() +
                              ": nothing uses an atlas of this name; rename the folder to common");
}

TEST_F(Pack, UnusedItemsDoNotFailTheBuild) {
    // Without a shop these items aren't worth a remark, although nothing gives them to players.
    Write("Tables/item_proto.tsv", "Id\ttype\n1\t5\n2\t5\n3\t2\n");
    EXPECT_EQ(Practice::BuildPack(sources, pack), "") << "nothing is sold yet";
    Write("Tables/shop_drop_list.tsv", "Id\titem_id\tmoney_type_price\n1\t2\t1:5\n");
    const std::string file = (sources / "Tables/item_proto.tsv").string();
    // The second build finds nothing to do but must return the same remarks, or they would vanish
    // after being shown once.
    for (const char* const build : {"first", "unchanged"}) {
        EXPECT_EQ(Practice::BuildPack(sources, pack),
                  file + ":2: nothing gives players this item\n" + file +
                      ":3: there is nothing that players can pay with this currency\n" + file +
                      ":4: nothing gives players this item\n")
            << build;
    }
}

// The practice world must be free of mistakes and remarks.
TEST(PracticeWorld, HasNoContradictionsBetweenRows) {
    const fs::path sources = Practice::ContentFolder();
    Practice::Mistakes mistakes;
    // Reading and checking collect their findings in the same object, so the checks below cover
    // both steps. The sources are only read, and no pack is built.
    const Practice::Tables tables = Practice::ReadTables(sources / "Tables", mistakes);
    Practice::CheckConsistency(sources, tables, {}, mistakes);
    EXPECT_NO_THROW(mistakes.ThrowAny());
    // Remarks are asked for separately, since they don't make a build fail and ThrowAny passes
    // over them.
    EXPECT_EQ(mistakes.Remarks(), "");
}

}  // namespace
