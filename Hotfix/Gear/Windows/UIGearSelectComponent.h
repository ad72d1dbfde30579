#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// A piece of gear with what it gives, and how much more or less that is than another piece gives. The
// template is "UIGearSelectItem".
class UIGearSelectItemComponent : public AUIBaseComponent {
public:
    void Show(const GearPiece& piece, const std::optional<GearPiece>& other);

private:
    Part<UICommonIconComponent> icon = Require("icon");
    Part<Text> nameText = Require("nameText");
    Part<UIItemCreaterComponent> attributes = Require("attributes");
};

// Pieces of gear to choose one from. Opened with them, with who is told, and with the worn one to compare
// them with, if there is one. Going back tells nobody.
class UIGearSelectComponent : public AUIBaseComponent {
public:
    using Choice = Callback<void(GearPiece piece)>;
    static void Open(GearPiece::Kind kind, std::vector<GearPiece> pieces, Choice callback,
                     std::optional<GearPiece> worn = std::nullopt);
    // What nobody wears, for a hero to put on at once. Then it is told whether that went well.
    static void OpenFor(const std::string& roleSid, GearPiece::Kind kind, int part,
                        Callback<void(bool isDone)> then = nullptr);

    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

protected:
    explicit UIGearSelectComponent(int title) : title(title) {}

private:
    void Fill(std::vector<GearPiece> pieces);

    const int title;
    Part<UIGearSelectItemComponent> wornItem = Require("worn");
    Part<LoopList<UIGearSelectItemComponent, GearPiece>> list = Require("loopListObj");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyParent");
    std::optional<GearPiece> worn;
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
