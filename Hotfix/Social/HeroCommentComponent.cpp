/*
 * Fetches, likes and sends comments on heroes, and offers a rewarded comment when a hero reaches
 * the required grade. The records, one per hero, tell when the player last commented and whether
 * the reward was taken; they come from a single list request, from pushes and from his own
 * successful comments. LoadRecords has to finish before the records are relied on, so the comment
 * list and the reward offer both await it. One mutex keeps the list requests from overlapping.
 */
#include "Hotfix/Social/HeroCommentComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Windows/UIConfirmData.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// Waits for a running request before it looks at isRequested, so that callers who arrive meanwhile
// use that reply instead of asking again. After a failure isRequested stays false and a later call
// tries anew.
Engine::Task<> HeroCommentComponent::LoadRecords() {
    co_await AsyncMutex::Unlocked(mutex);
    if (isRequested) co_return;
    const AsyncMutex::Guard guard(mutex);
    const hero_comment_reward_list_c2s request;
    const auto reply = co_await Ask<hero_comment_reward_list_s2c>(request);
    if (reply) UpdateHeroRewardData(*reply);
}

void HeroCommentComponent::UpdateHeroRewardData(const hero_comment_reward_list_s2c& list) {
    for (const hero_comment_time& info : list.comment_infos()) {
        records[info.hero_tid()] = {.time = info.comment_time(), .isRewarded = info.reward_state() == 1};
    }
    isRequested = true;
}

// A hero without a record has had no comment yet, so the answer is true.
bool HeroCommentComponent::IsCanCommentToday(int tid) const {
    const auto found = records.find(tid);
    return found == records.end() || !DaysComponent::DeviceToday().Has(found->second.time);
}

Engine::Task<std::optional<HeroCommentComponent::Comments>> HeroCommentComponent::RequestComments(
    int type, int heroTid) {
    // Must come before the guard: LoadRecords waits for the same mutex and would otherwise wait
    // for its own caller.
    co_await LoadRecords();
    co_await AsyncMutex::Unlocked(mutex);
    const AsyncMutex::Guard guard(mutex);
    hero_comment_list_c2s request;
    request.set_type(type);
    request.set_hero_id(heroTid);
    request.set_start(1);
    request.set_count(50);
    const auto reply = co_await Ask<hero_comment_list_s2c>(request);
    if (!reply) co_return std::nullopt;
    Comments comments;
    for (const hero_comment_info& comment : reply->comments()) {
        // Each id is kept once, at its first position but with its last content: ids 7, 9, 7 give
        // the second 7, then 9.
        const auto known = std::ranges::find(comments, comment.id(), &hero_comment_info::id);
        if (known == comments.end()) {
            comments.push_back(comment);
        } else {
            *known = comment;  // listed twice: its rank changed during the request
        }
    }
    co_return comments;
}

Engine::Task<bool> HeroCommentComponent::Like(std::string commentId) {
    hero_comment_like_c2s request;
    request.set_commentid(commentId);
    const auto reply = co_await Ask<hero_comment_like_s2c>(request);
    co_return reply != nullptr;
}

Engine::Task<> HeroCommentComponent::SendHeroComment(int type, int heroTid, std::string title,
                                                     std::string content, int star) {
    hero_comment_c2s request;
    request.set_type(type);
    request.set_tid(heroTid);
    request.set_title(title);
    request.set_content(content);
    request.set_star(star);
    const auto reply = co_await Ask<hero_comment_s2c>(request);
    if (!reply) co_return;
    // Later comments must not reset the flag, or the reward would be offered again.
    Record& record = records[heroTid];
    record.time = static_cast<int>(TimeHelper::ServerNowSeconds());
    record.isRewarded = record.isRewarded || type == HeroCommentDefine::EVALUATE_TYPE_REWARD;
    UIComponent::Instance().Hide("UIHeroEvaluate");
    if (type == HeroCommentDefine::EVALUATE_TYPE_REWARD) {
        ShowRewards(reply->rewards(), LanguageKey::REWARD);
    } else {
        UIComponent::Instance().Show(
            "UIConfirm",
            UIConfirmData{.content = LanguageHelper::Get(LanguageKey::W_EVALUATION_THANK_TAG),
                          .yesBtnText = LanguageHelper::Get(LanguageKey::W_EVALUATION_THANK_CLOSE_BTN),
                          .noBtnText = ""});
    }
}

Engine::Task<> HeroCommentComponent::CheckHeroComment(std::string heroSid) {
    const CreatureData* const hero = RoleComponent::Instance().GetCreatureData(heroSid);
    // A missing hero also leads to a null row, so the next line returns before it uses hero. The
    // pointer isn't used after the first co_await; only the copied tid is.
    const auto* const row = hero ? ConfigComponent::Get<award_evaluation>(hero->Quality) : nullptr;
    if (!row || hero->GetByKey(AttrKeyDefine::GRADE) < row->grade) co_return;
    const int tid = hero->Tid();
    co_await LoadRecords();
    // The new grade may arrive before the reply to the upgrade, whose result should open first.
    co_await TimeHelper::Timer().WaitAsync(500);
    // If the records couldn't be loaded, nobody knows whether the reward was taken, so nothing is
    // offered. The lookup also creates a record for a hero without one, which makes
    // IsRecordHeroTid true for him.
    if (isRequested && !records[tid].isRewarded) {
        UIComponent::Instance().Show("UIHeroEvaluate", tid, HeroCommentDefine::EVALUATE_TYPE_REWARD);
    }
}

}  // namespace Hotfix
