/*
 * Shows the pages of a poster, which the player turns by dragging sideways. `OnShow` loads the
 * pages of the config row whose id it is given, adds a mark for each if there are several, and
 * opens the poster with a turn forward. `TurnPage` changes the picture, the text and the marked
 * footer together, and `curPageNumb` remembers the place.
 */
#include "Hotfix/Guide/Windows/UIGuidePosterComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIDragComponent.h"

namespace Hotfix {

void UIGuidePosterComponent::Awake() {
    OnClick("closeBtn", [this] { Close(); });
    const Ref<UIGuidePosterComponent> self = this;
    mUI().AddComponent<UIDragComponent>().RegiserEvent(
        [self](const Engine::PointerEvent&) {
            // Allows the next turn, as `OnDrag` turns one page and then ignores further movement.
            if (self) self->pageTurning = false;
        },
        [self](const Engine::PointerEvent& event) {
            if (self) self->OnDrag(event);
        },
        nullptr);
    // `TurnPage` keeps this local position when it moves the flag, so the flag sits at the origin
    // of each mark.
    footerFlag->transform.SetLocalPosition({});
}

void UIGuidePosterComponent::OnShow(const WindowData& data) {
    for (const std::string& page : ConfigComponent::GetOrEmpty<guide_poster>(data.Get<int>(0)).page) {
        pages.push_back(
            {page, mUI().AssetComponent()->GetTexture(BundleNameDefine::UITEXTURE_ACTIVITY, page)});
    }
    const bool hasMarks = pages.size() > 1;
    footerFlag->SetActive(hasMarks);
    for (std::size_t i = 0; hasMarks && i < pages.size(); ++i) {
        SceneObject& footer = UIHelper::AddChild(*footerTemp, *footerTemp->Parent(), std::to_string(i));
        footer.SetActive(true);
        footers.emplace_back(&footer);
    }
    posterRimg->SetEnabled(true);
    TurnPage(Turn::Forward);
}

void UIGuidePosterComponent::TurnPage(Turn turn) {
    const int page = curPageNumb + static_cast<int>(turn);
    // Turning past either end changes nothing. Without pages, each turn stops here.
    if (page < 0 || page >= std::ssize(pages)) return;
    curPageNumb = page;
    const auto place = static_cast<std::size_t>(page);
    posterRimg->SetTexture(pages[place].picture.Get());
    if (pageText) pageText->SetText(LanguageHelper::Get(pages[place].name));
    if (!footers.empty()) footerFlag->SetParent(footers[place].Get(), Engine::Placement::KeepLocal);
}

// A movement of -45 opens the next page and 45 the previous one, while 20 is below the threshold.
void UIGuidePosterComponent::OnDrag(const Engine::PointerEvent& event) {
    constexpr float threshold = 30;
    if (pageTurning || std::abs(event.movement.x) < threshold) return;
    pageTurning = true;
    TurnPage(event.movement.x < 0 ? Turn::Forward : Turn::Backward);
}

}  // namespace Hotfix
