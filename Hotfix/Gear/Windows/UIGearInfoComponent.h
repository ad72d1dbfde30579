#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Describes a piece of gear and offers actions: take off or replace a worn piece, upgrade the player's own.
// Opened with an item's id, or by Open.
class UIGearInfoComponent : public AUIBaseComponent {
public:
    // Opens the window for a piece in the bag, or for one that a hero wears.
    static void Open(const GearPiece& piece, const std::string& roleSid = {});
    // Returns what such a window was opened with: an item's id, or a piece.
    static GearPiece PieceOf(GearPiece::Kind kind, const WindowData& data);

    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

protected:
    explicit UIGearInfoComponent(GearPiece::Kind kind) : kind(kind) {}

private:
    void OnGearChange();
    void RefreshUI();
    Engine::Task<> TakeOff();
    void Replace();
    void OpenUpgrade();

    const GearPiece::Kind kind;
    Part<Text> nameText = Require("nameText"), posText = Require("posText");
    Part<SceneObject> unequipBtn = Require("unequipBtn"), replaceBtn = Require("replaceBtn"),
                      upgradeBtn = Require("upgradeBtn"), obtainWayButton = Require("obtainWayButton"),
                      buttons = Require("buttonsContainer");
    Part<UICommonIconComponent> icon = Require("itemParent");
    Part<UIItemCreaterComponent> attributes = Require("baseAttrGrid");
    GearPiece piece;
    std::string roleSid;  // of the hero who wears it
};

class UIEquipInfoComponent : public UIGearInfoComponent {
public:
    UIEquipInfoComponent() : UIGearInfoComponent(GearPiece::Kind::Equip) {}
};
class UIArtifactInfoComponent : public UIGearInfoComponent {
public:
    UIArtifactInfoComponent() : UIGearInfoComponent(GearPiece::Kind::Artifact) {}
};
class UISummonerInfoComponent : public UIGearInfoComponent {
public:
    UISummonerInfoComponent() : UIGearInfoComponent(GearPiece::Kind::Summoner) {}
};

}  // namespace Hotfix
