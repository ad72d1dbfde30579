#pragma once

#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleCostItemComponent.h"
#include "Hotfix/Widgets/TapPause.h"

namespace Hotfix {

class RoleModelShowComponent;

// The fusion altar: consumes heroes and gives another one with more stars, which the player can look at
// before he pays.
class UIRoleFusionComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override;
    void OnHide() override;
    void AddListener() override;

private:
    void Choose(const role_fuse* recipe);
    void RefreshRoleInfo();
    void ShowEmptySlots();
    void RefreshList();
    void RefreshHeroes();
    void PlayEffect();
    static Engine::Task<> Fuse(Ref<UIRoleFusionComponent> self);

    Part<UIRaceGroupComponent> races = Require("raceGrid");
    Part<LoopList<UIRoleHeadItemComponent, const role_fuse*>> recipes = Require("LoopList");
    Part<UIRoleCostGroupComponent> costs = Require("costRoleGrid");
    Part<SceneObject> info = Require("info"), nonSelect = Require("non_select"),
                      evaluateBtn = Require("evaluateBtn"), fuseBtn = Require("fuseBtn"),
                      effectParent = Require("effect_parent");
    Part<Engine::RawImage> modelImage = Require("modelImage");
    Part<Text> nameText = Require("role_name_text"), fightText = Require("fightText");
    Part<Image> qualityIcon = Require("quality_icon"), raceIcon = Require("raceIcon");
    RoleModelShowComponent* models = nullptr;
    UIStarComponent* stars = nullptr;
    Engine::Handle<SceneObject> effect;
    const role_fuse* curRoleFuse = nullptr;
    Ref<CreatureData> tempRoleData;  // the preview of the new hero
    TapPause pause;                  // after a fusion: the slots are filled again
};

}  // namespace Hotfix
