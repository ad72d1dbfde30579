#include <gtest/gtest.h>
#include <malloc.h>

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Windows.h"

namespace {

bool SeesWorld() { return Model::CameraComponent::Instance().MainCamera()->IsEnabled(); }

}  // namespace

TEST(WindowManager, FullScreenWindowsHideAndRestoreTheOthers) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UILobby");
    manager.Show("UIItemInfo");
    EXPECT_EQ(Windows::Stack(), "UILobby UIQuickBar UIBlackBg UIItemInfo ");
    EXPECT_FALSE(SeesWorld());
    windows.Calls();

    manager.Show("UIBag");
    // The lobby and the popup are hidden. The blurred background is behind the bag.
    EXPECT_EQ(Windows::Stack(), "UIBlurBg UIBag UIQuickBar ");
    windows.Calls();
    manager.Hide("UIBag");
    EXPECT_EQ(windows.Calls(),
              "UIBag.OnHide UIBlurBg.OnHide UIBlurBg.OnDestory UIQuickBar.OnHide "
              "UILobby.OnHide2Show UILobby.AddListener UIQuickBar.OnShow UIQuickBar.AddListener "
              "UIItemInfo.OnHide2Show UIItemInfo.AddListener UIBag.OnDestory ");
    EXPECT_EQ(Windows::Stack(), "UILobby UIQuickBar UIBlackBg UIItemInfo ");

    manager.Show("UILevelChoose");
    EXPECT_EQ(Windows::Stack(), "UILevelChoose ");
    EXPECT_TRUE(SeesWorld());
    manager.Hide("UILobby");
    manager.Hide("UILevelChoose");
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UIItemInfo ");
}

TEST(WindowManager, ClicksOutsideAPopupCloseIt) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UISample");
    manager.Show("UIItemInfo");
    windows.client.Step(12);
    EXPECT_EQ(windows.Calls(),
              "UISample.Awake UISample.OnShow UISample.AddListener UISample.OnShowComplete "
              "UIItemInfo.Awake UIItemInfo.OnShow UIItemInfo.AddListener UIItemInfo.OnShowComplete "
              "UIItemInfo.OnAniComplete ");
    windows.client.finger.Click(Engine::Vector2{20, 20});
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UISample ");
    // This one doesn't close on clicks outside.
    windows.client.finger.Click(Engine::Vector2{20, 20});
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UISample ");
    manager.Hide("UISample");
    EXPECT_EQ(Windows::Stack(), "");
}

TEST(WindowManager, PopupsAreQueuedAndWaitForTheEndOfABattle) {
    Windows windows;
    auto& manager = Windows::Manager();
    EXPECT_NE(manager.Show("UIReward"), nullptr);
    EXPECT_EQ(manager.Show("UILevelUp"), nullptr);
    EXPECT_EQ(manager.Show("UIReward"), nullptr);
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UIReward ");
    manager.Hide("UIReward");
    EXPECT_EQ(Windows::Stack(), "UILevelUp ");
    manager.Hide("UILevelUp");
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UIReward ");
    manager.Show("UILevelUp");
    manager.HideAll();
    EXPECT_EQ(Windows::Stack(), "");

    auto& battle = Hotfix::BattleResultComponent::Instance();
    manager.Show("UIReward");
    battle.IsInBattle = true;
    EXPECT_EQ(manager.Show("UIReward"), nullptr);
    manager.Show("UILevelUp");
    manager.HideAll();  // as each battle does
    EXPECT_EQ(Windows::Stack(), "");
    battle.IsInBattle = false;
    EXPECT_EQ(manager.Show("UIReward"), nullptr) << "the next scene is still loading";
    EXPECT_EQ(Windows::Stack(), "");
    Hotfix::Game::EventSystem().Run(Hotfix::EventIdType::CHECK_UI_WAITING_QUEUE);
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UIReward ");
    // The queue doesn't open a popup again while it is covered.
    manager.Show("UIBag");
    Hotfix::Game::EventSystem().Run(Hotfix::EventIdType::CHECK_UI_WAITING_QUEUE);
    EXPECT_FALSE(Windows::IsVisible("UIReward"));
    manager.Hide("UIBag");
    manager.Hide("UIReward");
    EXPECT_EQ(Windows::Stack(), "UILevelUp ");
}

