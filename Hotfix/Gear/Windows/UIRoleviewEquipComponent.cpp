/*
 * Shows a hero's gear slots and offers to fill or empty them all at once. RefreshData sets the
 * hero, and RefreshUI then draws a slot for each entry of the places table. A touched slot leads
 * to the window of its piece or, if empty, to the choice of a new one.
 */
#include "Hotfix/Gear/Windows/UIRoleviewEquipComponent.h"

#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Gear/GearRequests.h"
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

using Kind = GearPiece::Kind;

// In display order: armour, weapon, artifact, companion.
constexpr std::pair<Kind, int> places[] = {{Kind::Equip, 1},   {Kind::Equip, 2}, {Kind::Equip, 3},
                                           {Kind::Equip, 4},   {Kind::Equip, 5}, {Kind::Artifact, 0},
                                           {Kind::Summoner, 0}};

}  // namespace

void UIRoleviewEquipComponent::Awake() {
    Say({{"autoEquipBtnText", LanguageKey::ONE_KEY_EQUIP},
         {"autoUnequipBtnText", LanguageKey::ONE_KEY_UNEQUIP}});
    OnClick(*autoEquipBtn, [this] {
        // The buttons work before a hero is set too; they just do nothing.
        if (role) GearRequests::PutOnBest(role->Sid).Forget();
    });
    OnClick("autoUnequipBtn", [this] {
        if (role) GearRequests::TakeOffAll(role->Sid).Forget();
    });
    slots->OnCellInit = [this](UIRoleGearSlotComponent& slot, int) {
        slot.OnCellClick = [this](UIRoleGearSlotComponent& touched) { OnClickSlot(touched); };
    };
    slots->OnCellRender = [this](UIRoleGearSlotComponent& slot, int index) {
        // The hero isn't tested here: RefreshUI returns before it fills the group if there is
        // none. The index is valid because the group gets as many slots as the table has entries.
        slot.Show(*role, places[index].first, places[index].second);
    };
}

void UIRoleviewEquipComponent::RefreshData(CreatureData& newRole) {
    role = &newRole;
    RefreshUI();
}

void UIRoleviewEquipComponent::RefreshUI() {
    if (!role) return;
    slots->RefreshGroup(std::size(places));
    // One slot with something better is enough for the dot on the button that equips everything.
    const bool hasBetter = std::ranges::any_of(
        places, [this](const auto& place) { return GearPiece::HasBetter(*role, place.first, place.second); });
    RedDotComponent::On(mUI()).SetRedDotActive(*autoEquipBtn, hasBetter);
}

void UIRoleviewEquipComponent::OnClickSlot(const UIRoleGearSlotComponent& slot) {
    if (!role) return;
    if (slot.Piece()) {
        UIGearInfoComponent::Open(*slot.Piece(), role->Sid);
    } else {
        UIGearSelectComponent::OpenFor(role->Sid, slot.Kind(), slot.PartId());
    }
}

}  // namespace Hotfix
