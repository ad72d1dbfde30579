#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

// A simulated bag, from which a preview spends while the player tries something out. It starts from the real
// amounts, and again each time the real bag changes. A window adds it to itself.
class VirtualItemBagComponent : public Component {
public:
    void Awake();
    void Dispose() override;

    std::int64_t GetItemNum(int tid);
    // Sets the simulated amount; it is no difference.
    void ChangeItemNum(int tid, std::int64_t count) { virtualItemDatas[tid] = count; }
    void RefreshData() { virtualItemDatas.clear(); }

private:
    std::unordered_map<int, std::int64_t> virtualItemDatas;
    UIEventComponent::Listener listener = 0;
};

}  // namespace Hotfix