TEST(WindowManager, ACoveredPopupDoesNotHoldTheNextOneBack) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UIReward");
    manager.Show("UIBag");
    manager.Show("UIReward");
    EXPECT_TRUE(Windows::IsVisible("UIReward"));
    manager.Show("UILevelUp");
    manager.Hide("UIReward");
    EXPECT_TRUE(Windows::IsVisible("UILevelUp"));
    manager.Show("UILobby");
    manager.Show("UIReward");
    manager.Show("UIReward");
    manager.Hide("UIReward");
    EXPECT_TRUE(Windows::IsVisible("UIReward")) << "the second one";
    manager.Hide("UIReward");
    manager.Hide("UILobby");
    EXPECT_TRUE(Windows::IsVisible("UILevelUp"));
    manager.Hide("UILevelUp");
    manager.Hide("UIBag");
    EXPECT_EQ(Windows::Stack(), "");
}

TEST(WindowManager, AStagedLoadStopsWhenItsWindowCloses) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UILobby");
    windows.client.Step();
    EXPECT_NE(windows.Calls().find("OnAsyncLoad1"), std::string::npos);
    manager.Hide("UILobby");
    windows.Calls();
    windows.client.Step(5);
    EXPECT_EQ(windows.Calls(), "");
    EXPECT_EQ(windows.Events(),
              "UIShowEvent UIQuickBar UIShowEvent UILobby UIHideEvent UIQuickBar UIHideEvent UILobby ");
    manager.Show("UILobby");
    windows.client.Step(5);
    EXPECT_EQ(windows.Events(), "UIShowEvent UIQuickBar UIShowEvent UILobby UIAsyncload UILobby ");
    const std::string calls = windows.Calls();
    EXPECT_LT(calls.find("OnAsyncLoad1"), calls.find("OnAsyncLoad2"));
    EXPECT_NE(calls.find("OnAsyncLoad2"), std::string::npos);
}

TEST(WindowManager, AStagedLoadContinuesWhenItsWindowIsVisibleAgain) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UILobby");
    windows.client.Step();
    manager.Show("UIBag");
    windows.client.Step(5);
    EXPECT_EQ(windows.Calls().find("OnAsyncLoad2"), std::string::npos);
    manager.Hide("UIBag");
    windows.client.Step(5);
    const std::string calls = windows.Calls();
    EXPECT_EQ(calls.find("OnAsyncLoad1"), std::string::npos);
    EXPECT_NE(calls.find("OnAsyncLoad2"), std::string::npos);
}

// Show returns an open window unchanged. GoTo shows it again with the new arguments.
TEST(WindowManager, NavigatingToAVisibleWindowClosesThoseInFront) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UILobby");
    auto* const bag = manager.Show("UIBag");
    manager.Show("UIItemInfo");
    windows.client.Step(15);
    windows.Calls();
    EXPECT_EQ(manager.Show("UIBag", 1), bag);
    EXPECT_EQ(windows.Calls(), "");

    EXPECT_EQ(manager.GoTo("UIBag", 1), bag);
    EXPECT_EQ(windows.Calls(),
              "UIItemInfo.OnHide UIItemInfo.OnDestory UIBag.OnHide UIBag.OnShow UIBag.AddListener "
              "UIBlurBg.OnHide UIQuickBar.OnHide UIBlurBg.OnShow UIBlurBg.AddListener "
              "UIQuickBar.OnShow UIQuickBar.AddListener UIBag.OnShowComplete ");
    EXPECT_EQ(Windows::Stack(), "UIBlurBg UIBag UIQuickBar ");
    manager.Hide("UIBag");
    EXPECT_EQ(Windows::Stack(), "UILobby UIQuickBar ");
}

