/*
 * Keeps the player's friends and friend requests and carries out the actions on them. The first
 * load and the later server pushes both end in UpdateFriendsData or UpdateRequestData, which merge
 * the changes by sid, sort the list and send an event to the windows. Actions check the local
 * lists first, then ask the server, and leave adding and removing friends or requests to those two
 * methods. The helpers at the end open the window and compute the red dots, which wait for the
 * first load.
 */
#include "Hotfix/Social/FriendComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {
namespace {

// The overloads give both record types one way to reach the sid, so that Find and Put work for
// either list.
std::int64_t SidOf(const friend_info& info) { return info.friend_().sid(); }
std::int64_t SidOf(const applicant_info& info) { return info.applicant().sid(); }

template <class Record>
auto Find(std::vector<Record>& list, std::int64_t sid) {
    return std::ranges::find(list, sid, [](const Record& each) { return SidOf(each); });
}

// Adds a player's record, or replaces it in place.
template <class Record>
void Put(std::vector<Record>& list, const Record& record) {
    // Replacing in place keeps one record per sid, even if the server sends the same player twice.
    const auto known = Find(list, SidOf(record));
    if (known == list.end()) {
        list.push_back(record);
    } else {
        *known = record;
    }
}

// The server may reset a counter only when it next changes: ignore the counts of earlier days.
int CountToday(int key) {
    // Without a player or a counter, nothing has been used. A time of 0 doesn't count as an
    // earlier day, so that count is still returned. A count of 5 from yesterday gives 0.
    const auto* const player = PlayerComponent::InstanceOrNone();
    const auto* const counter = player ? player->PlayerInfoData->GetTtcData(key) : nullptr;
    if (!counter || (counter->time != 0 && !DaysComponent::DeviceToday().Has(counter->time))) return 0;
    return counter->count;
}

void Notify(const WindowEvent<>& event) { UIEventComponent::Instance().Invoke(event); }

}  // namespace

// Doesn't lock the screen: the player hasn't triggered it.
Engine::Task<> FriendComponent::InitFriendData() {
    // Several callers, such as the red dots and OpenFriend, can ask at the same time. Later ones
    // wait here and then find the flags set, instead of loading the lists again.
    co_await AsyncMutex::Unlocked(mutex);
    const AsyncMutex::Guard guard(mutex);
    if (!initFriend) {
        const get_friend_info_c2s request;
        const auto reply = co_await Ask<get_friend_info_s2c>(request, Lock::Nothing);
        // The flag records that a reply came, not that there are friends: an empty list isn't
        // asked for again, but a failed request is repeated by the next call. The two lists have
        // separate flags, so one can fail without the other.
        initFriend = reply != nullptr;
        if (reply) UpdateFriendsData(reply->friends());
    }
    if (!initFriendApplicant) {
        const get_friend_applicant_info_c2s request;
        const auto reply = co_await Ask<get_friend_applicant_info_s2c>(request, Lock::Nothing);
        initFriendApplicant = reply != nullptr;
        if (reply) UpdateRequestData(reply->applicants());
    }
}

int FriendComponent::CheckRelationship(Sid sid) const {
    // Friendship comes first: a friend whose request is still in the list counts as a friend.
    if (CheckFriend(sid)) return FriendDefine::FRIEND;
    return CheckRequestAvailable(sid) ? FriendDefine::BE_INVITED : FriendDefine::STRANGER;
}

// The pointer leads into friendList. Don't keep it across a co_await or an update, since adding,
// removing and sorting move the records.
const friend_info* FriendComponent::GetFriend(Sid sid) const {
    const auto found =
        std::ranges::find(friendList, sid, [](const friend_info& each) { return SidOf(each); });
    return found == friendList.end() ? nullptr : &*found;
}

bool FriendComponent::CheckRequestAvailable(Sid sid) const {
    return std::ranges::any_of(requestList, [&](const applicant_info& each) { return SidOf(each) == sid; });
}

