/*
 * Drives the loading window: its texts, the progress bar, and a background with timed effects.
 * CreateWindow prepares the atlas and builds the window, and Awake puts it in its initial state
 * with the progress hidden. Start shows the progress and begins polling the downloader, and
 * DownLoadFin hides it again. The coroutines hold a Ref to the component and test it after each
 * wait, because the window can close meanwhile. Bundles loaded by Place are recorded in
 * loadedBundles and released in Dispose.
 */
#include "Model/UI/UILoadingComponent.h"

#include "Engine/Assets/SpriteAtlases.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Sprite.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Res/BundleDownloaderComponent.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {
namespace {

constexpr std::string_view BUNDLE_LOADING_ATLAS = "loading";
constexpr std::string_view BUNDLE_LOADING_BG = "UILoadingBackground";

// Provides atlases for the host's windows until the game logic does. Only delivers what was requested.
void OnAtlasRequested(const std::string& tag, const Engine::SpriteAtlases::Deliver& deliver) {
    // The resources component may not exist when a request arrives. A tag whose bundle isn't
    // loaded is left unanswered.
    if (auto* resources = ResourcesComponent::InstanceOrNone(); resources && resources->IsLoadedBundle(tag)) {
        deliver(resources->GetAsset<Engine::SpriteAtlas>(tag));
    }
}

}  // namespace

void UILoadingComponent::Awake() {
    UI& window = *GetParent<UI>();
    progressBar = &window.Require<Engine::Slider>("progressBar");
    progressText = &window.Require<Engine::Text>("progressText");
    descText = &window.Require<Engine::Text>("descText");
    versionText = &window.Require<Engine::Text>("versionText");
    bgParent = &window.Require<Engine::SceneObject>("bg_parent");

    progressBar->SetValue(0);
    ShowProgress(false);
    UpdateDesc(LanguageKeyDefine::CHECKING_RESOURCES);
    versionText->SetText("");
    // Not awaited, so the window is usable before its background arrives.
    LoadBackgroundAsync().Forget();
}

void UILoadingComponent::ShowProgress(bool shown) {
    progressBar->Owner().SetActive(shown);
    progressText->Owner().SetActive(shown);
}

Engine::SceneObject& UILoadingComponent::Place(const std::string& bundle, Engine::SceneObject& parent) {
    auto& resources = ResourcesComponent::Instance();
    resources.LoadBundle(bundle);
    // Recorded before instantiating, so Dispose releases the bundle even if that step throws. A
    // bundle placed twice is listed twice, which matches each load with one unload.
    loadedBundles.push_back(bundle);
    Engine::SceneObject& object = resources.Instantiate(bundle, bundle, &parent);
    object.transform.SetLocalPosition({});
    object.transform.SetLocalScale({1, 1, 1});
    return object;
}

Engine::Task<> UILoadingComponent::LoadBackgroundAsync() {
    const Ref<UILoadingComponent> self(this);
    co_await TimerComponent::Instance().WaitAsync(30);
    if (self) ShowBackground();
}

void UILoadingComponent::ShowBackground() {
    // The background is the first thing placed, so a non-empty list means it was shown already.
    // This lets a direct call and the delayed one from Awake both happen without creating two
    // backgrounds.
    if (!loadedBundles.empty()) return;
    const Engine::SceneObject& background = Place(std::string(BUNDLE_LOADING_BG), *bgParent);
    if (const auto* effects = background.Get<UILoadingEffectData>())
        ShowEffectsAsync(effects->effectDatas).Forget();
}

// Takes the list by value, because the coroutine outlives the call and the background that owns
// the original may be destroyed during a wait.
Engine::Task<> UILoadingComponent::ShowEffectsAsync(std::vector<UILoadingEffectData::Data> all) {
    const Ref<UILoadingComponent> self(this);
    for (const auto& effect : all) {
        // Delays add up along the list. With delays of 0, 200 and 0, the first effect appears at
        // once and the other two together after 200 ms.
        if (effect.delay >= 1) {
            co_await TimerComponent::Instance().WaitAsync(effect.delay);
            if (!self) co_return;
        }
        try {
            Place(effect.effectName, *effect.parent);
        } catch (...) {
            Engine::LogCaught("The loading window can't show all effects");
            // One failure drops the remaining effects, but the window goes on working.
            co_return;
        }
    }
}

