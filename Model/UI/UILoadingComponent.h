#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Model/UI/UIComponent.h"

namespace Model {

// The effects that the loading window's background shows, one after another. Part of its template.
class UILoadingEffectData : public Engine::Behaviour {
public:
    struct Data {
        std::string effectName;  // also the name of its bundle
        int delay = 0;           // in ms, after the previous one
        Engine::Handle<Engine::SceneObject> parent;
    };
    std::vector<Data> effectDatas;

    void Describe(Engine::Fields& fields) override { fields("effectDatas", effectDatas); }
};
// "name, delay, parent"
bool ReadField(UILoadingEffectData::Data& value, std::string_view text, Engine::FieldReader& reader);
void CopyField(UILoadingEffectData::Data& to, const UILoadingEffectData::Data& from,
               const Engine::Cloning& cloning);

// The first window of the client. Shows what the client is doing, and the progress of the download. Open from
// before the content update until the login has ended.
class UILoadingComponent : public Component {
public:
    static UI& CreateWindow(std::string_view type);
    // Calls `news` with the window. Does nothing if it is closed. Only logs exceptions, because its callers
    // can continue without it.
    static void Tell(const std::function<void(UILoadingComponent&)>& news);

    void Awake();
    void ShowBackground();  // immediately; else it appears shortly after the window
    void Start();           // when a download starts
    void ShowVersion();     // of the content
    void DownLoadFin();
    void End();                             // clears the description
    void UpdateDesc(std::string_view key);  // the key of a start-up text
    void Dispose() override;

private:
    void ShowProgress(bool shown);
    Engine::Task<> PollProgressAsync();
    Engine::Task<> LoadBackgroundAsync();
    Engine::Task<> ShowEffectsAsync(std::vector<UILoadingEffectData::Data> all);
    // Creates an instance of the bundle's template at the parent's origin. The window releases the bundle.
    Engine::SceneObject& Place(const std::string& bundle, Engine::SceneObject& parent);

    Engine::Handle<Engine::Slider> progressBar;
    Engine::Handle<Engine::Text> progressText, descText, versionText;
    Engine::Handle<Engine::SceneObject> bgParent;
    std::vector<std::string> loadedBundles;
};

class LoadingBeginEvent_CreateLoadingUI : public AEvent<> {
public:
    void Run() override;
};
class LoadingFinishEvent_RemoveLoadingUI : public AEvent<> {
public:
    void Run() override;
};

}  // namespace Model
