/*
 * Checks how bundles are loaded, counted and released, from the order of dependencies up to the
 * windows, atlases, images and shaders that use them. Loading a bundle adds a reference to it and
 * to its dependencies, and unloading takes them back, so many tests end by comparing DebugString
 * with the text saved in SetUp. Asynchronous loads are coroutines started with Forget and then
 * driven by stepping the client or application. Objects they refer to must outlive them or be held
 * by handles.
 */
#include <gtest/gtest.h>

#include <thread>

#include "Engine/Assets/BundleFile.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Render/Material.h"
#include "Engine/Ui/Image.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/ShaderManager.h"
#include "Model/Core/Game.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/BundleLoaders.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Model;

namespace {

TEST(Dependencies, AreLoadedFirst) {
    Engine::BundleManifest manifest;
    // "a" lists b before c, but b itself needs c, which gives c, b, a. For "x", both d1 and d2
    // need b, yet b appears once and before them. p and q need each other, so no order exists and
    // sorting throws.
    manifest.needs = {{"a", {"b", "c"}}, {"b", {"c"}}, {"x", {"c", "d1", "d2"}}, {"d1", {"b"}}, {"d2", {"b"}},
                      {"p", {"q"}},      {"q", {"p"}}};
    const auto sorted = [&](const std::string& name) {
        return AssetBundleHelper::GetSortedDependencies(&manifest, name);
    };
    EXPECT_EQ(sorted("a"), (std::vector<std::string>{"c", "b", "a"}));
    EXPECT_EQ(sorted("x"), (std::vector<std::string>{"c", "b", "d1", "d2", "x"}));
    EXPECT_EQ(sorted("unknown"), std::vector<std::string>{"unknown"});
    EXPECT_THROW(sorted("p"), std::runtime_error);
}

// Test bundles: "top" needs "middle" and "base", "middle" needs "base".
class Resources : public testing::Test {
protected:
    // Declared before the client, whose options take its path. Members are destroyed in reverse,
    // so the client goes before the folder does.
    TemporaryFolder data;
    Client client{{.data = data.path}};
    ResourcesComponent* resources = nullptr;
    // The counts before a test loads anything. A test that has released everything must get
    // exactly this text again.
    std::string before;

