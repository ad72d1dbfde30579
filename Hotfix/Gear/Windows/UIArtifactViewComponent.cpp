/*
 * Runs the window that raises an artifact by one level at the cost of another artifact and some
 * currency. The state is two sids, the raised artifact and the consumed one, which are looked up
 * in the bag again at each use because a bag update may remove either. OnShow and bag changes lead
 * through OnBagChange to RefreshUI, which first lets AutoChooseCost fill in the consumed artifact.
 * Otherwise the player picks it in the window that ChooseCost opens. Upgrade sends both sids, and
 * isUpgrading holds back refreshes until the reply is there.
 */
#include "Hotfix/Gear/Windows/UIArtifactViewComponent.h"

#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

void UIArtifactViewComponent::Awake() {
    Say({{"titleText", LanguageKey::ARTIFACT_UPGRADE},
         {"upgradeBtnText", LanguageKey::ARTIFACT_UPGRADE_BTN_TEXT}});
    OnClick("backBtn", [this] { Close(); });
    OnClick("upgradeBtn", [this] { Upgrade().Forget(); });
    OnClick("costBtn", [this] { ChooseCost(); });
    // RefreshUI sets the number of cells from the same cost_gold, so index is in range. A row
    // holds the item first and the amount second.
    coins->OnCellRender = [this](UICostItemComponent& cell, int index) {
        const auto& price = Base()->ArtifactCompound->cost_gold[index];
        cell.ShowByItem(At(price, 0), At(price, 1));
    };
}

ArtifactData* UIArtifactViewComponent::Base() const { return ArtifactComponent::Instance().Get(baseSid); }

std::vector<ArtifactData*> UIArtifactViewComponent::Candidates(const std::vector<int>& kinds) const {
    auto found = ArtifactComponent::Instance().GetArtifactsBySubTypes(kinds, Base()->Level(),
                                                                      ArtifactComponent::Worn::Without);
    // The raised artifact has the wanted level itself and may be unworn, so without this it could
    // be offered as its own cost.
    std::erase(found, Base());
    return found;
}

// If only one kind can be consumed, the player needn't choose.
void UIArtifactViewComponent::AutoChooseCost() {
    const auto& kinds = Base()->ArtifactCompound->low_level_cost2;
    // An earlier choice stays as long as the bag still holds it. Only if it is gone, or none was
    // made, is a new one searched for.
    if (kinds.size() != 1 || ArtifactComponent::Instance().Get(costSid)) return;
    const auto all = ArtifactComponent::Instance().GetAll(ArtifactComponent::Worn::Without);
    const auto fitting = std::ranges::find_if(all, [&kinds, raised = Base()](const ArtifactData* each) {
        // The raised artifact is skipped, since it can't be consumed for its own upgrade.
        return each != raised && each->Level() == raised->Level() &&
               each->ArtifactProto->artifact_type == kinds.front();
    });
    // An empty sid means that nothing fits. RefreshUI then shows 0/1, and Upgrade stops with a
    // hint.
    costSid = fitting == all.end() ? "" : (*fitting)->Sid;
}

void UIArtifactViewComponent::OnShow(const WindowData& data) {
    baseSid = data.Get<std::string>(0);
    // A choice made for the artifact shown before must not carry over to this one.
    costSid.clear();
    OnBagChange();
}

void UIArtifactViewComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { OnBagChange(); });
}

// A hero may wear the artifact: his window shows the gains.
void UIArtifactViewComponent::OnHide() {
    UIEventComponent::Instance().Invoke(EventIdType::ROLE_EQUIP_CHANGE);
}

void UIArtifactViewComponent::OnBagChange() {
    // During an upgrade the bag may already hold the result. Refreshing now would show the recipe
    // after it, and at the top level the window would close before the reward is shown.
    if (isUpgrading) return;
    // RefreshUI and the cell renderer use Base() without a check, so a missing artifact has to end
    // here. At the top level there is nothing left to raise.
    if (!Base() || Base()->IsMaxLevel()) return Close();
    RefreshUI();
}

