#pragma once

#include <set>

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

// One line that rises and goes.
class UISystemTipsItemComponent : public AUIBaseComponent {
public:
    void Show(const std::string& msg) { desc->SetText(msg); }
    void DoMove(std::function<void()> callback);

private:
    Part<Text> desc = Require("desc");
};

// The game's short messages to the player, in front of everything. ShowSystemTips shows one.
class UISystemTipsComponent : public AUIBaseComponent {
public:
    void Awake();
    // A text that is still in sight doesn't come twice.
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
