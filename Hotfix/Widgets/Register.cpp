/*
 * Registers a fixed red-dot entry for each of the three listed types, so that other code can look
 * them up.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void RegisterWidgets(Framework::Registry& registry) {
    for (const int type :
         {RedDotDefine::TYPE_MAIN, RedDotDefine::TYPE_ACTIVITY_ONE, RedDotDefine::TYPE_ACTIVITY_TWO}) {
        registry.Put(RedDotEntry::Fixed(type, true));
    }
}

}  // namespace Hotfix
