#pragma once

#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

class UIRoleAttrTextItemComponent : public AUIBaseComponent {
public:
    void Show(const std::string& attrName, const std::string& attrValue);

private:
    Part<Text> attrNameText = Require("attrNameText"), valueText = Require("valueText");
};

// Lists the main attributes with their values, which the caller provides:
//
//     UIComponent::Instance().Show("UIRoleAttrShow", AttrValues([pet](int key) { … }));
using AttrValues = Callback<std::int64_t(int key)>;
class UIRoleAttrShowComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<ItemGroup<UIRoleAttrTextItemComponent>> rows = Require("grid");
    AttrValues values;
};

}  // namespace Hotfix
