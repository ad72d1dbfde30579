#pragma once

#include <set>

#include "Engine/Async/Task.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/CountdownManagerComponent.h"
#include "Hotfix/UI/UI.h"
#include "Hotfix/UI/UIBtnComponent.h"
#include "Hotfix/UI/WindowData.h"
#include "Hotfix/UI/WindowTable.h"
#include "Model/UI/UIEventComponent.h"

namespace Hotfix {

// What nearly every window names.
using Engine::Button;
using Engine::Image;
using Engine::SceneObject;
using Engine::Text;

// What a button sounds like: that of all buttons, another of SoundDefine, or nothing.
struct ClickSound {
    int id = SoundDefine::UI_CLICK;
    void Play() const;
};
inline constexpr ClickSound Silent{0};

// What the template has under a key. Declared as a member, it is there from Awake on:
//
//   Part<Text> titleText = Require("titleText");         // a window that lacks it doesn't open
//   Part<Image> badge = Find("badge");                   // may be missing: test it
//   Part<UICommonIconComponent> icon = Require("icon");  // a widget, which is put on the object
template <class T>
class Part;

// The base of every window and of most widgets. A window overrides what it needs; any of these may open and
// close windows, its own too:
//
//   Awake        made, with its parts: bind the buttons, OnClick("closeBtn", [this] { Close(); })
//   OnShow       opened, with the arguments of UIComponent::Show
//   OnHide2Show  in sight again, after another window covered it
//   AddListener  after both: Listen(EventIdType::UPDATE_ROLE, [this] { … })
//   OnHide       closed, or covered by another window. What it listened to has ended.
//   OnDestory    about to go
class AUIBaseComponent : public Component {
public:
    void Dispose() override;

    // The object that it stands on.
    UI& mUI() const { return *static_cast<UI*>(Parent); }

    virtual void OnShow(const WindowData&) {}
    virtual void OnHide() {}
    virtual void OnHide2Show() {}
    virtual void OnShowComplete() {}  // on its place, with its companions
    virtual void OnAniComplete() {}   // the opening animation has ended
    virtual void AddListener() {}
    virtual void OnUpdate(const WindowData&) {}  // UIComponent::UpdateUI
    // What it fetches before its staged load, and the steps of that.
    virtual Engine::Task<> OnDataRequest();
    virtual void OnAsyncLoad(int /*step*/) {}
    // A companion was put beside this host.
    virtual void OnUpdateSiblingIndex(std::string_view /*partUI*/, std::string_view /*host*/) {}
    virtual void OnDestory() {}

    // Called by the window manager.
    void Show(const WindowData& data);
    void Hide();
    void Hide2Show();
    // Finds its parts, before Awake.
    void BeforeAwake();

protected:
    struct PartKey {
        AUIBaseComponent* component;
        const char* key;  // a literal
        bool required;
    };
    PartKey Require(const char* key) { return {this, key, true}; }
    PartKey Find(const char* key) { return {this, key, false}; }
    // The same inside of functions.
    template <class T>
    T& Require(std::string_view key) const {
        return mUI().Require<T>(key);
    }
    template <class T>
    T* Find(std::string_view key) const {
        return mUI().Find<T>(key);
    }

    // The button clicks, then the action runs. It shrinks under the finger; with Press::Plain it shows what
    // its template says. An object that is no button becomes one.
    void OnClick(std::string_view key, std::function<void()> action, Press press = Press::Feedback,
                 ClickSound sound = {});
    void OnClick(SceneObject& object, std::function<void()> action, Press press = Press::Feedback,
                 ClickSound sound = {});
    // Fills labels that never change: Say({{"titleTxt", LanguageKey::CHANGE_NAME}, {"hintTxt", "shop_hint"}}).
    struct Label {
        std::string_view key;
        std::variant<int, std::string_view> text;  // of LanguageKey, or a text key
    };
    void Say(std::initializer_list<Label> labels);
    // Hears of this event, on the bus of the windows, until the window is hidden.
    template <class... A>
    void Listen(const WindowEvent<A...>& event, std::function<void(std::type_identity_t<A>...)> callback) {
        listeners.push_back(Model::UIEventComponent::Instance().AddListener(event, std::move(callback)));
    }
    // Ends with this component, in sight or not. Who has several at a time gives them keys.
    //
    //   CountDown({.EndTime = shop.refreshTime, .OnTick = [this](int left) { … }});
    void CountDown(CountdownData data);
    // The window that it is or stands in.
    void Close();
    // For its waits, which end with it: WaitAsync(100, Lifetime()).
    Engine::CancellationToken Lifetime() const { return lifetime.Token(); }

    // An instance of a widget's template below the parent, as a part of this one.
    UI& CreateSubUI(const std::string& type, SceneObject* parent);
    // The same with an object that is there.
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

    std::vector<AnyPart*> parts;  // the members
    std::vector<Model::UIEventComponent::Listener> listeners;
    std::set<std::string> countdowns;  // their keys
    Engine::CancellationSource lifetime;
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
