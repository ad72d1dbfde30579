/*
 * Opens and closes windows by name. Popups pass through waitingQueue, while other windows go
 * straight to OpenNow, which revives a hidden window or takes one from Create, then shows and
 * layers it and starts its stepwise loading and its animation. Hide marks a window as closing,
 * unlayers and removes it, then lets the next popup in. Callbacks in between may change `windows`,
 * so the methods work on copies of a Window and check its state again afterwards.
 */
#include "Hotfix/UI/UIComponent.h"

#include <ranges>

#include "Engine/Animation/Tween.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Core/Clocks.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIDefine.h"
#include "Hotfix/UI/UILoadingTransferComponent.h"
#include "Model/Core/TimerComponent.h"
#include "Model/UI/UIComponent.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {
namespace {

// Windows that are being created. One that opens itself in Awake must not be created again.
std::vector<const WindowEntry*> beingCreated;

// Raises an event. If a handler fails, the window still opens or closes.
void Raise(const Event<std::string>& event, const std::string& window) {
    try {
        Game::EventSystem().Run(event, window);
    } catch (...) {
        Engine::LogCaught(std::string(event.id) + " of " + window);
    }
}

}  // namespace

void UIComponent::Awake() {
    root = Engine::SceneGraph::Current().Find("Global/UI");
    // The background and the transition screen are made by Create but not added to `windows`, so
    // Find and HideAll don't reach them.
    uiBlackBg = Create(*FindWindow("UIBlackBg")).ui;
    uiBlackBg->SetActive(false);
    loadingTransfer = Create(*FindWindow("UILoadingTransfer")).ui;
    for (const auto type : {Model::UIType::UIConnecting, Model::UIType::UIReconnect}) {
        if (auto* const hosts = Model::UIComponent::Instance().Get(type))
            hosts->RootObject().SetLastSibling();
    }
}

void UIComponent::Dispose() {
    if (IsDisposed()) return;
    // Emptied first, so that no waiting popup can open while the windows are being disposed.
    waitingQueue.clear();
    for (Windows* all : {&windows, &kept}) {
        for (const Window& window : std::exchange(*all, {})) {
            if (window.ui) window.ui->Dispose();
        }
    }
    for (const Ref<UI>& own : {uiBlackBg, loadingTransfer}) {
        if (own) own->Dispose();
    }
    Component::Dispose();
}

// The result points into `windows` and is stale once that list changes. Copy the Window before
// running callbacks.
const UIComponent::Window* UIComponent::Find(std::string_view type) const {
    const auto window = std::ranges::find(windows, type, &Window::Name);
    return window == windows.end() ? nullptr : &*window;
}

UI* UIComponent::Get(std::string_view type) const {
    const Window* const window = Find(type);
    return window ? window->ui.Get() : nullptr;
}

// Opening

UI* UIComponent::Open(std::string_view type, const WindowData& data) {
    const WindowEntry* const entry = FindWindow(type);
    if (!entry) {
        Log::Error(Engine::Format("UIFactoryDefine.Ui_Factory_Types not find key '{0}'", type));
        return nullptr;
    }
    if (!entry->style.queued) return OpenNow(*entry, data);
    // Popups that wait although none is open are held back until the scene after a battle has been loaded.
    const bool areHeldBack = !waitingQueue.empty() && std::ranges::none_of(windows, &Window::IsPopup);
    waitingQueue.push_back({entry, data});
    if (areHeldBack) return nullptr;
    // Opens the front of the queue, which may be another popup than the one just added. The result
    // is null while this one still waits.
    CheckWaitingQueue();
    return IsWaiting(type) ? nullptr : Get(type);
}