    void SetUp() override {
        client.Start();
        for (const char* name : {"top", "middle", "base", "other"}) Write(name, "1");
        auto& manifest = *ResourcesComponent::AssetBundleManifestObject;
        // Manifest names carry the .bundle suffix, which LoadBundle is called without. "base" and
        // "other" get no entry here and load without dependencies.
        manifest.needs["top.bundle"] = {"middle.bundle", "base.bundle"};
        manifest.needs["middle.bundle"] = {"base.bundle"};
        resources = &ResourcesComponent::Instance();
        before = resources->DebugString();
    }
    // The single asset is named after its bundle, which lets the tests ask for it by the bundle
    // name alone. The text only becomes the name attribute of the object.
    void Write(const std::string& name, const std::string& text) {
        Engine::WriteBundle(data.path / "Content" / (name + ".bundle"),
                            {{name + ".xml", "<object name=\"" + text + "\"/>"}});
    }
    // Returns the test bundles with their reference counts.
    std::string Held() const {
        std::string held;
        std::istringstream lines(resources->DebugString());
        for (std::string line; std::getline(lines, line);) {
            for (const char* name : {"top", "middle", "base", "other"}) {
                // The dot makes the whole bundle name match, not just a prefix. The count is what
                // follows the last colon, so a line starting with "top." and ending in ":2" adds
                // "top:2 ".
                if (line.starts_with(std::string(name) + "."))
                    held += name + line.substr(line.rfind(':')) + " ";
            }
        }
        return held;
    }
};

TEST_F(Resources, BundlesAreReferenceCounted) {
    resources->LoadBundle("Top");
    resources->LoadBundle("top");
    resources->LoadBundle("middle");
    // Each load of top adds one to top, middle and base; base gets one, not two, although both
    // others need it. Two loads of top and one of middle make 3, 3 and 2.
    EXPECT_EQ(Held(), "base:3 middle:3 top:2 ");
    resources->UnloadBundle("TOP");
    EXPECT_EQ(Held(), "base:2 middle:2 top:1 ");
    const Engine::Handle<Engine::SceneObject> asset = resources->GetAsset<Engine::SceneObject>("top");
    EXPECT_TRUE(asset);
    EXPECT_EQ(resources->GetAsset("top", "missing"), nullptr);
    resources->UnloadBundle("top");
    // The last reference to top is gone, so its asset is destroyed and the handle turns empty,
    // even though middle is still loaded.
    EXPECT_FALSE(asset);
    resources->UnloadBundle("middle");
    EXPECT_EQ(resources->DebugString(), before);
    // Unloading more often than loading is an error and isn't ignored, as it would otherwise upset
    // the counts.
    EXPECT_THROW(resources->UnloadBundle("top"), std::logic_error);
    EXPECT_THROW(resources->GetAsset("top"), std::logic_error);
}

TEST_F(Resources, FailedLoadsChangeNoCounts) {
    // Only the last bundle in the loading order is missing. Its dependencies can still be loaded,
    // so a failure has to give back the references already taken on them.
    std::filesystem::remove(data.path / "Content" / "top.bundle");
    const ExpectedLog expected("top.bundle");
    EXPECT_THROW(resources->LoadBundle("top"), std::runtime_error);
    bool failed = false;
    // The flag is passed as a parameter because the coroutine keeps its own copy of parameters. A
    // capture would live in this temporary lambda, which is gone at the end of the statement while
    // the load still runs.
    [](bool* failed) -> Engine::Task<> {
        try {
            auto load = ResourcesComponent::Instance().LoadBundleAsync("top");
            co_await load;
        } catch (const std::runtime_error&) {
            *failed = true;
        }
    }(&failed)
                            .Forget();
    EXPECT_TRUE(client.Until([&] { return failed; }));
    EXPECT_EQ(resources->DebugString(), before);
    // Downloaded tables may have invalid names.
    EXPECT_THROW(resources->LoadBundle("../top"), std::invalid_argument);
    // An invalid name throws from the call itself, without the task being awaited.
    EXPECT_THROW(resources->LoadOneBundleAsync("../top"), std::invalid_argument);
    client.Step(2);
}

TEST_F(Resources, LoadsOfOneBundleAreJoined) {
    std::string order;
    const auto load = [](std::string* order, std::string name) -> Engine::Task<> {
        auto wait = ResourcesComponent::Instance().LoadBundleAsync("top");
        co_await wait;
        *order += name;
        // The first one may unload it immediately.
        ResourcesComponent::Instance().UnloadBundle("top");
    };
    load(&order, "a").Forget();
    load(&order, "b").Forget();
    resources->LoadBundle("top");  // synchronously, in the meantime
    // The synchronous load finishes the bundle but doesn't resume the waiting coroutines. They
    // continue during the steps below.
    EXPECT_EQ(order, "");
    EXPECT_TRUE(client.Until([&] { return order.size() == 2; }));
    // Three loads and two unloads leave the reference of the synchronous call.
    EXPECT_EQ(Held(), "base:1 middle:1 top:1 ");
    resources->UnloadBundle("top");
    EXPECT_EQ(resources->DebugString(), before);
}

// In real time, bundles needn't wait for the next frame.
TEST(ResourcesInRealTime, SmallBundlesAreLoadedInTheSameFrame) {
    TemporaryFolder data;
    Engine::Application app({.time = Engine::Clock::Mode::Real, .dataFolder = data.path});
    auto& resources = Model::Game::Scene().AddComponent<ResourcesComponent>();
    static constexpr const char* names[] = {"a.bundle", "b.bundle", "c.bundle", "d.bundle"};
    for (const char* name : names)
        Engine::WriteBundle(data.path / "Content" / name, {{"x.xml", "<object/>"}});
    // The loads follow one another, so waiting a frame for each would take about four frames. The
    // limit of two below tells the difference. The array is static so that the lambda can use it
    // without a capture.
    const auto load = []() -> Engine::Task<> {
        for (const char* name : names)
            co_await ResourcesComponent::Instance().LoadOneBundleAsync(name, Preload::All);
    };
    int fewest = 100;
    // The best attempt counts: the loop ends once one needs at most two frames, and UnloadAll
    // makes the next attempt load everything again.
    for (int attempt = 0; attempt < 30 && fewest > 2; ++attempt) {  // a busy machine may need more frames
        load().Forget();
        int frames = 0;
        // "d" is loaded last, so the other three are there too when this ends.
        for (; !resources.IsLoadedBundle("d"); ++frames) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the rest of the frame
            app.Step();
            resources.Update();
        }
        fewest = std::min(fewest, frames);
        resources.UnloadAll();
    }
    EXPECT_LE(fewest, 2);
    Model::Game::Close();
}

