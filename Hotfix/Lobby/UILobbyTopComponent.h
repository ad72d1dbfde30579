#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Lobby/SlidingBars.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"

namespace Hotfix {

// A gift for a new player who stays: what it is, and how long he has to wait for it.
class UIActivityNewPlayerOnlineGiftComponent : public AUIBaseComponent {
public:
    // The unlock time is in seconds of the server.
    void Show(int itemTid, std::int64_t count, std::int64_t unlockTime, std::function<void()> claim);

private:
    Part<UIPropItemComponent> icon = Require("item");
    Part<SceneObject> ready = Require("ready");
    Part<Text> timeText = Require("timeText");
};

// The bar above the lobby: the player, his gold and diamonds, and at the sides the small buttons, in two
// panels that he can fold.
class UILobbyTopComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { bars.Slide(true); }
    void OnHide() override { bars.Slide(false); }
    void OnHide2Show() override { bars.Slide(true); }
    void AddListener() override;
    void OnAsyncLoad(int step) override;

    // Where rewards fly to.
    SceneObject& HeadRoot() const { return *headRoot; }
    SceneObject& GoldIcon() const { return goldIcon->Owner(); }
    SceneObject& DiamondIcon() const { return diamondIcon->Owner(); }

private:
    struct SidePanel {
        Part<SceneObject> switchBtn, bg, mask, grid;
        float seconds;  // for folding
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
    Engine::Task<> GetNewPlayerGiftInfo();
    // He gets to see his gift, whatever window has come meanwhile.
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
    float buttonHeight = 0;  // a folded panel shows one
    int initFlag = 0;        // the last step of the staged load
    Ref<UIActivityNewPlayerOnlineGiftComponent> onlineGift;
};

}  // namespace Hotfix
