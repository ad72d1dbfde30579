#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Social/Windows/UIHeroStarsComponent.h"

namespace Hotfix {

// Lets the player comment on a hero. Opened with the hero's id and the type of comment (HeroCommentDefine).
class UIHeroEvaluateComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    void Leave();
    void Send();

    Part<Engine::TextInput> titleInput = Require("titleInput"), contentInput = Require("contentInput");
    Part<Text> contentLimitText = Require("contentLimitText"), diamondText = Require("diamondText");
    Part<SceneObject> rewardGroup = Require("rewardGroup");
    Part<UIHeroStarsComponent> stars = Require("starGrid");
    Part<UIRoleHeadItemComponent> head = Require("headNode");
    int tid = 0, evaluateType = 0, evaluateStar = 3;
};

}  // namespace Hotfix
