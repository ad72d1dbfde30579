#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Model/UI/UIComponent.h"

namespace Model {

// The effects that the loading window's background shows, one after another. On that template.
class UILoadingEffectData : public Engine::Behaviour {
public:
    struct Data {
        std::string effectName;  // of a bundle and the template in it
        int delay = 0;           // in ms, after the one before
        Engine::Handle<Engine::SceneObject> parent;
    };
    std::vector<Data> effectDatas;

    void Describe(Engine::Fields& fields) override { fields("effectDatas", effectDatas); }
};
// "name, delay, parent"
bool ReadField(UILoadingEffectData::Data& value, std::string_view text, Engine::FieldReader& reader);
void CopyField(UILoadingEffectData::Data& to, const UILoadingEffectData::Data& from,
               const Engine::Cloning& cloning);

// The first window of the client: what it is doing, and how far the download is. It opens before the content
// update and stays until the login has ended.
class UILoadingComponent : public Component {
public:
    static UI& CreateWindow(std::string_view type);
    // For those whose progress it shows, and who go on without it: does nothing when it is closed, and logs
    // what fails.
    static void Tell(const std::function<void(UILoadingComponent&)>& news);

    void Awake();
    void ShowBackground();  // at once; by itself it comes a moment after the window
    void Start();           // a download begins
    void ShowVersion();     // of the content
    void DownLoadFin();
    void End();                             // nothing to say any more
    void UpdateDesc(std::string_view key);  // one of the start-up texts
    void Dispose() override;

private:
    void ShowProgress(bool shown);
    Engine::Task<> PollProgressAsync();
    Engine::Task<> LoadBackgroundAsync();
    Engine::Task<> ShowEffectsAsync(std::vector<UILoadingEffectData::Data> all);
    // An instance of the bundle's template at the origin of the parent. The bundle goes with the window.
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
