#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows a boss's name during its entrance.
class UIBattleStartComponent : public AUIBaseComponent {
public:
    void OnShow(const WindowData& data) override { text->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> text = Require("text");
};

}  // namespace Hotfix
