#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

class ArtifactData;
class EquipData;
class ItemData;
class SummonerData;

// An item in the bag. Fragments also show how many of them are needed to combine them. The template is
// "UIBagItem".
class UIBagItemComponent : public AUIBaseComponent {
public:
    void Awake() { SetSliderVisible(false); }

    void Show(const ItemData& item);
    void Show(const EquipData& equip);
    void Show(const ArtifactData& artifact);
    void Show(const SummonerData& summoner);
    void ShowItem(int tid, std::int64_t count);
    void ShowChip(int tid, std::int64_t num);

private:
    void SetSliderVisible(bool visible) { numBar->Owner().SetActive(visible); }

    Part<Engine::Slider> numBar = Require("numBar");
    Part<Text> numText = Require("numText");
    Part<Image> numBarFillImage = Require("numBarFillImage");
    Part<UICommonIconComponent> commonIcon = Require("itemParnet");
};

}  // namespace Hotfix
