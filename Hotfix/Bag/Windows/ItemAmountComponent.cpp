/*
 * Runs the choice of an amount for the derived windows. OnShow reads the arguments and offers the
 * whole amount; each pick passes through the lambda in SetRange, which stores it and calls
 * ShowCount. InitControls must run before OnShow, since SetRange uses the number group that it
 * creates.
 */
#include "Hotfix/Bag/Windows/ItemAmountComponent.h"

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"

namespace Hotfix {

void ItemAmountComponent::InitControls(std::string_view confirmButton) {
    numGroupComponent = &CreateSubUI("UINumGroup", numGroup.Get()).AddUIComponent<UINumGroupComponent>();
    OnClick(
        confirmButton,
        [this] {
            // Reads everything before closing, so the callback runs without relying on the window.
            // Taking the callback out leaves null behind, so a second press can't answer twice.
            const int tid = item->Id, count = chosen;
            const Action answer = std::exchange(callback, nullptr);
            Close();
            if (answer && count > 0) answer(tid, count);
        },
        Press::Plain);
    OnClick(
        "closeBtn", [this] { Close(); }, Press::Plain);
}

void ItemAmountComponent::OnShow(const WindowData& data) {
    item = &ConfigComponent::GetOrEmpty<item_proto>(data.Get<int>(0));
    callback = data.Get<Action>(2);
    nameText->SetText(ItemHelper::GetItemName(*item));
    // Requests can't contain larger numbers.
    const std::int64_t all =
        std::min<std::int64_t>(data.Get<std::int64_t>(1), std::numeric_limits<int>::max());
    SetRange(all, all);
}

void ItemAmountComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { OnBagChange(); });
}

void ItemAmountComponent::OnBagChange() {
    // The range only shrinks. If 12 were offered and 8 are left, it becomes 8; gaining more items
    // changes nothing.
    const std::int64_t most = std::min(total, Available());
    if (most <= 0) return Close();
    if (most < total) SetRange(most, chosen);
}

std::int64_t ItemAmountComponent::Available() const {
    return ItemComponent::Instance().GetTotalCount(item->Id);
}

void ItemAmountComponent::SetRange(std::int64_t most, std::int64_t wanted) {
    total = most;
    const auto choose = [this](std::int64_t count) {
        // With a total of 8, a count of 10 becomes 8 and 0 becomes 1. With a total of 0 the lower
        // bound drops to 0 too, as std::clamp needs ordered bounds.
        chosen = static_cast<int>(std::clamp<std::int64_t>(count, std::min<std::int64_t>(1, total), total));
        ShowCount(chosen);
    };
    numGroupComponent->Init(1, choose, total, 1, wanted);
}

}  // namespace Hotfix
