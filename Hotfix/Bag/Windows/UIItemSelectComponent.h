#pragma once

#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// Lets the player choose a stack from the bag. If he closes the window, the callback isn't called.
//   Show("UIItemSelect", title, ItemComponent::Instance().GetEnchantItems(),
//        UIItemSelectComponent::Action([](ItemData& item) { … }))
class UIItemSelectComponent : public AUIBaseComponent {
public:
    using Action = std::function<void(ItemData& item)>;
    using Items = std::vector<ItemData*>;

    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;
    void OnHide() override { callback = nullptr; }

private:
    Part<Text> titleText = Require("titleText");
    Part<LoopList<UIPropItemComponent, Ref<ItemData>>> loopList = Require("loopListObj");
    Part<SceneObject> emptyParent = Require("emptyParent");
    UIEmptyTipComponent* emptyTip = nullptr;
    Action callback;
};

}  // namespace Hotfix
