#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// A slot for a hero's gear: the worn piece, and whether the bag has a better one (for an empty slot: any).
// The template is "UIRoleEquipSlot".
class UIRoleGearSlotComponent : public AUIBaseComponent {
public:
    void Awake();
    Callback<void(UIRoleGearSlotComponent& slot)> OnCellClick;

    void Show(const CreatureData& role, GearPiece::Kind newKind, int newPart);
    GearPiece::Kind Kind() const { return kind; }
    int PartId() const { return part; }
    const std::optional<GearPiece>& Piece() const { return piece; }
    bool HasBetter() const { return hasBetter; }

private:
    Part<SceneObject> button = Require("button"), blank = Require("blank"), redPoint = Require("redPoint"),
                      plus = Require("plusSign");
    Part<UICommonIconComponent> icon = Require("itemParent");
    Part<Image> shading = Require("shading_image");
    GearPiece::Kind kind = GearPiece::Kind::Equip;
    int part = 0;
    std::optional<GearPiece> piece;
    bool hasBetter = false;
};

}  // namespace Hotfix
