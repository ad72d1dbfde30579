/*
 * Runs the panel that rolls random attributes for one piece of equipment. It is in one of two
 * states, decided by whether unsavedAttrs is empty: either the player chooses a material and
 * enchants, or he saves or cancels the attributes just rolled. Enchant fills unsavedAttrs from the
 * reply; Save and the cancel button empty it, and RefreshUI then switches the buttons to match.
 * The piece and the material are looked up again at each refresh, since both can run out or
 * disappear.
 */
#include "Hotfix/Gear/Windows/UIEquipEnchantComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Bag/Windows/UIItemSelectComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrHelper.h"

namespace Hotfix {

void UIEquipEnchantComponent::Awake() {
    Say({{"saveBtnText", LanguageKey::SAVE},
         {"cancelBtnText", LanguageKey::CANCEL},
         {"enchantBtnText", LanguageKey::ENCHANT},
         {"costHeaderText", LanguageKey::REQUIRE_COST_ITEM},
         {"noAttrText", LanguageKey::NO_ENCHANT_ATTR_HINT}});
    costItem->onClick = [this](UICostItemComponent&) { ChooseMaterial(); };
    OnClick(*enchantBtn, [this] { Enchant().Forget(); });
    OnClick(*saveBtn, [this] {
        // The player answers later, when the panel may be gone, so the callback holds a Ref and
        // checks it.
        AskPlayer(LanguageHelper::Get(LanguageKey::ENCHANT_SAVE_CONFIRM), [self = Ref(this)] {
            if (self) self->Save().Forget();
        });
    });
    OnClick(*cancelBtn, [this] {
        // Cancelling sends nothing to the server: the rolled attributes are just dropped here, and
        // the piece keeps its current ones.
        unsavedAttrs.clear();
        RefreshUI();
    });
}

void UIEquipEnchantComponent::Show(const std::string& newEquipSid, const std::string& newRoleSid) {
    // Showing the same piece again, as when switching tabs, keeps its rolled attributes. Those of
    // another piece are dropped, or Save would be offered for the wrong one.
    if (equipSid != newEquipSid) unsavedAttrs.clear();
    equipSid = newEquipSid;
    roleSid = newRoleSid;
    material = 0;
    RefreshUI();
}

const std::vector<int>* UIEquipEnchantComponent::Cost() const {
    const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
    // The count is checked each time because enchanting may use up the last item of the material.
    // The panel then falls back to the state with no material.
    if (!equip || material == 0 || GameResHelper::GetItemNum(material) == 0) return nullptr;
    // The cost depends on both the star of the piece and the material. In the row, index 1 is the
    // stone and index 2 is its number.
    return EquipHelper::GetEnchantCost(equip->Star, material);
}

void UIEquipEnchantComponent::RefreshUI() {
    const EquipData* const equip = EquipComponent::Instance().Get(equipSid);
    if (!equip) return;
    std::vector<std::string> now, rolled;
    const auto& attributes = equip->EnchantProps();
    for (int i = 0; i < attributes.Count(); ++i)
        now.push_back(AttrHelper::GetAttrText(attributes.Keys()[i], attributes.Values()[i], "{0} {1}"));
    for (const props& each : unsavedAttrs)
        rolled.push_back(AttrHelper::GetAttrText(each.k(), each.v(), "{0} {1}"));
    currAttrs->ShowTexts(now);
    newAttrs->ShowTexts(rolled);

    noAttr->SetActive(now.empty() && rolled.empty());
    arrow->SetActive(HasUnsaved());
    saveBtn->SetActive(HasUnsaved());
    cancelBtn->SetActive(HasUnsaved());
    enchantBtn->SetActive(!HasUnsaved());
    costParent->SetActive(!HasUnsaved());
    // The cost is hidden while rolled attributes wait for a decision, so it needs no refresh then.
    if (!HasUnsaved()) RefreshCost();
}

void UIEquipEnchantComponent::RefreshCost() {
    const auto* const cost = Cost();
    // The red mark shows that the player owns enchant items but hasn't chosen a usable one.
    costRed->SetActive(!cost && ItemComponent::Instance().HasEnchantItems());
    if (!cost) {
        costItem->ShowNullState();
        return costStone->Hide();
    }
    costItem->ShowByItem(material, 0);
    costStone->ShowByItem(At(*cost, 1), At(*cost, 2));
}

void UIEquipEnchantComponent::ChooseMaterial() {
    const auto choose = [self = Ref(this)](ItemData& item) {
        if (!self) return;
        self->material = item.Tid;
        self->RefreshUI();
    };
    UIComponent::Instance().Show("UIItemSelect", LanguageHelper::Get(LanguageKey::TITLE_SELECT_ENCHANT_PROP),
                                 ItemComponent::Instance().GetEnchantItems(),
                                 UIItemSelectComponent::Action(choose));
}

Engine::Task<> UIEquipEnchantComponent::Enchant() {
    const auto* const cost = Cost();
    if (!cost) co_return ShowSystemTips(LanguageKey::EQUIP_ENCHANT_ENOUGH);
    if (!CanPay(At(*cost, 1), At(*cost, 2))) co_return;
    wash_equip_attr_c2s request;
    request.set_equip_id(equipSid);
    // The panel remembers the material by tid, but the server wants the sid of an item in the bag.
    request.set_item_id(ItemComponent::Instance().GetItemSidByTid(material));
    const auto reply = co_await Ask<wash_equip_attr_s2c>(request);
    // Without a reply nothing has been rolled, so the panel stays as it is and the player can try
    // again.
    if (!reply) co_return;
    unsavedAttrs.assign(reply->wash_props().begin(), reply->wash_props().end());
    RefreshUI();
}

Engine::Task<> UIEquipEnchantComponent::Save() {
    if (!HasUnsaved()) co_return;
    save_wash_attr_c2s request;
    request.set_equip_id(equipSid);
    request.set_role_id(roleSid);
    if (!co_await Ask<save_wash_attr_s2c>(request)) co_return;
    // The attributes are dropped only once the server has confirmed, so a failed save can be
    // repeated. Clearing before RefreshUI brings the enchant button and the cost back.
    unsavedAttrs.clear();
    ClickSound{SoundDefine::UI_UPGRADE}.Play();
    RefreshUI();
}

}  // namespace Hotfix
