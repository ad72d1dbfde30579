/*
 * Checks what lies over the windows: transitions, the screen lock, the loading window, the black
 * panel and captured pictures. The Transition tests start a change, step the client by exact
 * frames and count the finished callbacks. Clicks on a lobby button show whether the screen is
 * blocked. Locking and showing a transition are independent, so several tests mix the two. The
 * Capture tests compare real pixels and projected points, and some of their settings are global.
 */
#include <gtest/gtest.h>

#include "Engine/Animation/Animator.h"
#include "Engine/Render/Texture.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/ShaderManager.h"
#include "Hotfix/UI/CaptureComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIBlackPanelComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/UI/UILoadingComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/UI/UIComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/MapComponent.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

struct Transition : testing::Test {
    Windows windows;
    UIComponent& manager = Windows::Manager();
    // The transition screen exists before the first transition and is only switched on and off.
    // Its path must be valid when the fixture is built, because the result is used without a
    // check.
    SceneObject& screen = *Engine::SceneGraph::Current().Find("Global/UI/TopCanvas/UILoadingTransfer(Clone)");
    // Counts the callbacks of all transitions in a test, so a second call shows as well as a
    // missing one.
    int finished = 0;

    void StartBattleTransition() {
        manager.ShowLoadingTransfer("BattleStart", [this] { ++finished; });
    }
    // Locks the screen, as a pending request does, or unlocks it.
    static void Lock(bool on) { Game::EventSystem().Run(EventIdType::LockScreen, on); }
    // Returns true if the lobby's chat button receives clicks.
    bool ReceivesClicks() {
        manager.Show("UILobby");
        auto& chat = manager.Get("UILobby")->Require<SceneObject>("chatBtn");
        int clicks = 0;
        chat.Get<Button>()->onClick.Add([&] { ++clicks; });
        windows.client.finger.Click(chat);
        // The listener refers to the local counter and must be gone before this method returns.
        chat.Get<Button>()->onClick.RemoveAll();
        return clicks > 0;
    }
};

}  // namespace

TEST_F(Transition, BattleTransitionContinuesWhileTheScreenIsLocked) {
    StartBattleTransition();
    // The lock comes and goes during the transition. Neither may end or delay the other.
    Lock(true);
    EXPECT_FALSE(ReceivesClicks());
    Lock(false);
    windows.client.Step(10);
    Lock(true);
    EXPECT_EQ(finished, 0);
    // By frame 30 the transition has finished and called back once, although the screen was locked
    // for the last 20 frames.
    windows.client.Step(20);
    EXPECT_EQ(finished, 1);
    // The end of the transition must not release a lock that belongs to a request.
    EXPECT_FALSE(ReceivesClicks()) << "the last request is still pending";
    Lock(false);
    EXPECT_TRUE(ReceivesClicks());
    EXPECT_FALSE(screen.IsActive());

    StartBattleTransition();
    windows.client.Step(3);
    // A transition that is hidden early is cancelled. Its callback doesn't run later either, so
    // the count stays at 1.
    manager.HideLoadingTransfer(Vanish::Immediately);
    EXPECT_FALSE(screen.IsActive());
    windows.client.Step(40);
    EXPECT_EQ(finished, 1);
}

TEST_F(Transition, NewWindowsAreBlockedWhileTheScreenIsLocked) {
    // The lock comes first, so the windows opened after it are the ones in question. They must not
    // get in front of the blocker.
    Lock(true);
    bool answered = false, chosen = false;
    manager.Show("UIConfirm",
                 UIConfirmData{.content = "Really?", .callback = [&](bool) { answered = true; }});
    ShowSystemTips("Wait");
    windows.client.Step(12);
    windows.client.finger.Click(windows.client.Part("UIConfirm/yesBtn"));
    EXPECT_FALSE(answered);

    // The host's reconnect window isn't blocked.
    const std::function<void()> choice = [&] { chosen = true; };
    Model::Game::EventSystem().Run(Model::EventIdType::ShowReconnect, choice);
    // Another window is opened after the reconnect window, which must still receive the click.
    manager.Show("UIMessageBox", "Closed for today");
    windows.client.Step(2);
    auto& host = *Model::UIComponent::Instance().Get(Model::UIType::UIReconnect);
    windows.client.finger.Click(host.Require<SceneObject>("ReconnectBtn"));
    EXPECT_TRUE(chosen);
    Lock(false);
    // The message box was opened last and would lie over the confirm window.
    manager.Hide("UIMessageBox");
    windows.client.Step(2);
    // The same button works once the lock is gone, so the lock was the reason for the missing
    // answer.
    windows.client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(answered);
}

