#pragma once

#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Widgets/UINumGroupComponent.h"

namespace Hotfix {

// Base class of windows that ask for an amount of an item, initially all of it. Opened with the item, the
// available amount, and a callback:
//   Show("UIItemSell", tid, std::int64_t{12}, ItemAmountComponent::Action([](int tid, int count) { … }))
class ItemAmountComponent : public AUIBaseComponent {
public:
    using Action = std::function<void(int tid, int count)>;
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override { OnBagChange(); }
    void AddListener() override;

protected:
    void InitControls(std::string_view confirmButton);
    // Returns the amount that is available now.
    virtual std::int64_t Available() const;
    // Called whenever the player changes the amount.
    virtual void ShowCount(int count) = 0;
    const item_proto& Item() const { return *item; }
    std::int64_t Total() const { return total; }

private:
    void OnBagChange();
    void SetRange(std::int64_t most, std::int64_t wanted);

    Part<Text> nameText = Require("nameText");
    Part<SceneObject> numGroup = Require("numGroup");
    UINumGroupComponent* numGroupComponent = nullptr;
    const item_proto* item = nullptr;
    std::int64_t total = 0;
    int chosen = 0;
    Action callback;
};

}  // namespace Hotfix
