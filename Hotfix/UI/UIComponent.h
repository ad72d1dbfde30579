#pragma once

#include <deque>

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UILoadingTransferComponent;

// How the transition screen goes.
enum class Vanish { Fading, AtOnce };

// The window manager. Windows are opened and closed by name; how each behaves among the others stands in its
// WindowStyle. They may open and close each other, and themselves, from every callback. What a callback
// throws is logged: a window that fails to open is gone again, every other step goes on.
//
// One canvas is one pile: a window that covers hides what lies below it and shows it again when it closes;
// companions follow their hosts; one black background stands behind the front popup.
class UIComponent : public Component, public Singleton<UIComponent> {
public:
    // Popups that take turns wait, for as long as a battle does.
    inline static LogicStatic<bool> HoldsPopupsBack{false};

    void Awake();
    void Dispose() override;

    // The window, or none when it waits for its turn, could not be opened, or is just closing. A window that
    // is open and in sight is returned untouched.
    template <class... A>
    UI* Show(std::string_view type, A&&... data) {
        return Open(type, WindowData::Of(std::forward<A>(data)...));
    }
    UI* Open(std::string_view type, const WindowData& data);
    // Where a way leads that the player has chosen: he sees the window as the arguments want it, also when it
    // was in sight already. What he has opened before it closes.
    template <class... A>
    UI* GoTo(std::string_view type, A&&... data) {
        return Lead(type, WindowData::Of(std::forward<A>(data)...));
    }
    UI* Lead(std::string_view type, const WindowData& data);
    // With `Associated::Update` the windows behind, the companions and the black background follow.
    enum class Associated { Update, LeaveAlone };
    void Hide(std::string_view type, Associated associated = Associated::Update);
    void HideAll();
    // Plays the closing animation of a window that opens with its animator, then closes it.
    void HideWithAni(std::string_view type, std::function<void()> callback = nullptr);

    // Closes the windows for a while; ReShowUIs opens them again.
    void HideUIs(const std::string& key, const std::vector<std::string>& types);
    void ReShowUIs(const std::string& key);

    template <class... A>
    void UpdateUI(std::string_view type, A&&... data) {
        if (UI* ui = Get(type)) ui->GetUIComponent()->OnUpdate(WindowData::Of(std::forward<A>(data)...));
    }
    // The open window of that name, in sight or hidden behind another.
    UI* Get(std::string_view type) const;
    template <class T>
    T* Get(std::string_view type) const {
        UI* ui = Get(type);
        return ui ? ui->GetUIComponent<T>() : nullptr;
    }

    // The back button of the bottom bar: closes the window that it stands beside.
    void HideTopInfoRefUI();
    void OnBlackClick();
    // Whether a popup of that name is out or waits for its turn.
    bool IsInQueue(std::string_view type) const;
    // Shows the first popup that waits for its turn.
    void CheckWaitingQueue();

    // The transition screen over everything else, in one of its styles (UILoadingTransferComponent). The
    // callback runs when it has come; without one it hides itself then.
    void ShowLoadingTransfer(const std::string& type);
    void ShowLoadingTransfer(const std::string& type, std::function<void()> finCall);
    void HideLoadingTransfer(Vanish how = Vanish::Fading);
    // Touches reach nothing, whatever the transition screen shows.
    void BlockTouches(bool value);

    // Before all other windows of its canvas. Only the transition screen with its block stays before it,
    // then the notice that ends the session, and the host's windows, which say what the client waits for.
    void PutInFront(const UI& window) const;

    SceneObject& Root() const { return *root; }

private:
    struct Window {
        const WindowEntry* entry;
        Ref<UI> ui;
        bool closing = false;

        const std::string& Name() const { return entry->name; }
        bool IsInSight() const { return ui && ui->IsActive(); }
        int Position() const { return ui->GetSiblingPosition(); }
        // Calls the window. A failure is logged, and the caller goes on.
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
    void NextPopup();
    static Engine::Task<> OnAsyncShow(Window window);
    static void PlayUIAnimation(const Window& window);

    // The pile of a canvas, in UIComponentLayers.cpp.
    Windows PileOf(const Window& window) const;  // from back to front
    bool IsCovered(const Window& window) const;
    void HideFrontUI(const Window& front);
    void ReShowFrontUI(const Window& closing);
    static void ReShow(const Window& window);
    void UpdateWorldCamera() const;
    void CheckUINeedAddWhatUI(const Window& host);
    void CheckUINeedHideWhatUI(const Window& closing);
    static void Place(const Window& companion, const Window& host, bool behind);
    void ResetBlackBg();  // behind the front window that wants it

    Engine::Handle<SceneObject> root;
    Windows windows;  // in the order in which they were opened
    Windows kept;     // closed, for the next time
    Ref<UI> uiBlackBg, loadingTransfer;
    std::string blackBgOwner;
    std::int64_t blackBgSince = 0;  // when it came to stand there
    struct Popup {
        const WindowEntry* entry;
        WindowData data;
    };
    std::deque<Popup> waitingQueue;
    bool firstIsOut = false;  // of the queue: it stays there until it closes, while others wait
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
