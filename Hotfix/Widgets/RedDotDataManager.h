#pragma once

#include <deque>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Widgets/RedDotDefine.h"
#include "Model/Core/Containers.h"
#include "Model/UI/UIEventComponent.h"

namespace Hotfix {

// A red dot marks a button if something new waits behind it. Each feature registers its own:
//
//   registry.Put(RedDotEntry::Of(RedDotDefine::TYPE_BAG, &HasNewThings, {EventIdType::CHIP_DATA_CHANGE}));
//   registry.Put(RedDotEntry::Fixed(RedDotDefine::TYPE_MAIN, true));
struct RedDotEntry {
    using Predicate = std::function<Engine::Task<bool>()>;
    int Type;
    Predicate Action;                     // null: only SetRedDotActive changes it
    std::vector<AnyEvent> changesWith{};  // events after which Action is evaluated again
    bool active = false;                  // the initial state

    static RedDotEntry Fixed(int type, bool active) { return {type, nullptr, {}, active}; }
    // For synchronous predicates.
    static RedDotEntry Of(int type, std::function<bool()> check, std::vector<AnyEvent> changesWith = {});
};

// Knows which red dots are active. Windows show them with a RedDotComponent. The predicates are evaluated one
// at a time, and only for dots that a window shows.
class RedDotDataManager : public Component, public SceneSingleton<RedDotDataManager> {
public:
    static constexpr int LAZY_TIME = 600;        // before each evaluation, in milliseconds
    static constexpr int TIMER_INTERVAL = 5000;  // between checks of the clock

    void Awake();
    void Dispose() override;

    // Returns false if the type is registered already.
    bool RegistRedDot(RedDotEntry entry);
    // Returns the last known state, and updates it if it is dirty. All functions ignore unknown types.
    bool GetRedDotActive(int type);
    void SetRedDotActive(int type, bool active);
    void RefreshRedDot(int type);
    // Activates the dot at this server time, in seconds.
    void UpdateRedDotTime(int type, std::int64_t time);

    // Count the views that show the dot.
    void AddRedDotShowNum(int type);
    void ReduceRedDotNum(int type);

private:
    struct RedDotData {
        RedDotEntry entry;
        bool IsActive = false;
        bool IsDirty = true;
        int changes = 0;  // calls of SetRedDotActive: they override an evaluation that is still running
        int ResiterNum = 0;
        std::optional<std::int64_t> Time;
    };
    RedDotData* Find(int type) { return datas.Get(type).get(); }
    void DoLazyRequestRedDot(int type);
    Engine::Task<> LazyRequestRedDot();
    Engine::Task<> Evaluate(int type);
    Engine::Task<> Countdown();

    Model::ListMap<int, std::shared_ptr<RedDotData>> datas;
    std::vector<Model::UIEventComponent::Listener> listeners;
    std::deque<int> requestings;  // the first one is being evaluated
    AsyncMutex evaluating;
    bool counting = false;
};

struct RedDotHelper {
    // Asks the game server whether this dot is active.
    static Engine::Task<bool> RequestServerRedDot(int type);
};

}  // namespace Hotfix
