/*
 * Fills the battle statistics window from the results that BattleResultComponent holds. Awake
 * fetches both sides' units and totals, draws the headers and sets up the tabs. Selecting a tab
 * stores its index and refreshes both lists, whose cells come back through Render. Render uses
 * that index to pick a row of the kinds table, which names the value, total and bar sprite, and
 * the cell turns these into a text and an animated bar.
 */
#include "Hotfix/Battle/Windows/UIBattleDataComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/Units/BattleDefine.h"

namespace Hotfix {
namespace {

struct Kind {
    int label, tip;
    const char *mark, *tipButton;
    std::string_view fill;
    std::int64_t BattleUnitDataInfo::*value;
    std::int64_t BattleFactionData::*total;
    bool (BattleResultComponent::*isChampion)(std::string_view) const;
};
// The position of a row is its tab index: the labels, the tab count and Render all rely on it, so
// a new row adds a tab. With index 1, Render reads Hps and TotalHps and uses the green bar.
const Kind kinds[] = {
    {LanguageKey::BATTLE_REPORT_DAMAGE_BTN, LanguageKey::BATTLE_REPORT_TOP_DAMAGE, "dpsObj", "dpsTipBtn",
     "progress_red", &BattleUnitDataInfo::Dps, &BattleFactionData::TotalDps,
     &BattleResultComponent::IsDpsChampion},
    {LanguageKey::BATTLE_REPORT_TREATMENT_BTN, LanguageKey::BATTLE_REPORT_TOP_TREATMENT, "hpsObj",
     "hpsTipBtn", "progress_green", &BattleUnitDataInfo::Hps, &BattleFactionData::TotalHps,
     &BattleResultComponent::IsHpsChampion},
    {LanguageKey::BATTLE_REPORT_INJURY_BTN, LanguageKey::BATTLE_REPORT_TOP_INJURY, "tpsObj", "tpsTipBtn",
     "progress_blue", &BattleUnitDataInfo::Tps, &BattleFactionData::TotalTps,
     &BattleResultComponent::IsTpsChampion},
};

}  // namespace

// The bar holds a fraction, and whole numbers would round away a share such as 0.25.
void UIBattleDataItemComponent::Awake() { sliderBar->SetWholeNumbers(false); }

void UIBattleDataItemComponent::Show(const BattleUnitDataInfo& unit, std::string_view fill,
                                     std::int64_t value, std::int64_t total) {
    const bool isOurs = unit.Faction == BattleDefine::FACTION_1;
    head->mUI().SetActive(isOurs);
    monsterHead->mUI().SetActive(!isOurs);
    if (isOurs) {
        head->ShowRoleData(unit.Tid, static_cast<int>(unit.Star), static_cast<int>(unit.Level));
    } else {
        monsterHead->Show(unit.Tid, static_cast<int>(unit.Level));
    }
    fillImage->SetSprite(mUI().AtlasComponent().GetCommonSprite(fill));
    sliderText->SetText(NumHelper::GetNumStrWithKM(value));
    // Starts from empty at each call, so the bar grows to its share even in a cell that was filled
    // before.
    sliderBar->SetValue(0);
    // A total of 0 gives an empty bar instead of a division by zero. The division is done in
    // double to keep precision for large integers; 2500 of 10000 gives 0.25.
    const float share =
        total > 0 ? static_cast<float>(static_cast<double>(value) / static_cast<double>(total)) : 0;
    Engine::TweenSlider(*sliderBar, share, 0.5f);
}

void UIBattleDataComponent::Awake() {
    Say({{"title_text", LanguageKey::BATTLE_REPORT}});
    OnClick("closeBtn", [this] { Close(); });
    // The captured reference stays valid because kinds has static storage.
    for (const Kind& kind : kinds)
        OnClick(
            kind.tipButton, [&kind] { ShowSystemTips(kind.tip); }, Press::Plain);
    // The sides keep pointers, not copies. They must be set before ShowSides, which dereferences
    // data, and before any cell is rendered.
    const auto& result = BattleResultComponent::Instance();
    result.GetFactionList(players.units, enemies.units);
    players.data = &result.PlayerFactionData();
    enemies.data = &result.EnemyFactionData();
    ShowSides();
    ours->OnCellRender = [this](UIBattleDataItemComponent& cell, int index) { Render(cell, players, index); };
    theirs->OnCellRender = [this](UIBattleDataItemComponent& cell, int index) {
        Render(cell, enemies, index);
    };
    tabs->OnTabInitCallback = [](int index, UITabItemComponent& tab) {
        tab.ShowTab(LanguageHelper::Get(kinds[index].label));
    };
    tabs->Init(static_cast<int>(std::size(kinds)), [this](bool isSelect, int index, UITabItemComponent&) {
        if (!isSelect) return;
        ShowTarTab(index);
    });
}

void UIBattleDataComponent::ShowSides() {
    playerHead->SetInfo(players.data->headImage, players.data->level);
    enemyHead->SetInfo(MonsterHelper::GetBossHeadSpriteById(static_cast<int>(enemies.data->id), mUI()),
                       enemies.data->level);
    const auto show = [this](const char* name, const char* stamp, const BattleFactionData& side) {
        Require<Text>(name).SetText(TextHelper::AsTyped(side.name));
        const bool hasWon = side.result == BattleResultDefine::WIN_RESULT;
        Require<Image>(stamp).SetSprite(mUI().AtlasComponent().GetBattleDataSprite(
            hasWon ? SpriteNameDefine::BATTLE_DATA_PAPER_WIN : SpriteNameDefine::BATTLE_DATA_PAPER_LOSE));
    };
    show("playerName", "playerStamp", *players.data);
    show("enemyName", "enemyStamp", *enemies.data);
}

void UIBattleDataComponent::OnAsyncLoad(int) { ShowTarTab(tab); }

// Stores the index first, because Render reads it when the cells are refreshed.
void UIBattleDataComponent::ShowTarTab(int index) {
    tab = index;
    ours->RefreshGroup(static_cast<int>(players.units.size()));
    theirs->RefreshGroup(static_cast<int>(enemies.units.size()));
}

void UIBattleDataComponent::Render(UIBattleDataItemComponent& cell, const Side& side, int index) const {
    const BattleUnitDataInfo& unit = *side.units[static_cast<std::size_t>(index)];
    cell.Show(unit, kinds[tab].fill, unit.*kinds[tab].value, side.data->*kinds[tab].total);
    // Checks every kind and not just the open tab, so a unit that leads in both damage dealt and
    // damage taken gets both marks. Each kind has a single mark object, which is moved into the
    // champion's cell.
    for (const Kind& kind : kinds) {
        if (!(BattleResultComponent::Instance().*kind.isChampion)(unit.Sid)) continue;
        SceneObject& mark = Require<SceneObject>(kind.mark);
        mark.SetParent(&cell.Glory(), Engine::Placement::KeepLocal);
        mark.SetActive(true);
    }
}

}  // namespace Hotfix
