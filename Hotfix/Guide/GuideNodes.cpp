// How the nodes of a running guide start and pass.

#include "Engine/Core/Format.h"
#include "Engine/Ui/Button.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Guide/Windows/UIGuideComponent.h"

namespace Hotfix {

using Engine::SceneObject;

// Shows a node, runs its begin event, and passes it at once if it has neither a button nor a
// finish event. `PassNode` calls this again for the next node, so such nodes run nested within one
// call.
void GuideComponent::DoGuideNode(int nodeId) {
    if (guideState == GuideStateMaster && isSaved) {
        // With `masterNewest` 3, guide 4 is looked up. Only if its `c_node_head_id` is the node
        // being entered does `BeginRun` follow.
        const auto* const next = ConfigComponent::Get<guide_proto>(masterNewest + 1);
        if (next && next->c_node_head_id == nodeId) BeginRun();  // the chain has led into the next guide
    }
    const guide_node_proto* const node = ConfigComponent::Get<guide_node_proto>(nodeId);
    curNodeCache = node;
    // Each entry takes a new number, even for a node that is entered twice. The checks with
    // `entered` below depend on it.
    const int entered = ++step;
    // The overlay is told before the check for null, so an unknown id empties it.
    if (uiGuide) uiGuide->SetUIInfo(node);
    if (!node) return Log::Error(Engine::Format("There is no guide node {0}", nodeId));
    // These calls may already pass the node.
    if (IsAt(entered) && !node->begin_trriger_event.empty()) {
        Game::EventSystem().RunNamed(node->begin_trriger_event, node->begin_trriger_value);
    }
    if (!IsAt(entered)) return;
    const bool waits = !node->button_url.empty() || !node->finish_event.empty();
    // Counts nodes in a row that wait for nothing. One that waits sets it back to 0, and the 101st
    // in a row ends the guide instead of nesting further.
    passedAtOnce = waits ? 0 : passedAtOnce + 1;
    if (waits) return;
    if (passedAtOnce > 100) {
        Log::Error(Engine::Format("Guide node {0} is part of an endless cycle", nodeId));
        return AbnormalClose(false);
    }
    if (node->begin_trriger_event.empty()) {
        Log::Error(
            Engine::Format("引导存在错误，完成的条件与预处理都没有配置。属于空步骤。NodeId ：{0}", nodeId));
    }
    PassNode();
}

void GuideComponent::PassNode() {
    if (!curNodeCache) return Log::Warning("no guiding but trigger passNode");
    const guide_node_proto& node = *curNodeCache;
    if (node.save_point == 1) {
        // A chain may lead through several master guides without their first nodes.
        if (guideState == GuideStateMaster && masterNewest < masterMax) isSaved = false;
        // The next node doesn't wait for the save to finish.
        SaveGuide(GuideStateIdle).Forget();
    }
    if (!IsGuiding()) return;  // saving has failed synchronously
    if (node.next_id != 0) return DoGuideNode(node.next_id);
    BegionOrEndGuide(GuideStateIdle);
    // The callback is taken out before it runs, so one that it sets itself, for another guide,
    // isn't overwritten.
    std::exchange(endCallBack, nullptr)();
}

// Other events than the node's `finish_event` are ignored. {"BattleResultDivergence", "win"}
// passes a node that waits for it, while any other second string, or none, counts as a loss and
// closes the guide.
void GuideComponent::CheckNodeTriggerByEvent(const std::vector<std::string>& event) {
    if (!IsGuiding() || !curNodeCache || event.empty() || event[0] != curNodeCache->finish_event) return;
    const bool hasLost = event[0] == "BattleResultDivergence" && (event.size() < 2 || event[1] != "win");
    if (hasLost) return AbnormalClose(true);
    PassNode();
}

bool GuideComponent::TriggerIsInteractive() const {
    return IsGuiding() && curNodeCache && !curNodeCache->button_url.empty() && curNodeCache->interactive == 1;
}

// For nodes with a button whose `interactive` isn't 1: a tap anywhere passes them. Returns true if
// the node has passed.
bool GuideComponent::CheckNodeTriggerByClickNoInteractive() {
    if (!IsGuiding() || !curNodeCache || curNodeCache->button_url.empty() || TriggerIsInteractive())
        return false;
    PassNode();
    return true;
}

// Returns true if the tap may reach what was hit. A button of the white list gets it without
// passing the node, which is why the list is asked first.
bool GuideComponent::CheckNodeTriggerByButton(const SceneObject& clicked) {
    if (!IsGuiding() || !curNodeCache) return false;
    if (NodeTriggerButtonWhiteList(clicked)) return true;
    const SceneObject* const target = Find(curNodeCache->button_url);
    // The tap may hit something on the button.
    if (!target || !clicked.IsDescendantOf(*target)) return false;
    PassNode();
    return true;
}

bool GuideComponent::NodeTriggerButtonWhiteList(const SceneObject& clicked) {
    return guideState == GuideStateBranch && std::ranges::any_of(branchBtnWhiteList, [&](const auto& path) {
               const SceneObject* const button = Find(path);
               return button && clicked.IsDescendantOf(*button);
           });
}

void GuideComponent::SetButtonInteractiveState(bool interactable, const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
        SceneObject* const object = Find(path);
        auto* const button = object ? object->Get<Engine::Button>() : nullptr;
        // Paths without a button are skipped, and `lockBtnInteractiveHs` keeps its entries for
        // them.
        if (!button) continue;
        if (interactable) {
            lockBtnInteractiveHs.erase(path);
        } else {
            lockBtnInteractiveHs.insert(path);
        }
        button->SetInteractable(interactable);
    }
}

}  // namespace Hotfix
