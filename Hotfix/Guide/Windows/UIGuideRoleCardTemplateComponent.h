#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UIPrizeDrawResultMemberComponent;

// Presents a hero as the card that a draw would show.
class UIGuideRoleCardTemplateComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<SceneObject> effectRoot = Require("effectRoot"), oneNodeRoot = Require("oneNodeRoot");
    Ref<UIPrizeDrawResultMemberComponent> card;
};

}  // namespace Hotfix