UI* UIComponent::Navigate(std::string_view type, const WindowData& data) {
    const auto visibleWindow = [&] {
        const Window* const open = Find(type);
        return open && !open->closing && open->IsVisible() ? open : nullptr;
    };
    if (const Window* const open = visibleWindow()) {
        Windows before = StackOf(*open);
        // Keeps only the windows in front of the target. With A, B, C, D from back to front and B
        // as target, D is closed first, then C.
        before.erase(before.begin(), std::next(std::ranges::find(before, open->ui, &Window::ui)));
        for (const Window& window : before | std::views::reverse) {
            const WindowStyle& style = window.entry->style;
            const bool stays = window.entry->IsCompanion() || style.queued || style.staysOnHideAll;
            if (!stays) Hide(window.Name());
        }
    }
    if (const Window* const open = visibleWindow(); open && data.Count() > 0) {
        // Hide it, so that it is shown again with the new arguments.
        const Window window = *open;
        // OpenNow returns a visible window unchanged, so it has to be inactive for its Show to run
        // again.
        window.Call([](auto& component) { component.Hide(); });
        if (window.ui) window.ui->SetActive(false);
    }
    // A popup that is open already isn't queued again.
    const Window* const open = Find(type);
    return open ? OpenNow(*open->entry, data) : Open(type, data);
}

UI* UIComponent::OpenNow(const WindowEntry& entry, const WindowData& data) {
    Window window{&entry, {}};
    // Tells the handler below whether the window had reached the list and must be taken out again.
    bool isMade = false;
    try {
        if (const Window* const open = Find(entry.name)) {
            if (open->closing) return nullptr;
            if (open->IsVisible()) return open->ui.Get();
            window = *open;
            window.ui->SetActive(true);
        } else if (std::ranges::count(beingCreated, &entry) > 0) {
            return nullptr;  // it is being created
        } else {
            window = Create(entry);
            windows.push_back(window);
        }
        isMade = true;
        // OnAsyncShow takes this number out; 0 makes it begin with the data request.
        window.ui->AsyncStep = 0;
        // Each callback may close the window again, or open another one over it.
        window.ui->GetUIComponent()->Show(data);
        if (window.IsVisible() && !entry.IsCompanion()) Layer(window);
        if (window.IsVisible()) OnAsyncShow(window).Forget();
        if (window.IsVisible()) Raise(EventIdType::UI_SHOW, entry.name);
        if (window.IsVisible()) PlayUIAnimation(window);
        // Looked up again, because a callback may have closed the window. The result is null then.
        return Get(entry.name);
    } catch (...) {
        Engine::LogCaught(entry.name + " UI 错误");
        // Compared by instance, since a callback may have closed this window and opened a new one
        // of the same name.
        const auto open = std::ranges::find(windows, window.ui, &Window::ui);
        if (isMade && open == windows.end()) return nullptr;  // it had closed itself already
        // Remove it, so that it can be opened again and doesn't block the queue.
        if (isMade) {
            open->closing = true;
            Unlayer(window);
            Remove(window);
        }
        if (entry.style.queued) CheckWaitingQueue();
        return nullptr;
    }
}

UIComponent::Window UIComponent::Create(const WindowEntry& entry) {
    const auto old = std::ranges::find(kept, entry.name, &Window::Name);
    // A kept window comes back with its component as it was, without a new Awake.
    if (old != kept.end()) {
        const Window window = *old;
        kept.erase(old);
        window.ui->SetActive(true);
        return window;
    }
    UI& ui = ComponentFactory::Create<UI>();
    beingCreated.push_back(&entry);
    try {
        ui.IsRootUI = true;
        ui.UIName = entry.name;
        ui.RootObject = ui.AssetComponent()->GetUIPrefabInstance(entry.name, nullptr);
        if (!ui.RootObject) throw std::runtime_error("the window has no template");
        // The object and canvas are set before the component is added, so that its Awake can use
        // them.
        ui.OwnerCanvas = &Model::UIComponent::Instance().PutOnCanvas(*ui.RootObject);
        ui.AddUIComponent(*entry.component);
        std::erase(beingCreated, &entry);
        return {&entry, &ui};
    } catch (...) {
        // An entry left in this list would make OpenNow refuse the window from then on.
        std::erase(beingCreated, &entry);
        ui.Dispose();
        throw;
    }
}

