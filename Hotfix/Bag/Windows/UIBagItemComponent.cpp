/*
 * Draws one cell of the bag for whichever kind of record it is given. Every path sets the
 * visibility of the progress bar, because the same cell may have shown a fragment before and would
 * otherwise keep its bar.
 */
#include "Hotfix/Bag/Windows/UIBagItemComponent.h"

#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Gear/ArtifactData.h"
#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Gear/SummonerData.h"
#include "Hotfix/Res/AtlasComponent.h"

namespace Hotfix {

void UIBagItemComponent::Show(const ItemData& item) {
    // Requires ItemProto to be set.
    if (item.ItemProto->type == ItemTypeDefine::CHIP) {
        ShowChip(item.Tid, item.Count);
    } else {
        ShowItem(item.Tid, item.Count);
    }
}

void UIBagItemComponent::Show(const EquipData& equip) {
    SetSliderVisible(false);
    commonIcon->ShowEquipData(equip.Tid, equip.Level);
}

void UIBagItemComponent::Show(const ArtifactData& artifact) { ShowItem(artifact.Tid, ArtifactData::Count); }

void UIBagItemComponent::Show(const SummonerData& summoner) {
    SetSliderVisible(false);
    commonIcon->ShowPetData(summoner.Tid, summoner.Star());
}

void UIBagItemComponent::ShowItem(int tid, std::int64_t count) {
    SetSliderVisible(false);
    commonIcon->ShowItemByConfig(tid, count);
}

void UIBagItemComponent::ShowChip(int tid, std::int64_t num) {
    // The icon gets no count, as the text below shows it.
    commonIcon->ShowItemByConfig(tid);
    const chips_compose* const compose = ItemHelper::GetChipComposeInfo(tid);
    const int whole = compose ? compose->chips_count : 0;
    const bool isWhole = num >= whole;
    SetSliderVisible(true);
    numText->SetText(std::to_string(num) + "/" + std::to_string(whole));
    // With 12 of 50 the text is "12/50" and the blue bar is at 0.24; with 120 it is "120/50" with
    // a full green bar. Without a row `whole` is 0, so any amount from 0 up counts as whole and
    // the division is skipped.
    numBar->SetValue(isWhole ? 1 : static_cast<float>(num) / static_cast<float>(whole));
    numBarFillImage->SetSprite(
        mUI().AtlasComponent().GetCommonSprite(isWhole ? "progress_green" : "progress_blue"));
}

}  // namespace Hotfix