void UILoadingComponent::Start() {
    ShowProgress(true);
    UpdateDesc(LanguageKeyDefine::DOWNLOAD_RESOURCES);
    PollProgressAsync().Forget();
}

Engine::Task<> UILoadingComponent::PollProgressAsync() {
    const Ref<UILoadingComponent> self(this);
    while (true) {
        co_await TimerComponent::Instance().WaitAsync(100);
        if (!self) co_return;
        // Looked up again in each round, because the downloader can disappear between two waits.
        // Its absence ends the polling; DownLoadFin doesn't.
        const auto* downloader = Game::Scene().GetComponent<BundleDownloaderComponent>();
        if (!downloader) co_return;
        // Include the number of files: with many small ones, the bytes alone would hardly change.
        const int progress = (downloader->Progress() + downloader->FileProgress()) / 2;
        progressText->SetText(Engine::Format("{0}%", progress));
        // The slider takes a fraction. With 50 for the bytes and 20 for the files, progress is 35,
        // the text "35%" and the slider 0.35. Without the cast, integer division would give 0 for
        // values below 100.
        progressBar->SetValue(static_cast<float>(progress) / 100);
    }
}

void UILoadingComponent::DownLoadFin() {
    ShowProgress(false);
    UpdateDesc(LanguageKeyDefine::LOADING_RESOURCES);
}

void UILoadingComponent::ShowVersion() { versionText->SetText(VersionHelper::Version); }
void UILoadingComponent::End() { descText->SetText(""); }
void UILoadingComponent::UpdateDesc(std::string_view key) {
    descText->SetText(LanguageConfigComponent::Instance().Get(key));
}

void UILoadingComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The resources component may already be gone at shutdown, and then there is nothing to unload
    // from.
    if (auto* resources = ResourcesComponent::InstanceOrNone()) {
        for (const std::string& bundle : std::exchange(loadedBundles, {})) resources->UnloadBundle(bundle);
    }
}

UI& UILoadingComponent::CreateWindow(std::string_view type) {
    // Subscribed, and the atlas loaded, before the window is instantiated, so that requests made
    // by its sprites can be answered. OnAtlasRequested delivers only from loaded bundles.
    Engine::SpriteAtlases::Subscribe(OnAtlasRequested);
    auto& resources = ResourcesComponent::Instance();
    if (!resources.IsLoadedBundle(BUNDLE_LOADING_ATLAS)) resources.LoadBundle(BUNDLE_LOADING_ATLAS);
    return UIFactory::Create<UILoadingComponent>(type);
}

void UILoadingComponent::Tell(const std::function<void(UILoadingComponent&)>& news) {
    const UI* window = UIComponent::Instance().Get(UIType::UILoadingRes);
    if (!window) return;
    try {
        news(*window->GetComponent<UILoadingComponent>());
    } catch (...) {
        Engine::LogCaught("The loading window can't show the progress");
    }
}

void LoadingBeginEvent_CreateLoadingUI::Run() { UIComponent::Instance().Create(UIType::UILoadingRes); }

// Remove disposes this window instead of hiding it, so the next begin event builds a new one.
void LoadingFinishEvent_RemoveLoadingUI::Run() { UIComponent::Instance().Remove(UIType::UILoadingRes); }

bool ReadField(UILoadingEffectData::Data& value, std::string_view text, Engine::FieldReader& reader) {
    std::array<std::string, 3> words;
    std::size_t word = 0;
    for (const char letter : text) {
        // Exactly two commas are required: a third one fails here, and fewer fail the test of word
        // below. "fx, 200, Root" gives "fx", "200" and "Root". Spaces are dropped everywhere, so
        // "my fx" becomes "myfx".
        if (letter == ',' && ++word == words.size()) return false;
        if (letter != ',' && letter != ' ') words[word] += letter;
    }
    value.effectName = words[0];
    return word == 2 && Engine::ReadField(value.delay, words[1], reader) &&
           Engine::ReadField(value.parent, words[2], reader);
}

void CopyField(UILoadingEffectData::Data& to, const UILoadingEffectData::Data& from,
               const Engine::Cloning& cloning) {
    to = from;
    // The assignment alone would leave the copy's parent handle on the source's object, so it is
    // replaced by that object's counterpart from the cloning.
    to.parent = cloning.CopyOf(from.parent.Get());
}

}  // namespace Model
