/*
 * Runs whole clients frame by frame to test the start, the restart, timers and the order of work
 * within a frame. Most cases wait for Started() and then step a fixed number of frames, so the
 * outcome depends on the stepped clock and not on real time. Coroutines and components report to a
 * shared text that Log() empties. The number of live coroutines is compared before and after,
 * which reveals waits that were left behind.
 */
#include <gtest/gtest.h>

#include <thread>

#include "Engine/Async/Task.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/Init.h"
#include "Model/Core/OneThreadSynchronizationContext.h"
#include "Model/Core/TimeHelper.h"
#include "Model/Core/TimerComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

namespace {

std::string log;
std::string Log() { return std::exchange(log, {}); }

// The parameters are taken by value because the coroutine outlives the call. A cancelled wait
// doesn't get to the line that logs.
Engine::Task<> Wait(std::int64_t time, std::string name, Engine::CancellationToken token = {}) {
    auto wait = Model::TimerComponent::Instance().WaitAsync(time, token);
    co_await wait;
    log += name + " ";
}

struct Restarter : Hotfix::Component {
    void Update() {
        // Only requests the restart: the rest of this update still runs and logs. The counter is
        // static because the component itself doesn't survive the restart.
        if (restarts-- > 0) Model::Game::BackToLogin();
        log += "update ";
    }
    inline static int restarts;
};
struct Thrower : Hotfix::Component {
    void Update() {
        // The flag is cleared before the throw, so only one frame fails.
        if (std::exchange(throws, false)) throw std::runtime_error("a hook of the logic failed");
    }
    inline static bool throws;
};
// Fails once.
template <class T>
struct MissingContent : Hotfix::AwakeSystem<T> {
    void Awake(T&) override {
        if (std::exchange(isMissing, false)) throw std::runtime_error("the window has no template");
    }
    inline static bool isMissing;
};
constexpr Framework::Event<int> something{"something"};
struct Listener : Hotfix::AEvent<int> {
    void Run(int number) override { log += "heard" + std::to_string(number) + " "; }
};

// The coroutines that wait for it are destroyed by its destructor, not by Dispose.
struct Door : Model::Component {
    Engine::Completion<> opens;
};
struct Visitor : Hotfix::Component {};
Engine::Task<> Visit(Engine::Awaitable<> door, Hotfix::Ref<Visitor> visitor) {
    // A local of the coroutine, so its destructor runs even if the coroutine is destroyed while it
    // waits for the door. What it logs shows whether the visitor was still alive then.
    struct Leaves {
        Hotfix::Ref<Visitor> visitor;
        ~Leaves() { log += visitor ? "stays " : "leaves "; }
    } const leaves{visitor};
    co_await door;
}

// Returns true once the client has started and the loading window has loaded all its effects.
bool Started() { return Model::Game::Hotfix().Update && Engine::LiveCoroutines() == 0; }

}  // namespace

TEST(Timer, WaitsResumeInOrderUnlessCancelled) {
    Client client;
    ASSERT_TRUE(client.Until(Started));
    client.Step(2);
    const int before = Engine::LiveCoroutines();
    Engine::CancellationSource source;
    // Waits that end at the same time resume in the order they were added: "late" before "later".
    // A time in the past, as with -5, is due in the next frame and not at once.
    Wait(100, "late").Forget();
    Wait(50, "early").Forget();
    Wait(100, "later").Forget();
    Wait(60, "cancelled", source.Token()).Forget();
    Wait(-5, "next").Forget();
    source.Cancel();
    EXPECT_EQ(Log(), "");
    client.Step();
    EXPECT_EQ(Log(), "next ");
    client.Step(4);
    EXPECT_EQ(Log(), "early late later ");
    // The cancelled coroutine has to be gone too, not just silent.
    EXPECT_EQ(Engine::LiveCoroutines(), before);

    Wait(1000, "long").Forget();
    client.Step();
    // The timer already has a later wait pending and must not sleep until that one is due.
    Wait(10, "short").Forget();
    client.Step(2);
    EXPECT_EQ(Log(), "short ") << "added later, but due earlier";
}