// Windows that open immediately get no OnAniComplete. UI_SHOW_ANIM_OVER is raised only for those
// with an animator, after their clip has finished.
void UIComponent::PlayUIAnimation(const Window& window) {
    const auto complete = [window] { window.Call([](auto& component) { component.OnAniComplete(); }); };
    switch (window.entry->style.opens) {
        case Opens::Immediately:
            return;
        case Opens::WithBounce: {
            constexpr float small = TweenDefine::UI_OPEN_SCALE;
            window.ui->RootObject->transform.SetLocalScale({small, small, small});
            Engine::TweenScale(*window.ui->RootObject, {1, 1, 1}, TweenDefine::UI_OPEN_DURATION)
                .SetEase(TweenDefine::UI_OPEN_EASE)
                .OnComplete(complete);
            return;
        }
        case Opens::WithAnimator:
            window.ui->AnimatorComponent().Play(ClipNameDefine::SHOW, [complete, window] {
                complete();
                Raise(EventIdType::UI_SHOW_ANIM_OVER, window.Name());
            });
            return;
    }
}

// Fetches the window's data, then lets it load in steps until it is closed or covered. If it was covered, the
// remaining steps follow when it is visible again.
Engine::Task<> UIComponent::OnAsyncShow(Window window) {
    // With three steps and the window covered before step 2, AsyncStep holds 2. The next run then
    // skips the data request and continues with step 2.
    int step = std::exchange(window.ui->AsyncStep, std::nullopt).value_or(0);
    // Stops an earlier run for the same window, so that two don't load it at once.
    window.ui->AsyncToken.Cancel();
    window.ui->AsyncToken = {};
    const Engine::CancellationToken token = window.ui->AsyncToken.Token();
    try {
        if (step == 0) {
            co_await window.ui->GetUIComponent()->OnDataRequest();
            step = 1;
        }
        const int steps = window.entry->style.asyncSteps;
        if (steps == 0 || token.IsCancelled()) co_return;
        for (; step <= steps; ++step) {
            // The wait before each step spreads the loading out, so it doesn't stall a single
            // frame.
            co_await Clocks::Timer().WaitAsync(GameDefine::FRAME_TIME_MS, token);
            if (!window.IsVisible()) {
                window.ui->AsyncStep = step;
                break;
            }
            window.ui->GetUIComponent()->OnAsyncLoad(step);
            if (token.IsCancelled()) co_return;
        }
    } catch (const Engine::Cancelled&) {
        co_return;
    } catch (...) {
        Engine::LogCaught(window.Name() + " UI 错误");
        co_return;
    }
    Raise(EventIdType::UI_ASYNCLOAD, window.Name());
}

// Closing

void UIComponent::Hide(std::string_view type, Associated associated) {
    const auto found = std::ranges::find(windows, type, &Window::Name);
    if (found == windows.end() || found->closing) return;
    // Set on the list element before any callback, so that a nested Hide of this window returns at
    // once.
    found->closing = true;
    const Window window = *found;
    window.Call([](auto& component) { component.Hide(); });
    // Read before Unlayer and Remove change what is shown. A window that was covered closes
    // without UI_HIDE.
    const bool wasVisible = window.IsVisible();
    if (associated == Associated::Update && !window.entry->IsCompanion()) Unlayer(window);
    if (wasVisible) Raise(EventIdType::UI_HIDE, window.Name());
    Remove(window);
    // Must follow Remove: a popup marked as closing still holds the queue back while it is in the
    // list.
    if (window.entry->style.queued) CheckWaitingQueue();
}

void UIComponent::Remove(const Window& window) {
    std::erase_if(windows, [&](const Window& each) { return each.ui == window.ui; });
    ResetBlackBg();
    if (!window.ui) return;
    // Kept windows skip OnDestory and Dispose and wait in `kept` until Create takes them back.
    if (window.entry->style.keptWhenClosed) {
        window.ui->SetActive(false);
        kept.push_back({window.entry, window.ui});
        return;
    }
    window.Call([](auto& component) { component.OnDestory(); });
    if (window.ui) window.ui->Dispose();
}

