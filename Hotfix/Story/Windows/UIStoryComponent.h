#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
class Texture;
}  // namespace Engine

namespace Hotfix {

struct story_dialogue;

// A layout for one line of a dialogue. All its parts are optional.
class UIDialogueComponent : public AUIBaseComponent {
public:
    void ShowDialogue(const story_dialogue& line, Engine::Texture* portrait);

private:
    Part<Text> describTxt = Find("describTxt"), nameTxt = Find("nameTxt");
    Part<Engine::RawImage> roleHeadRmg = Find("roleHeadRmg"), pageRimg = Find("pageRimg");
};

// A dialogue: the lines of a `story_group`. Each tap shows the next one. Calls the finish action when it ends
// or is closed.
class UIStoryComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnDestory() override;

    void RegisterFinishAction(std::function<void()> finish) { finishAction = std::move(finish); }

private:
    Engine::Task<> Begin();
    void ShowDialogue();

    Part<UIDialogueComponent> style1 = Require("style1Obj"), style2 = Require("style2Obj"),
                              style3 = Require("style3Obj"), style4 = Require("style4Obj");
    std::vector<const story_dialogue*> dialogueList;
    std::size_t dialogueIndex = 0;  // of the next line
    bool isReady = false;           // the portraits are loaded
    std::map<int, Engine::Handle<Engine::Texture>> preloadCache;
    std::function<void()> finishAction;
};

}  // namespace Hotfix
