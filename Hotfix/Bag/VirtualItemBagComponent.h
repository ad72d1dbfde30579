#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

// A simulated bag, from which a preview can pay without changing the real one. It returns to the real amounts
// whenever these change. Windows add it to their own entity.
class VirtualItemBagComponent : public Component {
public:
    void Awake();
    void Dispose() override;

    std::int64_t GetItemNum(int tid);
    // Sets the simulated amount (not a difference).
    void ChangeItemNum(int tid, std::int64_t count) { virtualItemDatas[tid] = count; }
    void RefreshData() { virtualItemDatas.clear(); }

private:
    std::unordered_map<int, std::int64_t> virtualItemDatas;
    UIEventComponent::Listener listener = 0;
};

}  // namespace Hotfix
