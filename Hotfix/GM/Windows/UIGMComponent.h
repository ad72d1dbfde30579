#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// One command of the cheat panel.
class UIGMItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Init(const std::string& type, const std::string& msg, const std::string& defaultId,
              const std::string& defaultCount);

private:
    Engine::Task<> SendData();

    Part<Engine::TextInput> idText = Require("idText"), countText = Require("countText");
    Part<Text> btnText = Require("btnText");
    std::string curType;
};

// The cheat panel for developers and testers. Only in development builds.
class UIGMComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    Part<ItemGroup<UIGMItemComponent>> rows = Require("btnGroup");
};

}  // namespace Hotfix