// Takes changes, not a whole list: friends that aren't mentioned stay. The first load comes
// through here too, so its records also need the add or update status to be listed. Records with
// an unknown status are skipped.
void FriendComponent::UpdateFriendsData(const Repeated<friend_info>& changes) {
    if (changes.empty()) return;
    for (const friend_info& info : changes) {
        if (info.status() == FriendDefine::STATUS_DELETE) {
            std::erase_if(friendList, [&](const friend_info& each) { return SidOf(each) == SidOf(info); });
        } else if (info.status() == FriendDefine::STATUS_ADD ||
                   info.status() == FriendDefine::STATUS_UPDATE) {
            Put(friendList, info);
        }
    }
    // Put appends new records at the end, so the order by add_time has to be restored. Friends
    // with equal times keep their places.
    std::ranges::stable_sort(friendList, {}, &friend_info::add_time);
    Notify(EventIdType::UPDATE_FRIENDS);
}

// Unlike for friends, a status other than add or update removes the request. An added or updated
// one also sets the flag behind the red dot, which stays until RequestsSeen.
void FriendComponent::UpdateRequestData(const Repeated<applicant_info>& changes) {
    if (changes.empty()) return;
    for (const applicant_info& info : changes) {
        if (info.status() == FriendDefine::STATUS_ADD || info.status() == FriendDefine::STATUS_UPDATE) {
            Put(requestList, info);
            hasNewRequest = true;
        } else {
            std::erase_if(requestList,
                          [&](const applicant_info& each) { return SidOf(each) == SidOf(info); });
        }
    }
    std::ranges::stable_sort(requestList, {}, &applicant_info::time);
    Notify(EventIdType::UPDATE_FRIEND_REQUESTS);
}

int FriendComponent::FriendUpperLimit() { return VipHelper::GetFriendUpperLimit(VipHelper::Level()); }
int FriendComponent::CurGiveGiftTime() { return CountToday(AttrKeyDefine::FRIEND_GIFT_GIVE_TIME); }
int FriendComponent::CurGetGiftTime() { return CountToday(AttrKeyDefine::FRIEND_GIFT_GET_TIME); }

bool FriendComponent::HasGiftToCollect() const {
    // The friend limit serves as the daily limit for collected gifts as well. With a limit of 30
    // and 30 gifts collected today, waiting gifts no longer count.
    return CurGetGiftTime() < FriendUpperLimit() &&
           std::ranges::count(friendList, FriendDefine::GIFT_WAITS, &friend_info::passive_gift_status) > 0;
}

void FriendComponent::RequestsSeen() {
    // The flag is cleared before the event goes out, so a listener that calls this again finds
    // false and doesn't start a loop.
    if (std::exchange(hasNewRequest, false)) Notify(EventIdType::UPDATE_FRIEND_REQUESTS);
}

Engine::Task<> FriendComponent::SendRequest(Sid sid) {
    // OwnSid is 0 while there is no player, and 0 is no valid target either.
    if (sid == 0 || sid == FriendHelper::OwnSid()) co_return;
    if (CheckFriend(sid)) {
        ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_1);
        // The recommendation is out of date if the player is already a friend.
        RemoveRecommendsData(sid);
        co_return;
    }
    if (CheckFriendNumUpperLimit()) co_return ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_2);
    DataCollectHelper::FriendSendRequest(std::to_string(sid));
    apply_for_friend_c2s request;
    request.set_sid(sid);
    const auto reply = co_await Ask<apply_for_friend_s2c>(request);
    if (!reply) co_return;
    // Only status 0 takes the player off the recommendations. After 1 or 2 he stays there and a
    // tip tells why; other values show nothing.
    if (reply->status() == 0) {
        ShowSystemTips(LanguageKey::FRIEND_SEND_REQUEST_TIP_1);
        RemoveRecommendsData(sid);
    } else if (reply->status() == 1) {
        ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_3);
    } else if (reply->status() == 2) {
        ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_5);
    }
}

