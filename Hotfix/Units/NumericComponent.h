#pragma once

#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Units/BaseData.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

// The numeric attributes of a record. Values below 0 read as 0. If the record has a sid, each change raises
// "NumbericChange", which calls the watchers of that key, and "BaseDataChange".
class NumericComponent : public Component {
public:
    void Awake(int numericType);

    int NumericType() const { return numericType; }
    std::int64_t GetByKey(int key) const { return std::max<std::int64_t>(0, numericDic.Get(key)); }
    // Stores the value. While events are enabled, does nothing if the value reads the same as before.
    void Set(int key, std::int64_t value);

    // Returns the stored values in insertion order.
    const Model::ListMap<int, std::int64_t>& GetAll() const { return numericDic; }
    void Clear() { numericDic.Clear(); }
    void SetEventEnable(bool enabled) { eventEnabled = enabled; }

private:
    int numericType = 0;
    Model::ListMap<int, std::int64_t> numericDic;
    BaseData* baseData = nullptr;
    bool eventEnabled = true;
};

}  // namespace Hotfix
