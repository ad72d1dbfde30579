/*
 * Packs small bundles in memory or on disk and checks which assets come out of them, how requests
 * finish and what is left after unloading. An asset is found by its path without the extension,
 * and by its type where two share a name. Destroying a bundle destroys its assets, and what
 * pointed to them then gives null. The last fixture covers atlases that are asked for when an
 * image first needs a sprite: subscribers get a name and a function for delivering the atlas
 * later.
 */
#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Assets/TextAsset.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Engine/Ui/Image.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Engine;

namespace {

std::string Png(int width, int height) { return WritePng(Bitmap(width, height)); }

// The pictures lie in a folder named like the atlas, and each file is named like its sprite. A
// border of "4" counts for all four sides, as a later test checks.
std::vector<BundleFile> Atlas(const std::string& tag) {
    return {
        {tag + ".xml", R"(<atlas><sprite name="star" border="4"/><sprite name="a b" pivot="0, 1"/></atlas>)"},
        {tag + "/star.png", Png(20, 30)},
        {tag + "/a b.png", Png(5, 5)}};
}

class Bundles : public testing::Test {
protected:
    Application app{{.time = Clock::Mode::Stepped}};
    TemporaryFolder folder;
    std::filesystem::path file = folder.path / "uitest.bundle";
};

TEST_F(Bundles, ContainAssetsOfAllKinds) {
    // The ref is resolved within the same bundle. level1.bytes begins with a zero byte, so its
    // length is given explicitly; a plain literal would end there.
    WriteBundle(file, {{"UITest.xml", "<object><asset ref='Texts' name='Texts'/></object>"},
                       {"Texts.json", "{}"},
                       {"File/FileData/level1.bytes", std::string("\0\1", 2)},
                       {"UITest.png", Png(3, 4)},
                       {"AssetBundleManifest.xml", R"(<manifest>
                            <bundle name="a"> <needs name="b"/> </bundle>
                            <bundle name="b"> <needs name="c"/> <needs name="a"/> </bundle>
                       </manifest>)"}});
    const auto bundle = Bundle::Load(file);
    ASSERT_NE(bundle, nullptr);
    EXPECT_FALSE(bundle->HoldsScenes());
    EXPECT_EQ(bundle->Get<TextAsset>("Texts")->Text(), "{}");
    EXPECT_EQ(bundle->Get<TextAsset>("File/FileData/level1")->Text().size(), 2u);
    EXPECT_EQ(bundle->Get("texts"), nullptr);
    // Two assets with the same name.
    EXPECT_EQ(bundle->Get<Texture>("UITest")->Height(), 4);
    const auto* const window = bundle->Get<SceneObject>("UITest");
    EXPECT_EQ(bundle->Get("UITest"), window);
    EXPECT_EQ(window->Get<ReferenceCollector>()->Get<TextAsset>("Texts"), bundle->Get("Texts"));
    EXPECT_EQ(bundle->GetAll().size(), 5u);
    EXPECT_EQ(Bundle::Find<TextAsset>("Texts"), bundle->Get("Texts"));

    const auto& manifest = *bundle->Get<BundleManifest>("AssetBundleManifest");
    // Dependencies are followed through other bundles: a needs b, and b needs c and a. The circle
    // has to end, and a bundle isn't listed among its own dependencies, so a gets b and c.
    EXPECT_EQ(manifest.GetAllDependencies("a"), (std::vector<std::string>{"b", "c"}));
    EXPECT_EQ(manifest.GetAllDependencies("b"), (std::vector<std::string>{"c", "a"}));
    EXPECT_TRUE(manifest.GetAllDependencies("x").empty());
}

TEST_F(Bundles, MaterialsSetPropertiesOfTheirShader) {
    // A material without its shader isn't created, whereas an unknown property is logged and the
    // rest of the material is kept.
    const ExpectedLog unknown("there is no shader 'Sun'"), property("the shader has no property '_Moon'");
    const auto bundle = Bundle::FromBytes(
        "looks",
        PackBundle({{"Glow.shader", "shader test/Glow\nuniform float _Power = 1;\nuniform vec4 _Place;\n"},
                    {"bright.xml", R"(<material shader="Glow" _Power="2.5" _Place="1, 2, 3, 4" _Moon="1"/>)"},
                    {"none.xml", R"(<material shader="Sun"/>)"}}));
    // The material names the shader by its file, Glow, while Shader::Find takes the name declared
    // inside, test/Glow.
    const auto* const material = bundle->Get<Material>("bright");
    EXPECT_EQ(material->GetShader(), Shader::Find("test/Glow"));
    EXPECT_EQ(material->Get<float>("_Power"), 2.5f);
    EXPECT_EQ(material->Get<Color>("_Place"), (Color{1, 2, 3, 4}));
    EXPECT_EQ(bundle->Get("none"), nullptr);
}

TEST_F(Bundles, LoadAsynchronously) {
    WriteBundle(file, {{"a.txt", "one"}, {"b.txt", "two"}});
    const auto request = Bundle::LoadAsync(file);
    EXPECT_FALSE(request->IsDone());
    app.Step();
    ASSERT_TRUE(request->IsDone());
    auto bundle = request->Take();
    // Requests to a loaded bundle are done at once, without a step, and an unknown name gives
    // null.
    const auto one = bundle->GetAsync("a"), all = bundle->GetAllAsync(), none = bundle->GetAsync("c");
    EXPECT_TRUE(one->IsDone() && all->IsDone() && none->IsDone());
    EXPECT_EQ(one->Result(), bundle->Get("a"));
    EXPECT_EQ(all->Results().size(), 2u);
    EXPECT_EQ(none->Result(), nullptr);

    // Not looked at before the bundle goes. It must still finish, with null, or whoever waits for
    // it would wait for ever.
    const auto late = bundle->GetAsync("a");
    bundle.reset();
    EXPECT_EQ(one->Result(), nullptr);
    app.Step();
    EXPECT_TRUE(late->IsDone());
    EXPECT_EQ(late->Result(), nullptr);

    const ExpectedLog expected("can't be loaded");
    const auto missing = Bundle::LoadAsync(folder.path / "none.bundle");
    app.Step();
    EXPECT_TRUE(missing->IsDone());
    EXPECT_EQ(missing->Take(), nullptr);
}

TEST_F(Bundles, DamagedOnesAreRefused) {
    const std::string zip = PackBundle({{"a.txt", std::string(1000, 'x')}, {"b.png", Png(9, 9)}});
    EXPECT_EQ(zip, PackBundle({{"a.txt", std::string(1000, 'x')}, {"b.png", Png(9, 9)}}));
    // In otherByte, the flipped bit is 40 bytes after the start of the name, past its 5 letters,
    // so it damages the picture's data. hugeClaim says that the 1000 bytes of a.txt unpack to
    // 0x2FFFFFFF, about 768 MB, a size that must not be taken at its word.
    std::string otherByte = zip, hugeClaim = zip;
    otherByte[zip.find("b.png") + 40] ^= 1;
    // The uncompressed size in both headers of the first file.
    for (const std::size_t size : {std::size_t{22}, zip.find("PK\1\2") + 24})
        hugeClaim.replace(size, 4, "\xff\xff\xff\x2f");
    // Nothing, the beginning of a signature, a cut within the end record, which takes up the last
    // 22 bytes, and a cut in the middle come first.
    for (const std::string& bytes : {std::string(), std::string("PK"), zip.substr(0, zip.size() - 10),
                                     zip.substr(0, zip.size() / 2), otherByte, hugeClaim}) {
        const ExpectedLog expected("The bundle cut can't be loaded: ");
        EXPECT_EQ(Bundle::FromBytes("cut", bytes), nullptr);
    }
    const ExpectedLog expected("none.bundle can't be loaded: ");
    EXPECT_EQ(Bundle::Load(folder.path / "none.bundle"), nullptr);
}

TEST_F(Bundles, UnloadingDestroysAllAssets) {
    auto bundle = Bundle::FromBytes("common", PackBundle(Atlas("common")));
    const Handle<SpriteAtlas> atlas = bundle->Get<SpriteAtlas>("common");
    // Three files make one asset, as the pictures become sprites of the atlas.
    EXPECT_EQ(bundle->GetAll().size(), 1u);
    EXPECT_EQ(atlas->Get("star")->border, (Sprite::Border{4, 4, 4, 4}));
    EXPECT_EQ(atlas->Get("a b")->pivot, (Vector2{0, 1}));
    auto& image = SceneObject::Create("image", nullptr, true).Add<Image>();
    image.SetSprite(atlas->Get("star"));
    EXPECT_NE(image.MainTexture(), nullptr);
    bundle.reset();
    EXPECT_FALSE(atlas);
    EXPECT_EQ(image.GetSprite(), nullptr);
    EXPECT_EQ(image.MainTexture(), nullptr);
    app.Step();
}

// Atlases are requested when a sprite of theirs is first needed.
class LateAtlases : public Bundles {
protected:
    // Static because the subscribers are plain functions without a fixture to refer to. The lists
    // thus outlast a test, and the constructor clears them.
    static inline std::vector<std::string> asked;
    static inline std::vector<SpriteAtlases::Deliver> waiting;
    static void Answer(const std::string& tag, const SpriteAtlases::Deliver& deliver) {
        asked.push_back(tag);
        waiting.push_back(deliver);
    }
    static void AnswerToo(const std::string& tag, const SpriteAtlases::Deliver&) {
        asked.push_back(tag + " too");
    }

    std::unique_ptr<Bundle> window = Bundle::FromBytes("window", PackBundle({{"UITest.xml", R"(<object>
            <image sprite="late/star"/> <image sprite="late/a b"/> <image sprite="late/none"/>
        </object>)"}}));
    std::unique_ptr<Bundle> items = Bundle::FromBytes("late", PackBundle(Atlas("late")));
    std::unique_ptr<Bundle> other = Bundle::FromBytes("other", PackBundle(Atlas("other")));

    LateAtlases() {
        asked.clear();
        waiting.clear();
        SpriteAtlases::Subscribe(Answer);
        SpriteAtlases::Subscribe(AnswerToo);
        // Subscribing the same function twice counts once: the test below finds a single "late" in
        // the list.
        SpriteAtlases::Subscribe(Answer);
    }
    // The subscriptions aren't tied to the fixture, so they would go on into the next test.
    ~LateAtlases() override {
        SpriteAtlases::Unsubscribe(Answer);
        SpriteAtlases::Unsubscribe(AnswerToo);
    }
};

TEST_F(LateAtlases, AreRequestedOnceForAllTheirSprites) {
    const SceneObject& opened = Instantiate(*window->Get<SceneObject>("UITest"));
    const auto images = opened.GetAll<Image>();
    EXPECT_TRUE(asked.empty());
    for (int i = 0; i < 3; ++i) {
        for (const Image* image : images) EXPECT_EQ(image->GetSprite(), nullptr);
    }
    EXPECT_EQ(asked, (std::vector<std::string>{"late", "late too"}));

    // Null and an atlas of another name are turned down, yet the request stays open. The same
    // function can deliver the right atlas later, without the subscribers being asked again.
    waiting[0](nullptr);
    waiting[0](other->Get<SpriteAtlas>("other"));
    EXPECT_EQ(images[0]->GetSprite(), nullptr);
    EXPECT_EQ(asked.size(), 2u);
    auto* const atlas = items->Get<SpriteAtlas>("late");
    waiting[0](atlas);
    EXPECT_EQ(images[0]->GetSprite(), atlas->Get("star"));
    EXPECT_EQ(images[1]->GetSprite(), atlas->Get("a b"));
    const ExpectedLog expected("The atlas 'late' has no sprite 'none'");
    EXPECT_EQ(images[2]->GetSprite(), nullptr);
    EXPECT_EQ(images[2]->GetSprite(), nullptr);
    // The missing sprite is read twice but reported once.
    EXPECT_EQ(expected.Count(), 1);

    // An unloaded atlas is requested again, and a new subscription repeats open requests.
    items.reset();
    // Both subscribers are asked, so 2 requests become 4, and then 6 after the new subscription,
    // though Answer was already subscribed.
    EXPECT_EQ(images[0]->GetSprite(), nullptr);
    EXPECT_EQ(asked.size(), 4u);
    SpriteAtlases::Subscribe(Answer);
    EXPECT_EQ(images[0]->GetSprite(), nullptr);
    EXPECT_EQ(asked.size(), 6u);
}

}  // namespace