TEST(Start, ScreensAreScaledToTheDesignWidth) {
    Client client;
    Engine::Screen::SetSize({540, 960});
    ASSERT_TRUE(client.Until(Started));
    // The width becomes 750 and the height keeps the ratio: 960 * 750 / 540 is 1333 when rounded
    // down.
    EXPECT_EQ(Engine::Screen::Size(), Engine::Vector2(750, 1333));
}

TEST(Frame, AnExceptionInTheLogicDelaysTheHostByOneFrame) {
    Client client;
    ASSERT_TRUE(client.Until(Started));
    Hotfix::Game::Scene().AddComponent<Thrower>();
    Thrower::throws = true;
    // Due in the next frame, but the exception of the logic ends that frame before the host gets
    // to its timers.
    Wait(0, "timer").Forget();
    const ExpectedLog expected{"Global (Init): a hook of the logic failed"};
    client.Step();
    EXPECT_EQ(Log(), "");
    client.Step();
    EXPECT_EQ(Log(), "timer ");
}

TEST(Start, ARestartDuringAnUpdateLeavesNothingBehind) {
    Restarter::restarts = 0;
    Client client({.logic = [](Framework::Registry& registry) { registry.Add<Listener>(something); }});
    ASSERT_TRUE(client.Until(Started));
    client.Step(3);
    const int before = Engine::LiveCoroutines();
    for (int run = 0; run < 3; ++run) {
        Log();
        const auto* const oldScene = &Model::Game::Scene();
        // The id is read before the restart because the new scene may get the address of the old
        // one. Only the id tells them apart.
        const auto oldLife = oldScene->InstanceId();
        Restarter::restarts = 1;
        Hotfix::Game::Scene().AddComponent<Restarter>();
        // Due well within the ten frames stepped below, so it would show in the text if it
        // survived the restart.
        Wait(100, "of the old run").Forget();
        client.Step();
        EXPECT_EQ(Log(), "update ");
        ASSERT_TRUE(client.Until(Started));
        EXPECT_NE(Model::Game::Scene().InstanceId(), oldLife);
        client.Step(10);
        EXPECT_EQ(Log(), "");
        // Heard exactly once: the new run has registered its listener, and none of an earlier run
        // is left beside it.
        Model::Game::EventSystem().Run(something, run);
        EXPECT_EQ(Log(), "heard" + std::to_string(run) + " ");
        EXPECT_EQ(Engine::LiveCoroutines(), before);
    }
}

// The address sanitizer reports it if the coroutine's destructor uses freed memory.
TEST(Start, CoroutinesAreDestroyedBeforeTheComponentsTheyUse) {
    Client client;
    ASSERT_TRUE(client.Until(Started));
    auto& door = Model::ComponentFactory::Create<Door>();
    Visit(door.opens.Wait(), &Hotfix::ComponentFactory::Create<Visitor>()).Forget();
    Log();
    Model::Game::BackToLogin();
    client.Step();
    // The visitor was disposed first, but its memory was still valid when the waiting coroutine
    // was destroyed.
    EXPECT_EQ(Log(), "leaves ");
}

TEST(Start, TheClientCanRestartAtAnyPointOfItsStart) {
    const TemporaryFolder data;
    Client client({.installed = Practice::World::Installed::FirstWindows, .data = data.path, .logsIn = true});
    // The steps count from the previous restart, so each one interrupts the start at a different
    // stage. The request is made twice because a second one before the next frame must not do
    // harm.
    for (const int frames : {1, 2, 3, 4, 6, 9, 13, 20, 30, 45, 70, 100}) {
        client.Step(frames);
        Model::Game::BackToLogin();
        Model::Game::BackToLogin();
    }
    EXPECT_TRUE(client.Until([] {
        const auto* windows = Hotfix::UIComponent::InstanceOrNone();
        // While the client restarts there may be no UIComponent at all.
        return windows && windows->Get("UILobby");
    }));
}

