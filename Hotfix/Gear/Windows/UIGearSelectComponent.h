#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UICommonIconComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// Pieces of gear to choose one from. Opened with them and with who is told; going back tells nobody.
class UIGearSelectComponent : public AUIBaseComponent {
public:
    using Choice = Callback<void(GearPiece piece)>;
    static void Open(GearPiece::Kind kind, std::vector<GearPiece> pieces, Choice callback);
    // What nobody wears, for a hero to put on at once.
    static void OpenFor(const std::string& roleSid, GearPiece::Kind kind, int part);

    void Awake();
    void OnShow(const WindowData& data) override;

protected:
    explicit UIGearSelectComponent(int title) : title(title) {}

private:
    const int title;
    Part<LoopList<UICommonIconComponent, GearPiece>> list = Require("loopListObj");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyParent");
    Choice callback;
};

class UIEquipSelectComponent : public UIGearSelectComponent {
public:
    UIEquipSelectComponent();
};
class UIArtifactSelectComponent : public UIGearSelectComponent {
public:
    UIArtifactSelectComponent();
};
class UISummonerSelectComponent : public UIGearSelectComponent {
public:
    UISummonerSelectComponent();
};

}  // namespace Hotfix