TEST_F(Transition, CommonTransitionAppearsImmediatelyAndFadesOut) {
    manager.ShowLoadingTransfer("Common");
    // Two frames are enough for this screen to be visible and to block clicks. Eight frames later
    // it has gone by itself, without a call to hide it.
    windows.client.Step(2);
    EXPECT_TRUE(screen.IsActive());
    EXPECT_FALSE(ReceivesClicks());
    windows.client.Step(8);
    EXPECT_FALSE(screen.IsActive());
    // An unknown name is reported by an exception.
    EXPECT_THROW(manager.ShowLoadingTransfer("Nothing"), std::exception);
}

TEST_F(Transition, TheLoadingWindowShowsTheProgressAndFadesOut) {
    UILoadingHelper::TotalUnitCount = 4;
    UIHelper::ShowLoadingUI([this] { ++finished; });
    auto& bar = manager.Get("UILoading")->Require<Engine::Slider>("slider");
    // Sets the loaded units and gives the bar 16 frames to follow before it is read.
    const auto after = [&](int units) {
        UILoadingHelper::LoadedUnitCount = units;
        windows.client.Step(16);
        return bar.Value();
    };
    EXPECT_EQ(after(0), 0);
    const auto scene = Model::MapComponent::Instance().StartChange({"Empty", ""});
    // Once the scene has changed the bar stands at 0.7 without any unit. All 4 of 4 units bring it
    // to 0.99, and it stays below 1.
    EXPECT_FLOAT_EQ(after(0), 0.7f);
    EXPECT_FLOAT_EQ(after(4), 0.99f);
    EXPECT_FLOAT_EQ(after(0), 0.99f) << "it never goes back";
    UIHelper::HideLoadingUI();
    // The next scene is requested before this one is visible.
    UIHelper::ShowLoadingUI([this] { ++finished; });
    windows.client.Step(30);
    EXPECT_EQ(finished, 0);
    UIHelper::HideLoadingUI();
    windows.client.Step(2);
    // One call in all, although two requests were made. The one that was replaced doesn't report
    // its end.
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(manager.Get("UILoading"), nullptr);
    // The black panel takes over when the loading window closes and goes away when its fade is
    // over.
    EXPECT_TRUE(Windows::IsVisible("UIBlackPanel"));
    windows.client.Step(15);
    EXPECT_EQ(manager.Get("UIBlackPanel"), nullptr);
    // The next one starts at zero.
    UIHelper::ShowLoadingUI();
    EXPECT_EQ(manager.Get("UILoading")->Require<Engine::Slider>("slider").Value(), 0);
}

TEST_F(Transition, TheScreenDoesntStayBlackWithoutAnAnimation) {
    // Without a controller there is no clip whose end could close the panel.
    manager.Show("UIBlackPanel")->RootObject->Get<Engine::Animator>()->SetController(nullptr);
    UIHelper::ShowBlackPanel(Fade::FromBlack, [this] { ++finished; });
    // The callback has run and the panel is closed before any frame passes.
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(manager.Get("UIBlackPanel"), nullptr);
}

