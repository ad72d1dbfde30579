#pragma once

#include <set>

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

// A line that rises and disappears.
class UISystemTipsItemComponent : public AUIBaseComponent {
public:
    void Show(const std::string& msg) { desc->SetText(msg); }
    void DoMove(std::function<void()> callback);

private:
    Part<Text> desc = Require("desc");
};

// Short messages to the player, in front of all windows. Call ShowSystemTips to show one.
class UISystemTipsComponent : public AUIBaseComponent {
public:
    void Awake();
    // Ignores a text that is still visible.
    void ShowMsg(const std::string& msg);
    void Update();

private:
    std::set<std::string> showTipList;
    UIObjectPoolComponent<UISystemTipsItemComponent>* objectPoolComponent = nullptr;
};

class ShowSystemTips_Event : public AEvent<std::string> {
public:
    void Run(std::string msg) override;
};

}  // namespace Hotfix