Engine::Task<> FriendComponent::AcceptRequest(Sid sid, Success success) {
    // Recorded before the checks: it counts the player's answer, whether or not the friendship
    // comes about.
    DataCollectHelper::FriendProcessRequest(std::to_string(sid), true, BIonlyKey());
    if (CheckFriend(sid)) {
        // Already being friends is treated as done: the code goes on to the cleanup and calls
        // success. A full friend list, a missing reply or a status other than 0 ends without
        // calling it.
        ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_1);
    } else if (CheckFriendNumUpperLimit()) {
        co_return ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_2);
    } else {
        add_friend_c2s request;
        request.set_sid(sid);
        const auto reply = co_await Ask<add_friend_s2c>(request);
        if (!reply) co_return;
        if (reply->status() == 1) ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_3);
        if (reply->status() != 0) co_return;
        ShowSystemTips(LanguageKey::FRIEND_AGREE_REQUEST_TIP_1);
    }
    RemoveRecommendsData(sid);
    if (success) success();
}

Engine::Task<> FriendComponent::RefuseRequest(std::vector<Sid> sids) {
    if (!sids.empty()) {
        // One key for the whole batch, so that refusals given together can be recognised as one
        // answer.
        const std::string key = BIonlyKey();
        for (const Sid sid : sids) DataCollectHelper::FriendProcessRequest(std::to_string(sid), false, key);
    }
    // Must be read before friends are erased from the list. If the only sid belongs to a friend,
    // one tip is shown; if two were given and both are friends, the list is just as empty but the
    // other tip is right.
    const bool isOne = sids.size() == 1;
    std::erase_if(sids, [this](Sid sid) { return CheckFriend(sid); });
    if (sids.empty()) {
        co_return ShowSystemTips(isOne ? LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_1
                                       : LanguageKey::FRIEND_REQUEST_REFUSE_ALL_TIP_1);
    }
    refuse_friend_c2s request;
    request.mutable_sids()->Assign(sids.begin(), sids.end());
    // The reply isn't used: the requests leave requestList when UpdateRequestData receives their
    // change.
    co_await Ask<refuse_friend_s2c>(request);
}

void FriendComponent::DeleteFriend(Sid sid, Success success) {
    if (!CheckFriend(sid)) {
        ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_6);
        if (success) success();
        return;
    }
    // The callback holds the sid and its own copy of success, but not this: the component is
    // looked up when the player accepts.
    AskPlayer(LanguageHelper::Get(LanguageKey::FRIEND_DELETE_FRIEND_TIP_1),
              [sid, success = std::move(success)] { Instance().DeleteAccepted(sid, success).Forget(); });
}

Engine::Task<> FriendComponent::DeleteAccepted(Sid sid, Success success) {
    delete_firend_c2s request;
    request.set_sid(sid);
    const auto reply = co_await Ask<delete_firend_s2c>(request);
    if (!reply) co_return;
    // Recorded only after the server has replied, unlike the answers to requests.
    DataCollectHelper::FriednDelete(std::to_string(sid));
    if (success) success();
}

Engine::Task<> FriendComponent::GiveAndGetGift(std::vector<Sid> giveList, std::vector<Sid> getList) {
    gift_friendship_point_c2s request;
    request.mutable_gift_sids()->Assign(giveList.begin(), giveList.end());
    request.mutable_receive_sids()->Assign(getList.begin(), getList.end());
    const auto reply = co_await Ask<gift_friendship_point_s2c>(request);
    if (!reply) co_return;
    ShowRewards(reply->rewards());
    // Nothing in friendList has changed here; the event makes the windows read the gift state
    // again.
    Notify(EventIdType::UPDATE_FRIENDS);
}

Engine::Task<> FriendComponent::ShowPlayerInformation(Sid sid) {
    if (sid == FriendHelper::OwnSid()) co_return;
    get_opposite_player_info_c2s request;
    request.set_sid(sid);
    const auto reply = co_await Ask<get_opposite_player_info_s2c>(request);
    if (!reply) co_return;
    UIComponent::Instance().Show("UIPlayerInformation", reply);
    // Searched only after the wait, since a push may have changed the list meanwhile. For a
    // friend, the fresh player data replaces the stored one; status and add_time stay, so no
    // sorting is needed.
    const auto known = Find(friendList, sid);
    if (known == friendList.end()) co_return;
    *known->mutable_friend_() = reply->player();
    Notify(EventIdType::UPDATE_FRIENDS);
}

