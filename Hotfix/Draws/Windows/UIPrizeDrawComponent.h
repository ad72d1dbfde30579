#pragma once

#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/Draws/PrizeDrawHelper.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

// A price that is red while the player has less.
struct PriceLabel {
    Image& icon;
    Text& number;
    void Show(UI& ui, const std::vector<int>& price) const;
};

// One pool: draw one hero or ten, and how long it is until the next free one.
class UIPrizeDrawItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Init(const drawcard& newPool, std::string_view background);
    void SetFreeTime(int time);
    bool IsFree() const { return pool->free_time != 0 && freeCountdown == 0; }
    void RefreshPayTip();

    Callback<void(int poolId, int times)> onDraw;

private:
    Part<Text> countdownTxt = Require("countdownTxt"), onePayTxt = Require("onePayTxt"),
               tenPayTxt = Require("tenPayTxt");
    Part<Image> onePayIconImg = Require("onePayIconImg"), tenPayIconImg = Require("tenPayIconImg");
    Part<SceneObject> oneFreeRoot = Require("oneFreeRoot"), oneNotFreeRoot = Require("oneNotFreeRoot");
    Part<Engine::RawImage> bgRimg = Require("bgRimg");
    const drawcard* pool = nullptr;
    int freeCountdown = 0;  // seconds; 0 as well as long as nobody has told
};

// Where heroes are drawn. "UIPrizeDrawResult" shows who came, and draws again through this window.
class UIPrizeDrawComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;

    void Draw(int poolId, int times) { Draw(poolId, times, Again::No).Forget(); }
    void FastDrawAgain() { Draw(lastPool, lastTimes, Again::Yes).Forget(); }
    // What that would cost now, on the button of the result.
    void RefreshBtnTip();

private:
    enum class Again { No, Yes };
    using Panel = UIPrizeDrawItemComponent;

    Engine::Task<> Open();
    Engine::Task<> RequestFreeTimes();
    Engine::Task<> Draw(int poolId, int times, Again again);
    Engine::Task<> ClaimGift();
    void RefreshGiftScore();
    static int CurGiftScore();

    Part<Text> giftScoreTxt = Require("GiftScoreTxt");
    Part<Panel> normalCard = Require("normalCard"), supremeCard = Require("supremeCard");
    Part<SceneObject> giftBtn = Require("GiftBtn"), heroSpin = Require("HeroSpin"),
                      effectParent = Require("objEffectPar");
    std::map<int, Panel*> panels;  // by pool
    bool hasFreeTimes = false;
    int lastPool = 0, lastTimes = 0;
};

}  // namespace Hotfix
