#include "Hotfix/Units/NumericComponent.h"

#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"

namespace Hotfix {

using namespace Arithmetic;

void NumericComponent::Awake(int type) {
    numericType = type;
    baseData = GetParent<BaseData>();
}

void NumericComponent::Set(int key, std::int64_t value) {
    if (!eventEnabled) {
        numericDic.Set(key, value);
        return;
    }
    const std::int64_t old = GetByKey(key);
    if (value == old) return;
    numericDic.Set(key, value);
    if (!baseData || baseData->Sid.empty()) return;
    Game::EventSystem().Run(EventIdType::NumbericChange, numericType, baseData->Sid, key, old);
    Game::EventSystem().Run(EventIdType::BaseDataChange, baseData, key, old);
}

void NumericComponent::SetAdd(int key, std::int64_t delta) {
    addNumericDic.Set(key, Add(GetAdd(key), delta));
    const std::int64_t sum = Add(GetByKey(key), delta);
    if (sum >= 0) Set(key, sum);
}

void NumericComponent::RemoveAdd(int key) {
    Set(key, Subtract(GetByKey(key), GetAdd(key)));
    addNumericDic.Remove(key);
}

void NumericComponent::ClearAdd() {
    const auto added = addNumericDic;
    for (const int key : added.Keys()) Set(key, Subtract(GetByKey(key), added.Get(key)));
    addNumericDic.Clear();
}

}  // namespace Hotfix