void FriendComponent::SendMail(Sid sid) const {
    if (sid == FriendHelper::OwnSid()) return;
    // Checked before the window opens, so that the player doesn't write a mail he can't send. With
    // a limit of 5, the fifth mail still opens it and the sixth attempt gets the tip.
    if (CountToday(AttrKeyDefine::FRIEND_SEND_MAIL_TIME) >=
        ConstHelper::GetConst(ConstProtoDefine::FRIEND_SEND_MAIL_TOTAL)) {
        return ShowSystemTips(LanguageKey::FRIEND_SEND_MAIL_TIP_1);
    }
    UIComponent::Instance().Show("UIFriendMail", sid);
}

void FriendComponent::RemoveRecommendsData(Sid sid) {
    // No event if the sid wasn't recommended, so callers needn't check first.
    if (std::erase_if(recommendList, [&](const player_info& each) { return each.sid() == sid; }) > 0)
        Notify(EventIdType::UPDATE_FRIENDS);
}

// Returns a key that groups answers given together, for analytics.
std::string FriendComponent::BIonlyKey() {
    constexpr int last = 199'999;
    // Runs from 0 to 199999 and then starts again at 0. The index tells apart keys made at the
    // same server time; the first key of a session ends in "_1".
    biIndex = biIndex >= last ? 0 : biIndex + 1;
    return std::to_string(TimeHelper::ServerNow()) + "_" + std::to_string(biIndex);
}

// Helpers

Engine::Task<> FriendHelper::OpenFriend(int initTab) {
    // Not awaited: the window needn't wait for the lists. If they arrive after it has opened,
    // their update events tell it.
    FriendComponent::Instance().InitFriendData().Forget();
    const get_firend_c2s request;
    const auto reply = co_await Ask<get_firend_s2c>(request);
    if (!reply) co_return;
    // Before GoTo, so that the window finds its data when it opens. Without a reply it doesn't
    // open at all.
    FriendComponent::Instance().OpenView(*reply);
    UIComponent::Instance().GoTo("UIFriend", initTab);
}

Engine::Task<bool> FriendHelper::HaveNewRedDot() {
    // Returns without a request once both lists are loaded. If loading fails, the dot is decided
    // from what the lists hold so far.
    co_await FriendComponent::Instance().InitFriendData();
    const auto& friends = FriendComponent::Instance();
    co_return friends.HasGiftToCollect() || friends.HasNewRequest();
}

Engine::Task<bool> FriendHelper::HaveRequestRedDot() {
    co_await FriendComponent::Instance().InitFriendData();
    co_return FriendComponent::Instance().HasNewRequest();
}

Engine::Task<bool> FriendHelper::CanGetGiftRedDot() {
    co_await FriendComponent::Instance().InitFriendData();
    co_return FriendComponent::Instance().HasGiftToCollect();
}

std::int64_t FriendHelper::OwnSid() {
    const auto* const player = PlayerComponent::InstanceOrNone();
    // The player's data has the sid as text. Text that doesn't start with a number gives 0, the
    // same as no player.
    return player ? std::strtoll(player->PlayerInfoData->Sid.c_str(), nullptr, 10) : 0;
}

int FriendHelper::LevelOf(const player_info& player) {
    return static_cast<int>(
        PlayerHelper::AnalysisDataByAttributeKey(player.props(), AttrKeyDefine::PLAYER_LEVEL));
}

// Pushes take the same path as the first load, so merging, sorting and events are the same for
// both.
void UpdateFriendList_MsgHandler::Run(std::shared_ptr<const update_friends_s2c> message) {
    FriendComponent::Instance().UpdateFriendsData(message->friends());
}

void UpdateApplyForFirendList_MsgHandler::Run(std::shared_ptr<const update_applicants_s2c> message) {
    FriendComponent::Instance().UpdateRequestData(message->applicants());
}

}  // namespace Hotfix
