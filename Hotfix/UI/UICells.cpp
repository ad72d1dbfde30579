/*
 * Fills small reusable cells and supplies copies of a template line. The item and cost cells bind
 * their button once in Awake and decide at each touch between a custom onClick and telling about
 * the item. The line creator keeps its copies in `items` and counts those in use, so a Reset
 * followed by NewItem calls reuses them before making more.
 */
#include "Hotfix/UI/UICells.h"

#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Heroes/GameResHelper.h"
#include "Hotfix/Heroes/ItemHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/ColorHelper.h"

namespace Hotfix {

// Property cell

void UIPropItemComponent::Awake() {
    // Awake clears the handler, so it has to be set afterwards.
    onClick = nullptr;
    OnClick("itemBtn", [this] {
        if (onClick) {
            onClick(*this);
        } else {
            commonIcon->OnClickBtn();
        }
    });
}

void UIPropItemComponent::Show(const reward_info& reward) { commonIcon->ShowIconByReward(reward); }

void UIPropItemComponent::Show(int itemTid, std::int64_t count) {
    commonIcon->ShowItemByConfig(itemTid, count);
}

void UIPropItemComponent::ShowGray(bool isGray) { commonIcon->SetGray(isGray); }

void UIPropItemComponent::SetScale(float size) { mUI().RootObject->transform.SetLocalScale({size, size, 1}); }

// Cost cell

void UICostItemComponent::Awake() {
    AlwaysShowCount = false;
    onClick = nullptr;
    resId = 0;
    // Remembered because ShowByItem overwrites the text's colour with red.
    defaultNumColor = numText->GetColor();
    if (!itemButton) return;
    const auto click = [this] {
        if (onClick) {
            onClick(*this);
        } else if (resId > 0) {
            UIHelper::ShowItemTips(resId);
        }
    };
    OnClick(*itemButton, click, Press::Plain);
}

void UICostItemComponent::ShowByItem(int itemId, std::int64_t count) {
    ShowByItem(itemId, count, GameResHelper::GetItemNum(itemId));
}

void UICostItemComponent::ShowByItem(int itemId, std::int64_t count, std::int64_t currentCount) {
    resId = itemId;
    const item_proto* const item = ItemHelper::GetItem(itemId);
    // An unknown item id clears the sprite.
    icon->SetSprite(item ? mUI().AtlasComponent().GetItemSprite(item->c_res_name) : nullptr);
    icon->Owner().SetActive(true);
    if (addgo) addgo->SetActive(false);
    if (count != 0 || AlwaysShowCount) {
        numText->SetText(NumHelper::GetItemNumWithKM(itemId, count));
        // With a price of 5, owning 3 gives red, while owning 5 gives the template's own colour.
        numText->SetColor(currentCount < count ? ColorHelper::Red : defaultNumColor);
    } else {
        numText->SetText("");
    }
    mUI().SetActive(true);
}

void UICostItemComponent::ShowNullState() {
    mUI().SetActive(true);
    icon->Owner().SetActive(false);
    if (addgo) addgo->SetActive(true);
}

// Lines

void UIItemCreaterComponent::Awake() {
    enabledCount = 0;
    items.clear();
    SceneObject& own = *mUI().RootObject;
    original = lineTemplate ? lineTemplate.Get() : own.Child(0);
    parent = lineParent ? lineParent.Get() : &own;
    if (!original) throw std::runtime_error(own.Name() + ": there is no line to copy");
    // The original serves only as a pattern; NewItem hands out its copies.
    original->SetActive(false);
}

// After three lines and a Reset, two calls return items[0] and items[1] again, and the third copy
// stays hidden. A fourth line in use would add a copy.
UI& UIItemCreaterComponent::NewItem() {
    if (enabledCount == std::ssize(items)) {
        items.push_back(&UIHelper::CreateUI(mUI(), UIHelper::AddChild(*original, *parent)));
    }
    UI& item = *items[enabledCount++];
    item.SetActive(true);
    return item;
}

void UIItemCreaterComponent::Reset() {
    enabledCount = 0;
    for (const UI* item : items) item->SetActive(false);
}

}  // namespace Hotfix
