/*
 * Lets the player put three heroes of one quality into slots and sends them to the server for a
 * reward. Touches on the list, touches on the cards and the automatic choice all change a slot
 * through Fill, which keeps the card, the marks in the list and the rate in step. The slots are
 * the only record of the choice, and the quality in force is derived from them.
 */
#include "Hotfix/Heroes/Windows/UIRoleCompoundComponent.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {
namespace {

int QualityOf(const CreatureData& role) { return static_cast<int>(role.GetByKey(AttrKeyDefine::QUALITY)); }

std::vector<int> AllQualities() {
    std::vector<int> qualities;
    // The row ids of this table are used as qualities, so only qualities with a row are offered or
    // tried by AutoAdd.
    for (const role_compose* row : ConfigComponent::GetAll<role_compose>()) qualities.push_back(row->Id);
    return qualities;
}

}  // namespace

void UIRoleCompoundComponent::Awake() {
    Say({{"titleTxt", LanguageKey::COMPOUND},
         {"composeBtnText", LanguageKey::COMPOUND},
         {"autoBtnText", LanguageKey::ONE_KEY_ADD},
         {"infoText", LanguageKey::GUARDIAN_FORCE}});
    OnClick(
        "closeBtn", [this] { Close(); }, Press::Plain);
    OnClick(
        "autoBtn", [this] { AutoAdd(); }, Press::Plain);
    OnClick(
        "compoundBtn", [this] { Recover().Forget(); }, Press::Plain);
    OnClick(
        "shopBtn",
        [] {
            const int shop = ConstHelper::GetConst(ConstProtoDefine::SHOP_COMPOSE);
            UIJumpHelper::Jump({JumpIdDefine::SHOP_VIEW, shop});
        },
        Press::Plain);
    for (int index = 0; index < slotCount; ++index) {
        auto& place = Require<SceneObject>("slot" + std::to_string(index + 1));
        UIRoleHeadItemComponent*& card = slots[index].card;
        card = &CreateSubUI("UIRoleHeadItem", &place).AddUIComponent<UIRoleHeadItemComponent>();
        // A touch on a card empties its slot. The index is captured by value because the loop
        // variable is gone by then.
        card->OnCellClick = [this, index](UIRoleHeadItemComponent&) { Fill(index, nullptr); };
        card->mUI().SetActive(false);
    }
    races->isToggle = true;
    // Changing the filter redraws only the list. Heroes already in slots stay chosen even if the
    // new filter doesn't offer them.
    races->OnSelect = [this](int) { RefreshList(RoleHeadList::Order::Sorted); };
    loopList->OnCellRender = [this](UIRoleHeadItemComponent& head, const Ref<CreatureData>& role) {
        if (!role) return;
        head.Show(*role);
        head.SetMarkActive(IsInSlot(*role));
    };
    loopList->OnCellClick = [this](UIRoleHeadItemComponent&, SceneObject&, const Ref<CreatureData>& role) {
        if (role) OnTouch(*role);
    };
    emptyTip->SetText(LanguageHelper::Get("hero_merge_empty"));
    ShowRate();
}

void UIRoleCompoundComponent::AddListener() {
    Listen(EventIdType::UPDATE_ROLE, [this] { RefreshList(); });
    RefreshList();
}

std::vector<CreatureData*> UIRoleCompoundComponent::Offered() const {
    return RoleComponent::Instance().GetRoleListInComposeView(AllQualities(), races->Race());
}

void UIRoleCompoundComponent::RefreshList(RoleHeadList::Order order) {
    // A push may have removed chosen heroes.
    for (int index = 0; index < slotCount; ++index) {
        // Fill also hides the card, which would otherwise go on showing a hero that is gone.
        if (!slots[index].data) Fill(index, nullptr);
    }
    const std::vector<CreatureData*> offered = Offered();
    emptyTip->SetActive(offered.empty());
    loopList->RefreshLoopList(RefsTo(offered), order);
}

