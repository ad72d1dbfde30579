#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// One grade of a hero, lit if it has been reached. The template is "UIGradeItem".
class UIGradeItemComponent : public AUIBaseComponent {
public:
    void Show(bool isReached) { icon->Owner().SetActive(isReached); }

private:
    Part<Image> icon = Require("icon");
};

}  // namespace Hotfix
