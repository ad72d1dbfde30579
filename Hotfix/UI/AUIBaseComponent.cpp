/*
 * Runs the life of a window or widget: it resolves the template parts before Awake, ties event
 * subscriptions to visibility, and gives back listeners, countdowns and tokens on disposal. Show
 * and Hide2Show call the override first and subscribe afterwards, while Hide unsubscribes first.
 * An override may close or dispose this very component, so all three hold a Ref to it in order to
 * notice. Countdowns and the lifetime token outlast hiding; listeners don't.
 */
#include "Hotfix/UI/AUIBaseComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/KeepFresh.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

void ClickSound::Play() const {
    if (id != 0) Game::EventSystem().Run(EventIdType::PlaySound, id);
}

// Goes through all parts before it throws, so that the message can name every missing one at once.
// An optional part that isn't found just stays null.
void AUIBaseComponent::BeforeAwake() {
    std::vector<UI::MissingPart> missing;
    for (AnyPart* part : parts) {
        if (!part->Find(mUI()) && part->key.required) missing.push_back({part->key.key, part->type});
    }
    if (!missing.empty()) throw std::runtime_error(mUI().Missing(missing));
}

void AUIBaseComponent::Dispose() {
    if (IsDisposed()) return;
    RemoveListener();
    for (const std::string& key : std::exchange(countdowns, {})) {
        if (auto* manager = CountdownManagerComponent::InstanceOrNone()) manager->RemoveCountdown(key);
    }
    // A cancelled source stays cancelled, so a fresh one takes its place; otherwise Lifetime()
    // would hand out tokens that are already cancelled.
    lifetime.Cancel();
    lifetime = {};
    if (reloads) reloads->Cancel();
    reloads.reset();
    Component::Dispose();
}

// OnShow and OnHide2Show may close the window or open another one over it: then it must not listen.
void AUIBaseComponent::Show(const WindowData& data) {
    const Ref<AUIBaseComponent> self = this;
    OnShow(data);
    ListenWhileSeen(self);
}

void AUIBaseComponent::Hide2Show() {
    const Ref<AUIBaseComponent> self = this;
    OnHide2Show();
    ListenWhileSeen(self);
}

// The Ref is tested before mUI(), which reads a member of a component that may be disposed by now.
// The second test is for an AddListener that closed or covered the window itself: whatever it
// subscribed after that would otherwise stay on the bus.
void AUIBaseComponent::ListenWhileSeen(const Ref<AUIBaseComponent>& self) {
    if (!self || !mUI().IsActive()) return;
    RemoveListener();  // in the meantime it may have been covered and shown again
    AddListener();
    if (!self || !mUI().IsActive()) RemoveListener();
}

void AUIBaseComponent::Hide() {
    const Ref<AUIBaseComponent> self = this;
    RemoveListener();
    OnHide();
    if (self) RemoveListener();  // a window that opened and closed in OnHide has shown this one again
}

void AUIBaseComponent::RemoveListener() {
    auto* const bus = Model::UIEventComponent::InstanceOrNone();
    // The list is emptied before the loop, so a repeated call finds nothing left to remove.
    for (const auto listener : std::exchange(listeners, {})) {
        if (bus) bus->RemoveListener(listener);
    }
}

Engine::Task<> AUIBaseComponent::OnDataRequest() { co_return; }

void AUIBaseComponent::OnClick(std::string_view key, std::function<void()> action, Press press,
                               ClickSound sound) {
    OnClick(Require<SceneObject>(key), std::move(action), press, sound);
}

void AUIBaseComponent::OnClick(SceneObject& object, std::function<void()> action, Press press,
                               ClickSound sound) {
    auto click = [action = std::move(action), sound] {
        sound.Play();
        action();
    };
    mUI().BtnComponent().AddClick(object, std::move(click), press);
}

void AUIBaseComponent::Say(std::initializer_list<Label> labels) {
    for (const Label& label : labels) {
        // Instantiated for both types of the variant, so overload resolution picks the lookup by
        // number or by text key.
        const auto get = [](auto text) { return LanguageHelper::Get(text); };
        Require<Text>(label.key).SetText(std::visit(get, label.text));
    }
}

void AUIBaseComponent::CountDown(CountdownData data) {
    // One manager holds the countdowns of all components, so the instance id keeps equal keys
    // apart: id 57 and key "refresh" become "57refresh". The same full key goes into the set,
    // because Dispose removes by it.
    data.Key = std::to_string(InstanceId()) + data.Key;
    countdowns.insert(data.Key);
    CountdownManagerComponent::Instance().AddCountdown(std::move(data));
}

Engine::Task<> AUIBaseComponent::KeepFresh(std::function<bool()> isStale,
                                           std::function<Engine::Task<>(Lock)> load) {
    if (reloads) reloads->Cancel();
    reloads.emplace();
    // The order matters: isStale is asked only if the root object still exists and is visible,
    // parents included.
    auto isNeeded = [this, isStale = std::move(isStale)] {
        return mUI().RootObject && mUI().RootObject->IsActiveInHierarchy() && isStale();
    };
    return Hotfix::KeepFresh(*this, std::move(isNeeded), std::move(load), reloads->Token());
}

void AUIBaseComponent::Close() {
    if (const UI* window = mUI().Window()) UIComponent::Instance().Hide(window->UIName);
}

UI& AUIBaseComponent::CreateSubUI(const std::string& type, SceneObject* parent) {
    UIAssetComponent* const assets = mUI().AssetComponent();
    SceneObject* const object = assets ? assets->GetUIPrefabInstance(type, parent) : nullptr;
    if (!object) throw std::runtime_error("no template '" + type + "'");
    return CreateSubUI(*object);
}

UI& AUIBaseComponent::CreateSubUI(SceneObject& object) { return UIHelper::CreateUI(mUI(), object); }

}  // namespace Hotfix