void UIRoleCompoundComponent::OnTouch(CreatureData& role) {
    for (int index = 0; index < slotCount; ++index) {
        // Touching a chosen hero again takes it out. This comes before the quality check and works
        // when all slots are full.
        if (slots[index].data.Get() == &role) return Fill(index, nullptr);
    }
    const int quality = CurrentSlotQuality();
    if (quality != 0 && quality != QualityOf(role)) {
        return ShowSystemTips(LanguageKey::ROLE_SUMMONER_COMPOUND_TIP1);
    }
    // With three heroes chosen, a touch on a fourth changes nothing.
    if (const int index = FirstEmpty(); index < slotCount) Fill(index, &role);
}

void UIRoleCompoundComponent::Fill(int index, CreatureData* role) {
    // The old hero is kept until its head in the list has been redrawn. The slot must change
    // first, because drawing a head asks IsInSlot for its mark.
    const Ref<CreatureData> before = std::exchange(slots[index].data, Ref(role));
    slots[index].card->mUI().SetActive(role != nullptr);
    if (role) slots[index].card->Show(*role);
    for (const Ref<CreatureData>& changed : {before, slots[index].data}) {
        // When a slot is emptied only the old hero is redrawn, and when an empty one is filled
        // only the new hero.
        if (changed) loopList->RefreshCellByData(changed);
    }
    ShowRate();
}

int UIRoleCompoundComponent::FirstEmpty() const {
    return static_cast<int>(std::ranges::find_if(slots, [](const Slot& slot) { return !slot.data; }) -
                            slots.begin());
}

bool UIRoleCompoundComponent::IsInSlot(const CreatureData& role) const {
    return std::ranges::any_of(slots, [&](const Slot& slot) { return slot.data.Get() == &role; });
}

int UIRoleCompoundComponent::CurrentSlotQuality() const {
    // The first filled slot speaks for all, since OnTouch refuses a second quality and AutoAdd
    // adds heroes of a single one.
    const auto filled = std::ranges::find_if(slots, [](const Slot& slot) { return slot.data.Get(); });
    return filled == slots.end() ? 0 : QualityOf(*filled->data);
}

void UIRoleCompoundComponent::ShowRate() {
    const role_compose* const row =
        FirstEmpty() == slotCount ? RoleHelper::GetRoleComposeInfo(CurrentSlotQuality()) : nullptr;
    rateText->SetText(row ? LanguageHelper::Get(LanguageKey::COMPOUND_RATE, row->rate) : "");
}

// Adds the least valuable heroes of the chosen quality, or else of the first one that has enough.
void UIRoleCompoundComponent::AutoAdd() {
    const int quality = CurrentSlotQuality();
    if (FirstEmpty() == slotCount) return;
    const std::vector<CreatureData*> offered = Offered();
    // A quality that has already been chosen is the only one tried. Otherwise the qualities are
    // tried in table order.
    for (const int each : quality != 0 ? std::vector{quality} : AllQualities()) {
        std::vector<CreatureData*> fitting;
        std::ranges::copy_if(offered, std::back_inserter(fitting), [&](const CreatureData* role) {
            return QualityOf(*role) == each && !IsInSlot(*role);
        });
        // From empty slots a quality must supply all three heroes. If quality 3 has two and
        // quality 4 has five, 3 is skipped and the first three of 4 are taken. Once a slot is
        // filled, a single further hero is enough to go on.
        if (fitting.empty() || (quality == 0 && std::ssize(fitting) < slotCount)) continue;
        for (CreatureData* role : fitting) {
            if (const int index = FirstEmpty(); index < slotCount) Fill(index, role);
        }
        return;
    }
    ShowSystemTips(LanguageKey::ROLE_SUMMONER_COMPOUND_TIP2);
}

Engine::Task<> UIRoleCompoundComponent::Recover() {
    // A slot whose hero has been removed counts as empty too, so the loop below can read each
    // hero's Sid.
    if (FirstEmpty() != slotCount) co_return ShowSystemTips(LanguageKey::ROLE_SUMMONER_COMPOUND_TIP2);
    role_recovery_c2s request;
    for (const Slot& slot : slots) request.add_role_sids(slot.data->Sid);
    const auto reply = co_await Ask<role_recovery_s2c>(request);
    if (!reply) co_return;
    for (int index = 0; index < slotCount; ++index) Fill(index, nullptr);
    ShowRewards(reply->reward(), LanguageKey::REWARD);
}

}  // namespace Hotfix
