#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A buff's icon and count. A touch opens its tips. The template is "UIBuffItem".
class UIBuffItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int newBuffId, int count);
    void ButtonEnable(bool isEnabled);

private:
    Part<Button> button = Find("button");
    Part<Image> icon = Require("icon");
    Part<Text> numText = Require("numText");
    int buffId = 0;
};

// Explains a buff. Argument: the id of its buff_proto.
class UIBuffTipsComponent : public AUIBaseComponent {
public:
    void OnShow(const WindowData& data) override;

private:
    Part<Text> nameText = Require("name_text"), descText = Require("desc_text");
    Part<UIBuffItemComponent> buffItem = Require("buffParent");
};

}  // namespace Hotfix
