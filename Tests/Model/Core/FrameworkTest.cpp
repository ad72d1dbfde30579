/*
 * Drives components, life cycle hooks and events through the framework templates and compares the
 * order of the calls as text. The hooks append to one shared string, which Calls() returns and
 * empties, so a test has to drain it before the part it wants to see. For each test the fixture
 * builds a pool and an event system and publishes them through the static pointers of the test's
 * layer. With the guarded layer, exceptions of hooks are expected in the log; with the other one
 * they are expected to leave Update and Run.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Core/Framework/Implementation.h"
#include "Tests/Support/ExpectedLog.h"

// The framework under the rules of either layer, with components of the test's own.
namespace {

std::string calls;
// Empties the text as it returns it, so a comparison sees only the calls since the previous one.
std::string Calls() { return std::exchange(calls, {}); }

// The flag selects the rules at compile time. As the class is a template, each variant has its own
// static pointers, and the fixture must set them before a component is created.
template <bool guarded>
struct TestLayer {
    static constexpr bool GuardsHooks = guarded;
    static constexpr bool GuardsCreationWithOneArgument = guarded;
    static constexpr bool ForgetsParentOfDisposedEntity = !guarded;

    inline static Framework::EventSystem<TestLayer>* events;
    inline static Framework::ObjectPool<TestLayer>* pool;
    static auto& Events() { return *events; }
    static auto& Pool() { return *pool; }
    static void LogError(std::string_view where) { Engine::LogCaught(where); }
    static int BeginUpdate() { return 33; }
};

// Records its own life. Disposal leaves the name as it was, and a test relies on that to read it
// afterwards.
template <class L>
struct Thing : Framework::Component<L> {
    std::string name;
    void Awake() { calls += "awake "; }
    void Awake(std::string text) { calls += (name = text) + ".awake "; }
    void Update(int) {
        // Logged before the callback runs, so an update that throws still shows up in the text.
        calls += name + ".update ";
        if (onUpdate) onUpdate(*this);
    }
    std::function<void(Thing&)> onUpdate;
};
// What others do at a thing's life.
template <class L>
struct AwakeHook : Framework::AwakeSystem<Thing<L>> {
    void Awake(Thing<L>& thing) override { calls += thing.name + ".hook "; }
};
template <class L>
struct StartHook : Framework::StartSystem<Thing<L>> {
    void Start(Thing<L>& thing) override { calls += thing.name + ".start "; }
};
template <class L>
struct DestroyHook : Framework::DestroySystem<Thing<L>> {
    void Destroy(Thing<L>& thing) override { calls += thing.name + ".destroy "; }
};
template <class L>
struct Other : Framework::Component<L> {
    // The base class disposes first, so the component already counts as disposed when the
    // exception reaches its owner.
    void Dispose() override {
        Framework::Component<L>::Dispose();
        throw std::runtime_error("can't let go");
    }
};
template <class L>
struct Only : Framework::Component<L>, Framework::Singleton<Only<L>> {};
constexpr Framework::Event<int, std::string> happened{"happened"};
struct Handler : Framework::AEvent<int, std::string> {
    void Run(int number, std::string text) override {
        // Logged before the throw, so the text shows how many handlers were reached even if they
        // fail.
        calls += std::to_string(number) + text + " ";
        if (number < 0) throw std::runtime_error("negative");
    }
};

template <class LayerType>
struct FrameworkTest : testing::Test {
    using L = LayerType;
    using T = Thing<L>;
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    // Members are destroyed in reverse order: the event system goes first, then the pool, and the
    // application last.
    std::unique_ptr<Framework::ObjectPool<L>> pool = std::make_unique<Framework::ObjectPool<L>>();
    std::unique_ptr<Framework::EventSystem<L>> events;

    FrameworkTest() {
        Framework::Registry registry;
        registry.Add<AwakeHook<L>>();
        registry.Add<StartHook<L>>();
        registry.Add<DestroyHook<L>>();
        // Registered twice on purpose: an event must run both handlers, and the second shows
        // whether a failure of the first stops the rest.
        registry.Add<Handler>(happened);
        registry.Add<Handler>(happened);
        events = std::make_unique<Framework::EventSystem<L>>(registry);
        L::events = events.get();
        L::pool = pool.get();
        // The text is global, so leftovers of the previous test are dropped here.
        Calls();
    }
    // After this, the pool hands out what was disposed before.
    void LetThePoolWait() {
        // The pool holds back this many disposed objects before it reuses one. Disposing as many
        // others pushes an earlier one out of the waiting part, so the next Make() gets it.
        for (std::size_t i = 0; i < Framework::ObjectPool<L>::AlwaysWaiting; ++i) Make("").Dispose();
        Calls();
    }
    T& Make(const char* name) {
        return Framework::ComponentFactory<L>::template Create<T>(std::string(name));
    }
};
using Guarded = FrameworkTest<TestLayer<true>>;
using Unguarded = FrameworkTest<TestLayer<false>>;

}  // namespace

TEST_F(Guarded, AComponentLivesFromThePoolBackToThePool) {
    Framework::Entity<L> owner;
    T& thing = owner.AddComponent<T>(std::string("a"));
    EXPECT_EQ(owner.GetComponent<T>(), &thing);
    // An entity holds at most one component of a type.
    EXPECT_THROW(owner.AddComponent<T>(), std::logic_error);
    events->Update();
    events->Update();
    // The start hook runs once, ahead of the first update, and the second Update() only updates.
    EXPECT_EQ(Calls(), "a.awake a.hook a.start a.update a.update ");

    const Framework::Ref<T> ref = &thing;
    const auto life = thing.InstanceId();
    owner.RemoveComponent<T>();
    EXPECT_FALSE(ref);
    EXPECT_EQ(thing.name, "a");  // reset when the pool reuses it
    EXPECT_EQ(Calls(), "a.destroy ");
    LetThePoolWait();
    // The address is the same again but the InstanceId is new. A Ref is bound to one life, so the
    // old one stays empty instead of pointing to the reused object.
    EXPECT_EQ(&Make("b"), &thing);
    EXPECT_NE(thing.InstanceId(), life);
    EXPECT_FALSE(ref);
    events->Update();
    EXPECT_EQ(Calls(), "b.awake b.hook b.start b.update ");
}

TEST_F(Guarded, AnEntityDoesNotDisposeReusedComponents) {
    Framework::Entity<L> first, second;
    T& thing = first.AddComponent<T>(std::string("a"));
    thing.Dispose();
    this->LetThePoolWait();
    second.AddComponent<T>(std::string("b"));
    // The first entity once owned this very object, which now lives in the second. Disposing the
    // first must recognise that the life it knew is over.
    first.Dispose();
    EXPECT_FALSE(thing.IsDisposed());
    EXPECT_EQ(second.GetComponent<T>(), &thing);
    EXPECT_EQ(first.GetComponent<T>(), nullptr);
}

TEST_F(Guarded, ASingletonGoesWithItsPool) {
    auto& only = Framework::ComponentFactory<L>::Create<Only<L>>();
    EXPECT_EQ(Only<L>::InstanceOrNone(), &only);
    // Destroying the pool must clear the static instance, or it would point to freed memory.
    pool.reset();
    EXPECT_EQ(Only<L>::InstanceOrNone(), nullptr);
}

TEST_F(Guarded, ComponentsMayBeCreatedAndDisposedDuringAnUpdate) {
    T& first = Make("1");
    T& second = Make("2");
    Make("3");
    events->Update();
    Calls();
    // Runs in the middle of a pass: 2 is disposed before its turn and gets no update, while 4 is
    // still updated in this pass. Its start hook waits for the next Update(), so here it comes
    // after its first update.
    first.onUpdate = [&](T& self) {
        second.Dispose();
        Make("4");
        self.onUpdate = nullptr;
    };
    events->Update();
    EXPECT_EQ(Calls(), "1.update 2.destroy 4.awake 4.hook 3.update 4.update ");
    events->Update();
    EXPECT_EQ(Calls(), "4.start 1.update 3.update 4.update ");
}

TEST_F(Guarded, ExceptionsOfHooksAreLogged) {
    Make("1").onUpdate = [](T&) { throw std::runtime_error("hook failed"); };
    Make("2");
    Calls();
    {
        const ExpectedLog expected{".Update: hook failed"};
        events->Update();
        events->Update();
        // One entry for each Update(), since the callback stays set and throws both times.
        EXPECT_EQ(expected.Count(), 2);
    }
    EXPECT_EQ(Calls(), "1.start 2.start 1.update 2.update 1.update 2.update ");

    const ExpectedLog negative{"negative"}, wrongType{"bad_cast"},
        wrongCount{"not implemented for 1 arguments"};
    // Each handler is guarded by itself, so the second one runs although the first threw.
    events->Run(happened, -1, "x");
    EXPECT_EQ(Calls(), "-1x -1x ");
    // Called by name, the arguments are checked at run time: an std::int64_t isn't accepted for an
    // int, and a single argument doesn't fit a handler with two. Neither call reaches a handler,
    // so the two "1 " come from the call with nullptr, which is read as an empty text.
    events->RunNamed("happened", std::int64_t{1}, std::string("x"));
    events->RunNamed("happened", 1);
    events->RunNamed("happened", 1, nullptr);  // a missing text is one
    events->RunNamed("unknown", 1);
    EXPECT_EQ(Calls(), "1 1 ");

    const ExpectedLog disposal{"can't let go"};
    Framework::Entity<L> owner;
    // Its disposal throws, yet the entity has to go on and dispose the thing added after it.
    owner.AddComponent<Other<L>>();
    T& survivor = owner.AddComponent<T>();
    owner.Dispose();
    EXPECT_TRUE(survivor.IsDisposed());
}

TEST_F(Unguarded, AnExceptionEndsThePassAndTheNextFrameContinuesIt) {
    Make("1").onUpdate = [](T&) { throw std::runtime_error("hook failed"); };
    Make("2");
    Calls();
    EXPECT_THROW(events->Update(), std::runtime_error);
    EXPECT_EQ(Calls(), "1.start 2.start 1.update ");
    // The failed pass goes on behind the component that threw, so only 2 is updated. The third
    // Update() begins a new pass and meets 1 again.
    events->Update();
    EXPECT_EQ(Calls(), "2.update ");
    EXPECT_THROW(events->Update(), std::runtime_error);
    EXPECT_EQ(Calls(), "1.update ");
    EXPECT_THROW(events->Run(happened, -1, "x"), std::runtime_error);
    // Without guards the first handler's exception ends the event, so the second handler isn't
    // run.
    EXPECT_EQ(Calls(), "-1x ");
}
