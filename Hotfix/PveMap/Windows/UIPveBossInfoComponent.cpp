/*
 * Shows a boss node before the battle and starts it on request. The base window fills in what both
 * variants share, namely difficulty, rewards, debuffs and the enter button, and leaves title and
 * health to ShowBosses. Enter hands the node to PveMapHelper::TriggerNode, which checks the cost
 * and opens the team window.
 */
#include "Hotfix/PveMap/Windows/UIPveBossInfoComponent.h"

#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/PveMap/PveMapData.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

void UIPveBossWindow::Awake() {
    Say({{"enterBtnText", LanguageKey::ENTER}, {"rewardText", LanguageKey::REWARD}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick(*enterBtn, [this] { Enter(); });
    rewards->OnCellRender = [](UIPropItemComponent& cell, const reward_info& reward) { cell.Show(reward); };
}

void UIPveBossWindow::OnShow(const WindowData& data) {
    map = data.Get<PveMapData*>(0);
    node = data.Get<PveMapNode*>(1);
    ShowBosses(*node, map->MonsterLevel());
    const std::string difficulty = PveMapHelper::GetDifficulty(*node);
    fightText->SetText(difficulty);
    fightText->Owner().SetActive(!difficulty.empty());
    rewards->ObjectsToFill(PveMapHelper::GetDisplayRewards(*node));
    // Read after the list has been filled, as it depends on the new count. Group maps have no
    // rewards to display, so the box is hidden there.
    if (rewardBox) rewardBox->SetActive(rewards->TotalCount() > 0);
    const auto curses = map->Rules().GetBuffs(PveMapDefine::NODE_EVENT_TYPE_BUFF_BOSS);
    // The callback refers to the local list of debuffs, so it is set just for this refresh and
    // removed before the list goes out of scope.
    buffs->OnCellRender = [&](UIBuffItemComponent& cell, int index) {
        const auto& [buff, count] = curses[static_cast<std::size_t>(index)];
        cell.Show(buff, count);
    };
    buffs->RefreshGroup(static_cast<int>(curses.size()));
    buffs->OnCellRender = nullptr;
    // Passes the state both ways, so a node that is no longer locked gets a normal button.
    mUI().AddComponent<UIGrayComponent>().SetAllGray(*enterBtn,
                                                     node->State == PveMapDefine::NODE_STATE_LOCKED);
}

// A locked node gives a hint and leaves the window open. If the node no longer exists, TriggerNode
// returns without doing anything and the window closes.
void UIPveBossWindow::Enter() {
    if (node && node->State == PveMapDefine::NODE_STATE_LOCKED)
        return ShowSystemTips(LanguageKey::NEED_PASS_PRE_NODE);
    PveMapHelper::TriggerNode(map, node).Forget();
    Close();
}

void UIPveBossInfoComponent::ShowBosses(const PveMapNode& boss, int monsterLevel) {
    const int monster = At(PveMapHelper::GetLevel(boss).boss_born, 0);
    title->SetText(MonsterHelper::GetBossName(monster));
    head->Show(monster, monsterLevel);
    const float fraction = boss.HpFraction();
    hpBar->SetValue(fraction);
    // Rounded up, so that a boss who is barely alive doesn't show 0%: a fraction of 0.003 becomes
    // 1%.
    hpText->SetText(std::to_string(Arithmetic::ToInt(std::ceil(fraction * 100))) + "%");
}

void UIPveBossInfo6v6Component::ShowBosses(const PveMapNode& boss, int monsterLevel) {
    title->SetText(LanguageHelper::Get(PveMapHelper::GetLevel(boss).c_name));
    heads->OnCellRender = [&](UIBossHeadWithPBarComponent& cell, int index) {
        // BossHps() has one entry per monster id, so a monster that occurs twice in the level gets
        // one head. The fraction is then looked up by that id.
        const int monster = boss.BossHps()[static_cast<std::size_t>(index)].first;
        cell.Show(monster, boss.HpFraction(monster), monsterLevel);
    };
    heads->RefreshGroup(static_cast<int>(boss.BossHps().size()));
    heads->OnCellRender = nullptr;
}

}  // namespace Hotfix
