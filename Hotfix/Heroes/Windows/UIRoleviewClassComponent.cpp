/*
 * Draws a hero's class tree, shows the gains and costs of the selected class, and asks the server
 * for a change of class. RefreshData builds the tree, lists its class ids and selects the hero's
 * current class; a tap on another cell goes through the same Select. The callbacks for skills and
 * costs look up their config row by selectClassId when they run, so Select sets it before it
 * refreshes a group. OnTransfer changes no hero data itself, so a new class shows after the next
 * RefreshData.
 */
#include "Hotfix/Heroes/Windows/UIRoleviewClassComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Heroes/RoleClassComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

void Explain() {
    UIComponent::Instance().Show("UICommonExplain", LanguageHelper::Get(LanguageKey::CLASS_TRANSFER_DESC),
                                 LanguageHelper::Get(LanguageKey::HELP));
}

}  // namespace

void UIClassItemComponent::Show(const class_levelup& row, int state, const std::string& lockText) {
    iconImage->SetSprite(mUI().AtlasComponent().GetClassIconSprite(row.c_icon));
    lockSp->SetActive(state == RoleHelper::CLASS_LOCKED);
    lockTextLabel->SetText(lockText);
    unlockable->SetActive(state == RoleHelper::CLASS_CAN_TAKE);
}

void UIRoleviewClassComponent::Awake() {
    Say({{"transfer_text", LanguageKey::CLASS_TRANSFER}, {"maxText", LanguageKey::FINAL_CLASS}});
    mUI().AddComponent<UIGrayComponent>();
    OnClick(*transferBtn, [this] { OnTransfer().Forget(); });
    OnClick("introBtn", [this] {
        const auto& row = ConfigComponent::GetOrEmpty<class_levelup>(selectClassId);
        UIComponent::Instance().Show("UITextTips", LanguageHelper::Get(row.c_desc));
    });
    OnClick("sysDescBtn", Explain);
    skills->OnCellRender = [this](UISkillItemComponent& cell, int index) {
        const int skill = ConfigComponent::GetOrEmpty<class_levelup>(selectClassId).skill_id[index];
        // The flag is true for a skill that the hero doesn't have: with known skills 11 and 12,
        // skill 13 gives a count of 0.
        const auto& known = RoleClassComponent::Instance().GetRoleSkills(*role);
        cell.Show(skill, std::ranges::count(known, skill) == 0);
    };
    costs->OnCellRender = [this](UICostItemComponent& cell, int index) {
        const auto& cost = ConfigComponent::GetOrEmpty<class_levelup>(selectClassId).item_cost[index];
        cell.ShowByItem(At(cost, 0), At(cost, 1));
    };
    classes =
        &CreateGroupList<UIClassItemComponent>(mUI(), *treeContent, Require<SceneObject>("class_template"));
    // The cell's own sound is off because a tap on the selected class does nothing; the click
    // handler plays it once the selection really changes.
    classes->cellSound = Silent;
    classes->OnCellRender = [this](UIClassItemComponent& cell, int index) { RenderClass(cell, index); };
    classes->OnCellClick = [this](UIClassItemComponent&, SceneObject&, int index) {
        if (classIds[index] == selectClassId) return;
        ClickSound().Play();
        Select(classIds[index]);
    };
}

void UIRoleviewClassComponent::Dispose() {
    if (IsDisposed()) return;
    // The tree was created by this component, so it goes too; the hero is merely referred to and
    // stays.
    if (tree) tree->Dispose();
    AUIBaseComponent::Dispose();
}

// The role, the tree and classIds must be in place before Select, since drawing a cell takes its
// id from the list and asks StateOf, which reads the other two.
void UIRoleviewClassComponent::RefreshData(CreatureData& newRole) {
    role = &newRole;
    if (tree) tree->Dispose();
    const RoleRules::Hero hero = RoleHelper::HeroOf(*role);
    const int base = hero.proto.role_class;
    tree = &ComponentFactory::CreateData<RoleClassTreeData>(std::to_string(base), base);
    tree->CurrentId = hero.classId;
    classIds = tree->GetAllClassId();
    // Hide all lines: this tree may lack some of the classes.
    treeContent->EachChild([](const SceneObject& place) {
        for (const char* const name : {"line", "active_line"})
            if (auto* line = place.Find(name)) line->SetActive(false);
    });
    Select(hero.classId);
}

void UIRoleviewClassComponent::Select(int classId) {
    selectClassId = classId;
    // Redraws the whole tree, so that the old cell loses its mark and the new one gets it.
    classes->RefreshGroup(static_cast<int>(classIds.size()));
    RefreshClassContent();
    RefreshCostContent();
}

// The tree

SceneObject& UIRoleviewClassComponent::AnchorOf(int classId) const {
    // Branch 1 with index 2 gives "UIClassItem12".
    const std::string name = "UIClassItem" + std::to_string(tree->GetBranchId(classId)) +
                             std::to_string(tree->GetIndexInBranch(classId));
    if (SceneObject* const anchor = treeContent->Find(name)) return *anchor;
    Log::Error(name + " not exist!");
    return *treeContent;
}

