#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Tells about a piece of gear, and leads to what can be done with it: for a worn one to take it off or change
// it, for the player's own to make it better. Opened with an item's id, or as below.
class UIGearInfoComponent : public AUIBaseComponent {
public:
    // What lies in the bag, or what a hero wears.
    static void Open(const GearPiece& piece, const std::string& roleSid = {});
    // What such a window was opened with: an item's id, or a piece.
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
    std::string roleSid;  // of the wearer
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
