#pragma once

#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// One stack to choose from the bag. Who closes the window in another way chooses none.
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
