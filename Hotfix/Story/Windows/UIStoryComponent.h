#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
class Texture;
}  // namespace Engine

namespace Hotfix {

struct story_dialogue;

// One way to lay out a line of a dialogue. A layout may lack any of its parts.
class UIDialogueComponent : public AUIBaseComponent {
public:
    void ShowDialogue(const story_dialogue& line, Engine::Texture* portrait);

private:
    Part<Text> describTxt = Find("describTxt"), nameTxt = Find("nameTxt");
    Part<Engine::RawImage> roleHeadRmg = Find("roleHeadRmg"), pageRimg = Find("pageRimg");
};

// A dialogue: the lines of a `story_group`, one a touch. Its end, or whatever else closes it, runs the finish
// action.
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
    bool isReady = false;           // the portraits are there
    std::map<int, Engine::Handle<Engine::Texture>> preloadCache;
    std::function<void()> finishAction;
};

}  // namespace Hotfix
