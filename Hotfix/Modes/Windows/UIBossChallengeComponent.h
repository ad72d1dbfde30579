#pragma once

#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"
#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Battle/Windows/UIBattleHUD_BossInfo.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

class RoleModelShowComponent;
class UIGrayComponent;

// Marks the chosen level and the idle level among the heads of boss levels. Each mark is a single object,
// which moves from head to head.
struct BossLevelSigns {
    SceneObject &idle, &select;

    void Mark(const UIBossHeadIconComponent& head, int level, int chosen) const;
    static bool IsOpen(int level);
};

// The boss challenge: a 3D model of the boss, the parts that can be broken, the idle rewards of its level,
// and the battle. Show("UIBossChallenge"), or with the level to begin with.
class UIBossChallengeComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    Engine::Task<> OnDataRequest() override;
    void OnAsyncLoad(int step) override;
    void OnHide2Show() override;
    void OnHide() override;
    void AddListener() override;

    void RefreshSwitchLevel(int levelId);
    // Called when the idle level or its start time has changed.
    void Refresh();

private:
    enum class Strip { Kept, Renewed };
    void Choose(int levelId);
    void CacheLevel();
    void RefreshUI(Strip strip);
    void RefreshBossGroup();
    void RefreshPartGroup();
    void RefreshRewardGroup();
    void RefreshLevel();
    void RefreshBtns();
    void RefreshModel();
    void SetEnabled(SceneObject& button, bool isEnabled);
    void Fight() const;

    Part<ItemGroup<UIBossHeadIconComponent>> heads = Require("levelNode");
    Part<ItemGroup<UIBossPartCellComponent>> parts = Require("partNode");
    Part<ItemGroup<UIPropItemComponent>> rewards = Require("rewardNode");
    Part<Engine::RawImage> modelTexture = Require("modelTexture");
    Part<Image> eleImage = Require("eleImage");
    Part<Text> nameText = Require("nameText"), fightText = Require("fightText"),
               lockText = Require("lockText"), rightText = Require("rightText");
    Part<SceneObject> idleGroup = Require("idleGroup"), select = Require("select"),
                      lockGroup = Require("lockGroup"), ticketNode = Require("ticketNode"),
                      rewardBtn = Require("rewardBtn"), rightBtn = Require("rightBtn"),
                      battleBtn = Require("battleBtn");
    Ref<UITicketGroupComponent> tickets;
    RoleModelShowComponent* models = nullptr;
    UIGrayComponent* gray = nullptr;

    int curLevel = 0, bossId = 0;
    const boss_level_proto* levelConfig = nullptr;
    bool isPass = false, isUnLock = false, isIdle = false;
    std::vector<int> levelList;
    std::vector<PartItemInfo> rewardList;
};

// All boss levels: Show("UIBossLevelChoose", callback taking the level, current level).
class UIBossLevelChooseComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<LoopList<UIBossHeadIconComponent, int>> list = Require("LoopList");
    Part<SceneObject> idleGroup = Require("idleGroup"), select = Require("select");
    std::function<void(int)> callback;
    int curLevel = 0;
};

// All idle rewards of a level: Show("UIBossRewardDisplay", std::vector<PartItemInfo>).
class UIBossRewardDisplayComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<LoopList<UIPropItemComponent, PartItemInfo>> list = Require("LoopList");
};

// Shows a text: Show("UIBossInfoStory", text).
class UIBossInfoStoryComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { storyText->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> storyText = Require("storyText");
};

// Updates the window when the idle level or its start time has changed.
class BossLevelEvent : public AEvent<> {
public:
    void Run() override;
};

}  // namespace Hotfix
