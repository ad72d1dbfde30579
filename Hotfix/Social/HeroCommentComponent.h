#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/comments.pb.h"

namespace Hotfix {

struct HeroCommentDefine {
    static constexpr int COMMENT_TYPE_NEW = 1, COMMENT_TYPE_HOT = 2;
    // The first comment on a hero of a high enough grade is rewarded. After that, one a day is allowed.
    static constexpr int EVALUATE_TYPE_REWARD = 1, EVALUATE_TYPE_CONDITION = 2;
    static constexpr int STAR_COUNT = 5;
};

// Players' comments on heroes, and the heroes that this player may comment on.
class HeroCommentComponent : public Component, public SceneSingleton<HeroCommentComponent> {
public:
    using Comments = std::vector<hero_comment_info>;

    // Returns the comments on a hero, or std::nullopt if the request failed.
    Engine::Task<std::optional<Comments>> RequestComments(int type, int heroTid);
    // Returns false if the request failed.
    Engine::Task<bool> Like(std::string commentId);
    // On success, closes the comment window and thanks the player.
    Engine::Task<> SendHeroComment(int type, int heroTid, std::string title, std::string content, int star);
    // Offers the rewarded comment if the hero has reached the grade that his quality requires.
    Engine::Task<> CheckHeroComment(std::string heroSid);

    bool IsRecordHeroTid(int tid) const { return records.contains(tid); }
    bool IsCanCommentToday(int tid) const;
    void UpdateHeroRewardData(const hero_comment_reward_list_s2c& list);

private:
    struct Record {
        int time = 0;  // of the last comment
        bool isRewarded = false;
    };
    Engine::Task<> LoadRecords();

    std::map<int, Record> records;  // by hero
    bool isRequested = false;
    AsyncMutex mutex;
};

class HeroComment_RewardUpdate_MsgHandle : public AMHandler<hero_comment_reward_list_s2c> {
    void Run(std::shared_ptr<const hero_comment_reward_list_s2c> message) override {
        HeroCommentComponent::Instance().UpdateHeroRewardData(*message);
    }
};

class HeroComment_RoleGrade_Event : public AEvent<std::string> {
    void Run(std::string heroSid) override {
        HeroCommentComponent::Instance().CheckHeroComment(std::move(heroSid)).Forget();
    }
};

}  // namespace Hotfix
