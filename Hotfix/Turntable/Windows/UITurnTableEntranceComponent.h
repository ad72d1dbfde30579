/*
 * Declares the menu that leads to a wheel and the window that lists a wheel's winners. Bind equips
 * one button of the menu for one wheel type. In the log window, OnShow stores the type, and
 * Refresh uses it both after an update event and when the window is uncovered.
 */
#pragma once

#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// Lets the player select a wheel.
class UITurnTableEntranceComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    void Bind(const char* button, const char* label, const char* title, const char* dot, int type);
};

class UITurntableLogItemComponent : public AUIBaseComponent {
public:
    void Show(const std::string& line) { descText->SetText(line); }

private:
    Part<Text> descText = Require("descText");
};

// The latest winners of a wheel: Show("UITurntableLog", type).
class UITurntableLogComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override;
    void AddListener() override;

private:
    void Refresh();

    Part<LoopList<UITurntableLogItemComponent, std::string>> list = Require("LoopList");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyList");
    int turntableType = 0;
};

}  // namespace Hotfix
