/*
 * Registers both activity windows with the same opening style, and a message handler that only
 * writes to the log. Nothing is shown or requested here; the registry receives the types for later
 * use.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Activities/Windows/UIActivityNumbOneComponent.h"
#include "Hotfix/Activities/Windows/UIActivityNumbTwoComponent.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/activities.pb.h"

namespace Hotfix {
namespace {

// Logs replies about the gift for new players that no request awaits.
class ActivityNewPlayerOnlineDebugMsgHandle : public AMHandler<get_new_online_s2c> {
public:
    // Nothing of the message is read or applied. The entry holds just the server time and the
    // account id, which tell when and for whom the reply came.
    void Run(std::shared_ptr<const get_new_online_s2c>) override {
        Log::Error(
            "get get_new_online_s2c by AMHandler, ServerNow :" + std::to_string(TimeHelper::ServerNow()) +
            " , AccountId: " + AccountHelper::AccountId->c_str());
    }
};

}  // namespace

void RegisterActivities(Framework::Registry& registry) {
    registry.Add<ActivityNewPlayerOnlineDebugMsgHandle>();
    AddWindow<UIActivityNumbOneComponent>(registry, {.opens = Opens::WithBounce});
    AddWindow<UIActivityNumbTwoComponent>(registry, {.opens = Opens::WithBounce});
}

}  // namespace Hotfix
