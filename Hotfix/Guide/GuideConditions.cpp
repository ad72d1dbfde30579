/*
 * Evaluates the conditions that guide rows hold as text. ConditionHelper takes the text and calls
 * back with a kind and its arguments, which are split into numbers here. Opening conditions are
 * answered at once from local data, while completion conditions are coroutines because several ask
 * the server. An unknown kind is false in both; a false completion condition makes GuideComponent
 * save the guide as finished without running it.
 */
#include "Hotfix/Guide/GuideConditions.h"

#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/ConditionHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Draws/PrizeDrawHelper.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Missions/AdventureLicenseComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {
namespace {

// Parses "1001, 1". Missing numbers are 0.
std::vector<int> Numbers(std::string_view arguments) {
    std::vector<int> numbers;
    // The `<=` gives at least one number even for empty arguments, so callers may use front(). For
    // "1001, 1" the first pass reads positions 0 to 3 and continues at 5; the second finds no
    // comma, reads to the end at 7, and start becomes 8, which ends the loop.
    for (std::size_t start = 0; start <= arguments.size();) {
        const std::size_t end = std::min(arguments.find(',', start), arguments.size());
        numbers.push_back(StringHelper::ToInt(arguments.substr(start, end - start)));
        start = end + 1;
    }
    return numbers;
}

bool HasLevel(int level) { return PlayerComponent::Instance().PlayerInfoData->Level() >= level; }

const CreatureData* HeroAt(int place) {
    const auto heroes = RoleComponent::Instance().GetRoleListDefault();
    // Places count from 0. The range is checked before the cast, which would turn a negative place
    // into a huge index.
    return place >= 0 && place < std::ssize(heroes) ? heroes[static_cast<std::size_t>(place)] : nullptr;
}

Engine::Task<bool> CanTakeOnlineGift() {
    const get_new_online_c2s request;
    const auto reply = co_await Ask<get_new_online_s2c>(request, Lock::Nothing);
    if (!reply) co_return false;
    // The highest id taken decides the next gift: after 1, 2 and 3 it is row 4, and with none
    // taken it is row 1. No row means that no gift is left. With last_time 1000 and a time of 300,
    // the gift is ready from second 1300.
    const int taken = reply->ids().empty() ? 0 : *std::ranges::max_element(reply->ids());
    const auto* const gift = ConfigComponent::Get<on_offline>(Arithmetic::Add(taken, 1));
    co_return gift&& TimeHelper::ServerNowSeconds() >= std::int64_t{reply->last_time()} + gift->time;
}

Engine::Task<bool> CanSignIn() {
    const activity_sign_list_c2s request;
    const auto reply = co_await Ask<activity_sign_list_s2c>(request, Lock::Nothing);
    co_return reply && reply->already_day() < reply->sign_day();
}

Engine::Task<bool> CanTakeSevenDay(int position) {
    const get_activity_info_c2s request;
    const auto reply = co_await Ask<get_activity_info_s2c>(request, Lock::Nothing);
    if (!reply || position < 1 || position > reply->activity_size()) co_return false;
    std::vector<const activity_proto*> activities;
    for (const activity_info& each : reply->activity())
        activities.push_back(&ConfigComponent::GetOrEmpty<activity_proto>(each.tid()));
    // The position refers to the order by c_sort, not to the order of the reply: with sort values
    // 30, 10 and 20, position 1 is the entry with 10. Entries with equal values keep the reply's
    // order.
    std::ranges::stable_sort(activities, {}, &activity_proto::c_sort);
    const activity_proto& activity = *activities[static_cast<std::size_t>(position) - 1];
    if (activity.activity_type != ActivityDefine::SEVEN_DAY_SIGN_IN) co_return false;

    get_activity_n_login_c2s days;
    days.set_activity_id(activity.Id);
    const auto taken = co_await Ask<get_activity_n_login_s2c>(days, Lock::Nothing);
    // With acc_day 3 and two ids taken, one day is still open.
    co_return taken && taken->acc_day() > taken->ids_size();
}

Engine::Task<bool> HasSeasonReward(int kind) {
    if (!UISystemHelper::IsOpen(SystemDefine::AP)) co_return false;
    const auto& season = AdventureLicenseComponent::Instance();
    // Outdated season data is loaded again before it is read. `season` refers to the same
    // instance, so it sees the result.
    if (season.IsPastDue()) co_await AdventureLicenseComponent::Instance().Load(Lock::Nothing);
    co_return kind == 1 ? season.IsHaveLevelReward() : kind == 2 && season.IsHaveMissionReward();
}

}  // namespace