TEST_F(Resources, LoadedBundlesKeepTheirDependenciesAfterAnUpdate) {
    resources->LoadBundle("top");
    // The manifest changes while top is loaded. The second load and both unloads must use the
    // dependencies of the first load, or middle and base would keep references nobody returns.
    // Once top has been released completely, the next load follows the new list.
    ResourcesComponent::AssetBundleManifestObject->needs["top.bundle"] = {"other.bundle"};
    resources->LoadBundle("top");
    EXPECT_EQ(Held(), "base:2 middle:2 top:2 ");
    resources->UnloadBundle("top");
    resources->UnloadBundle("top");
    resources->LoadBundle("top");
    EXPECT_EQ(Held(), "other:1 top:1 ");
    resources->UnloadBundle("top");
}

TEST_F(Resources, AreReleasedWithTheirWindow) {
    auto& window = ::Hotfix::ComponentFactory::Create<::Hotfix::UIAssetComponent>();
    EXPECT_NE(window.GetPrefabInstance("top", nullptr), nullptr);
    EXPECT_NE(window.GetPrefab("top"), nullptr);
    int loaded = 0;
    const auto load = [](::Hotfix::UIAssetComponent* window, int* loaded) -> Engine::Task<> {
        auto wait = window->GetPrefabAsync("other");
        if (co_await wait) ++*loaded;
    };
    load(&window, &loaded).Forget();
    load(&window, &loaded).Forget();
    EXPECT_TRUE(client.Until([&] { return loaded == 2; }));
    // The window holds one reference for each bundle, however often it asks: top was requested
    // twice in turn, and other twice at the same time.
    EXPECT_EQ(Held(), "base:1 middle:1 other:1 top:1 ");
    {
        const ExpectedLog expected("Prefab:missing load failed!"), cause("missing.bundle");
        // The failure is remembered, so the second request returns null without trying, and
        // logging, again.
        for (int i = 0; i < 2; ++i) EXPECT_EQ(window.GetPrefab("missing"), nullptr);
        EXPECT_EQ(cause.Count(), 1);  // logged once
    }
    window.Dispose();
    EXPECT_EQ(resources->DebugString(), before);

    // Closed while it is loading.
    auto& closed = ::Hotfix::ComponentFactory::Create<::Hotfix::UIAssetComponent>();
    load(&closed, &loaded).Forget();
    // The coroutine must still end, but without a prefab, so loaded stays at 2 and no reference is
    // left behind.
    closed.Dispose();
    EXPECT_TRUE(client.Until([] { return Engine::LiveCoroutines() == 0; }));
    EXPECT_EQ(loaded, 2);
    EXPECT_EQ(resources->DebugString(), before);

    // If the parent was destroyed in the meantime, no instance is created.
    auto& open = ::Hotfix::ComponentFactory::Create<::Hotfix::UIAssetComponent>();
    auto& part = Engine::SceneObject::Create("part");
    bool isNone = false;
    // The parent is passed as a handle, which becomes empty when the object is destroyed; a plain
    // pointer would dangle during the wait.
    const auto place = [](::Hotfix::UIAssetComponent* window, Engine::Handle<Engine::SceneObject> parent,
                          bool* isNone) -> Engine::Task<> {
        auto wait = window->GetUIPrefabInstanceAsync("other", parent);
        *isNone = !co_await wait;
    };
    place(&open, &part, &isNone).Forget();
    part.Destroy();
    EXPECT_TRUE(client.Until([] { return Engine::LiveCoroutines() == 0; }));
    EXPECT_TRUE(isNone);
    open.Dispose();
}

