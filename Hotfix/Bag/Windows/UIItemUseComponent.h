#pragma once

#include "Hotfix/Bag/Windows/ItemAmountComponent.h"
#include "Hotfix/Bag/Windows/UIBagItemComponent.h"

namespace Hotfix {

// How many to use of an item, or how many wholes to make of fragments.
class UIItemUseComponent : public ItemAmountComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    std::int64_t Available() const override;
    void ShowCount(int count) override;

    Part<SceneObject> node = Require("node");
    UIBagItemComponent* bagComponent = nullptr;
};

}  // namespace Hotfix
