/*
 * Lists pieces of gear for the player to choose from, each with its gains and losses against the
 * worn piece. Open passes the pieces, the callback and the worn piece as window data in the order
 * in which OnShow reads them by index. OpenFor builds on Open: it gathers the free pieces for a
 * hero and sends the request to put the chosen one on. Everything shown goes through Fill, both at
 * the start and after a change in the bag.
 */
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Gear/GearRequests.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrHelper.h"

namespace Hotfix {

using Kind = GearPiece::Kind;

namespace {

// Takes its arguments by value, because the coroutine may outlive the caller's variables while it
// waits for the reply.
Engine::Task<> PutOn(std::string roleSid, GearPiece piece, Callback<void(bool isDone)> then) {
    then(co_await GearRequests::PutOn(std::move(roleSid), std::move(piece)));
}

}  // namespace

UIEquipSelectComponent::UIEquipSelectComponent() : UIGearSelectComponent(LanguageKey::TITLE_EQUIPMENT) {}
UIArtifactSelectComponent::UIArtifactSelectComponent() : UIGearSelectComponent(LanguageKey::ARTIFACT) {}
UISummonerSelectComponent::UISummonerSelectComponent() : UIGearSelectComponent(LanguageKey::PET) {}

void UIGearSelectItemComponent::Show(const GearPiece& piece, const std::optional<GearPiece>& other) {
    piece.Show(*icon);
    nameText->SetText(piece.Name());
    const GearRules::Attributes own = piece.Values();
    const GearRules::Attributes others = other ? other->Values() : GearRules::Attributes();
    // Joins the keys of both pieces, so that an attribute only the other piece has also gets a
    // line and shows as a loss.
    std::vector<int> keys = own.Keys();
    for (const int key : others.Keys()) {
        if (std::ranges::count(keys, key) == 0) keys.push_back(key);
    }
    std::vector<std::string> lines;
    for (const int key : keys) {
        std::string line = AttrHelper::GetAttrText(key, own.Get(key), "{0} {1}");
        // With 120 here and 100 on the other piece the gain is 20, in green with a plus sign; with
        // 0 against 30 it is -30, in red. Equal values get no addition.
        const std::int64_t gain = Arithmetic::Subtract(own.Get(key), others.Get(key));
        if (other && gain != 0) {
            line += ColorHelper::colorText((gain > 0 ? "  +" : "  ") + AttrHelper::GetStringValue(key, gain),
                                           gain > 0 ? ColorHelper::Green : ColorHelper::Red);
        }
        lines.push_back(std::move(line));
    }
    attributes->ShowTexts(lines);
}

void UIGearSelectComponent::Open(Kind kind, std::vector<GearPiece> pieces, Choice callback,
                                 std::optional<GearPiece> worn) {
    UIComponent::Instance().Show(kind == Kind::Equip      ? "UIEquipSelect"
                                 : kind == Kind::Artifact ? "UIArtifactSelect"
                                                          : "UISummonerSelect",
                                 std::move(pieces), std::move(callback), std::move(worn));
}

void UIGearSelectComponent::OpenFor(const std::string& roleSid, Kind kind, int part,
                                    Callback<void(bool isDone)> then) {
    const CreatureData* const role = RoleComponent::Instance().GetCreatureData(roleSid);
    // For an unknown hero no window opens and `then` isn't called.
    if (!role) return;
    Open(
        kind, GearPiece::Free(kind, part),
        [roleSid, then](GearPiece piece) { PutOn(roleSid, std::move(piece), then).Forget(); },
        GearPiece::OfHero(*role, kind, part));
}

void UIGearSelectComponent::Awake() {
    Say({{"titleText", title}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::CHOICE_EMPTY));
    OnClick("backBtn", [this] { Close(); });
    // Cells read the worn piece when they are drawn, so it must be set before Fill.
    list->OnCellRender = [this](UIGearSelectItemComponent& cell, const GearPiece& piece) {
        cell.Show(piece, worn);
    };
    list->OnCellClick = [this](UIGearSelectItemComponent&, SceneObject&, const GearPiece& piece) {
        // Both are copied before Close, since the callback is a member of this window and the
        // piece is a reference handed out by its list.
        const Choice onChosen = callback;
        const GearPiece chosen = piece;
        Close();
        onChosen(chosen);
    };
}

void UIGearSelectComponent::OnShow(const WindowData& data) {
    callback = data.Get<Choice>(1);
    worn = data.Get<std::optional<GearPiece>>(2);
    Fill(data.Get<std::vector<GearPiece>>(0));
}

void UIGearSelectComponent::AddListener() {
    // Looks up the listed pieces again and drops those that are gone. New pieces in the bag aren't
    // added. If the worn piece is gone, the comparison ends.
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] {
        if (worn) worn = GearPiece::Find(worn->kind, worn->sid);
        std::vector<GearPiece> left;
        for (const GearPiece& piece : list->Items()) {
            if (const auto now = GearPiece::Find(piece.kind, piece.sid)) left.push_back(*now);
        }
        Fill(std::move(left));
    });
}

void UIGearSelectComponent::Fill(std::vector<GearPiece> pieces) {
    wornItem->mUI().SetActive(worn.has_value());
    // The worn piece is shown without differences, as it is what the others are measured against.
    if (worn) wornItem->Show(*worn, std::nullopt);
    emptyTip->SetActive(pieces.empty());
    list->RefreshLoopList(std::move(pieces));
}

}  // namespace Hotfix
