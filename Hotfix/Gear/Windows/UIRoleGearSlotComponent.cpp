/*
 * Draws one gear slot of a hero and passes touches on to the owner through OnCellClick. Show must
 * run first, since it sets the kind, part and piece that the owner reads in its handler.
 */
#include "Hotfix/Gear/Windows/UIRoleGearSlotComponent.h"

#include "Hotfix/Res/AtlasComponent.h"

namespace Hotfix {

void UIRoleGearSlotComponent::Awake() {
    OnClick(*button, [this] { OnCellClick(*this); });
}

void UIRoleGearSlotComponent::Show(const CreatureData& role, GearPiece::Kind newKind, int newPart) {
    kind = newKind;
    part = newPart;
    piece = GearPiece::OfHero(role, kind, part);
    hasBetter = GearPiece::HasBetter(role, kind, part);
    icon->mUI().SetActive(piece.has_value());
    blank->SetActive(!piece);
    // A better piece is marked by a dot on a filled slot, by a plus on an empty one.
    redPoint->SetActive(piece && hasBetter);
    plus->SetActive(!piece && hasBetter);
    if (piece) return piece->Show(*icon);
    // Only an empty slot needs the background for its kind; equipment has one for each part.
    const std::string sprite = kind == GearPiece::Kind::Equip      ? "equip_part_bg_" + std::to_string(part)
                               : kind == GearPiece::Kind::Artifact ? "equip_part_bg_artifact"
                                                                   : "equip_part_bg_summoner";
    shading->SetSprite(mUI().AtlasComponent().GetRoleSprite(sprite));
}

}  // namespace Hotfix
