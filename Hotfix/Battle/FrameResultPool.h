#pragma once

#include <deque>
#include <vector>

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// Pool of hits in flight. A released one is reused with a new id.
class FrameResultPool {
public:
    FrameResult& Take() {
        if (free.empty()) free.push_back(&all.emplace_back());
        FrameResult& result = *free.back();
        free.pop_back();
        result.InstanceId = ++lastId;
        return result;
    }
    void Release(FrameResult& result) {
        // Clear the lists, but keep their capacity.
        result.InstanceId = 0;
        result.DamageType = result.DmgRate = 0;
        result.Init(0);
        for (std::vector<int>* list : {&result.DamagePartList, &result.TargetBuffs, &result.Otherbuffs})
            list->clear();
        result.SubDmgDataList.clear();
        free.push_back(&result);
    }

private:
    std::deque<FrameResult> all;
    std::vector<FrameResult*> free;
    std::uint64_t lastId = 0;
};

}  // namespace Hotfix
