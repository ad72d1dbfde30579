#pragma once

#include "Hotfix/Gear/ArtifactData.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// Upgrades an artifact, which consumes another one of its level. Opened with its sid.
class UIArtifactViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override { OnBagChange(); }
    void AddListener() override;
    void OnHide() override;

private:
    ArtifactData* Base() const;  // null if it has been removed
    std::vector<ArtifactData*> Candidates(const std::vector<int>& kinds) const;
    void AutoChooseCost();
    void OnBagChange();
    void RefreshUI();
    void ChooseCost();
    Engine::Task<> Upgrade();

    Part<UICommonIconComponent> target = Require("TargetArtifact"), base = Require("BaseArtifact"),
                                cost = Require("CostArtifact");
    Part<Text> costNumText = Require("costNumText");
    Part<ItemGroup<UICostItemComponent>> coins = Require("CostGold");
    Part<SceneObject> costBlank = Require("costBlank");
    std::string baseSid, costSid;
    bool isUpgrading = false;  // the bag may be updated before the reply arrives
};

}  // namespace Hotfix
