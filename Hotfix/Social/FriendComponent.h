#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/friends.pb.h"
#include "Hotfix/Social/FriendDefine.h"

namespace Hotfix {

// The player's friends and friend requests. Only the server's pushes change these lists, not the replies to
// his own requests. Players are identified by player_info.sid.
class FriendComponent : public Component, public SceneSingleton<FriendComponent> {
public:
    using Sid = std::int64_t;
    using Success = std::function<void()>;

    // Loads both lists, unless they have been loaded before.
    Engine::Task<> InitFriendData();
    int CheckRelationship(Sid sid) const;
    bool CheckFriend(Sid sid) const { return GetFriend(sid) != nullptr; }
    bool CheckRequestAvailable(Sid sid) const;
    const friend_info* GetFriend(Sid sid) const;
    const std::vector<friend_info>& GetAllFriends() const { return friendList; }    // the oldest first
    const std::vector<applicant_info>& GetRequests() const { return requestList; }  // the oldest first
    void UpdateFriendsData(const Repeated<friend_info>& changes);
    void UpdateRequestData(const Repeated<applicant_info>& changes);

    // Limits, and how much of them the player has used today.
    static int FriendUpperLimit();
    static int CurGiveGiftTime();
    static int CurGetGiftTime();
    bool CheckFriendNumUpperLimit() const { return std::ssize(friendList) >= FriendUpperLimit(); }
    bool HasGiftToCollect() const;
    // True if there are requests that the player hasn't seen yet.
    bool HasNewRequest() const { return hasNewRequest; }
    void RequestsSeen();

    // These tell the player if an action isn't possible. `success` is also called if there was nothing to do.
    Engine::Task<> SendRequest(Sid sid);
    Engine::Task<> AcceptRequest(Sid sid, Success success = nullptr);
    Engine::Task<> RefuseRequest(std::vector<Sid> sids);
    void DeleteFriend(Sid sid, Success success = nullptr);
    Engine::Task<> GiveAndGetGift(std::vector<Sid> giveList, std::vector<Sid> getList);
    Engine::Task<> ShowPlayerInformation(Sid sid);
    void SendMail(Sid sid) const;

    // The data of the open friend window. Cleared when it closes.
    void OpenView(const get_firend_s2c& view);
    void ClearViewDataCache();
    const std::vector<player_info>& GetRecommends() const { return recommendList; }
    void RemoveRecommendsData(Sid sid);

    // Energy pays for fights against bosses. It regenerates over time.
    int EnergyCache() const { return energy; }
    static int EnergyUpperLimit();
    int CurBossPveUpperLimit() const;
    std::int64_t NextEnergyTime() const;  // 0 if the energy is full
    // The player's own boss, and the time from which he may search for another one.
    const friend_boss_info& BossInfoCache() const { return boss; }
    bool HadBoss() const { return boss.tid() != 0; }
    std::int64_t NextSerachBossTime() const;
    void UpdateBoss(const friend_boss_info& newBoss);
    Engine::Task<> SearchBoss();
    // Fights the boss of `owner`: of the player himself or of a friend.
    void BossFight(Sid owner, int levelTid);
    void ShowSettlement();  // the result of the last fight, once

private:
    Engine::Task<> DeleteAccepted(Sid sid, Success success);
    Engine::Task<> SendBossFight(Sid owner);
    void InitEnergy(int newEnergy, std::int64_t lastRecoveryTime);
    std::string BIonlyKey();

    std::vector<friend_info> friendList;
    std::vector<applicant_info> requestList;
    AsyncMutex mutex;  // locked while the lists are loaded
    bool initFriend = false, initFriendApplicant = false, hasNewRequest = false;
    int biIndex = 0;

    std::vector<player_info> recommendList;
    friend_boss_info boss;
    int energy = 0;
    std::int64_t lastEnergyTime = 0, lastSearchTime = 0;
    bool isViewOpen = false;
    struct Settlement {
        int damage;
        std::vector<reward_info> rewards;
    };
    std::optional<Settlement> settlement;
};

class FriendHelper {
public:
    // Opens the friend window at a tab.
    static Engine::Task<> OpenFriend(int initTab);
    // The conditions of the red dots.
    static Engine::Task<bool> HaveNewRedDot();
    static Engine::Task<bool> HaveRequestRedDot();
    static Engine::Task<bool> CanGetGiftRedDot();
    static bool CanSearchBossRedDot();

    static std::int64_t OwnSid();
    static int LevelOf(const player_info& player);
    // Returns the remaining health of a boss, from 0 to 1.
    static float BossHealth(const friend_boss_info& boss);
    static std::string PercentText(float part);
    static int BossCase(int levelTid);  // the level's monster_case id; 0 if there is no such level
};

class UpdateFriendList_MsgHandler : public AMHandler<update_friends_s2c> {
    void Run(std::shared_ptr<const update_friends_s2c> message) override;
};
class UpdateApplyForFirendList_MsgHandler : public AMHandler<update_applicants_s2c> {
    void Run(std::shared_ptr<const update_applicants_s2c> message) override;
};
class UpdateFriendBossInfo_MsgHandler : public AMHandler<update_friend_boss_info_s2c> {
    void Run(std::shared_ptr<const update_friend_boss_info_s2c> message) override;
};
// Called when the battle result closes.
class FriendBossSettlementEvent : public AEvent<> {
    void Run() override;
};

}  // namespace Hotfix
