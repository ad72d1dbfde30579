#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleClassTreeData.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// One class of the tree.
class UIClassItemComponent : public AUIBaseComponent {
public:
    // `state` is one of RoleHelper::CLASS_LOCKED and its like; the text says what it waits for.
    void Show(const class_levelup& row, int state, const std::string& lockText);
    void SetSelected(bool isSelected) { select->SetActive(isSelected); }

private:
    Part<Image> iconImage = Require("icon_image");
    Part<SceneObject> select = Require("select"), lockSp = Require("lockSp"),
                      unlockable = Require("unlockableObject");
    Part<Text> lockTextLabel = Require("lockText");
};

// The tree of a hero's classes, and what the one that the player touches brings and takes.
class UIRoleviewClassComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;
    void RefreshData(CreatureData& newRole);
    void RefreshCostContent();

private:
    void RenderClass(UIClassItemComponent& cell, int index);
    // The object of the template that stands for a place in the tree.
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
};

}  // namespace Hotfix
