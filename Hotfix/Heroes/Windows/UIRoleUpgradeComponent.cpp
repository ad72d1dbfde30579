/*
 * Shows the next level of a hero with its gains and price, and sends the request for it. The
 * window stays open after a request: the events for level, items and heroes lead back to
 * RefreshUI, which draws the following level. RefreshUI also closes the window once the hero is
 * gone or has reached his cap.
 */
#include "Hotfix/Heroes/Windows/UIRoleUpgradeComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Heroes/RoleUpgradeComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"

namespace Hotfix {
namespace {

// Not a member: if the hero reaches his cap, the window closes before the reply.
Engine::Task<> Upgrade(std::string hero, int level) {
    // The id and level are copies, so nothing here depends on the window or the hero still
    // existing after the wait.
    upgrade_level_c2s request;
    request.set_id(hero);
    request.set_target_lv(level);
    // Only the sound depends on the reply; the new level is drawn by the listeners.
    if (co_await Ask<upgrade_level_s2c>(request)) ClickSound{SoundDefine::UI_UPGRADE}.Play();
}

}  // namespace

void UIRoleUpgradeComponent::Awake() {
    Say({{"title", LanguageKey::UPGRADE},
         {"upgradeText", LanguageKey::UPGRADE},
         {"cancelText", LanguageKey::CANCEL},
         {"descText", LanguageKey::UPGRADE_CONSUMPTION}});
    OnClick("btnClose", [this] { Close(); });
    OnClick("btnCancel", [this] { Close(); });
    OnClick("btnUpgrade", [this] { OnClickUpgrade(); });
}

// Only stores the hero; the first drawing is done by AddListener, which therefore has to run
// later.
void UIRoleUpgradeComponent::OnShow(const WindowData& data) { role = data.Get<Ref<CreatureData>>(0); }

void UIRoleUpgradeComponent::AddListener() {
    Listen(EventIdType::UPDATE_ROLE_LEVEL, [this] { RefreshUI(); });
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshUI(); });
    Listen(EventIdType::UPDATE_ROLE, [this] { RefreshUI(); });
    RefreshUI();
}

void UIRoleUpgradeComponent::RefreshUI() {
    if (!role) return Close();
    // Applies both to a hero who is at his cap on opening and to one who reaches it through this
    // window. Returning here keeps a level beyond the cap from being shown.
    if (RoleStarComponent::Instance().IsReachLimitLevel(*role)) {
        UIComponent::Instance().Show(
            "UIConfirm", UIConfirmData{.content = LanguageHelper::Get(LanguageKey::ROLE_LEVEL_MAX)});
        return Close();
    }
    const auto& rules = RoleUpgradeComponent::Instance();
    const int level = RoleHelper::HeroOf(*role).level, next = Arithmetic::Add(level, 1);
    currentLevel->SetText(LanguageHelper::Get(LanguageKey::LEVEL) + std::to_string(level));
    nextLevel->SetText(LanguageHelper::Get(LanguageKey::LEVEL) + std::to_string(next));

    std::vector<std::string> now, gains;
    for (const int key : RoleDefine::BASE_SHOW_ATTR_LIST) {
        now.push_back(TextHelper::GetAttrTextWithColon(key, role->GetByKey(key)));
        // The left column has the present values, this one only what the next level adds.
        gains.push_back(TextHelper::GetTextWithPlus(rules.GetAttrAddValueByLevel(*role, key, next)));
    }
    curAttrs->ShowTexts(now);
    nextAttrs->ShowTexts(gains);

    // The row of the present level holds the price, unlike with grades: going from 10 to 11 is
    // paid by row 10.
    const auto& costs = ConfigComponent::GetOrEmpty<role_level>(level).level_cost;
    const auto showCost = [&](Text& label, int tid) {
        const int count = ItemHelper::GetValueFromTupleListByKey(costs, tid);
        label.SetText(std::to_string(count));
        label.SetColor(GameResHelper::CheckItemCost(tid, count) ? ColorHelper::White : ColorHelper::Red);
    };
    // Only these two costs are displayed, but OnClickUpgrade checks the whole list.
    showCost(*goldText, CurrencyDefine::Gold);
    showCost(*expText, CurrencyDefine::RoleExp);
}

void UIRoleUpgradeComponent::OnClickUpgrade() {
    if (!role) return;
    const int level = RoleHelper::HeroOf(*role).level;
    const auto& costs = ConfigComponent::GetOrEmpty<role_level>(level).level_cost;
    if (!GameResHelper::CheckItemCost(costs)) {
        return ShowSystemTips(GameResHelper::GetItemsNotEnoughMsg(costs));
    }
    // Sends the level to reach, not a step. Two touches at level 10, before an update arrives,
    // both ask for 11.
    Upgrade(role->Sid, Arithmetic::Add(level, 1)).Forget();
}

}  // namespace Hotfix
