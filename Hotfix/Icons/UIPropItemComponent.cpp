/*
 * Passes the item or reward on to the common icon at "itemBtn", and turns a click there into the
 * click sound plus either the owner's onClick or, when that is empty, the icon's own click action.
 */
#include "Hotfix/Icons/UIPropItemComponent.h"

namespace Hotfix {

void UIPropItemComponent::Awake() {
    const auto click = [this] {
        clickSound.Play();
        if (onClick) {
            onClick(*this);
        } else {
            commonIcon->OnClickBtn();
        }
    };
    OnClick("itemBtn", click, Press::Feedback, Silent);
}

void UIPropItemComponent::Show(const reward_info& reward) { commonIcon->ShowIconByReward(reward); }

void UIPropItemComponent::Show(int itemTid, std::int64_t count) {
    commonIcon->ShowItemByConfig(itemTid, count);
}

void UIPropItemComponent::ShowGray(bool isGray) { commonIcon->SetGray(isGray); }

void UIPropItemComponent::SetScale(float size) { mUI().RootObject->transform.SetLocalScale({size, size, 1}); }

}  // namespace Hotfix
