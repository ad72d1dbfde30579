/*
 * Fills the list of level types outside the main levels and opens the right window when the player
 * taps one. The list hands each type to a cell's Show, which works out whether the type is open
 * and derives its texts, icon, tickets and grey look from that. Tickets and season data may arrive
 * later: PLAYER_LEVEL_TIMES_CHANGE makes the list refresh the cell of that type, and ShowSeason
 * goes on after its reply. A cell may have been given another type by then, so ShowSeason compares
 * levelType before it shows anything.
 */
#include "Hotfix/Modes/Windows/UILevelGroupComponent.h"

#include "Engine/Ui/Image.h"
#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/PveMap/PveMapData.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

using Type = LevelDefine;

// The other types cost no tickets, or show them in their own window.
bool ShowsEntries(int levelType) {
    return levelType == Type::LEVEL_TYPE_TOWER || levelType == Type::LEVEL_TYPE_SINGLE_PVE;
}

}  // namespace

void UILevelGroupItemComponent::Awake() {
    gray = &mUI().AddComponent<UIGrayComponent>();
    tickets = &CreateSubUI("UITicketSingleLineGroup", ticketNode.Get())
                   .AddUIComponent<UITicketSingleLineGroupComponent>();
    tickets->SetAnchor(UITicketSingleLineGroupComponent::Side::Right);
    OnClick("itemBtn", [this] { Open(); });
    OnClick(
        *maskBtn, [this] { SayWhyLocked(); }, Press::Plain);
}

void UILevelGroupItemComponent::Show(int newLevelType) {
    levelType = newLevelType;
    // A type without a play mode gets sysId 0 and level 0, and a null texture as its icon.
    const level_play_mode* const mode = LevelHelper::GetLevelPlayMode(levelType);
    sysId = mode ? mode->sys_proto_id : 0;
    const int level = sysId == 0 ? 0 : ConfigComponent::GetOrEmpty<sys_proto>(sysId).level;
    // This type stays locked at every player level, so its text is COMING_SOON and not the level
    // needed.
    const bool isSoon = levelType == Type::LEVEL_TYPE_MULT_PVE;
    isOpen = !isSoon && PlayerHelper::IsReachTarLevel(level);
    // Reads levelType and isOpen, so both must be set before this call.
    UpdateTicket();

    lockObj->SetActive(!isOpen);
    maskBtn->SetActive(!isOpen);
    gray->SetAllGray(*grayGroup, !isOpen);
    unlockText->SetText(
        isOpen ? ""
               : LanguageHelper::Get(isSoon ? LanguageKey::COMING_SOON : LanguageKey::PLAYER_LEVEL_UNLOCK,
                                     level));
    nameText->SetText(Type::IsResource(levelType) ? LanguageHelper::Get(LanguageKey::RES_MODEL_NAME)
                                                  : LevelHelper::GetLevelTitleByType(levelType));
    iconTex->SetTexture(
        mode ? mUI().AssetComponent()->GetTexture("uitexture_horizontal_play", mode->c_type_icon) : nullptr);
    // Clears what the cell's previous type may have left here. ShowSeason writes it again only for
    // an open season type.
    countdownText->SetText("");
    ShowSeason().Forget();
}

// Requests the season and starts a countdown to its EndTime. When that runs out, OnFinish stores
// this end in lastSeasonEnd and calls this again. If the reply still carries the same EndTime, the
// comparison with lastSeasonEnd stops here; otherwise a countdown that is already over would
// finish at once and send one request after another.
Engine::Task<> UILevelGroupItemComponent::ShowSeason() {
    constexpr int season = Type::LEVEL_TYPE_SINGLE_PVE;
    // The reply also updates the tickets, and the list then calls Show again.
    if (!isOpen || levelType != season || mutex.IsLocked()) co_return;
    Ref<PveMapData> map;
    {
        const AsyncMutex::Guard guard(mutex);
        map = co_await PveMapHelper::RequestPveInfo(PveMapDefine::MAP_TYPE_SINGLE);
    }
    if (!map || levelType != season) co_return;
    UpdateTicket();
    if (map->EndTime <= lastSeasonEnd) co_return;
    const int text = map->MapId() > 0 ? LanguageKey::PVE_END_TIME : LanguageKey::PVE_OPEN_TIME;
    // The season includes its last second.
    CountDown({.EndTime = std::int64_t{map->EndTime} + 1,
               .OnTick =
                   [this, text](int left) {
                       // The countdown runs one second past EndTime, so left is one too high. With
                       // EndTime 1000 it runs to 1001; at 990, left is 11 and the text shows 10.
                       // The last tick is kept at 0 by max.
                       if (levelType == season)
                           countdownText->SetText(
                               LanguageHelper::Get(text, TimeHelper::FormatSeconds(std::max(0, left - 1))));
                   },
               .OnFinish =
                   [this, end = map->EndTime] {
                       lastSeasonEnd = end;
                       ShowSeason().Forget();
                   }});
}

void UILevelGroupItemComponent::UpdateTicket() {
    tickets->SetActive(ShowsEntries(levelType));
    if (!ShowsEntries(levelType)) return;
    auto& tower = TowerManagerComponent::Instance();
    if (levelType == Type::LEVEL_TYPE_TOWER && isOpen && !tower.Inited()) {
        tower.SendGetLevelDataRequest().Forget();  // the reply updates the list
        return;
    }
    // Null while there is no ticket data for this type; the count is then 0, as it is for a locked
    // type.
    LevelTicketData* const data = LevelManagerComponent::Instance().GetTicketDataByKey(levelType);
    tickets->InitData(levelType);
    tickets->ShowCount(isOpen && data ? data->ShowCount() : 0);
}

// Resource types share one window, which is opened without a type here and so starts with its
// default, gold. Types without a branch of their own go through UIJumpHelper.
void UILevelGroupItemComponent::Open() const {
    auto& windows = UIComponent::Instance();
    if (levelType == Type::LEVEL_TYPE_BOSS_CHALLENGE) {
        windows.Show("UIBossChallenge");
    } else if (levelType == Type::LEVEL_TYPE_TOWER) {
        windows.Show("UITowerMain");
    } else if (Type::IsResource(levelType)) {
        windows.Show("UILevelRes");
    } else {
        UIJumpHelper::GoTo({JumpIdDefine::LEVEL, levelType, 0});
    }
}

// LEVEL_TYPE_MULT_PVE is locked by Show itself and not by a player level, so it needs its own
// message instead of the one for sysId.
void UILevelGroupItemComponent::SayWhyLocked() const {
    if (levelType == Type::LEVEL_TYPE_MULT_PVE) {
        ShowSystemTips(LanguageKey::SYSTEM_OPEN_PROMPT);
    } else {
        UISystemHelper::IsOpen(sysId, WhenLocked::SaysWhy);
    }
}

// The list

void UILevelGroupComponent::Awake() {
    Say({{"titleText", LanguageKey::PLAY_MODEL_NAME}});
    list->OnCellRender = [](UILevelGroupItemComponent& cell, int levelType) { cell.Show(levelType); };
}

void UILevelGroupComponent::AddListener() {
    Listen(EventIdType::PLAYER_LEVEL_TIMES_CHANGE,
           [this](int levelType, std::int64_t) { list->RefreshCellByData(levelType); });
}

// Runs after loading and whenever the window returns from being hidden, so types that have been
// unlocked meanwhile show as open. The constant decides which types are listed.
void UILevelGroupComponent::Refresh() {
    list->ObjectsToFill(ConstHelper::GetConstList(ConstProtoDefine::PLAY_MODEL_INDEX));
}

}  // namespace Hotfix
