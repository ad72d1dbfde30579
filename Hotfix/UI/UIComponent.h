#pragma once

#include <deque>

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UILoadingTransferComponent;

// How the transition screen disappears.
enum class Vanish { Fading, Immediately };

// The window manager. It opens and closes windows by name; their WindowStyle defines how they interact. Every
// callback may open and close windows, including its own. Exceptions in callbacks are logged: a window that
// fails to open is removed again, everything else continues.
//
// Each canvas has its own stack of windows. A window that covers others hides those below it and shows them
// again when it closes. Companions follow their hosts. There is one black background, behind the front popup.
class UIComponent : public Component, public Singleton<UIComponent> {
public:
    // Set while a battle runs: queued popups wait until it is over.
    inline static LogicStatic<bool> HoldsPopupsBack{false};

    void Awake();
    void Dispose() override;

    // Opens a window. Returns null if it was queued, failed to open, or is closing. If it is visible already,
    // returns it unchanged.
    template <class... A>
    UI* Show(std::string_view type, A&&... data) {
        return Open(type, WindowData::Of(std::forward<A>(data)...));
    }
    UI* Open(std::string_view type, const WindowData& data);
    // Opens a window that the player has navigated to. If it is visible already, closes the windows in front
    // of it and shows it again with the new arguments.
    template <class... A>
    UI* GoTo(std::string_view type, A&&... data) {
        return Navigate(type, WindowData::Of(std::forward<A>(data)...));
    }
    UI* Navigate(std::string_view type, const WindowData& data);
    // Closes a window. `Associated::Update` also updates other windows, companions and the black background.
    enum class Associated { Update, LeaveAlone };
    void Hide(std::string_view type, Associated associated = Associated::Update);
    void HideAll();
    // Plays the closing animation of a window that opens with its animator, then closes it.
    void HideWithAni(std::string_view type, std::function<void()> callback = nullptr);

    // Closes windows temporarily. ReShowUIs opens them again.
    void HideUIs(const std::string& key, const std::vector<std::string>& types);
    void ReShowUIs(const std::string& key);

    template <class... A>
    void UpdateUI(std::string_view type, A&&... data) {
        if (UI* ui = Get(type)) ui->GetUIComponent()->OnUpdate(WindowData::Of(std::forward<A>(data)...));
    }
    // Returns the open window of that name, even if another one hides it, or null.
    UI* Get(std::string_view type) const;
    template <class T>
    T* Get(std::string_view type) const {
        UI* ui = Get(type);
        return ui ? ui->GetUIComponent<T>() : nullptr;
    }

    // Closes the front window that has the bottom bar. Called by the bar's back button.
    void HideTopInfoRefUI();
    void OnBlackClick();
    // Returns true if a popup of that name is open or queued.
    bool IsInQueue(std::string_view type) const { return Get(type) || IsWaiting(type); }
    // Opens the first popup in the queue, unless one is visible.
    void CheckWaitingQueue();

    // Shows the transition screen in front of everything, in one of its styles (UILoadingTransferComponent).
    // Calls `finCall` when the screen is covered; without a callback it hides itself then.
    void ShowLoadingTransfer(const std::string& type);
    void ShowLoadingTransfer(const std::string& type, std::function<void()> finCall);
    void HideLoadingTransfer(Vanish how = Vanish::Fading);
    // Blocks all touches, whatever the transition screen shows.
    void BlockTouches(bool value);

    // Moves a window in front of all others on its canvas, except for the transition screen, the notice that
    // ends the session, and the host layer's windows, which show what the client is waiting for.
    void PutInFront(const UI& window) const;

    SceneObject& Root() const { return *root; }

private:
    struct Window {
        const WindowEntry* entry;
        Ref<UI> ui;
        bool closing = false;

        const std::string& Name() const { return entry->name; }
        bool IsVisible() const { return ui && ui->IsActive(); }
        bool IsPopup() const { return entry->style.queued; }
        int Position() const { return ui->GetSiblingPosition(); }
        // Calls a function of the window's component. Exceptions are logged.
        template <class F>
        void Call(const F& function) const;
    };
    using Windows = std::vector<Window>;

    const Window* Find(std::string_view type) const;
    UI* OpenNow(const WindowEntry& entry, const WindowData& data);
    Window Create(const WindowEntry& entry);
    UILoadingTransferComponent& Transfer() const;
    void Layer(const Window& window);
    void Unlayer(const Window& window);
    void Remove(const Window& window);
    bool IsWaiting(std::string_view type) const;
    static Engine::Task<> OnAsyncShow(Window window);
    static void PlayUIAnimation(const Window& window);

    // The stack of windows, in UIComponentLayers.cpp.
    Windows StackOf(const Window& window) const;  // from back to front
    bool IsCovered(const Window& window) const;
    void HideFrontUI(const Window& front);
    void ReShowFrontUI(const Window& closing);
    static void ReShow(const Window& window);
    void UpdateWorldCamera() const;
    void CheckUINeedAddWhatUI(const Window& host);
    void CheckUINeedHideWhatUI(const Window& closing);
    static void Place(const Window& companion, const Window& host, bool behind);
    void ResetBlackBg();  // moves it behind the front window that needs it

    Engine::Handle<SceneObject> root;
    Windows windows;  // in the order in which they were opened
    Windows kept;     // closed, to be reused
    Ref<UI> uiBlackBg, loadingTransfer;
    std::string blackBgOwner;
    std::int64_t blackBgSince = 0;  // when it was moved behind that window
    struct Popup {
        const WindowEntry* entry;
        WindowData data;
    };
    std::deque<Popup> waitingQueue;
    std::map<std::string, std::vector<std::string>> tempHideUIDic;
};

class WaitingQueueEvent : public AEvent<> {
public:
    void Run() override {
        if (auto* const manager = UIComponent::InstanceOrNone()) manager->CheckWaitingQueue();
    }
};

template <class F>
void UIComponent::Window::Call(const F& function) const {
    try {
        if (ui) function(*ui->GetUIComponent());
    } catch (...) {
        Engine::LogCaught(Name() + " UI 错误");
    }
}

}  // namespace Hotfix
