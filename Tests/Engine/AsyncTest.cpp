/*
 * Checks when coroutines resume, fail and are freed. Most tests start Outer, which awaits Inner,
 * which awaits a Completion that the test then completes, fails or abandons; the log, the count of
 * freed frames and LiveCoroutines show what happened. Queue stands in for a thread's context where
 * posted actions matter. Two tests cover cancellation callbacks, and the last one searches the
 * source code for a dangerous kind of lambda.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Completion.h"
#include "Engine/Async/Task.h"
#include "Practice/Pack/Content.h"

using namespace Engine;

namespace {

// Holds posted actions until the test calls Drain, so that a test can look at the state before and
// after. It is the current context as long as it exists.
struct Queue : SynchronizationContext {
    std::mutex lock;
    std::vector<Action> actions;
    Queue() { SetCurrent(this); }
    ~Queue() override { SetCurrent(nullptr); }
    void Post(Action action) override {
        // Post may be called by another thread. Drain takes no lock, so such threads must have
        // ended before it.
        std::lock_guard guard(lock);
        actions.push_back(std::move(action));
    }
    void Drain() {
        // Takes the list first: an action that posts another one fills the new list, which waits
        // for the next Drain. If an action throws, the rest of the taken ones are dropped.
        for (auto& action : std::exchange(actions, {})) action();
    }
};

// Counts the frames' destructors: what is dropped must be freed, and only then.
struct Local {
    int& freed;
    ~Local() { ++freed; }
};

// The parameter is a value because the frame must own it: the caller's temporary is gone when the
// coroutine resumes.
Task<int> Inner(Awaitable<int> wait) {
    const int value = co_await wait;
    if (value < 0) throw std::runtime_error("negative");
    co_return value + 1;
}
// `log` and `freed` are references, so they must outlive the coroutine. The tests declare them
// before the Completion.
Task<> Outer(Awaitable<int> wait, std::string& log, int& freed) {
    const Local local{freed};
    auto inner = Inner(std::move(wait));
    const int value = co_await inner;
    log += std::to_string(value) + " ";
}

}  // namespace

TEST(Async, CompletingResumesCoroutinesInOrder) {
    std::string log;
    int freed = 0;
    Completion<int> source;
    Outer(source.Wait(), log, freed).Forget();
    Outer(source.Wait(), log, freed).Forget();
    // Two of Outer and two of Inner.
    EXPECT_EQ(LiveCoroutines(), 4);
    source.SetResult(4);
    // Has no effect, as the first result stays: the log gets 4 + 1 twice, and no 8.
    source.SetResult(7);
    EXPECT_EQ(log, "5 5 ");
    Outer(source.Wait(), log, freed).Forget();  // completed: goes on without a wait
    EXPECT_EQ(log, "5 5 5 ");
    EXPECT_EQ(LiveCoroutines(), 0);
    EXPECT_EQ(freed, 3);
}

TEST(Async, AbandonedCoroutinesAreDestroyedAtTheEndOfTheFrame) {
    std::string log;
    int freed = 0;
    {
        Completion<int> source;
        Outer(source.Wait(), log, freed).Forget();
    }
    // Destroying the source doesn't free the waiting frames yet; Run does.
    EXPECT_EQ(freed, 0);
    DeferredDestruction::Run();
    EXPECT_EQ(freed, 1);
    EXPECT_EQ(log, "");
    EXPECT_EQ(LiveCoroutines(), 0);
}

TEST(Async, UnawaitedExceptionsAreThrownByTheContext) {
    Queue queue;
    std::string log;
    int freed = 0;
    Completion<int> late, early;
    Outer(late.Wait(), log, freed).Forget();
    // Inner throws on the negative value, and the exception passes through Outer. Nobody awaits
    // that, so it goes to the queue, and Drain throws it.
    late.SetResult(-1);
    EXPECT_THROW(queue.Drain(), std::runtime_error);
    early.SetResult(-1);
    Outer(early.Wait(), log, freed).Forget();  // fails before its first wait: the starter never sees it
    EXPECT_THROW(queue.Drain(), std::runtime_error);
    Completion<int> cancelled;
    Outer(cancelled.Wait(), log, freed).Forget();
    cancelled.SetError(std::make_exception_ptr(Cancelled()));
    // Cancellation isn't reported as an error, so nothing was posted.
    EXPECT_TRUE(queue.actions.empty());
    EXPECT_EQ(LiveCoroutines(), 0);
}

TEST(Async, CompletionsOfOtherThreadsArePosted) {
    Queue queue;
    std::string log;
    int freed = 0;
    Completion<int> source;
    Outer(source.Wait(), log, freed).Forget();
    // The join makes sure that the result is set before the log is read. The coroutine must still
    // wait for Drain, which resumes it on this thread.
    std::thread([done = std::move(source)]() mutable { done.SetResult(1); }).join();
    EXPECT_EQ(log, "");
    queue.Drain();
    EXPECT_EQ(log, "2 ");
}

TEST(Async, TokensReleaseExpiredCallbacks) {
    CancellationSource source;
    const auto calls = std::make_shared<int>(0);
    // Every copy of the callback holds `calls`, so its use count shows how many callbacks the
    // source still keeps.
    const auto count = [calls] { ++*calls; };
    const auto before = calls.use_count();
    const auto lasting = source.Token().Register(count);
    // The registration ends with each pass, and its callback must go with it. Of 101 callbacks,
    // `lasting` alone remains.
    for (int i = 0; i < 100; ++i) const auto ended = source.Token().Register(count);
    EXPECT_EQ(calls.use_count(), before + 1);
    source.Cancel();
    EXPECT_EQ(*calls, 1);
    // The source is already cancelled, so the callback runs during Register.
    const auto late = source.Token().Register(count);
    EXPECT_EQ(*calls, 2);
}

TEST(Async, CallbacksMayRemoveOthers) {
    CancellationSource source;
    std::string said;
    std::optional<CancellationToken::Registration> next;
    const auto first = source.Token().Register([&] {
        said += "first ";
        // Removes a callback that is due in the same Cancel. It must not run any more, and the one
        // after it must not be skipped.
        next.reset();
    });
    next = source.Token().Register([&] { said += "next "; });
    const auto last = source.Token().Register([&] { said += "last"; });
    source.Cancel();
    EXPECT_EQ(said, "first last");
}

// They would read the captures from the lambda, which is usually destroyed before the first wait ends. A lambda
// that isn't a coroutine, but returns the task of one, may have captures: omit its return type.
TEST(Async, CoroutineLambdasHaveNoCaptures) {
    // Matches "[&](int x) -> Task<", but not "[](int x) -> Task<", since the brackets need at
    // least one character. It sees one line at a time.
    const std::regex lambda(R"(\[[^\]]+\] ?\(.*\)( mutable)? -> (Engine::)?Task<)");
    for (const char* layer : {"App", "Engine", "Hotfix", "Model", "Practice"}) {
        const auto folder = Practice::ContentFolder() / "../.." / layer;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
            std::ifstream file(entry.path());
            for (std::string line; std::getline(file, line);) {
                // A quick test that spares most lines the slow regular expression, which can't
                // match without this text.
                if (line.find("-> ") == std::string::npos) continue;
                EXPECT_FALSE(std::regex_search(line, lambda)) << entry.path().filename() << ": " << line;
            }
        }
    }
}
