#pragma once

#include "Hotfix/Gear/Windows/UIRoleviewEquipComponent.h"
#include "Hotfix/Heroes/RoleModelShowComponent.h"
#include "Hotfix/Heroes/Windows/UIFightChangeTipItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleviewClassComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleviewDetailComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleviewStarComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleviewTabGroupComponent.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Units/NumericWatcherComponent.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"
#include "Hotfix/Widgets/UIStarComponent.h"

namespace Hotfix {

// The argument of "UIRoleView": a hero of the player with the list that the arrows go through, or a record
// for a preview, which the window disposes.
struct RoleViewData {
    std::string sid;
    std::vector<std::string> heroes;
    CreatureData* preview = nullptr;
};

// Shows one hero, and in tabs the ways to improve it.
//
//     UIComponent::Instance().Show("UIRoleView", RoleViewData{.sid = hero.Sid, .heroes = sids});
class UIRoleViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAsyncLoad(int step) override;
    void OnHide2Show() override;
    void OnHide() override;
    void AddListener() override;
    void Dispose() override;

    // Called when any of the player's heroes has changed.
    void RefreshFight();
    void RefreshByClass();
    void RefreshByGrade();
    void OnSkillsChanged();  // by a new star, grade or class

private:
    void PrepareStage();
    CreatureData* Role() const;  // null if the player doesn't have it any more
    void RefreshAll();
    void RefreshUI(CreatureData& role);
    void RefreshSkills();
    void RefreshTab(CreatureData& role) { tabs->RefreshTab(role, preview.Get() != nullptr); }
    void ShowModel(const CreatureData& role) {
        models->ShowRoleWithFixCamera(role, RoleHelper::GetRoleDisplayStar(role));
    }
    void SetTab(int tab);
    // Switches to the next hero of the list that the player still has.
    void ShowNext(int step);
    void SkipRemovedHero();

    void OnSimulateLevelUp();
    void OnGearChange();
    using Values = std::map<int, std::int64_t>;  // by attribute
    void ShowGains(const CreatureData& role, Values before);
    void OpenSkill(int skillId) const;
    bool HasSkill(const CreatureData& role, int skillId) const;

    template <class T>
    T& Tab(T*& tab, const char* name, SceneObject& parent) {
        if (!tab) tab = &CreateSubUI(name, &parent).template AddUIComponent<T>();
        return *tab;
    }

    Part<Text> nameText = Require("nameText");
    Part<Image> qualityIcon = Require("qualityIcon"), raceIcon = Require("raceIcon");
    Part<Engine::RawImage> modelTex = Require("modelTex");
    Part<SceneObject> btnLeftArrow = Require("btnLeftArrow"), btnRightArrow = Require("btnRightArrow"),
                      skillPanel = Require("skillPanel"), detailInfo = Require("detailInfo"),
                      equipInfo = Require("equipInfo"), awakeInfo = Require("awakeInfo"),
                      classInfo = Require("classInfo"), fightNode = Require("fightNode"),
                      levelupEffectNode = Require("levelupEffectNode");
    Part<ItemGroup<UISkillItemComponent>> skillComp = Require("skillGrid");
    Part<UIFlyTipsComponent> flyTips = Require("attrNode");
    RoleModelShowComponent* models = nullptr;
    UIStarComponent* starComp = nullptr;
    UIRoleviewTabGroupComponent* tabs = nullptr;
    UIRoleviewDetailComponent* detail = nullptr;
    UIRoleviewEquipComponent* equip = nullptr;
    UIRoleviewClassComponent* classTree = nullptr;
    UIRoleviewStarComponent* star = nullptr;
    Ref<UIFightChangeTipItemComponent> fightTip;
    Engine::Handle<SceneObject> levelupEffect;

    std::string sid;
    std::vector<std::string> heroes;
    Ref<CreatureData> preview;
    std::vector<int> roleSkillsList;
    Values shownValues;  // when last shown: gains by gear are relative to them
};

// These update the open window. They are called for all heroes, not only for the shown one.
class Role_FightPowerChange : public INumericWatcher {
    void Run(std::string sid, std::int64_t oldValue) override;
};
class RoleClassChange_Show : public INumericWatcher {
    void Run(std::string sid, std::int64_t oldValue) override;
};
class RoleGradeChange_ShowGrade : public AEvent<std::string> {
    void Run(std::string sid) override;
};
class RoleSkillChange_Update : public AEvent<std::string> {
    void Run(std::string sid) override;
};

}  // namespace Hotfix
