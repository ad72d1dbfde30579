/*
 * Draws a buff from its config row, both as a small item with a count and as a window that reuses
 * this item beside the buff's name and description.
 */
#include "Hotfix/Battle/Windows/UIBuffTipsComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIBuffItemComponent::Awake() {
    // The id is read at the click, so an item that is reused for another buff opens the right
    // tips.
    if (button) OnClick(button->Owner(), [this] { UIComponent::Instance().Show("UIBuffTips", buffId); });
}

void UIBuffItemComponent::Show(int newBuffId, int count) {
    buffId = newBuffId;
    icon->SetSprite(
        mUI().AtlasComponent().GetBattleBuffSprite(ConfigComponent::GetOrEmpty<buff_proto>(buffId).c_icon));
    // A count of 0 or 1 leaves the text empty, while 3 shows "3".
    numText->SetText(count > 1 ? std::to_string(count) : "");
}

void UIBuffItemComponent::ButtonEnable(bool isEnabled) {
    if (button) button->SetEnabled(isEnabled);
}

void UIBuffTipsComponent::OnShow(const WindowData& data) {
    const int buffId = data.Get<int>(0);
    const auto& row = ConfigComponent::GetOrEmpty<buff_proto>(buffId);
    buffItem->Show(buffId, 0);
    buffItem->ButtonEnable(false);  // it would open this window again
    nameText->SetText(LanguageHelper::Get(row.c_name));
    descText->SetText(LanguageHelper::Get(row.c_desc));
}

}  // namespace Hotfix
