#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The name of a boss, while it appears.
class UIBattleStartComponent : public AUIBaseComponent {
public:
    void OnShow(const WindowData& data) override { text->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> text = Require("text");
};

}  // namespace Hotfix