void UIComponent::HideAll() {
    // Hide erases the element at i and the next one moves into its place, so i advances only past
    // windows that are left alone. Windows opened by callbacks join the end and are reached too.
    for (std::size_t i = 0; i < windows.size();) {
        if (windows[i].entry->style.staysOnHideAll || windows[i].closing) {
            ++i;
        } else {
            Hide(windows[i].Name(), Associated::LeaveAlone);
        }
    }
    Model::CameraComponent::Instance().SetWorldCameraEnable(true);
}

void UIComponent::HideWithAni(std::string_view type, std::function<void()> callback) {
    const Window* const window = Find(type);
    // For other opening styles nothing happens: the window stays open and the callback isn't
    // called.
    if (!window || window->entry->style.opens != Opens::WithAnimator) return;
    // The name belongs to the window's entry, not to the list element, so it outlasts changes to
    // `windows`.
    const auto close = [this, &name = window->Name(), callback = std::move(callback)] {
        if (callback) callback();
        Hide(name);
    };
    window->ui->AnimatorComponent().Play(ClipNameDefine::HIDE, close);
}

void UIComponent::HideUIs(const std::string& key, const std::vector<std::string>& types) {
    std::vector<std::string>& hidden = tempHideUIDic[key];  // may contain windows from an earlier call
    for (const std::string& type : types) {
        // Only open windows are noted, so ReShowUIs doesn't open one that was closed before.
        if (Get(type)) hidden.push_back(type);
        Hide(type, Associated::LeaveAlone);
    }
    HideLoadingTransfer(Vanish::Immediately);
}

void UIComponent::ReShowUIs(const std::string& key) {
    // The list is taken out before anything opens, so a callback can store a new one under the
    // same key. The windows open without arguments.
    const auto hidden = tempHideUIDic.extract(key);
    if (hidden.empty()) return;
    for (const std::string& type : hidden.mapped()) Show(type);
}

void UIComponent::HideTopInfoRefUI() {
    // Searches from the end, so the window opened last is found first.
    const auto window = std::find_if(windows.rbegin(), windows.rend(), [](const Window& each) {
        return each.IsVisible() && !each.closing &&
               std::ranges::count(each.entry->style.with, "UIBottomBackBar") > 0;
    });
    if (window != windows.rend()) Hide(window->Name());
}

// The transition screen

UILoadingTransferComponent& UIComponent::Transfer() const {
    return *loadingTransfer->GetUIComponent<UILoadingTransferComponent>();
}

void UIComponent::ShowLoadingTransfer(const std::string& type) {
    ShowLoadingTransfer(type, [this] { HideLoadingTransfer(); });
}

void UIComponent::ShowLoadingTransfer(const std::string& type, std::function<void()> finCall) {
    Transfer().Show(type, std::move(finCall));
}

void UIComponent::HideLoadingTransfer(Vanish how) { Transfer().Hide(how); }
void UIComponent::BlockTouches(bool value) { Transfer().Block(value); }

// Queued popups

void UIComponent::CheckWaitingQueue() {
    // A popup behind another window doesn't hold the next one back: the player would miss it until he returns.
    const auto holdsBack = [](const Window& window) {
        return window.IsPopup() && (window.closing || window.IsVisible());
    };
    if (waitingQueue.empty() || HoldsPopupsBack || std::ranges::any_of(windows, holdsBack)) return;
    const Popup next = std::move(waitingQueue.front());
    // Removed before it opens, because opening may check the queue again and would find the same
    // popup.
    waitingQueue.pop_front();
    OpenNow(*next.entry, next.data);
}

bool UIComponent::IsWaiting(std::string_view type) const {
    return std::ranges::any_of(waitingQueue, [&](const Popup& popup) { return popup.entry->name == type; });
}

}  // namespace Hotfix
