#pragma once

#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/Draws/PrizeDrawHelper.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

// A price, red if the player can't pay it.
struct PriceLabel {
    Image& icon;
    Text& number;
    void Show(UI& ui, const std::vector<int>& price) const;
};

// A pool: buttons for one and ten heroes, and the time until the next free draw.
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
    int freeCountdown = 0;  // in seconds; also 0 if not known yet
};

// The window to draw heroes. "UIPrizeDrawResult" shows the result, and draws again through this window.
class UIPrizeDrawComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;

    void Draw(int poolId, int times) { Draw(poolId, times, Again::No).Forget(); }
    void FastDrawAgain() { Draw(lastPool, lastTimes, Again::Yes).Forget(); }
    // Updates all prices, including that of another draw in the result window.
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
