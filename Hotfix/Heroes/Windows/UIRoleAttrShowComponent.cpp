/*
 * Lists the configured attributes in a window, taking each value from a function that the caller
 * passes in.
 */
#include "Hotfix/Heroes/Windows/UIRoleAttrShowComponent.h"

#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Units/AttrHelper.h"

namespace Hotfix {

void UIRoleAttrTextItemComponent::Show(const std::string& attrName, const std::string& attrValue) {
    attrNameText->SetText(attrName);
    valueText->SetText(attrValue);
}

void UIRoleAttrShowComponent::Awake() {
    Say({{"titleText", LanguageKey::PROPERTY}});
    OnClick(
        "blockBtn", [this] { Close(); }, Press::Plain);
    rows->OnCellRender = [this](UIRoleAttrTextItemComponent& row, int index) {
        // The row count in OnShow comes from this same list, so the index is within its range.
        const int key = ConstHelper::GetConstList(ConstProtoDefine::ATTRIBUTION)[index];
        row.Show(AttrHelper::GetAttrName(key), AttrHelper::GetStringValue(key, values(key)));
    };
}

void UIRoleAttrShowComponent::OnShow(const WindowData& data) {
    // Must be set before the refresh, because drawing a row calls it.
    values = data.Get<AttrValues>(0);
    rows->RefreshGroup(static_cast<int>(ConstHelper::GetConstList(ConstProtoDefine::ATTRIBUTION).size()));
}

}  // namespace Hotfix
