#pragma once

#include "Engine/Async/Cancellation.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"

namespace Hotfix {

class UIEffectComponent;
class UIGrayComponent;

// The main screen of the adventure, over the level where the team walks: the next battle, what the heroes
// have found meanwhile, and the ways to the bosses and to the map.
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

    // The idle rewards have a new start time.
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
    // Made when it is first switched on.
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

    // What flies, and where it is drawn on its way.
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
    int unLockLevel = 0;  // of the player, that the level asks for
    int rewardState = -1;
    bool isCanClickCollect = false;
    std::optional<Engine::CancellationSource> refreshing;
};

// New idle rewards show at once on the open screen.
class IdleEvent : public AEvent<> {
    void Run() override;
};
class ChangeBossIdleLevelEvent : public AEvent<> {
    void Run() override;
};

}  // namespace Hotfix
