/*
 * Shows the buffs of a PvE map: one window lists those already collected with their counts, the
 * other offers the buff of a single node. Both take the map from the window's data, and the second
 * also takes the node. Claiming goes through PveMapHelper::TriggerNode, which asks the server and
 * marks the node as passed.
 */
#include "Hotfix/PveMap/Windows/UIPveMapBuffComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/PveMap/PveMapData.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

std::string Describe(int buffId) {
    return LanguageHelper::Get(ConfigComponent::GetOrEmpty<buff_proto>(buffId).c_desc);
}

}  // namespace

void UIPveBuffItemComponent::Show(int buffId, int count) {
    buff->Show(buffId, count);
    descText->SetText(Describe(buffId));
}

void UIPveMapBuffComponent::Awake() {
    Say({{"titleText", LanguageKey::PVE_BUFF_TITLE}});
    OnClick("backBtn", [this] { Close(); });
    list->OnCellRender = [](UIPveBuffItemComponent& cell, const std::pair<int, int>& buff) {
        cell.Show(buff.first, buff.second);
    };
}

void UIPveMapBuffComponent::OnShow(const WindowData& data) {
    auto buffs = data.Get<PveMapData*>(0)->Rules().GetBuffs(PveMapDefine::NODE_EVENT_TYPE_NULL);
    CreateSubUI("UIEmptyListTip", emptyParent.Get())
        .AddUIComponent<UIEmptyTipComponent>()
        .SetText(LanguageHelper::Get(LanguageKey::ITS_EMPTY));
    // Must come before the next line, which moves the list away.
    emptyParent->SetActive(buffs.empty());
    list->ObjectsToFill(std::move(buffs));
}

void UIPveMapBuffRewardComponent::Awake() {
    Say({{"titleText", LanguageKey::DROP_REWARD}, {"btnText", LanguageKey::RECEIVE}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick(*claimBtn, [this] { Claim(); });
}

void UIPveMapBuffRewardComponent::OnShow(const WindowData& data) {
    map = data.Get<PveMapData*>(0);
    node = data.Get<PveMapNode*>(1);
    buff->Show(node->EventArg(), 0);
    // The description is optional in this window, so the part may be missing.
    if (descText) descText->SetText(Describe(node->EventArg()));
    // Only an unlocked node can be claimed and gets the effects. Locked and passed ones get a gray
    // button.
    if (node->State == PveMapDefine::NODE_STATE_UNLOCK) {
        LoadEffects().Forget();
    } else {
        mUI().AddComponent<UIGrayComponent>().SetGray(*claimBtn, true);
    }
}

Engine::Task<> UIPveMapBuffRewardComponent::LoadEffects() {
    auto& effects = mUI().AddComponent<UIEffectComponent>();
    // The effects are loaded one after the other: the one on top starts only when the button's has
    // finished loading.
    co_await effects.ShowEffectAsync(std::string(UIEffectNameDefine::UI_EFFECT_REWARD_ICON),
                                     buttonEffectRoot.Get());
    co_await effects.ShowEffectAsync(std::string(UIEffectNameDefine::UI_EFFECT_REWARD_WINDOW),
                                     topEffectRoot.Get());
}

void UIPveMapBuffRewardComponent::Claim() {
    // TriggerNode itself turns away locked nodes but not passed ones, so this test keeps a buff
    // from being requested again after it was taken. The window closes in either case, without
    // waiting for the reply.
    if (node && node->State == PveMapDefine::NODE_STATE_UNLOCK) PveMapHelper::TriggerNode(map, node).Forget();
    Close();
}

}  // namespace Hotfix
