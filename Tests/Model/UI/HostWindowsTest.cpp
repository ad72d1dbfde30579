/*
 * Tests the windows of a started client: how they are opened, hidden and removed, which parts they
 * own, and which bundles their loaders hold. Each HostWindows test gets a fresh client, whose
 * start leaves the loading window open. Several tests compare the state of the resources before
 * and after, so that a bundle that stays loaded is noticed. The last test doesn't use the fixture
 * and measures how much processor time a start takes.
 */
#include <time.h>

#include <gtest/gtest.h>

#include "Engine/Assets/BundleFile.h"
#include "Engine/Ui/Image.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/UIConfirmComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Model;

namespace {

class HostWindows : public testing::Test {
protected:
    // UIMissing has a factory but no bundle, so it fails later than a name that has no factory at
    // all.
    Client client{
        {.host = [](Registry& registry) { registry.Put(UIFactory::Of<UIConfirmComponent>("UIMissing")); }}};
    void SetUp() override { client.Start(); }
    UIComponent& windows() { return UIComponent::Instance(); }
};

TEST_F(HostWindows, ConfirmationsCloseWithEitherButton) {
    for (const char* button : {"UIConfirmPackage/OKBtn", "UIConfirmPackage/cancelBtn"}) {
        std::string answer;
        UI& window = windows().Create(UIType::UIConfirmPackage);
        // A window that is already open is returned, not created twice.
        EXPECT_EQ(&windows().Create(UIType::UIConfirmPackage), &window);
        EXPECT_EQ(window.RootObject().Parent()->Name(), "TopCanvas");
        // The first callback looks up its own window. It must run while the window is still
        // registered, or the answer becomes "too late" and the comparison below fails.
        window.GetComponent<UIConfirmComponent>()->Init(
            "Really?", [&] { answer = windows().Get(UIType::UIConfirmPackage) ? "OKBtn" : "too late"; },
            [&] { answer = "cancelBtn"; });
        client.Click(button);
        EXPECT_EQ(std::string("UIConfirmPackage/") + answer, button);
        EXPECT_EQ(windows().Get(UIType::UIConfirmPackage), nullptr);
    }
}

TEST_F(HostWindows, TheSpinnerIsHiddenButNotClosed) {
    UI& sign = windows().Create(UIType::UIConnecting);
    // Remove just hides this window: the next Create shows the same object again, at the same
    // address.
    windows().Remove(UIType::UIConnecting);
    EXPECT_FALSE(windows().IsShowing(UIType::UIConnecting));
    EXPECT_EQ(&windows().Create(UIType::UIConnecting), &sign);
    EXPECT_TRUE(windows().IsShowing(UIType::UIConnecting));
}

TEST_F(HostWindows, PartsAreCreatedOnceAndDisposedWithTheirWindow) {
    UI& window = windows().Create(UIType::UIConfirmPackage);
    auto& box = Engine::SceneObject::Create("box", &window.RootObject());
    const Engine::Handle<Engine::SceneObject> lid = &Engine::SceneObject::Create("lid", &box);
    UI* const part = window.Get("box/lid");
    ASSERT_NE(part, nullptr);
    EXPECT_EQ(part->Parent, &window);
    EXPECT_EQ(window.Get("box/lid"), part);
    // The last name alone finds the part too, although the lid lies inside the box.
    EXPECT_EQ(window.Get("lid"), part);
    EXPECT_EQ(window.Get("nothing"), nullptr);
    window.Remove("lid");
    client.Step();
    // Removing the part also destroys its scene object, so the handle is empty after the step.
    EXPECT_FALSE(lid);
    // A part that is disposed directly must also be forgotten by its window, so that each pass
    // gets a part for a new lid of the same name.
    for (int i = 0; i < 2; ++i) {
        Engine::SceneObject::Create("lid", &box);
        UI* const again = window.Get("box/lid");
        ASSERT_NE(again, nullptr);
        again->Dispose();  // separately
    }

    const Ref<UI> rest = window.Get("box");
    windows().Remove(UIType::UIConfirmPackage);
    // The window disposes its remaining parts along with itself, which empties references to them.
    EXPECT_FALSE(rest);
}

TEST_F(HostWindows, AFailedWindowLeavesNothingBehind) {
    const ExpectedLog expected("uimissing.bundle");
    // The second attempt must fail like the first. If a half-made window stayed registered under
    // this name, Create would return it instead of throwing.
    for (int i = 0; i < 2; ++i) EXPECT_THROW(windows().Create("UIMissing"), std::runtime_error);
    EXPECT_THROW(windows().Create("UINobodyKnows"), std::runtime_error);
    EXPECT_EQ(windows().GetUITypeList(), std::vector<std::string>{"UILoadingRes"});
}

TEST_F(HostWindows, TheLoadingWindowReleasesItsBackground) {
    auto& resources = ResourcesComponent::Instance();
    EXPECT_TRUE(resources.IsLoadedBundle("UILoadingBackground"));
    EXPECT_TRUE(resources.IsLoadedBundle("effect_sparks"));
    Game::EventSystem().Run(EventIdType::LoadingFinish);
    EXPECT_EQ(windows().Get(UIType::UILoadingRes), nullptr);
    EXPECT_FALSE(resources.IsLoadedBundle("UILoadingBackground"));
    EXPECT_FALSE(resources.IsLoadedBundle("effect_sparks"));
}

TEST_F(HostWindows, LoadersReleaseTheirBundlesWithTheirObject) {
    const ExpectedLog expected("typo (UITextureLoader): not found asset");
    const auto bundle = Engine::Bundle::FromBytes("test", Engine::PackBundle({{"Test.xml", R"(<object>
      <rawImage name="late"> <UITextureLoader bundleName="loadingbackground" textureName="vista"/> </rawImage>
      <rawImage name="soon"> <UITextureLoader bundleName="loadingbackground" textureName="vista" isAsyncLoad="false"/> </rawImage>
      <rawImage name="typo"> <UITextureLoader bundleName="loadingbackground" textureName="wista" isAsyncLoad="false"/> </rawImage>
      <object name="effect"> <UIEffectLoader bundleName="effect_glow" effectName="effect_glow"/> </object>
      <object name="nothing"> <UIEffectLoader bundleName="effect_glow"/> </object>
    </object>)"}}));
    auto& resources = ResourcesComponent::Instance();
    const std::string before = resources.DebugString();
    const auto textureOf = [](const Engine::SceneObject& object, std::string_view name) {
        return object.Find(name)->Get<Engine::RawImage>()->GetTexture();
    };
    auto& object = Engine::Instantiate(*bundle->Get<Engine::SceneObject>("Test"));
    EXPECT_NE(object.Find("effect/prefab"), nullptr);
    // No step has passed since Instantiate, so this texture must have been loaded at once. The one
    // of "late" may take some frames and is waited for below.
    EXPECT_NE(textureOf(object, "soon"), nullptr);
    EXPECT_TRUE(client.Until([&] { return textureOf(object, "late") != nullptr; }));
    object.Destroy();
    Engine::Instantiate(*bundle->Get<Engine::SceneObject>("Test")).Destroy();  // before its texture is loaded
    client.Step();
    // The load that lost its object must still come to an end and release its bundle, or the state
    // below would differ from the one before.
    EXPECT_TRUE(client.Until([] { return Engine::LiveCoroutines() == 0; }));
    EXPECT_EQ(resources.DebugString(), before);
}

TEST_F(HostWindows, EffectsThatContainThemselvesAreRefused) {
    auto& resources = ResourcesComponent::Instance();
    for (const char* atOnce : {"true", "false"}) {
        const std::string name = std::string("effect_") + atOnce;
        // The effect contains nothing but a loader for itself: effect_true in effect_true.bundle
        // asks for effect_true again. If this weren't refused, the copies would nest without end.
        Engine::WriteBundle(
            Engine::Application::Current().options.contentFolder / (name + ".bundle"),
            {{name + ".xml", "<object> <UIEffectLoader bundleName='" + name + "' effectName='" + name +
                                 "' isAsyncLoad='" + atOnce + "'/> </object>"}});
        const ExpectedLog expected(name + "/" + name + " contains itself");
        resources.LoadBundle(name);
        resources.Instantiate(name, name);
        client.Step();
        EXPECT_TRUE(client.Until([] { return Engine::LiveCoroutines() == 0; }));
        // One message for the whole attempt, whether the loader works at once or over several
        // frames.
        EXPECT_EQ(expected.Count(), 1);
    }
}

#if __has_feature(address_sanitizer) || __has_feature(thread_sanitizer)
// In milliseconds, like the result of spent.
constexpr double allowed = 1500;  // instrumented code is slow
#else
constexpr double allowed = 300;
#endif

// Measures the CPU time of the start, without the time that it waits. On a busy machine, single starts can take three
// times as long, so the fastest counts.
TEST(Speed, TheClientStartsQuickly) {
    const auto spent = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        // For example, 2 s and 500,000,000 ns give 2000 + 500 = 2500 ms.
        return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    double fastest = std::numeric_limits<double>::infinity();
    // Stops after the first start below the limit, so a quick client is started once and a slow
    // one five times.
    for (int starts = 0; starts < 5 && fastest >= allowed; ++starts) {
        const double before = spent();
        Client client;
        client.Start();
        // Read before the client is destroyed, so closing it doesn't count. The clock covers this
        // thread alone, without work done on others.
        fastest = std::min(fastest, spent() - before);
    }
    EXPECT_LT(fastest, allowed);
}

}  // namespace