TEST(Start, PostedActionsRunInTheNextFrame) {
    const ExpectedLog expected{"the second fails"};
    Client client;
    ASSERT_TRUE(client.Until(Started));
    std::string done;
    // The thread is joined before the first step, so the order of the actions is fixed and none
    // can run while others are still being posted.
    std::thread([&done] {
        auto& mainThread = Model::OneThreadSynchronizationContext::Instance();
        mainThread.Post([&done] { done += "first "; });
        mainThread.Post([] { throw std::runtime_error("the second fails"); });
        mainThread.Post([&done] { done += "third "; });
    }).join();
    // Called on the main thread, yet it doesn't run at once: it queues behind the posted actions.
    Model::Init::SyncAction([&done] { done += "last "; });
    EXPECT_EQ(done, "");
    client.Step();
    // The second action throws, which ends the queue's work for this frame. The remaining actions
    // are kept and run in the next one.
    EXPECT_EQ(done, "first ");
    client.Step();
    EXPECT_EQ(done, "first third last ");
}

TEST(Start, AFailedStartIsLoggedAndFramesContinue) {
    const ExpectedLog expected{"The client can't start: the application has not set Hotfix::entry"};
    Client client;
    // Cleared after the client is built but before its first frame, which is when the start needs
    // it.
    Model::Hotfix::entry = nullptr;
    client.Step(10);
    EXPECT_FALSE(Started());
}

TEST(Start, IfTheLogicCantStartThePlayerCanTryAgain) {
    using AtTheStart = MissingContent<Hotfix::LoginComponent>;
    using AtTheLogin = MissingContent<Hotfix::RoleComponent>;
    // Each flag makes one attempt fail, first the start and then the automatic login. Each failure
    // brings up the dialog, hence two clicks before the lobby.
    AtTheStart::isMissing = AtTheLogin::isMissing = true;
    const ExpectedLog start{"The client can't start: "}, login{"The automatic login failed: "};
    Client client({.logic =
                       [](Framework::Registry& registry) {
                           registry.Add<AtTheStart>();
                           registry.Add<AtTheLogin>();
                       },
                   .logsIn = true});
    client.Click("UIConfirmPackage/OKBtn");
    client.Click("UIConfirmPackage/OKBtn");
    EXPECT_TRUE(client.Shows("UILobby"));
}

TEST(Start, WithoutTheFirstScreenThePlayerCanTryAgain) {
    Client client({.logsIn = true, .guided = true});
    // The bundle is a symbolic link. Removing it leaves the content it points to untouched, so the
    // link can be restored from the path read here.
    const auto bundle = client.world.ContentFolder() / "uilevelchoose.bundle";
    const auto content = std::filesystem::read_symlink(bundle);
    std::filesystem::remove(bundle);
    {
        // These messages are expected only while the bundle is missing. The scope ends before it
        // is restored.
        const ExpectedLog missing{"uilevelchoose.bundle can't be loaded"}, window{"UILevelChoose"};
        ASSERT_TRUE(client.Shows("UIConfirmPackage"));
    }
    std::filesystem::create_symlink(content, bundle);  // as an update would
    client.Click("UIConfirmPackage/OKBtn");
    EXPECT_TRUE(client.Shows("UILevelChoose"));
}

TEST(Time, ServerTimeIsExtrapolated) {
    Client client;
    client.app.clock.SetLocalOffset(3600);
    client.Step();
    Model::TimeHelper::UpdateServerTime(1'700'000'000'000);
    // Thirty frames of the stepped clock make one second, so the server time advances by 1000 ms.
    client.Step(30);
    EXPECT_NEAR(static_cast<double>(Model::TimeHelper::ServerNow() - 1'700'000'000'000), 1000, 1);
    // Dates are given in seconds, the server time above in milliseconds. With false the result is
    // UTC and ignores the offset of one hour.
    EXPECT_EQ(Model::TimeHelper::TimeToDate(1'700'000'000, false),
              (Model::DateTime{2023, 11, 14, 22, 13, 20}));
    // A time beyond the calendar is limited to its last second.
    EXPECT_EQ(Model::TimeHelper::TimeToDate(INT64_MAX, false), (Model::DateTime{9999, 12, 31, 23, 59, 59}));
    EXPECT_TRUE(Model::TimeHelper::IsSameDay(1'700'000'000, 1'700'000'000 - 3600));
    // Still the same day at 23:13 UTC, but not where the clocks are an hour ahead.
    EXPECT_FALSE(Model::TimeHelper::IsSameDay(1'700'000'000, 1'700'000'000 + 3600));
}