TEST_F(Resources, SharedAtlasesStayLoaded) {
    auto& assets = ::Hotfix::ComponentFactory::Create<::Hotfix::UIAssetComponent>();
    auto& atlases =
        ::Hotfix::ComponentFactory::Create<::Hotfix::AtlasComponent, ::Hotfix::UIAssetComponent*>(&assets);
    EXPECT_NE(atlases.GetItemSprite("item_gold"), nullptr);
    {
        const ExpectedLog expected("The atlas 'items' has no sprite 'nothing'");
        for (int i = 0; i < 2; ++i) EXPECT_EQ(atlases.GetItemSprite("nothing"), nullptr);
        EXPECT_EQ(expected.Count(), 1);
    }
    {
        const ExpectedLog expected("climbtower.bundle");
        EXPECT_EQ(atlases.GetTowerSprite("gray_bg"), nullptr);
        // A failed atlas isn't tried again on each request, so the cause is logged once.
        EXPECT_EQ(atlases.GetTowerSprite("gray_bg"), nullptr);
        EXPECT_EQ(expected.Count(), 1);
    }
    // Disposing of the component that was given to the atlases doesn't release the items atlas,
    // unlike the prefabs of a window.
    assets.Dispose();
    EXPECT_TRUE(resources->IsLoadedBundle("items"));
}

// It doesn't matter who loads the atlas. The image was there first.
TEST_F(Resources, SpritesAppearWhenTheirAtlasIsLoaded) {
    // This bundle is made in memory and isn't loaded through ResourcesComponent, so nothing loads
    // the artifact atlas on its behalf.
    const auto window = Engine::Bundle::FromBytes(
        "window", Engine::PackBundle({{"Window.xml", "<image sprite='artifact/item_moon'/>"}}));
    const auto& picture =
        *Engine::Instantiate(*window->Get<Engine::SceneObject>("Window")).Get<Engine::Image>();
    client.Step(2);
    ASSERT_EQ(picture.MainTexture(), nullptr);
    resources->LoadBundle("artifact");
    // No step is needed after a synchronous load: the image finds its sprite when asked for the
    // texture.
    EXPECT_NE(picture.MainTexture(), nullptr);
    resources->UnloadBundle("artifact");
    client.Step(2);
    ASSERT_EQ(picture.MainTexture(), nullptr);
    resources->LoadBundleAsync("artifact").Forget();
    EXPECT_TRUE(client.Until([&] { return picture.MainTexture() != nullptr; }));
}

TEST_F(Resources, ShadersAreFoundOnceTheyAreLoaded) {
    {
        const ExpectedLog expected("Can not find shader :UI/UIButtonHigh");
        // An unknown shader gives a usable fallback instead of null. The miss isn't final, since
        // the same name is found after InitShaders.
        EXPECT_EQ(::Hotfix::ShaderManager::GetShader("UI/UIButtonHigh")->Name(), "Unlit/Texture");
    }
    ::Hotfix::ShaderManager::InitShaders().Forget();
    EXPECT_TRUE(client.Until([] { return Engine::LiveCoroutines() == 0; }));
    EXPECT_EQ(::Hotfix::ShaderManager::GetShader("UI/UIButtonHigh")->Name(), "UI/UIButtonHigh");
}

}  // namespace
