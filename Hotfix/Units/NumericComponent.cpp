/*
 * Stores a record's numbers and announces changes to them through the event system.
 */
#include "Hotfix/Units/NumericComponent.h"

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"

namespace Hotfix {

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
    // The value is already stored here, so handlers can read the new one and get the old one as an
    // argument. A record without a Sid changes silently.
    if (!baseData || baseData->Sid.empty()) return;
    Game::EventSystem().Run(EventIdType::NumbericChange, numericType, baseData->Sid, key, old);
    Game::EventSystem().Run(EventIdType::BaseDataChange, baseData, key, old);
}

}  // namespace Hotfix
