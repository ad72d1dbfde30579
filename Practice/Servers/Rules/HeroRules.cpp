#include "Practice/Servers/Rules/HeroRules.h"

#include "Hotfix/Heroes/RoleRules.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

namespace {

constexpr int done = 200;

template <class Reply>
Reply Say(int code) {
    Reply reply;
    reply.set_code(code);
    return reply;
}

}  // namespace

int HeroRules::LvLimit(const role_info& hero) const {
    return RoleRules(tables)
        .LvLimit(tables.GetOrEmpty<role_proto>(hero.tid()).quality,
                 static_cast<int>(Possessions::Get(hero, AttrKeyDefine::STAR)),
                 static_cast<int>(Possessions::Get(hero, AttrKeyDefine::GRADE)))
        .lv_limit;
}

upgrade_level_s2c HeroRules::Answer(const upgrade_level_c2s& request) {
    role_info* hero = player.FindHero(request.id());
    if (!hero) return Say<upgrade_level_s2c>(Refused);
    const auto level = static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::LEVEL));
    const int target = request.target_lv() == 0 ? level + 1 : request.target_lv();
    if (target <= level || target > LvLimit(*hero)) return Say<upgrade_level_s2c>(Refused);
    std::map<int, int> sums;
    for (int i = level; i < target; ++i) {
        for (const auto& item : tables.GetOrEmpty<role_level>(i).level_cost) sums[At(item, 0)] += At(item, 1);
    }
    RowList cost;
    for (const auto& [tid, count] : sums) cost.push_back({tid, count});
    if (!player.Pay(cost)) return Say<upgrade_level_s2c>(Refused);
    player.Set(*hero, AttrKeyDefine::LEVEL, target);
    return Say<upgrade_level_s2c>(done);
}

role_upgrade_grade_s2c HeroRules::Answer(const role_upgrade_grade_c2s& request) {
    role_info* hero = player.FindHero(request.id());
    if (!hero || Possessions::Get(*hero, AttrKeyDefine::LEVEL) < LvLimit(*hero)) {
        return Say<role_upgrade_grade_s2c>(Refused);
    }
    const auto grade = static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::GRADE)) + 1;
    const auto star = static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::STAR));
    const int quality = tables.GetOrEmpty<role_proto>(hero->tid()).quality;
    if (grade > RoleRules(tables).LvLimit(quality, star, grade - 1).max_grade ||
        !player.Pay(tables.GetOrEmpty<role_grade>(grade).grade_item_cost)) {
        return Say<role_upgrade_grade_s2c>(Refused);
    }
    player.Set(*hero, AttrKeyDefine::GRADE, grade);
    return Say<role_upgrade_grade_s2c>(done);
}

template <class Request>
bool HeroRules::PayHeroes(const role_star& costs, const Request& request, const std::string& raised) {
    std::vector<std::string> paid;
    const auto pays = [&](const std::string& sid, int star) -> const role_info* {
        if (sid == raised || std::ranges::count(paid, sid) > 0) return nullptr;
        paid.push_back(sid);
        const role_info* hero = player.FindHero(sid);
        return hero && Possessions::Get(*hero, AttrKeyDefine::STAR) == star ? hero : nullptr;
    };
    const auto next = [](const auto& sids, int& position) {
        return position < sids.size() ? sids[position++] : std::string();
    };
    int ofKind = 0, any = 0;
    for (const auto& cost : costs.role_main_cost) {
        const role_info* hero = pays(request.main_role_id(), At(cost, 1));
        if (!hero || hero->tid() != At(cost, 0)) return false;
    }
    for (const auto& cost : costs.role_second_cost) {
        for (int i = 0; i < At(cost, 2); ++i) {
            const role_info* hero = pays(next(request.role_ids(), ofKind), At(cost, 1));
            if (!hero || hero->tid() != At(cost, 0)) return false;
        }
    }
    for (const auto& cost : costs.role_any_cost) {
        for (int i = 0; i < At(cost, 2); ++i) {
            const role_info* hero = pays(next(request.role_any_ids(), any), At(cost, 1));
            const int element = At(cost, 0);
            if (!hero) return false;
            if (element != 0 && tables.GetOrEmpty<role_proto>(hero->tid()).ele != element) return false;
        }
    }
    for (const std::string& sid : paid) player.RemoveHero(sid);
    return true;
}

