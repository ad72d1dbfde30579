/*
 * Shows one piece of gear with its base, enchantment and suit attributes, and turns button presses
 * into requests or other windows. OnShow stores the piece and the sid of its wearer. RefreshUI
 * draws from these two, the button handlers act on them, and OnGearChange brings them up to date
 * after bag and equipment events. An empty sid in the piece means that the window only describes
 * an item by its id; an empty roleSid means that no hero is known to wear it.
 */
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"

#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Gear/GearRequests.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Model/Core/Define.h"

namespace Hotfix {
namespace {

using Kind = GearPiece::Kind;

std::string Heading(const std::string& text) {
    return ColorHelper::colorText(text, ColorHelper::CreamColoured);
}

// Attributes with the value 0 are left out, so the result may be empty. Callers rely on that to
// leave out the heading as well.
std::vector<std::string> LinesOf(const GearRules::Attributes& values) {
    std::vector<std::string> lines;
    for (const int key : values.Keys()) {
        if (values.Get(key) != 0) lines.push_back(AttrHelper::GetAttrText(key, values.Get(key), "{0} {1}"));
    }
    return lines;
}

// The heading goes in after the lines are coloured, so it keeps its own colour instead of being
// wrapped in green.
std::vector<std::string> LinesOfEnchantment(const EquipData& equip) {
    std::vector<std::string> lines = LinesOf(equip.EnchantProps());
    for (std::string& line : lines) line = ColorHelper::colorText(line, ColorHelper::Green);
    if (!lines.empty()) lines.insert(lines.begin(), Heading(LanguageHelper::Get(LanguageKey::ENCHANT_ATTR)));
    return lines;
}

// The bonuses of a suit by number of pieces. Those that the wearer has are green.
std::vector<std::string> LinesOfSuit(const equip_proto& equip, const std::string& roleSid) {
    const equip_suit* const suit = EquipHelper::GetSuitInfo(equip.equip_suit);
    if (!suit) return {};
    const int worn = EquipComponent::Instance().GetSuitCount(
        RoleComponent::Instance().GetCreatureData(roleSid), equip.equip_suit);
    std::vector<std::string> lines{Heading(LanguageHelper::Get(suit->c_name))};
    const RowList* const tiers[] = {&suit->property_id1, &suit->property_id2, &suit->property_id3,
                                    &suit->property_id4, &suit->property_id5};
    // A tier is the number of pieces it needs, while the array starts at 0. With 3 pieces worn,
    // tiers 1 to 3 are green, 4 and 5 gray.
    for (int tier = 1; tier <= std::ssize(tiers); ++tier) {
        std::string bonus;
        // Each row holds an attribute key and its value. Several bonuses of one tier share a line,
        // two spaces apart. A tier without bonuses gets no line, but the count goes on, so the
        // next line still names its true number of pieces.
        for (const auto& row : *tiers[tier - 1])
            bonus += (bonus.empty() ? "" : "  ") + AttrHelper::GetAttrText(At(row, 0), At(row, 1), "{0} {1}");
        if (bonus.empty()) continue;
        lines.push_back(ColorHelper::colorText(LanguageHelper::Get(LanguageKey::EQUIP_SUIT_ATTR, tier, bonus),
                                               worn >= tier ? ColorHelper::Green : ColorHelper::Gray));
    }
    return lines;
}

}  // namespace

// A bare id gives a piece without a sid, which RefreshUI takes as not owned. Without either
// argument the result is an otherwise empty piece of the given kind.
GearPiece UIGearInfoComponent::PieceOf(Kind kind, const WindowData& data) {
    if (data.Holds<int>(0)) return {.kind = kind, .tid = data.Get<int>(0)};
    return data.Get<GearPiece>(0, {.kind = kind});
}

void UIGearInfoComponent::Open(const GearPiece& piece, const std::string& roleSid) {
    UIComponent::Instance().Show(piece.kind == Kind::Equip      ? "UIEquipInfo"
                                 : piece.kind == Kind::Artifact ? "UIArtifactInfo"
                                                                : "UISummonerInfo",
                                 piece, roleSid);
}

void UIGearInfoComponent::Awake() {
    Say({{"unequipBtnText", LanguageKey::UNEQUIP},
         {"replaceBtnText", LanguageKey::REPLACE},
         {"upgradeBtnText", kind == Kind::Equip      ? LanguageKey::INTENSIFY
                            : kind == Kind::Artifact ? LanguageKey::ARTIFACT_UPGRADE_BTN_TEXT
                                                     : LanguageKey::COMPOUND}});
    OnClick(*unequipBtn, [this] { TakeOff().Forget(); });
    OnClick(*replaceBtn, [this] { Replace(); });
    OnClick(*upgradeBtn, [this] { OpenUpgrade(); });
    OnClick(*obtainWayButton, [this] {
        // The id is copied first, so that the call after Close doesn't depend on the state of the
        // closed window.
        const int tid = piece.tid;
        Close();
        UIComponent::Instance().Show("UIItemObtainWay", tid);
    });
}

void UIGearInfoComponent::OnShow(const WindowData& data) {
    piece = PieceOf(kind, data);
    roleSid = data.Get<std::string>(1);
    RefreshUI();
}

void UIGearInfoComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { OnGearChange(); });
    Listen(EventIdType::ROLE_EQUIP_CHANGE, [this] { OnGearChange(); });
}

