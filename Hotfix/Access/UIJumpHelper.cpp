/*
 * Resolves links against the registered gates and targets and the table of jumps. Jump asks
 * CanJump first, then passes GoTo as a callback to the handlers of LEAVE_FOR_JUMP. GoTo prefers a
 * registered target and otherwise opens the window that the row names.
 */
#include "Hotfix/Access/UIJumpHelper.h"

#include <ranges>

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

using Arguments = std::vector<int>;

const JumpGate* FindGate(const Arguments& jump) {
    const auto& gates = Game::Registry().All<JumpGate>();
    // Reads the first number, so both callers turn away empty links beforehand.
    const auto found = std::ranges::find(gates, jump[0], &JumpGate::jump);
    return found == gates.end() ? nullptr : &*found;
}

const JumpTarget* FindTarget(const Arguments& jump, std::string_view window) {
    const auto leadsThere = [&](const JumpTarget& target) {
        // A target with a window is matched by that alone. Otherwise its numbers must be the
        // beginning of the link: {6, 2} matches [6, 2, 15], but neither [6] nor [6, 3]. The first
        // match in the registry wins.
        if (!target.window.empty()) return target.window == window;
        return target.jump.size() <= jump.size() &&
               std::ranges::equal(target.jump, jump | std::views::take(target.jump.size()));
    };
    const auto& targets = Game::Registry().All<JumpTarget>();
    const auto found = std::ranges::find_if(targets, leadsThere);
    return found == targets.end() ? nullptr : &*found;
}

}  // namespace

bool UIJumpHelper::CanJump(const Arguments& jumpArgs, WhenLocked whenLocked) {
    if (jumpArgs.empty()) return false;
    if (const JumpGate* const gate = FindGate(jumpArgs)) return gate->isOpen(jumpArgs, whenLocked);
    return UISystemHelper::IsOpen(ConfigComponent::GetOrEmpty<jump_proto>(jumpArgs[0]).sys_id, whenLocked);
}

bool UIJumpHelper::Jump(const std::vector<int>& jumpArgs) {
    if (!CanJump(jumpArgs, WhenLocked::SaysWhy)) return false;
    // The link is captured by value, because the handler may call this after Jump has returned and
    // the caller's vector is gone.
    const std::function<void()> arrive = [jumpArgs] { GoTo(jumpArgs); };
    Game::EventSystem().Run(EventIdType::LEAVE_FOR_JUMP, arrive);
    return true;
}

void UIJumpHelper::GoTo(const std::vector<int>& jumpArgs) {
    const auto* const row = ConfigComponent::Get<jump_proto>(jumpArgs[0]);
    // The row may be null here: a target that is registered by numbers can serve a link without
    // one.
    if (const JumpTarget* const target = FindTarget(jumpArgs, row ? row->uitype : "")) {
        target->go(jumpArgs);
    } else if (row && !row->uitype.empty()) {
        if (!IsBuilt(row->uitype)) return;
        WindowData data;
        // The window gets the row's fixed values first, then the link's arguments without its id:
        // fixed values {1} and the link [8, 20] give 1, 20.
        for (const int value : row->fixed_param) data.Add(value);
        for (const int value : jumpArgs | std::views::drop(1)) data.Add(value);
        UIComponent::Instance().Navigate(row->uitype, data);
    } else {
        Log::Error(Engine::Format("Link {0} has no target", jumpArgs[0]));
    }
}

std::string UIJumpHelper::GetJumpName(const std::vector<int>& jumpArgs) {
    if (jumpArgs.empty()) return "";
    if (const JumpGate* const gate = FindGate(jumpArgs)) return gate->name(jumpArgs);
    const int system = ConfigComponent::GetOrEmpty<jump_proto>(jumpArgs[0]).sys_id;
    return system == SystemDefine::NONE
               ? ""
               : LanguageHelper::Get(ConfigComponent::GetOrEmpty<sys_proto>(system).name);
}

}  // namespace Hotfix
