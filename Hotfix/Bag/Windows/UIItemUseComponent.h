#pragma once

#include "Hotfix/Bag/Windows/ItemAmountComponent.h"
#include "Hotfix/Bag/Windows/UIBagItemComponent.h"

namespace Hotfix {

// Asks how many of an item to use, or how many times to combine fragments.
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
