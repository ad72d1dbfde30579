#pragma once

#include "Hotfix/Battle/Windows/UIBuffTipsComponent.h"
#include "Hotfix/PveMap/PveMapNode.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

class PveMapData;

// A buff of the heroes or a debuff of the bosses, with its description. The template is "UIPveBuffItem".
class UIPveBuffItemComponent : public AUIBaseComponent {
public:
    void Show(int buffId, int count);

private:
    Part<UIBuffItemComponent> buff = Require("buff_parent");
    Part<Text> descText = Require("descText");
};

// All buffs that the player has found on a map: Show("UIPveMapBuff", map).
class UIPveMapBuffComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<LoopList<UIPveBuffItemComponent, std::pair<int, int>>> list = Require("loopList");
    Part<SceneObject> emptyParent = Require("emptyParent");
};

// A buff on a node, which the player can take: Show("UIPveMapBuffReward", map, node).
class UIPveMapBuffRewardComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    void Claim();
    Engine::Task<> LoadEffects();

    Part<UIBuffItemComponent> buff = Require("buffParent");
    Part<Text> descText = Find("descText");
    Part<SceneObject> claimBtn = Require("claimBtn");
    Part<SceneObject> topEffectRoot = Require("topEffectRoot"),
                      buttonEffectRoot = Require("buttonEffectRoot");
    Ref<PveMapData> map;
    Ref<PveMapNode> node;
};

}  // namespace Hotfix
