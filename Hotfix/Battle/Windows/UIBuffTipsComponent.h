#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A state that a unit is in, with how many of it. A touch tells about it. The template is "UIBuffItem".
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

// What a state does. Opened with its buff_proto.
class UIBuffTipsComponent : public AUIBaseComponent {
public:
    void OnShow(const WindowData& data) override;

private:
    Part<Text> nameText = Require("name_text"), descText = Require("desc_text");
    Part<UIBuffItemComponent> buffItem = Require("buffParent");
};

}  // namespace Hotfix
