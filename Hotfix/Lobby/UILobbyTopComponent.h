#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Lobby/SlidingBars.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"

namespace Hotfix {

// The next gift for a new player who stays online, and the time until he can take it.
class UIActivityNewPlayerOnlineGiftComponent : public AUIBaseComponent {
public:
    // `unlockTime` is server time in seconds.
    void Show(int itemTid, std::int64_t count, std::int64_t unlockTime, std::function<void()> claim);

private:
    Part<UIPropItemComponent> icon = Require("item");
    Part<SceneObject> ready = Require("ready");
    Part<Text> timeText = Require("timeText");
};

// The bar at the top of the lobby: the player, his gold and diamonds, and the small buttons at the sides, in
// two panels that can be folded.
class UILobbyTopComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { bars.Slide(true); }
    void OnHide() override { bars.Slide(false); }
    void OnHide2Show() override { bars.Slide(true); }
    void AddListener() override;
    void OnAsyncLoad(int step) override;

    // Targets of flying rewards.
    SceneObject& HeadRoot() const { return *headRoot; }
    SceneObject& GoldIcon() const { return goldIcon->Owner(); }
    SceneObject& DiamondIcon() const { return diamondIcon->Owner(); }

private:
    struct SidePanel {
        Part<SceneObject> switchBtn, bg, mask, grid;
        float seconds;  // duration of folding
        bool isFolded = false, isMoving = false;
    };
    void SetHeight(SidePanel& panel, float height);
    float HeightOf(const SidePanel& panel) const;
    void Refit(SidePanel& panel);
    void Fold(SidePanel& panel);

    void RefreshHead();
    void RefreshVip();
    void RefreshMoney();
    Engine::Task<> CheckActivityOne();
    void OfferOnlineGift();  // once, as soon as the player has the level for it
    Engine::Task<> GetNewPlayerGiftInfo();
    // Static: the player must see his gift even if the lobby closes in the meantime.
    static Engine::Task<> GetNewPlayerGift(Ref<UILobbyTopComponent> self, int index);

    Part<UIPlayersHeadComponent> head = Require("head");
    Part<SceneObject> headRoot = Require("headRoot"), vip = Require("vip");
    Part<Image> goldIcon = Require("goldIcon"), diamondIcon = Require("diamondIcon");
    Part<Text> vipText = Require("vipText");
    Part<Text> goldText = Require("goldText"), diamondText = Require("diamondText");
    Part<SceneObject> mailBtn = Require("mailBtn"), activityOneBtn = Require("activityOneBtn");
    Part<SceneObject> onlineGiftObj = Require("onlineGiftObj");
    SidePanel right{Require("RightSwitchBtn"), Require("RightBg"), Require("RightMask"),
                    Require("RightBtnGrid"), 0.2f};
    SidePanel left{Require("LeftSwitchBtn"), Require("LeftBg"), Require("LeftMask"), Require("LeftBtnGrid"),
                   0.05f};
    SlidingBars bars;
    float buttonHeight = 0;  // the height of a folded panel, which shows one button
    int initFlag = 0;        // the last completed step of OnAsyncLoad
    bool offersOnlineGift = false;
    Ref<UIActivityNewPlayerOnlineGiftComponent> onlineGift;
};

}  // namespace Hotfix
