#pragma once

#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// A piece of gear with its attributes, and their differences from those of another piece. The template is
// "UIGearSelectItem".
class UIGearSelectItemComponent : public AUIBaseComponent {
public:
    void Show(const GearPiece& piece, const std::optional<GearPiece>& other);

private:
    Part<UICommonIconComponent> icon = Require("icon");
    Part<Text> nameText = Require("nameText");
    Part<UIItemCreaterComponent> attributes = Require("attributes");
};

// Lets the player choose a piece of gear. Opened with the pieces, a callback, and optionally the worn piece
// for comparison. If the player goes back, the callback isn't called.
class UIGearSelectComponent : public AUIBaseComponent {
public:
    using Choice = Callback<void(GearPiece piece)>;
    static void Open(GearPiece::Kind kind, std::vector<GearPiece> pieces, Choice callback,
                     std::optional<GearPiece> worn = std::nullopt);
    // Offers all pieces that no hero wears, and puts the chosen one on. Then calls `then` with the result.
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
