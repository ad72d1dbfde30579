#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Describes a companion. Opened by links with an item's id, otherwise with a GearPiece.
class UISummonerViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<UICommonIconComponent> card = Require("cardParent");
    Part<Text> nameText = Require("nameText"), descText = Require("descText");
    Part<UIItemCreaterComponent> attrs = Require("attrGrid");
    GearPiece piece;
};

}  // namespace Hotfix
