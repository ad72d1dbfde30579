#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

struct role_model_res;

// A card with a hero, face down until it is flipped. The rarer the hero, the longer the animation and the
// more effects it has. The template is "UIPrizeDrawResultMember".
class UIPrizeDrawResultMemberComponent : public AUIBaseComponent {
public:
    void Awake();
    void SetCard(int roleId);
    void Hide();
    void Deal();  // fades in, face down
    void SetCardFrontState(bool isFront);
    void PlayRotateAnim();

    Callback<void()> rotateComplete;

private:
    enum class Light { Back, Front, Flip };
    void SetLight(Light light, bool isOn);
    void LoadLights();
    void ShowPortrait(const role_model_res& look);

    Part<SceneObject> cardRoot = Require("cardRoot"), face = Require("face"), back = Require("back");
    Part<Button> backBtn = Require("backBtn");
    Part<Engine::RawImage> portraitRimg = Require("portraitRimg");
    Part<Image> bgImg = Require("bgImg"), frameImg = Require("frameImg"), nameBgImg = Require("nameBgImg"),
                qualityImg = Require("qualityImg"), raceImg = Require("raceImg");
    Part<Text> namTxt = Require("namTxt");
    int roleIdCache = 0, qualityCache = 0;
    bool isFlipped = false;
};

}  // namespace Hotfix
