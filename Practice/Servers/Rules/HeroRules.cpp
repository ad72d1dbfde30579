/*
 * Lists a player's heroes and raises their level, grade, star and class. Each change looks up its
 * price in the config tables and pays before it sets the new value, so a refusal on the way leaves
 * the attribute as it was. A star is paid with other heroes, through `PayHeroes`, which also
 * returns what their levels have cost.
 */
#include "Practice/Servers/Rules/HeroRules.h"

#include "Hotfix/Heroes/RoleRules.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

int Get(const role_info& hero, int key) { return static_cast<int>(Possessions::Get(hero, key)); }

int QualityOf(Player& player, const role_info& hero) {
    return player.tables.GetOrEmpty<role_proto>(hero.tid()).quality;
}

// The limits depend on quality, star and grade together, so they must be looked up again after any
// of these changes.
const role_lv_limit& LvLimit(Player& player, const role_info& hero) {
    return RoleRules(player.tables)
        .LvLimit(QualityOf(player, hero), Get(hero, AttrKeyDefine::STAR), Get(hero, AttrKeyDefine::GRADE));
}

void GetHeroes(Player& player, const get_bag_role_info_c2s&, get_bag_role_info_s2c& reply) {
    for (const auto& hero : player.possessions.Heroes()) *reply.add_roles() = hero;
}

void RaiseLevel(Player& player, const upgrade_level_c2s& request, upgrade_level_s2c&) {
    role_info& hero = player.Hero(request.id());
    const int level = Get(hero, AttrKeyDefine::LEVEL);
    // A target of 0 asks for the next level.
    const int target = request.target_lv() == 0 ? level + 1 : request.target_lv();
    RefuseUnless(target > level && target <= LvLimit(player, hero).lv_limit);
    RowList cost;
    // Row `i` holds the price from level `i` to `i + 1`, so going from 3 to 5 pays rows 3 and 4 in
    // one payment.
    for (int i = level; i < target; ++i)
        std::ranges::copy(player.Find<role_level>(i).level_cost, std::back_inserter(cost));
    player.Pay(cost);
    player.possessions.Set(hero, AttrKeyDefine::LEVEL, target);
    player.Did(Deed::HeroLevel, target - level);
}

void RaiseGrade(Player& player, const role_upgrade_grade_c2s& request, role_upgrade_grade_s2c&) {
    role_info& hero = player.Hero(request.id());
    const int grade = Get(hero, AttrKeyDefine::GRADE) + 1;
    RefuseUnless(grade <= LvLimit(player, hero).max_grade);
    player.Pay(player.Find<role_grade>(grade).grade_item_cost);
    player.possessions.Set(hero, AttrKeyDefine::GRADE, grade);
}

void RaiseStar(Player& player, const upgrade_star_c2s& request, upgrade_star_s2c& reply) {
    const role_info& hero = player.Hero(request.id());
    const int star = Get(hero, AttrKeyDefine::STAR) + 1;
    const auto& costs = player.Find<role_star>(JoinKey(hero.tid(), star));
    PayHeroes(player, costs, OfferedHeroes(request), reply.mutable_rewards(), request.id());
    player.possessions.Set(player.Hero(request.id()), AttrKeyDefine::STAR, star);  // `hero` is invalid
}

void ChangeClass(Player& player, const change_role_classid_c2s& request, change_role_classid_s2c&) {
    role_info& hero = player.Hero(request.role_id());
    const auto& target = player.Find<class_levelup>(request.target_classid());
    // Only the classes listed in the present class's row can follow it; level and quality must
    // meet the limits of the new class.
    const auto& reachable = player.Find<class_levelup>(Get(hero, AttrKeyDefine::CLASS_ID)).next_job_id;
    RefuseUnless(std::ranges::count(reachable, target.Id) > 0);
    RefuseUnless(Get(hero, AttrKeyDefine::LEVEL) >= target.lv_limit);
    RefuseUnless(QualityOf(player, hero) >= target.quality_limit);
    player.Pay(target.item_cost);
    player.possessions.Set(hero, AttrKeyDefine::CLASS_ID, target.Id);
}

void ResetClass(Player& player, const reset_role_classid_c2s& request, reset_role_classid_s2c&) {
    role_info& hero = player.Hero(request.role_id());
    player.Pay(player.Find<class_levelup>(Get(hero, AttrKeyDefine::CLASS_ID)).reset_cost);
    player.possessions.Set(hero, AttrKeyDefine::CLASS_ID, player.Find<role_proto>(hero.tid()).role_class);
}

}  // namespace

// Works in two passes: it first matches all offers against the costs, and only then removes
// heroes, so a mismatch refuses the request before anything is lost. Ids beyond what the costs ask
// for are ignored and kept.
void PayHeroes(Player& player, const role_star& costs, const OfferedHeroes& offered, Player::Rewards* rewards,
               const std::string& raised) {
    std::vector<std::string> paid;
    const auto take = [&](const std::string& sid, int star) -> const role_info& {
        // Without the check of `paid`, one hero listed twice could cover two costs.
        RefuseUnless(sid != raised && std::ranges::count(paid, sid) == 0);
        paid.push_back(sid);
        const role_info& hero = player.Hero(sid);
        RefuseUnless(Get(hero, AttrKeyDefine::STAR) == star);
        return hero;
    };
    const auto next = [](const std::vector<std::string>& sids, std::size_t& position) {
        RefuseUnless(position < sids.size());
        return sids[position++];
    };
    // The positions run on across cost rows, so the client must list its heroes in the order of
    // the rows.
    std::size_t ofKind = 0, any = 0;
    for (const auto& cost : costs.role_main_cost)
        RefuseUnless(take(offered.main, At(cost, 1)).tid() == At(cost, 0));
    // A row holds hero id, star and number: {1001, 4, 2} takes the next two ids, which must both
    // be hero 1001 with 4 stars.
    for (const auto& cost : costs.role_second_cost) {
        for (int i = 0; i < At(cost, 2); ++i)
            RefuseUnless(take(next(offered.ofKind, ofKind), At(cost, 1)).tid() == At(cost, 0));
    }
    for (const auto& cost : costs.role_any_cost) {
        for (int i = 0; i < At(cost, 2); ++i) {
            const role_info& hero = take(next(offered.any, any), At(cost, 1));
            const int element = At(cost, 0);
            // Element 0 accepts any hero of the right star.
            RefuseUnless(element == 0 || player.Find<role_proto>(hero.tid()).ele == element);
        }
    }
    std::map<int, int> spent;
    for (const std::string& sid : paid) {
        // Read the level before the hero is removed. A hero at level 4 returns the prices of rows
        // 1 to 3, one at level 1 nothing.
        const int reached = Get(player.Hero(sid), AttrKeyDefine::LEVEL);
        for (int level = 1; level < reached; ++level) {
            for (const auto& cost : player.Find<role_level>(level).level_cost) {
                spent[At(cost, 0)] += At(cost, 1);
            }
        }
        player.possessions.RemoveHero(sid);
    }
    for (const auto& [item, count] : spent) player.Give({{item, count}}, rewards);
}

void RegisterHeroRules(Rulebook& rules) {
    rules.On(GetHeroes);
    rules.On(RaiseLevel);
    rules.On(RaiseGrade);
    rules.On(RaiseStar);
    rules.On(ChangeClass);
    rules.On(ResetClass);
}

}  // namespace Practice