TEST(WindowManager, NavigationWorksWhateverTheCallbacksDo) {
    Windows windows;
    auto& manager = Windows::Manager();
    Windows::when["UIBag.Awake"] = [&] { manager.Show("UIBag"); };
    Windows::when["UIBag.OnHide"] = [&] { manager.Hide("UIBag"); };
    manager.Show("UIBag");
    EXPECT_EQ(Windows::Stack(), "UIBlurBg UIBag UIQuickBar ");
    manager.GoTo("UIBag", 1);
    EXPECT_EQ(Windows::Stack(), "UIBlurBg UIBag UIQuickBar ");
    manager.Hide("UIBag");
    EXPECT_EQ(Windows::Stack(), "");

    // GoTo doesn't take the visible popup out of the queue.
    manager.Show("UIReward");
    manager.Show("UILevelUp");
    manager.GoTo("UIReward");
    manager.GoTo("UIReward", 1);
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UIReward ");
    manager.Hide("UIReward");
    EXPECT_EQ(Windows::Stack(), "UILevelUp ");
    manager.Hide("UILevelUp");
    EXPECT_EQ(Windows::Stack(), "");
}

// With two windows that open each other.
TEST(WindowManager, TheBackButtonClosesTheVisibleWindow) {
    Windows windows;
    auto& manager = Windows::Manager();
    for (const char* name : {"UILobby", "UIPlayer", "UISampleList", "UIPlayer"}) manager.Show(name);
    EXPECT_EQ(Windows::Stack(), "UIPlayer UIBottomBackBar ");
    manager.HideTopInfoRefUI();
    EXPECT_EQ(Windows::Stack(), "UISampleList UIBottomBackBar ");
    manager.HideTopInfoRefUI();
    EXPECT_EQ(Windows::Stack(), "UILobby UIQuickBar ");
    manager.HideTopInfoRefUI();
    EXPECT_EQ(Windows::Stack(), "UILobby UIQuickBar ");
}

TEST(WindowManager, WindowsCanBeHiddenTemporarilyAndReused) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UISetting");
    manager.Show("UIPlayerRename");
    manager.HideUIs("camera", {"UIPlayerRename", "UIItemInfo"});
    manager.ReShowUIs("elsewhere");
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UISetting ");
    manager.ReShowUIs("camera");
    EXPECT_EQ(Windows::Stack(), "UISetting UIBlackBg UIPlayerRename ");
    manager.HideAll();
    EXPECT_EQ(Windows::Stack(), "UIBlackBg UISetting ");
    windows.Calls();

    manager.UpdateUI("UIPlayerRename", "nothing");
    manager.Show("UIPlayerRename");
    manager.UpdateUI("UIPlayerRename", "news");
    EXPECT_EQ(windows.Calls(),
              "UIPlayerRename.OnShow UIPlayerRename.AddListener UIPlayerRename.OnShowComplete "
              "UIPlayerRename.news ");
}

TEST(WindowManager, WindowsCloseAfterTheirClosingAnimation) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UILevelChoose");
    windows.client.Step(15);
    EXPECT_NE(windows.Calls().find("OnAniComplete"), std::string::npos);
    EXPECT_EQ(windows.Events(), "UIShowEvent UILevelChoose UIShowAnimOver UILevelChoose ");
    bool called = false;
    manager.HideWithAni("UILevelChoose", [&] { called = true; });
    windows.client.Step(3);
    EXPECT_TRUE(Windows::IsVisible("UILevelChoose"));
    windows.client.Step(10);
    EXPECT_TRUE(called);
    EXPECT_EQ(manager.Get("UILevelChoose"), nullptr);
}

