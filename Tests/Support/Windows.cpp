/*
 * Sets up a client whose test windows share one component class, Watched, and differ only in name
 * and style. Each callback goes through Record, which appends the window's name and the callback
 * to calls and then runs the handler that a test has put into when under that name. RecordsEvent
 * writes window events to events in a similar way, but without handlers. These three containers
 * are static and outlive a Windows object, so the constructor empties them before the test goes
 * on.
 */
#include "Tests/Support/Windows.h"

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Async/Task.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"

using namespace Hotfix;

struct Windows::Watched : AUIBaseComponent {
    void Record(const char* call) {
        const std::string name = mUI().UIName + "." + call;
        calls += name + " ";
        // Runs a copy, because the handler may replace or erase its own entry in the map.
        if (const auto then = when.find(name); then != when.end()) std::function(then->second)();
    }
    void Awake() { Record("Awake"); }
    void OnShow(const WindowData&) override { Record("OnShow"); }
    void AddListener() override {
        Record("AddListener");
        // When the event arrives, a listening UIBag adds "UIBag.received " to the calls.
        Listen(event, [this] { Record("received"); });
    }
    void OnHide() override { Record("OnHide"); }
    void OnHide2Show() override { Record("OnHide2Show"); }
    void OnShowComplete() override { Record("OnShowComplete"); }
    void OnAniComplete() override { Record("OnAniComplete"); }
    void OnAsyncLoad(int step) override { Record(("OnAsyncLoad" + std::to_string(step)).c_str()); }
    // Records the first argument in place of a callback name: updating UIBag with "again" gives
    // "UIBag.again ".
    void OnUpdate(const WindowData& data) override { Record(data.Get<std::string>(0).c_str()); }
    void OnDestory() override { Record("OnDestory"); }
};

// The event is a template argument, so one class body serves four events and still knows the id
// that it has to record.
template <const Event<std::string>& named>
struct Windows::RecordsEvent : AEvent<std::string> {
    void Run(std::string window) override { events += std::string(named.id) + " " + window + " "; }
};

Windows::Windows()
    : client({.logic = [](Registry& registry) {
          registry.Add<RecordsEvent<EventIdType::UI_SHOW>>(EventIdType::UI_SHOW);
          registry.Add<RecordsEvent<EventIdType::UI_HIDE>>(EventIdType::UI_HIDE);
          registry.Add<RecordsEvent<EventIdType::UI_ASYNCLOAD>>(EventIdType::UI_ASYNCLOAD);
          registry.Add<RecordsEvent<EventIdType::UI_SHOW_ANIM_OVER>>(EventIdType::UI_SHOW_ANIM_OVER);
          const auto add = [&](std::string name, WindowStyle style) {
              registry.Put(WindowEntry{std::move(name), &Framework::ClassOf<Watched>(), std::move(style)});
          };
          add("UILobby",
              {.covers = Covers::World, .blackBg = false, .asyncSteps = 2, .with = {"UIQuickBar"}});
          add("UIBag", {.covers = Covers::World, .blackBg = false, .with = {"UIQuickBar", "UIBlurBg"}});
          add("UILevelChoose", {.covers = Covers::Windows, .opens = Opens::WithAnimator, .blackBg = false});
          for (const char* name : {"UISampleList", "UIPlayer"}) {
              add(name, {.covers = Covers::World, .blackBg = false, .with = {"UIBottomBackBar"}});
          }
          add("UIBottomBackBar", {.blackBg = false});
          add("UIItemInfo", {.opens = Opens::WithBounce, .closesOnBlackClick = true});
          add("UISample", {});
          add("UISetting", {.staysOnHideAll = true});
          add("UIPlayerRename", {.keptWhenClosed = true});
          add("UIReward", {.closesOnBlackClick = true, .queued = true});
          add("UILevelUp", {.blackBg = false, .queued = true});
          add("UIQuickBar", {.blackBg = false});
          add("UIBlurBg", {.blackBg = false});
      }}) {
    when.clear();
    // Closes the host's loading window, as the login does.
    client.Until([] { return UIComponent::InstanceOrNone() && Engine::LiveCoroutines() == 0; });
    Model::Game::EventSystem().Run(Model::EventIdType::LoadingFinish);
    // Discards what the start of the client has recorded, so a test sees only its own calls.
    calls.clear();
    events.clear();
}

std::string Windows::Stack() {
    const auto* canvas = Manager().Root().Get<Engine::ReferenceCollector>()->Get<SceneObject>("MiddleCanvas");
    std::string names;
    canvas->EachChild([&](const SceneObject& window) {
        // Cuts the name at the first parenthesis: "UIBag(Clone)" becomes "UIBag". Without one,
        // find returns npos and substr keeps the whole name.
        if (window.IsActive()) names += window.Name().substr(0, window.Name().find('(')) + " ";
    });
    return names;
}
