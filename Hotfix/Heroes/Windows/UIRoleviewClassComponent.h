#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleClassTreeData.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/TapPause.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// A class in the tree.
class UIClassItemComponent : public AUIBaseComponent {
public:
    // `state` is RoleHelper::CLASS_LOCKED etc.; `lockText` says which level is required.
    void Show(const class_levelup& row, int state, const std::string& lockText);
    void SetSelected(bool isSelected) { select->SetActive(isSelected); }

private:
    Part<Image> iconImage = Require("icon_image");
    Part<SceneObject> select = Require("select"), lockSp = Require("lockSp"),
                      unlockable = Require("unlockableObject");
    Part<Text> lockTextLabel = Require("lockText");
};

// A hero's class tree, with the gains and costs of the selected class.
class UIRoleviewClassComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;
    void RefreshData(CreatureData& newRole);
    void RefreshCostContent();

private:
    void RenderClass(UIClassItemComponent& cell, int index);
    // Returns the template's object for the class's position in the tree.
    SceneObject& AnchorOf(int classId) const;
    void Select(int classId);
    void RefreshClassContent();
    Engine::Task<> OnTransfer();
    int StateOf(int classId) const { return RoleHelper::GetClassUnlockState(*role, *tree, classId); }

    Part<SceneObject> treeContent = Require("class_tree_content"), costContent = Require("cost_content"),
                      maxClass = Require("maxClass"), transferBtn = Require("transfer_btn");
    Part<Text> classNameText = Require("classNameText"), levelText = Require("levelText");
    Part<Image> classIcon = Require("classIcon");
    Part<ItemGroup<UISkillItemComponent>> skills = Require("skillParent");
    Part<ItemGroup<UICostItemComponent>> costs = Require("cost_grid");
    Part<UIItemCreaterComponent> attributes = Require("attrs");
    ItemGroup<UIClassItemComponent>* classes = nullptr;

    Ref<CreatureData> role;
    Ref<RoleClassTreeData> tree;
    std::vector<int> classIds;
    int selectClassId = 0;
    TapPause pause;  // after a change of class: its button is gray now, and would tell the player why
};

}  // namespace Hotfix
