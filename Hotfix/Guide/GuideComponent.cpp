/*
 * Picks the next tutorial guide, starts it, and reports finished ones to the server. CheckGuide
 * waits until the guide states are loaded, then looks for a guide whose opening condition holds. A
 * candidate with something left to teach becomes the running guide and enters its first node;
 * otherwise it is saved as finished and the search goes on. Progress is kept in masterNewest, a
 * counter, and unFinishBranchList, a list of ids.
 */
#include "Hotfix/Guide/GuideComponent.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/SceneGraph.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Guide/GuideConditions.h"
#include "Hotfix/Guide/GuideTestAccount.h"
#include "Hotfix/Guide/Windows/UIGuideComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Proto/guide.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Define.h"

namespace Hotfix {

void GuideComponent::CreateGuideInstance() {
    if (!InstanceOrNone()) Game::Scene().AddComponent<GuideComponent>();
}

void GuideComponent::Awake() { InitGuide().Forget(); }

Engine::Task<bool> GuideComponent::InitGuide() {
    // A second caller waits here for the first load, then finds initFlag set and sends nothing.
    // After a failed load the flag is still false, so the next caller asks again.
    co_await AsyncMutex::Unlocked(initing);
    if (initFlag) co_return true;
    const AsyncMutex::Guard guard(initing);
    const get_guide_info_c2s request;
    const auto reply = co_await Ask<get_guide_info_s2c>(request);
    if (!reply) co_return false;
    initFlag = true;
    // The loop below needs masterMax and the full unFinishBranchList to tell a finished master
    // guide from a branch guide.
    ReadTables();
    for (const guide_info& guide : reply->guides()) {
        activeGuide[guide.tid()] = guide.state();
        if (guide.state() != Info::Finish) continue;
        // Higher ids are branch guides that are no longer in the table.
        if (std::erase(unFinishBranchList, guide.tid()) == 0 && guide.tid() <= masterMax)
            masterNewest = std::max(masterNewest, guide.tid());
    }
    co_return true;
}

void GuideComponent::ReadTables() {
    for (const guide_proto* guide : ConfigComponent::GetAll<guide_proto>()) {
        if (guide->type == GuideStateMaster) {
            // Only the count is kept, so master ids have to run from 1 without gaps: masterNewest
            // + 1 serves as the next id.
            ++masterMax;
        } else {
            unFinishBranchList.push_back(guide->Id);
        }
    }
    for (const auto* row : ConfigComponent::GetAll<guide_branch_btn_white_list>()) {
        branchBtnWhiteList.push_back(row->button_url);
    }
}

// Starting a guide

void GuideComponent::CheckBranchGuide(int checkPoint) {
    if (auto* const guide = InstanceOrNone()) guide->CheckGuide(GuideStateBranch, checkPoint).Forget();
}

Engine::Task<> GuideComponent::CheckGuide(int state, int checkPoint, std::function<void()> action) {
    if (Model::Define::IsDebug() && !co_await GuideTestAccount::Prepare(state)) co_return;
    // Set even if another check is running, so that check's later CHECK_POINT conditions see the
    // newer place.
    checkPointCache = checkPoint;
    if (checking.IsLocked()) co_return;
    const AsyncMutex::Guard guard(checking);
    try {
        const bool isReady = co_await InitGuide();
        // Each pass starts a guide, stops, or uses up one candidate, so the loop ends. With
        // masterNewest 4 it tests guide 5; if that has nothing left to teach, SaveGuide raises
        // masterNewest to 5 and the next pass tests 6.
        while (isReady && !IsGuiding() && CheckHadIdleGuide(state)) {
            const int id = state == GuideStateMaster ? masterNewest + 1 : branchImplementCache;
            const bool isToDo = co_await CheckGuideCanBegin(id);
            if (IsGuiding()) break;
            if (isToDo) {
                endCallBack = std::move(action);
                BegionOrEndGuide(state);
                DoGuideNode(ConfigComponent::GetOrEmpty<guide_proto>(id).c_node_head_id);
                break;
            }
            const bool isNoted = co_await SaveGuide(state);
            if (!isNoted) break;
        }
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (...) {
        Engine::LogCaught("Failed to start a guide");  // a malformed condition in a table
    }
}

bool GuideComponent::CheckHadIdleGuide(int state) {
    const auto isOpen = [](int id) {
        const auto& guide = ConfigComponent::GetOrEmpty<guide_proto>(id);
        // GetOrEmpty can return a row without this id, so the ids are compared before the
        // condition counts.
        return guide.Id == id && GuideOpenConditionHelper::Decide(guide.c_condition);
    };
    if (state == GuideStateMaster) return masterNewest < masterMax && isOpen(masterNewest + 1);
    if (state != GuideStateBranch) return false;
    const auto open = std::ranges::find_if(unFinishBranchList, isOpen);
    if (open == unFinishBranchList.end()) return false;
    branchImplementCache = *open;
    return true;
}

Engine::Task<bool> GuideComponent::CheckGuideCanBegin(int guideId) {
    // The reward is requested first, because the condition may count items that the player owns.
    co_await TryGetPresetReward(guideId);
    co_return co_await GuideCompletionConditionHelper::AsyncDecide(
        ConfigComponent::GetOrEmpty<guide_proto>(guideId).c_completion_condition);
}

Engine::Task<> GuideComponent::TryGetPresetReward(int guideId) {
    // A guide that the server didn't list gets a new entry of 0, which is UnActive. After a failed
    // request the state is unchanged, so a later check asks again.
    if (activeGuide[guideId] != Info::UnActive) co_return;
    take_guide_reward_c2s request;
    request.set_guide_id(guideId);
    if (co_await Ask<take_guide_reward_s2c>(request, Lock::Nothing)) activeGuide[guideId] = Info::Active;
}

bool GuideComponent::GuideIsFinish(int guideId) const {
    const auto found = activeGuide.find(guideId);
    return found != activeGuide.end() && found->second == Info::Finish;
}

// Ending a guide

Engine::Task<bool> GuideComponent::SaveGuide(int forceState) {
    const bool isRunning = forceState == GuideStateIdle;
    if (isRunning && isSaved) co_return true;
    const int state = isRunning ? guideState : forceState;
    const int savedRun = run;
    finish_guide_c2s request;
    if (state == GuideStateMaster) {
        // Counted up before the server answers: with masterNewest 4 this sends 5, and below the
        // reward of guide 6 is requested if masterMax allows it.
        request.set_guide_id(++masterNewest);
    } else if (state == GuideStateBranch) {
        request.set_guide_id(branchImplementCache);
        std::erase(unFinishBranchList, branchImplementCache);
    } else {
        Log::Error("新手引导异常保存，并未激活主线或支线");
        co_return false;
    }
    // Set before the first wait, so a second call during the request doesn't save again.
    if (isRunning) isSaved = true;
    if (state == GuideStateMaster && masterNewest < masterMax) co_await TryGetPresetReward(masterNewest + 1);
    if (co_await Ask<finish_guide_s2c>(request, Lock::Nothing)) {
        DataCollectHelper::GuideEvent(std::to_string(request.guide_id()));
        co_return true;
    }
    Log::Warning("新手引导 finish_guide_s2c 报错");
    // If `run` has changed, another guide began during the wait and must not be closed for this
    // failure.
    if (isRunning && savedRun == run) AbnormalClose(false);
    co_return false;
}

void GuideComponent::BegionOrEndGuide(int state) {
    guideState = state;
    if (IsGuiding()) {
        BeginRun();
        UIComponent::Instance().Show("UIGuide");
        uiGuide = UIComponent::Instance().Get<UIGuideComponent>("UIGuide");
        return;
    }
    curNodeCache = nullptr;
    // Makes IsAt false for code that is still waiting with the old step.
    ++step;
    uiGuide = nullptr;
    UIComponent::Instance().Hide("UIGuide");
    const auto locked = std::exchange(lockBtnInteractiveHs, {});
    SetButtonInteractiveState(true, {locked.begin(), locked.end()});
}

void GuideComponent::BeginRun() {
    ++run;
    isSaved = false;
    passedAtOnce = 0;
}

void GuideComponent::AbnormalClose(bool save) {
    // SaveGuide reads guideState, so it is called before the state becomes idle. The callback is
    // dropped without being called.
    if (save) SaveGuide(GuideStateIdle).Forget();
    endCallBack = nullptr;
    BegionOrEndGuide(GuideStateIdle);
}

UIGuideComponent* GuideComponent::Overlay() const { return uiGuide.Get(); }

Engine::SceneObject* GuideComponent::Find(std::string_view path) {
    if (!uiRoot) uiRoot = Engine::SceneGraph::Current().Find("Global");
    return uiRoot && !path.empty() ? uiRoot->Find(path) : nullptr;
}

}  // namespace Hotfix
