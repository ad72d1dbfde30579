#pragma once

#include "Hotfix/Gear/SummonerData.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// A companion that can be merged. The template is "UISummonerItem".
class UISummonerItemComponent : public AUIBaseComponent {
public:
    void Show(const SummonerData* summoner, bool isChosen);

private:
    Part<UICommonIconComponent> icon = Require("iconParent");
    Part<SceneObject> select = Require("selectObject");
};

// Merges three companions with the same stars into a new one, which the server chooses.
class UISummonerCompoundComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { RefreshUI(); }
    void OnHide2Show() override { RefreshUI(); }
    void AddListener() override;

private:
    static constexpr std::size_t NEED_NUMB = 3;

    void RefreshUI();
    void OnTouch(const std::string& sid);
    void AutoAdd();
    Engine::Task<> Compound();
    bool IsChosen(const std::string& sid) const { return std::ranges::count(chosen, sid) > 0; }

    Part<LoopList<UISummonerItemComponent, std::string>> list = Require("loopListObj");
    Part<ItemGroup<UISummonerItemComponent>> slots = Require("slots");
    Part<SceneObject> infoText = Require("infoText"), tipTxt = Require("tipTxt");
    std::vector<std::string> chosen;  // sids, in the order of the slots
};

}  // namespace Hotfix