upgrade_star_s2c HeroRules::Answer(const upgrade_star_c2s& request) {
    const role_info* hero = player.FindHero(request.id());
    if (!hero) return Say<upgrade_star_s2c>(Refused);
    const auto star = static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::STAR)) + 1;
    const auto* costs = tables.Get<role_star>(JoinKey(hero->tid(), star));
    if (!costs || !PayHeroes(*costs, request, request.id())) return Say<upgrade_star_s2c>(Refused);
    player.Set(*player.FindHero(request.id()), AttrKeyDefine::STAR, star);
    return Say<upgrade_star_s2c>(done);
}

role_compose_s2c HeroRules::Answer(const role_compose_c2s& request) {
    const auto* costs = tables.Get<role_star>(JoinKey(request.tid(), request.star()));
    if (!costs || costs->role_main_cost.empty() || !PayHeroes(*costs, request, ""))
        return Say<role_compose_s2c>(Refused);
    player.AddHero(request.tid(), request.star());
    return Say<role_compose_s2c>(done);
}

change_role_classid_s2c HeroRules::Answer(const change_role_classid_c2s& request) {
    role_info* hero = player.FindHero(request.role_id());
    const auto* target = tables.Get<class_levelup>(request.target_classid());
    if (!hero || !target) return Say<change_role_classid_s2c>(Refused);
    const auto current = static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::CLASS_ID));
    const auto& reachable = tables.GetOrEmpty<class_levelup>(current).next_job_id;
    if (std::ranges::count(reachable, target->Id) == 0 ||
        Possessions::Get(*hero, AttrKeyDefine::LEVEL) < target->lv_limit ||
        tables.GetOrEmpty<role_proto>(hero->tid()).quality < target->quality_limit ||
        !player.Pay(target->item_cost)) {
        return Say<change_role_classid_s2c>(Refused);
    }
    player.Set(*hero, AttrKeyDefine::CLASS_ID, target->Id);
    return Say<change_role_classid_s2c>(done);
}

reset_role_classid_s2c HeroRules::Answer(const reset_role_classid_c2s& request) {
    role_info* hero = player.FindHero(request.role_id());
    if (!hero) return Say<reset_role_classid_s2c>(Refused);
    const auto current = static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::CLASS_ID));
    if (!player.Pay(tables.GetOrEmpty<class_levelup>(current).reset_cost))
        return Say<reset_role_classid_s2c>(Refused);
    player.Set(*hero, AttrKeyDefine::CLASS_ID, tables.GetOrEmpty<role_proto>(hero->tid()).role_class);
    return Say<reset_role_classid_s2c>(done);
}

void EnterHeroRules(Rulebook& rules, PlayerState& player) {
    rules.On<get_bag_item_info_c2s, get_bag_item_info_s2c>(
        [&player](const get_bag_item_info_c2s&, get_bag_item_info_s2c& reply) {
            for (const auto& item : player.possessions.Items()) *reply.add_items() = item;
        });
    rules.On<get_bag_role_info_c2s, get_bag_role_info_s2c>(
        [&player](const get_bag_role_info_c2s&, get_bag_role_info_s2c& reply) {
            for (const auto& hero : player.possessions.Heroes()) *reply.add_roles() = hero;
        });
    const auto answer = [&player](const auto& request, auto& reply) {
        reply = player.heroes.Answer(request);
    };
    rules.On<upgrade_level_c2s, upgrade_level_s2c>(answer);
    rules.On<upgrade_star_c2s, upgrade_star_s2c>(answer);
    rules.On<role_upgrade_grade_c2s, role_upgrade_grade_s2c>(answer);
    rules.On<role_compose_c2s, role_compose_s2c>(answer);
    rules.On<change_role_classid_c2s, change_role_classid_s2c>(answer);
    rules.On<reset_role_classid_c2s, reset_role_classid_s2c>(answer);
}

}  // namespace Practice