bool GuideOpenConditionHelper::Decide(const std::string& condition) {
    return ConditionHelper::Decide(condition, CanExecute);
}

bool GuideOpenConditionHelper::CanExecute(int kind, const std::string& arguments) {
    using Kind = GuideOpenConditionDefine;
    const std::vector<int> numbers = Numbers(arguments);
    const int first = numbers.front();
    switch (kind) {
        case Kind::GUIDE_INDEX:
            return GuideComponent::Instance().GuideIsFinish(first);
        case Kind::PLAYER_LEVEL:
            return HasLevel(first);
        case Kind::LEVEL_INDEX:
            return LevelManagerComponent::Instance().IsPassLevel(first, At(numbers, 1));
        case Kind::CHECK_POINT:
            // CheckGuide stores the place before it tests any guide, so this compares with the
            // latest call.
            return GuideComponent::Instance().CheckPointCache() == first;
        default:
            return false;
    }
}

Engine::Task<bool> GuideCompletionConditionHelper::AsyncDecide(std::string condition) {
    // The text is taken by value and moved on, because the coroutine may outlive the caller's
    // string.
    return ConditionHelper::AsyncDecide(std::move(condition), AsyncCanExecute);
}

Engine::Task<bool> GuideCompletionConditionHelper::AsyncCanExecute(int kind, std::string arguments) {
    using Kind = GuideCompletionConditionDefine;
    if (kind == Kind::LOGIN_GIFT_CHECKT) co_return co_await CanTakeOnlineGift();
    if (kind == Kind::IDLE_CHECK) co_return MainLevelComponent::Instance().IsIdling();
    if (kind == Kind::SIGN_IN_CHECK) co_return co_await CanSignIn();

    const std::vector<int> numbers = Numbers(arguments);
    const int first = numbers.front(), second = At(numbers, 1);
    auto& items = ItemComponent::Instance();
    switch (kind) {
        case Kind::LEVEL_INDEX_CHECK:
            co_return !LevelManagerComponent::Instance().IsPassLevel(first, second);
        case Kind::PLAYER_LEVEL_CHECK:
            // Reversed compared with the opening condition: for level 10, a player at 9 still has
            // something to learn, and one at 10 doesn't.
            co_return !HasLevel(first);
        case Kind::PRIZE_DRAW_CHECK:
            co_return co_await PrizeDrawHelper::HasFreeById(first);
        case Kind::DIAMONDS_CHECK:
            co_return items.GetItemCount(CurrencyDefine::Diamond) >= first;
        case Kind::NUMBER_OF_TEAM_CHECK:
            // A count of 3 holds for a team of up to three members.
            co_return TeamManagerComponent::Instance().GeTTeamData(first).GetMemberCount() <= second;
        case Kind::HERO_LEVEL_CHECK: {
            const CreatureData* const hero = HeroAt(first);
            // An empty place is false, so the guide isn't started for a hero who doesn't exist.
            co_return hero && hero->GetByKey(AttrKeyDefine::LEVEL) < second;
        }
        case Kind::HERO_EQUIP_CHECK: {
            const CreatureData* const hero = HeroAt(first);
            co_return hero && hero->Gear() && hero->Gear()->IsNoEquip();
        }
        case Kind::ITEM_CHECK:
            co_return items.GetItemCount(first) >= second;
        case Kind::SEVEN_SIGN_IN_CHECK:
            co_return co_await CanTakeSevenDay(first);
        case Kind::AP_REWARD_CHECK:
            co_return co_await HasSeasonReward(first);
        default:
            co_return false;
    }
}

}  // namespace Hotfix