void UIRoleviewClassComponent::RenderClass(UIClassItemComponent& cell, int index) {
    const int classId = classIds[index];
    const auto& row = ConfigComponent::GetOrEmpty<class_levelup>(classId);
    const int state = StateOf(classId);
    // Trees have different shapes, so the cell may need another place.
    SceneObject& anchor = AnchorOf(classId);
    SceneObject& object = *cell.mUI().RootObject;
    if (object.Parent() != &anchor) UIHelper::SetParent(object, anchor);

    // The level is named when it is what's missing: with a limit of 30, a locked class shows 30 at
    // level 20, and no text at level 35, where something else locks it.
    const bool waits =
        state == RoleHelper::CLASS_LOCKED && role->GetByKey(AttrKeyDefine::LEVEL) < row.lv_limit;
    cell.Show(row, state,
              waits ? LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(row.lv_limit) : "");
    cell.SetSelected(classId == selectClassId);

    // A class above the hero's quality keeps its cell, so that indexes still match classIds, but
    // is hidden with its line. A quality equal to the limit is enough.
    const bool isVisible = role->GetByKey(AttrKeyDefine::QUALITY) >= row.quality_limit;
    cell.mUI().SetActive(isVisible);
    if (auto* line = anchor.Find("line")) line->SetActive(isVisible);
    if (auto* line = anchor.Find("active_line")) line->SetActive(state == RoleHelper::CLASS_REACHED);
}

// The selected class

void UIRoleviewClassComponent::RefreshClassContent() {
    const auto& row = ConfigComponent::GetOrEmpty<class_levelup>(selectClassId);
    classIcon->SetSprite(mUI().AtlasComponent().GetClassIconSprite(row.c_class_icon));
    classNameText->SetText(LanguageHelper::Get(row.job_name));
    levelText->SetText(
        row.lv_limit > 0 ? LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(row.lv_limit) : "");
    std::vector<std::string> lines;
    for (const auto& attribute : row.rate_attr) {
        lines.push_back(AttrHelper::GetAttrText(At(attribute, 0), At(attribute, 1), "{0} {1}"));
    }
    // A class without attribute gains shows its description in their place.
    if (lines.empty()) lines.push_back(LanguageHelper::Get(row.c_desc));
    attributes->ShowTexts(lines);
    skills->RefreshGroup(static_cast<int>(row.skill_id.size()));
}

void UIRoleviewClassComponent::RefreshCostContent() {
    if (!role) return;
    // This asks about the hero's current class, not the selected one: at the end of the tree,
    // costs and button are gone whichever class is selected.
    const bool isFinal =
        tree->IsFinalClass(tree->CurrentId, static_cast<int>(role->GetByKey(AttrKeyDefine::QUALITY)));
    costContent->SetActive(!isFinal);
    transferBtn->SetActive(!isFinal);
    maxClass->SetActive(isFinal);
    if (isFinal) return;
    const int state = StateOf(selectClassId);
    const auto& row = ConfigComponent::GetOrEmpty<class_levelup>(selectClassId);
    // A reached class has nothing left to pay, so its grid is emptied.
    costs->RefreshGroup(state == RoleHelper::CLASS_REACHED ? 0 : static_cast<int>(row.item_cost.size()));
    mUI().GetComponent<UIGrayComponent>()->SetAllGray(*transferBtn, state != RoleHelper::CLASS_CAN_TAKE);
}

// The checks go from the level to the state to the items, and the first that fails ends the
// attempt. The level comes first because a class locked by it would otherwise get the general
// explanation. After the reply, neither the role nor the row is read.
Engine::Task<> UIRoleviewClassComponent::OnTransfer() {
    if (!role) co_return;
    const auto& row = ConfigComponent::GetOrEmpty<class_levelup>(selectClassId);
    // Tell the player why the button is gray.
    if (role->GetByKey(AttrKeyDefine::LEVEL) < row.lv_limit) {
        co_return ShowSystemTips(LanguageKey::REQUIRE_ROLE_LEVEL_TO, row.lv_limit);
    }
    if (StateOf(selectClassId) != RoleHelper::CLASS_CAN_TAKE) {
        if (pause.IsOver()) Explain();
        co_return;
    }
    for (const auto& cost : row.item_cost) {
        // The message names the first item that falls short, not all of them.
        if (!GameResHelper::CheckItemCost(cost)) {
            co_return ShowSystemTips(GameResHelper::GetItemsNotEnoughMsg({cost}));
        }
    }
    change_role_classid_c2s request;
    request.set_role_id(role->Sid);
    request.set_target_classid(selectClassId);
    if (!co_await Ask<change_role_classid_s2c>(request)) co_return;
    ClickSound{SoundDefine::UI_UPGRADE}.Play();
    pause.Start();
}

}  // namespace Hotfix