TEST(Capture, CapturesAndBlursTheWindows) {
    // These checks read pixels, so the client has to draw into an offscreen picture.
    Client client({.picture = Engine::Display::Kind::Offscreen});
    client.Start();
    // The host's windows would otherwise appear in the picture as well.
    Model::UIComponent::Instance().RemoveAll();
    UIComponent::Instance().Show("UIBlackPanel");
    client.Step(2);
    UIComponent::Instance()
        .Get("UIBlackPanel")
        ->RootObject->GetInDescendants<Image>()
        ->SetColor({1, 0, 0, 1});
    UIComponent::Instance()
        .Get("UIBlackPanel")
        ->RootObject->GetInDescendants<Image>()
        ->Owner()
        .transform.SetSizeDelta({-400, -400});
    const auto picture = CaptureComponent::CaptureAllTexture();
    Engine::Texture pixels(Engine::Bitmap(750, 1334));
    picture->Read({0, 0, 750, 1334}, pixels);
    // The caller owns the captured texture and has to destroy it after reading.
    Engine::RenderTexture::Destroy(picture);
    EXPECT_EQ(pixels.Pixels().At(375, 667)[0], 255);
    EXPECT_LT(pixels.Pixels().At(20, 20)[0], 20);
    Engine::Screen::SetPixelScale(1.5f);  // a high-density screen
    const auto dense = CaptureComponent::CaptureAllTexture();
    // The size is in real pixels: 750 * 1.5 = 1125 and 1334 * 1.5 = 2001.
    EXPECT_EQ(dense->Width(), 1125);
    EXPECT_EQ(dense->Height(), 2001);
    Engine::RenderTexture::Destroy(dense);
    // The scale is global and would change the sizes expected below.
    Engine::Screen::SetPixelScale(1);

    ShaderManager::InitShaders().Forget();
    // The shaders load in the background, and the blur can't be drawn before its shader is found.
    client.Until([] { return Engine::Shader::Find(ShaderDefine::SHADER_UI_BLUR) != nullptr; });
    auto& camera = Engine::Camera::Interface();
    auto& capture = CaptureComponent::Instance();
    const Engine::Texture& soft = capture.DoCapture(camera, 3, 2, 2);
    EXPECT_EQ(soft.Width(), 375);
    EXPECT_EQ(soft.Height(), 667);
    // The capture has half the size, so the left edge of the panel at x = 200 is now at 100. A
    // value between empty and solid shows that the edge was blurred.
    const int edge = soft.Pixels().At(100, 333)[3];  // the blurred edge of the panel
    EXPECT_GT(edge, 20);
    EXPECT_LT(edge, 235);
    // The component keeps its texture and returns the same one each time, so `soft` shows the new
    // capture from here on.
    EXPECT_EQ(&capture.DoCapture(camera, 3, 2, 0), &soft);
}

TEST(Capture, ScreenPlaneFillsTheScreen) {
    Windows windows;
    const auto& camera = *Model::CameraComponent::Instance().MainCamera();
    auto& capture = CaptureComponent::Instance();
    // There is no plane yet to calculate the corners for.
    EXPECT_THROW(capture.CalcVerts(), std::exception);
    SceneObject& plane = SceneObject::Create("plane");
    // The plane is off centre and scaled by 2 on purpose. The mesh is in the plane's own space, so
    // its corners have to undo both to fill the screen.
    plane.transform.SetPosition(camera.ScreenToWorld({100, 200, 5}));
    plane.transform.SetRotation(camera.Owner().transform.Rotation());
    plane.transform.SetLocalScale({2, 2, 2});
    capture.m_kScreenPlane = &plane;
    // Matches the depth at which the plane was placed, and the corners are expected at that depth
    // below.
    capture.Distance = 5;
    const auto mesh = capture.CreateScreenPlaneMesh();
    const Engine::Vector2 screen = Engine::Screen::Size();
    for (std::size_t i = 0; i < 4; ++i) {
        // Takes each corner from the plane through the world to the screen. A corner with texture
        // coordinates (1, 1) must appear at the full width and height, one with (0, 0) at the
        // origin.
        const auto seen = camera.WorldToScreen(plane.transform.ToWorld(mesh->vertices[i]));
        EXPECT_NEAR(seen.x, screen.x * mesh->textureCoordinates[i].x, 0.1f);
        EXPECT_NEAR(seen.y, screen.y * mesh->textureCoordinates[i].y, 0.1f);
        EXPECT_NEAR(seen.z, 5, 0.001f);
    }
    capture.Clear();
    EXPECT_FALSE(plane.IsActive());
}