// Looks the piece up again by its sid. A piece described by id alone has nothing to follow, and
// one that no longer exists closes the window.
void UIGearInfoComponent::OnGearChange() {
    if (piece.sid.empty()) return;
    const auto now = GearPiece::Find(kind, piece.sid);
    if (!now) return Close();
    piece = *now;
    const CreatureData* const role = RoleComponent::Instance().GetCreatureData(roleSid);
    // Checks that the hero still wears this very piece. If another one has taken its place or the
    // part is empty, roleSid is cleared, which hides the buttons to take off and replace. It is
    // never set here, so a piece put on while the window is open still counts as unworn.
    const auto worn = role ? GearPiece::OfHero(*role, kind, piece.Part()) : std::nullopt;
    if (!worn || worn->sid != piece.sid) roleSid.clear();
    RefreshUI();
}

void UIGearInfoComponent::RefreshUI() {
    piece.Show(*icon);
    const bool showsId = Model::Define::IsEditorMode() && kind != Kind::Summoner;
    nameText->SetText((showsId ? "Id:" + std::to_string(piece.tid) + " " : "") + piece.Name());
    posText->SetText(EquipHelper::GetPartName(piece.Part()));

    std::vector<std::string> lines = LinesOf(piece.BaseValues());
    if (kind == Kind::Equip && !lines.empty())
        lines.insert(lines.begin(), Heading(LanguageHelper::Get(LanguageKey::BASE_ATTR)));
    const auto add = [&lines](const std::vector<std::string>& more) {
        lines.insert(lines.end(), more.begin(), more.end());
    };
    // Stays null for artifacts and companions, which therefore get neither enchantment lines nor a
    // red dot.
    const EquipData* const equip = kind == Kind::Equip ? EquipComponent::Instance().Get(piece.sid) : nullptr;
    if (equip) add(LinesOfEnchantment(*equip));
    // Goes by the item's id, not the sid, so the suit is also listed for equipment that the player
    // doesn't own.
    if (const equip_proto* row = EquipHelper::GetEquipProto(piece.tid)) add(LinesOfSuit(*row, roleSid));
    attributes->ShowTexts(lines);

    // Worn equipment gets all three actions, a worn artifact or companion only the first two, and
    // an unworn piece only the upgrade. A piece without a sid gets none, since the container is
    // hidden too.
    const bool isOwn = !piece.sid.empty(), isWorn = !roleSid.empty();
    const item_proto* const item = ItemHelper::GetItem(piece.tid);
    unequipBtn->SetActive(isWorn);
    replaceBtn->SetActive(isWorn);
    upgradeBtn->SetActive(isOwn && (kind == Kind::Equip || !isWorn));
    buttons->SetActive(isOwn);
    obtainWayButton->SetActive(item && !item->c_get_way.empty());
    // Below the maximum level the dot announces a possible level upgrade, at the maximum a
    // possible star upgrade.
    RedDotComponent::On(mUI()).SetRedDotActive(
        *upgradeBtn, equip && (equip->Level >= equip->MaxLevel ? EquipHelper::IsCanUpgradeStar(*equip)
                                                               : EquipHelper::IsCanUpgrade(*equip)));
}

// After a failed request the window of a companion stays open. Those of equipment and artifacts
// close either way.
Engine::Task<> UIGearInfoComponent::TakeOff() {
    const bool isDone = co_await GearRequests::TakeOff(roleSid, piece);
    if (isDone || kind != Kind::Summoner) Close();
}

// The equipment window closes first. The others stay behind the choice: the player may come back.
void UIGearInfoComponent::Replace() {
    // Hero and part are read before Close, because the choice opens after it.
    const std::string role = roleSid;
    const int part = piece.Part();
    if (kind == Kind::Equip) Close();
    // The answer comes much later, when this window may be gone, so the callback holds a Ref and
    // tests it before use.
    UIGearSelectComponent::OpenFor(role, kind, part, [self = Ref(this), kind = kind](bool isDone) {
        if (self && (isDone || kind != Kind::Summoner)) self->Close();
    });
}

void UIGearInfoComponent::OpenUpgrade() {
    // Copies for the call to Show, which comes after Close.
    const GearPiece now = piece;
    const std::string role = roleSid;
    // An artifact that is missing or at its maximum level is turned away before Close, so the
    // player stays in this window.
    if (kind == Kind::Artifact) {
        const ArtifactData* const artifact = ArtifactComponent::Instance().Get(piece.sid);
        if (!artifact) return;
        if (artifact->IsMaxLevel()) return ShowSystemTips(LanguageKey::MAX_LEVEL_ARTIFACT);
    }
    const char* const window = kind == Kind::Equip      ? "UIEquipView"
                               : kind == Kind::Artifact ? "UIArtifactView"
                                                        : "UISummonerCompound";
    Close();
    UIComponent::Instance().Show(window, now.sid, role);
}

}  // namespace Hotfix
