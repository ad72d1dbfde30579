#pragma once

#include "Engine/Async/Cancellation.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"

namespace Hotfix {

class UIEffectComponent;
class UIGrayComponent;

// The main screen of the adventure, in front of the level where the team walks: the next battle, the idle
// rewards, and buttons to the bosses and the map.
class UILevelChooseComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;
    void OnShow(const WindowData&) override;
    void OnHide2Show() override;
    void OnHide() override;
    void AddListener() override;
    Engine::Task<> OnDataRequest() override;
    void OnAsyncLoad(int step) override;

    // Called when the idle rewards have a new start time.
    void RefreshAward() { RefreshRewardState(); }
    void RefreshBossHead();

private:
    void InitData();
    void RefreshUnLock();
    Engine::Task<> KeepRefreshing(Engine::CancellationToken token);
    void RefreshRewardState();
    void SetRewardState(int state);
    void Collect();
    void DoBoxTween();
    void PauseBoxTween();
    void ShowRewards(int state, const std::vector<reward_info>& rewards);
    void DoItemFlyTween(const std::vector<reward_info>& rewards);

    void Enter();
    void RefreshEnterBtn();
    void RefreshUnLockEnterBtn();
    void ShowEnterText();
    void RefreshVorrimPassEffect();
    // Shows or hides an effect. It is created when it is first shown.
    void SetEffect(std::string_view name, SceneObject& parent, bool isOn);

    Part<SceneObject> btnEnter = Require("btnEnter"), enterIcon = Require("enterIcon");
    Part<SceneObject> enterGroup = Require("enterGroup"), btnEffectNode = Require("btnEffectNode");
    Part<SceneObject> thrakel = Require("thrakel"), bossNode = Require("bossNode");
    Part<SceneObject> bossBtn = Require("bossBtn"), mapBtn = Require("mapBtn");
    Part<Text> enterText = Require("enterText");

    Part<SceneObject> collectBtn = Require("collectBtn"), boxObj = Require("boxObj");
    Part<Image> goldSp = Require("goldSp");
    Part<SceneObject> lightNode = Require("effect_light_node"), starNode = Require("effect_star_node");
    Part<SceneObject> collectNode = Require("effect_gold_collect_node");

    // The flying rewards, and the nodes in which they are drawn.
    Part<UIFlyTipsComponent> flyTips = Require("flyNode");
    Part<SceneObject> gold = Require("gold"), exp = Require("exp"), roleExp = Require("role_exp");
    Part<SceneObject> goldNode = Require("goldNode"), expNode = Require("expNode"),
                      roleExpNode = Require("roleExpNode");
    Part<ItemGroup<UIPropItemComponent>> items = Require("itemNode");

    UIEffectComponent* effects = nullptr;
    UIGrayComponent* gray = nullptr;
    std::map<std::string_view, Engine::Handle<SceneObject>> shownEffects;
    Engine::Tween boxTween, itemTween, shrinkTween;

    int curLevelId = 0, battleType = 0;
    bool isHasNewMapUnlock = false, isFinalLevel = false;
    bool isUnLock = false;
    int unLockLevel = 0;  // the player level that the level requires
    int rewardState = -1;
    bool isCanClickCollect = false;
    std::optional<Engine::CancellationSource> refreshing;
};

// Updates the open screen when there are new idle rewards.
class IdleEvent : public AEvent<> {
    void Run() override;
};
class ChangeBossIdleLevelEvent : public AEvent<> {
    void Run() override;
};

}  // namespace Hotfix
