/*
 * Creates the card and its effect once in Awake, then gives the card the window's first argument
 * at each show. OnShow dereferences `card`, so Awake has to run first.
 */
#include "Hotfix/Guide/Windows/UIGuideRoleCardTemplateComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Draws/Windows/UIPrizeDrawResultMemberComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

void UIGuideRoleCardTemplateComponent::Awake() {
    OnClick("getbtn", [this] { Close(); });
    mUI().AssetComponent()->GetPrefabInstance("ui_prizedraw_cardshow_06", effectRoot.Get());
    Say({{"getTxt", LanguageKey::DRAW_CARD_CONFIRM}});
    card = &CreateSubUI("UIPrizeDrawResultMember", oneNodeRoot.Get())
                .AddUIComponent<UIPrizeDrawResultMemberComponent>();
}

void UIGuideRoleCardTemplateComponent::OnShow(const WindowData& data) {
    card->SetCard(data.Get<int>(0));
    card->SetCardFrontState(true);
}

}  // namespace Hotfix