void UIArtifactViewComponent::RefreshUI() {
    AutoChooseCost();
    const ArtifactData& artifact = *Base();
    const ArtifactData* const chosen = ArtifactComponent::Instance().Get(costSid);
    // The chosen artifact may have left the bag. Its sid must go too, because Upgrade tests only
    // whether costSid is empty.
    if (!chosen) costSid.clear();
    target->ShowItemByConfig(artifact.ArtifactCompound->next_level);
    base->ShowItemByConfig(artifact.Tid);
    // If none is chosen, show the required artifact in gray, or a blank if several kinds are possible.
    const bool isBlank = !chosen && artifact.ArtifactCompound->low_level_cost2.size() != 1;
    costBlank->SetActive(isBlank);
    cost->mUI().SetActive(!isBlank);
    cost->ShowItemByConfig(chosen ? chosen->Tid : artifact.Tid);
    cost->SetGray(!chosen);
    costNumText->SetText(chosen ? "1/1" : "0/1");
    costNumText->SetColor(chosen ? ColorHelper::White : ColorHelper::Red);
    coins->RefreshGroup(static_cast<int>(artifact.ArtifactCompound->cost_gold.size()));
}

void UIArtifactViewComponent::ChooseCost() {
    if (!Base()) return;
    // The recipe of the next level lists the kinds. The last level has none, so its own recipe does.
    const auto& own = *Base()->ArtifactCompound;
    // With an own recipe of one kind and a next recipe of three, the three are offered. If there
    // is no next recipe, or it lists at most one kind, the own list is used.
    const auto* const next = EquipHelper::GetArtifactCompound(own.next_level);
    const auto& kinds =
        next && next->low_level_cost2.size() > 1 ? next->low_level_cost2 : own.low_level_cost2;
    // With a single kind there is nothing to choose, as AutoChooseCost takes a fitting artifact by
    // itself. The click then shows information about the artifact instead.
    if (kinds.size() < 2) {
        UIComponent::Instance().Show("UIArtifactInfo", Base()->Tid);
        return;
    }
    std::vector<GearPiece> pieces;
    for (const ArtifactData* artifact : Candidates(kinds))
        pieces.push_back(*GearPiece::Find(GearPiece::Kind::Artifact, artifact->Sid));
    UIGearSelectComponent::Open(GearPiece::Kind::Artifact, std::move(pieces),
                                [self = Ref(this)](GearPiece piece) {
                                    // The player may pick after this window is gone or after the
                                    // artifact has left the bag, so both are checked before the
                                    // choice is stored.
                                    if (!self || !self->Base()) return;
                                    self->costSid = piece.sid;
                                    self->RefreshUI();
                                });
}

Engine::Task<> UIArtifactViewComponent::Upgrade() {
    if (!Base()) co_return;
    const artifact_compound& recipe = *Base()->ArtifactCompound;
    if (costSid.empty()) {
        co_return ShowSystemTips(LanguageKey::ITEM_NOT_ENOUGH, ItemHelper::GetItemName(Base()->Tid));
    }
    if (!CanPay(recipe.cost_gold)) co_return;
    // The reward is put together before the request is sent. When the reply arrives, Base() may be
    // null or already have the recipe of the next level.
    reward_info won;
    won.set_type(ResourceDefine::ITEM);
    won.set_tid(recipe.next_level);
    won.set_count(1);
    upgrade_artifact_c2s request;
    request.set_artifact_base_id(baseSid);
    request.set_artifact_consume_id(costSid);
    isUpgrading = true;
    const bool isDone = co_await Ask<upgrade_artifact_s2c>(request) != nullptr;
    // The flag must be cleared before OnBagChange below, which would otherwise return at once.
    // That call catches up on bag updates skipped during the wait.
    isUpgrading = false;
    if (!isDone) co_return OnBagChange();
    UIComponent::Instance().Show("UIReward", std::vector<reward_info>{won},
                                 LanguageHelper::Get(LanguageKey::REWARD));
    Close();
}

}  // namespace Hotfix
