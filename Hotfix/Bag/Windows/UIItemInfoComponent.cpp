/*
 * Describes the item with the given tid and, if the sid leads to a stack, decides which of the
 * use, sell and summon buttons appear. OnShow() stores both keys before the refreshes read them;
 * item changes later recompute only the buttons. The stack is looked up anew for a refresh or an
 * action instead of being kept, because it can vanish while the window is open. Actions go through
 * ChooseAmount(), which closes the window first, so they get the item and amount as arguments.
 */
#include "Hotfix/Bag/Windows/UIItemInfoComponent.h"

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Define.h"

namespace Hotfix {
namespace {

// Not members: the window closes before these finish.

Engine::Task<> SellItem(int tid, int count) {
    item_sale_c2s request;
    request.set_item_tid(tid);
    request.set_item_num(count);
    const auto reply = co_await Ask<item_sale_s2c>(request);
    if (reply) ShowRewards(reply->rewards(), LanguageKey::REWARD);
}

Engine::Task<> RequestChipCompose(int tid, int count) {
    compose_chip_c2s request;
    request.set_tid(tid);
    request.set_count(count);
    const auto reply = co_await Ask<compose_chip_s2c>(request);
    if (reply) ShowRewards(reply->rewards(), LanguageKey::SUMMON);
}

}  // namespace

void UIItemInfoComponent::Awake() {
    // Unused parts of the template: this window already shows all details.
    for (const char* key : {"detailBtn", "useText"}) {
        // Find() may return null here, so a template without these parts still works.
        if (auto* object = Find<SceneObject>(key)) object->SetActive(false);
    }
    Say({{"useBtnText", LanguageKey::USE},
         {"sellBtnText", LanguageKey::SELL},
         {"notsaleText", LanguageKey::NOT_FOR_SALE},
         {"summonBtnText", LanguageKey::SUMMON},
         {"obtainWayText", LanguageKey::TITLE_ITEM_OBTAIN_WAY}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick("useBtn", [this] { OnUseBtnClick(); });
    OnClick("sellBtn", [this] { OnSellBtnClick(); });
    OnClick("summonBtn", [this] { OnSummonBtnClick(); });
    OnClick("obtainWayButton", [this] {
        // Copied first, so that nothing of this window is read after it closes.
        const int item = tid;
        Close();
        UIComponent::Instance().Show("UIItemObtainWay", item);
    });
}

void UIItemInfoComponent::OnShow(const WindowData& data) {
    tid = data.Get<int>(0);
    sid = data.Get<std::string>(1);
    RefreshItemInfo();
    RefreshButtons();
}

void UIItemInfoComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshButtons(); });
}

void UIItemInfoComponent::RefreshItemInfo() {
    const auto& item = ConfigComponent::GetOrEmpty<item_proto>(tid);
    const std::string id = Model::Define::IsEditorMode() ? "Id:" + std::to_string(tid) + " " : "";
    nameText->SetText(id + ItemHelper::GetItemName(item));
    descText->SetText(item.c_item_desc.empty() ? "" : LanguageHelper::Get(item.c_item_desc));
    descText->Owner().SetActive(!item.c_item_desc.empty());
    commonComp->ShowItemByConfig(tid);
    obtainWayButton->SetActive(!item.c_get_way.empty());
}

void UIItemInfoComponent::RefreshButtons() {
    const ItemData* const stack = Stack();
    const bool isChip = stack && stack->ItemProto->type == ItemTypeDefine::CHIP;
    // Without a stack, isChip is false, so stack->Count isn't read through null.
    const bool canSummon = isChip && ItemHelper::GetChipComposeMaxCount(tid, stack->Count) > 0;
    // Combining takes precedence over using. Selling is independent of both, so its button can
    // appear beside either of them.
    const bool canUse = stack && !canSummon && stack->ItemProto->sub_type == ItemSubTypeDefine::ITEM_GIFT;
    const bool canSell = stack && stack->CanSell();
    summonBtn->SetActive(canSummon);
    useBtn->SetActive(canUse);
    sellBtn->SetActive(canSell);
    // A stack that can be used but not sold shows no such text: it appears only when all three
    // buttons are hidden.
    notsaleText->SetActive(stack && !canSummon && !canUse && !canSell);
    // The group is optional in the template. It disappears as a whole once the stack is gone.
    if (actions) actions->SetActive(stack != nullptr);
}

ItemData* UIItemInfoComponent::Stack() const {
    return ItemComponent::Instance().Get(ConfigComponent::GetOrEmpty<item_proto>(tid).type, sid);
}

void UIItemInfoComponent::OnUseBtnClick() {
    // If the stack vanished after the buttons were drawn, the count is 0 and ChooseAmount() only
    // closes the window.
    const ItemData* const stack = Stack();
    // No server supports opening gifts yet.
    ChooseAmount("UIItemUse", stack ? stack->Count : 0,
                 [](int, int) { ShowSystemTips(LanguageKey::COMING_SOON); });
}

void UIItemInfoComponent::OnSellBtnClick() {
    const ItemData* const stack = Stack();
    // The lambda captures nothing, so it can run after this window has closed.
    ChooseAmount("UIItemSell", stack ? stack->Count : 0,
                 [](int item, int sold) { SellItem(item, sold).Forget(); });
}

void UIItemInfoComponent::OnSummonBtnClick() {
    const ItemData* const stack = Stack();
    // The limit is the number of combinations, not of fragments.
    ChooseAmount("UIItemUse", stack ? ItemHelper::GetChipComposeMaxCount(tid, stack->Count) : 0,
                 [](int item, int made) { RequestChipCompose(item, made).Forget(); });
}

void UIItemInfoComponent::ChooseAmount(std::string_view window, std::int64_t count,
                                       ItemAmountComponent::Action action) {
    const int item = tid;
    Close();
    // A count of 0 does nothing more, 1 acts at once, and 5 opens the amount window. The two
    // conditions exclude each other, so the action isn't used after it was moved.
    if (count == 1) action(item, 1);
    if (count > 1) UIComponent::Instance().Show(window, item, count, std::move(action));
}

}  // namespace Hotfix
