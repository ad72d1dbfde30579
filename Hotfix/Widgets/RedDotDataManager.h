#pragma once

#include <deque>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Widgets/RedDotDefine.h"
#include "Model/Core/Containers.h"
#include "Model/UI/UIEventComponent.h"

namespace Hotfix {

// A mark that something behind a button waits for the player. The feature that knows enters it:
//
//   registry.Put(RedDotEntry::Of(RedDotDefine::TYPE_BAG, &HasNewThings, {EventIdType::CHIP_DATA_CHANGE}));
//   registry.Put(RedDotEntry::Fixed(RedDotDefine::TYPE_MAIN, true));
struct RedDotEntry {
    using Predicate = std::function<Engine::Task<bool>()>;
    int Type;
    Predicate Action;                     // none: it changes only by SetRedDotActive
    std::vector<AnyEvent> changesWith{};  // events after which the predicate is asked again
    bool active = false;                  // at first

    static RedDotEntry Fixed(int type, bool active) { return {type, nullptr, {}, active}; }
    // For predicates that answer at once.
    static RedDotEntry Of(int type, std::function<bool()> check, std::vector<AnyEvent> changesWith = {});
};

// Knows which dots are on. Windows show them through a RedDotComponent; features say when theirs may have
// changed. The predicates are asked one at a time, and only for dots that a window shows.
class RedDotDataManager : public Component, public SceneSingleton<RedDotDataManager> {
public:
    static constexpr int LAZY_TIME = 600;        // before each question, in milliseconds
    static constexpr int TIMER_INTERVAL = 5000;  // between looks at the clock

    void Awake();
    void Dispose() override;

    // False when there is one of this type.
    bool RegistRedDot(RedDotEntry entry);
    // As it is known now; what may be out of date is asked anew. All take an unknown type for nothing.
    bool GetRedDotActive(int type);
    void SetRedDotActive(int type, bool active);
    void RefreshRedDot(int type);
    // The dot comes at this server time, in seconds.
    void UpdateRedDotTime(int type, std::int64_t time);

    // How many views show it.
    void AddRedDotShowNum(int type);
    void ReduceRedDotNum(int type);

private:
    struct RedDotData {
        RedDotEntry entry;
        bool IsActive = false;
        bool IsDirty = true;
        int changes = 0;  // by SetRedDotActive: they win over an answer that was on its way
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
    std::deque<int> requestings;  // the head is being asked
    bool counting = false;
};

struct RedDotHelper {
    // Whether the game server says that this dot is on.
    static Engine::Task<bool> RequestServerRedDot(int type);
};

}  // namespace Hotfix