// In each callback, a window closes itself or others, opens others, or throws.
TEST(WindowManager, CallbacksMayOpenAndCloseWindowsAndThrow) {
    Windows windows;
    auto& manager = Windows::Manager();
    const auto visit = [&] {
        manager.Show("UIItemInfo");
        manager.Show("UIBag");
        manager.Hide("UIBag");
        windows.client.Step(12);
        manager.Hide("UIItemInfo");
    };
    const std::function<void()> actions[] = {
        [&] { manager.Hide("UIItemInfo"); }, [&] { manager.Show("UILobby"); },
        [&] { manager.Show("UIReward"); },   [&] { manager.Show("UIItemInfo"); },
        [&] { manager.HideAll(); },          [] { throw std::runtime_error("on purpose"); },
    };
    for (const std::string call : {"Awake", "OnShow", "AddListener", "OnShowComplete", "OnAniComplete",
                                   "OnHide", "OnHide2Show", "OnDestory"}) {
        for (const auto& action : actions) {
            std::optional<ExpectedLog> expected;
            if (&action == std::end(actions) - 1) expected.emplace("UIItemInfo UI 错误: on purpose");
            SCOPED_TRACE(call + " " + std::to_string(&action - actions));
            int depth = 0;
            Windows::when["UIItemInfo." + call] = [&] {
                if (++depth == 1) action();
            };
            visit();
            Windows::when.clear();
            manager.HideAll();
            EXPECT_EQ(Windows::Stack(), "");
            EXPECT_TRUE(SeesWorld());
            // The window manager still works.
            visit();
            EXPECT_EQ(Windows::Stack(), "");
            windows.Calls();
            Model::UIEventComponent::Instance().Invoke(Windows::event);
            EXPECT_EQ(windows.Calls(), "");
        }
    }
}

TEST(WindowManager, AWindowThatFailsToOpenIsLoggedAndRemoved) {
    Windows windows;
    auto& manager = Windows::Manager();
    manager.Show("UILobby");
    const std::string before = Windows::Stack();
    {
        const ExpectedLog expected{"UIFactoryDefine.Ui_Factory_Types not find key 'UINowhere'"};
        EXPECT_EQ(manager.Show("UINowhere"), nullptr);
        EXPECT_EQ(expected.Count(), 1);
    }
    for (const char* call : {"UIBag.Awake", "UIBag.OnShow", "UIBag.OnShowComplete"}) {
        const ExpectedLog expected{"UIBag UI 错误: on purpose"};
        Windows::when[call] = [] { throw std::runtime_error("on purpose"); };
        EXPECT_EQ(manager.Show("UIBag"), nullptr);
        EXPECT_EQ(expected.Count(), 1);
        EXPECT_EQ(Windows::Stack(), before);
        EXPECT_EQ(manager.Get("UIBag"), nullptr);
    }
    Windows::when.clear();
    EXPECT_NE(manager.Show("UIBag"), nullptr);
}

TEST(WindowManager, WindowsDontLeak) {
    Windows windows;
    auto& manager = Windows::Manager();
    const auto visit = [&] {
        manager.Show("UILobby");
        manager.Show("UIItemInfo");
        manager.Hide("UIItemInfo");
        manager.Hide("UILobby");
        windows.client.Step();
        windows.Calls();
        windows.Events();
    };
    visit();
    const std::string bundles = Model::ResourcesComponent::Instance().DebugString();
    const int coroutines = Engine::LiveCoroutines();
    const auto memory = [] { return static_cast<std::int64_t>(mallinfo2().uordblks); };
    const std::int64_t before = memory();
    for (int i = 0; i < 1000; ++i) visit();
    EXPECT_LT(memory() - before, 50'000);
    EXPECT_EQ(Model::ResourcesComponent::Instance().DebugString(), bundles);
    EXPECT_EQ(Engine::LiveCoroutines(), coroutines);
}
