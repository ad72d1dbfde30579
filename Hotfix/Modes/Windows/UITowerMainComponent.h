#pragma once

#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"
#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

class UIGrayComponent;

// A floor of the tower: done, the next one, or still locked.
class UITowerLevelItemComponent : public AUIBaseComponent {
public:
    void Show(int level);
    void PlayTween();

private:
    Part<SceneObject> lock = Require("lock"), fightIcon = Require("fightIcon"),
                      effectNode = Require("effectNode");
    Part<Image> textBg = Require("textBg");
    Part<Engine::RawImage> iconTexture = Require("iconTexture");
    Part<Text> nameText = Require("nameText");
    bool isLoadEffect = false;
};

// The floors of the tower. The window opens at the next one.
class UITowerMainComponent : public AUIBaseComponent {
public:
    void Awake();
    Engine::Task<> OnDataRequest() override;
    void OnAsyncLoad(int) override;
    void OnHide2Show() override { RefreshLoopList(); }
    void AddListener() override;

private:
    void RefreshLoopList();

    Part<LoopList<UITowerLevelItemComponent, int>> list = Require("LoopList");
    Part<SceneObject> ticketNode = Require("ticketNode");
    Ref<UITicketGroupComponent> tickets;
};

// One floor, before its battle: Show("UITowerSingleBossInfo", level).
class UITowerSingleBossInfoComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    void Enter() const;

    Part<LevelPreview::Heads> heads = Require("baseGrid");
    Part<LevelPreview::Rewards> rewards = Require("rewardList");
    Part<Text> titleText = Require("titleText"), fightText = Require("fightText");
    Part<SceneObject> enterBtn = Require("enterBtn");
    UIGrayComponent* gray = nullptr;
    int curLevel = 0;
};

// Shows the tower's own currency. So far, no window has it as a companion (WindowTable.h).
class UITowerTopComponent : public AUIBaseComponent {
public:
    void Awake() { currencyText->SetText("0"); }

private:
    Part<Text> currencyText = Require("currencyText"), ticketText = Require("ticketText"),
               timesText = Require("timesText");
};

// A reward of the tower, with its amount.
class UITowerGoldItemComponent : public AUIBaseComponent {
public:
    void Show(int tid, const std::string& num);

private:
    Part<Image> icon = Find("icon");
    Part<Text> text = Require("Text");
};

}  // namespace Hotfix
