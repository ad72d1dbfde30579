#pragma once

#include <set>

#include "Engine/Async/Task.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Lock.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/CountdownManagerComponent.h"
#include "Hotfix/UI/UI.h"
#include "Hotfix/UI/UIBtnComponent.h"
#include "Hotfix/UI/WindowData.h"
#include "Hotfix/UI/WindowTable.h"
#include "Model/UI/UIEventComponent.h"

namespace Hotfix {

// Used by nearly every window.
using Engine::Button;
using Engine::Image;
using Engine::SceneObject;
using Engine::Text;

// The sound of a button: the default one, another one of SoundDefine, or none.
struct ClickSound {
    int id = SoundDefine::UI_CLICK;
    void Play() const;
};
inline constexpr ClickSound Silent{0};

// A part of the window's template, found by its key. Declare it as a member; it is set before Awake:
//
//   Part<Text> titleText = Require("titleText");         // a window that lacks it doesn't open
//   Part<Image> badge = Find("badge");                   // may be null
//   Part<UICommonIconComponent> icon = Require("icon");  // a widget, which is created on the object
template <class T>
class Part;

// Base class of all windows and of most widgets. Override what you need. All of these may open and close
// windows, including this one:
//
//   Awake        created, with its parts: bind the buttons, OnClick("closeBtn", [this] { Close(); })
//   OnShow       opened, with the arguments of UIComponent::Show
//   OnHide2Show  visible again, after another window has covered it
//   AddListener  called after both: Listen(EventIdType::UPDATE_ROLE, [this] { … }). A covered window misses its
//                events: also refresh here what they would have changed.
//   OnHide       closed, or covered by another window. All listeners have been removed.
//   OnDestory    about to be destroyed
class AUIBaseComponent : public Component {
public:
    void Dispose() override;

    // Returns the UI object that this component belongs to.
    UI& mUI() const { return *static_cast<UI*>(Parent); }

    virtual void OnShow(const WindowData&) {}
    virtual void OnHide() {}
    virtual void OnHide2Show() {}
    virtual void OnShowComplete() {}  // in place, with its companions
    virtual void OnAniComplete() {}   // the opening animation has ended
    virtual void AddListener() {}
    virtual void OnUpdate(const WindowData&) {}  // UIComponent::UpdateUI
    // OnDataRequest fetches data before the window loads in steps, with a call of OnAsyncLoad for each.
    virtual Engine::Task<> OnDataRequest();
    virtual void OnAsyncLoad(int /*step*/) {}
    // Called on a companion after it was placed next to a host window.
    virtual void OnUpdateSiblingIndex(std::string_view /*partUI*/, std::string_view /*host*/) {}
    virtual void OnDestory() {}

    // Called by the window manager.
    void Show(const WindowData& data);
    void Hide();
    void Hide2Show();
    // Finds the parts. Throws std::runtime_error if a required one is missing.
    void BeforeAwake();

protected:
    struct PartKey {
        AUIBaseComponent* component;
        const char* key;  // a string literal
        bool required;
    };
    PartKey Require(const char* key) { return {this, key, true}; }
    PartKey Find(const char* key) { return {this, key, false}; }
    // The same for use in functions.
    template <class T>
    T& Require(std::string_view key) const {
        return mUI().Require<T>(key);
    }
    template <class T>
    T* Find(std::string_view key) const {
        return mUI().Find<T>(key);
    }

    // Binds a click: plays the sound, then calls the action. Adds a Button if the object has none. The button
    // shrinks while it is pressed; with Press::Plain it keeps the transition of its template.
    void OnClick(std::string_view key, std::function<void()> action, Press press = Press::Feedback,
                 ClickSound sound = {});
    void OnClick(SceneObject& object, std::function<void()> action, Press press = Press::Feedback,
                 ClickSound sound = {});
    // Sets labels that never change: Say({{"titleTxt", LanguageKey::CHANGE_NAME}, {"hintTxt", "shop_hint"}}).
    struct Label {
        std::string_view key;
        std::variant<int, std::string_view> text;  // of LanguageKey, or a text key
    };
    void Say(std::initializer_list<Label> labels);
    // Subscribes to an event on the windows' event bus until the window is hidden.
    template <class... A>
    void Listen(const WindowEvent<A...>& event, std::function<void(std::type_identity_t<A>...)> callback) {
        listeners.push_back(Model::UIEventComponent::Instance().AddListener(event, std::move(callback)));
    }
    // Runs until this component is disposed, even while it is hidden. Several countdowns need different keys.
    //
    //   CountDown({.EndTime = shop.refreshTime, .OnTick = [this](int left) { … }});
    void CountDown(CountdownData data);
    // Keeps data from the server up to date while this component is visible. If the data is stale now, blocks
    // the screen until it is loaded; later, reloads it in the background (Hotfix/Core/KeepFresh.h). Replaces the
    // previous call. Call this when the player opens the window or selects a tab:
    //
    //   KeepFresh([this] { return day.IsOver(); }, [this](Lock lock) { return Load(lock); }).Forget();
    Engine::Task<> KeepFresh(std::function<bool()> isStale, std::function<Engine::Task<>(Lock)> load);
    // Closes the window that this component belongs to.
    void Close();
    // Returns a token that is cancelled when this component is disposed: WaitAsync(100, Lifetime()).
    Engine::CancellationToken Lifetime() const { return lifetime.Token(); }

    // Instantiates a widget's template below `parent`. The widget is disposed with this component.
    UI& CreateSubUI(const std::string& type, SceneObject* parent);
    // The same for an existing object.
    UI& CreateSubUI(SceneObject& object);

private:
    template <class T>
    friend class Part;
    struct AnyPart {
        AnyPart(const PartKey& key, std::string_view type) : key(key), type(type) {
            key.component->parts.push_back(this);
        }
        AnyPart(const AnyPart&) = delete;
        virtual bool Find(const UI& ui) = 0;
        const PartKey key;
        const std::string_view type;

    protected:
        ~AnyPart() = default;
    };
    void ListenWhileSeen(const Ref<AUIBaseComponent>& self);
    void RemoveListener();

    std::vector<AnyPart*> parts;  // the Part members
    std::vector<Model::UIEventComponent::Listener> listeners;
    std::set<std::string> countdowns;  // their keys
    Engine::CancellationSource lifetime;
    std::optional<Engine::CancellationSource> reloads;
};

template <class T>
class Part final : AUIBaseComponent::AnyPart {
public:
    Part(const AUIBaseComponent::PartKey& key) : AnyPart(key, Framework::ShortNameOf<T>()) {}

    T* Get() const { return object.Get(); }
    T* operator->() const { return &*object; }
    T& operator*() const { return *object; }
    explicit operator bool() const { return Get() != nullptr; }

private:
    bool Find(const UI& ui) override {
        object = ui.Find<T>(key.key);
        return Get() != nullptr;
    }
    Engine::Handle<T> object;
};

template <std::derived_from<AUIBaseComponent> T>
class Part<T> final : AUIBaseComponent::AnyPart {
public:
    Part(const AUIBaseComponent::PartKey& key) : AnyPart(key, "object") {}

    T* Get() const { return widget.Get(); }
    T* operator->() const { return &*widget; }
    T& operator*() const { return *widget; }
    explicit operator bool() const { return Get() != nullptr; }

private:
    bool Find(const UI& ui) override {
        SceneObject* const object = ui.Find<SceneObject>(key.key);
        if (!object) return false;
        widget = &key.component->CreateSubUI(*object).template AddUIComponent<T>();
        return true;
    }
    Ref<T> widget;
};

}  // namespace Hotfix
