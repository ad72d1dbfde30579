#pragma once

#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Units/BaseData.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

// A record's numbers by attribute key. Read values are never below 0. A change of a record that has a sid
// raises "NumbericChange", for the watchers of that key, and "BaseDataChange".
class NumericComponent : public Component {
public:
    void Awake(int numericType);

    int NumericType() const { return numericType; }
    std::int64_t GetByKey(int key) const { return std::max<std::int64_t>(0, numericDic.Get(key)); }
    // Without events the value is stored as it is; with them, only one that reads differently.
    void Set(int key, std::int64_t value);

    // As stored, in the order in which the keys came.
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
