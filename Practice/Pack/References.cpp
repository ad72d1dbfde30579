/*
 * Maps table columns to what their values name, and finds references that lead nowhere.
 * ReadTargets splits the lists below into a map, once, and checks them against the game's tables;
 * TargetOf answers from that map. CheckReferences works on references that are already collected,
 * each with its target, its place and the row it comes from. It gathers the existing keys and
 * asset names by target, looks up each reference, and then has CheckChains search for cycles.
 * Mistakes in the pack are noted, so that one run can report many, while a wrong column in the
 * lists throws.
 */
#include "Practice/Pack/References.h"

#include "Hotfix/Config/AllTables.h"
#include "Model/Res/AssetBundleHelper.h"

namespace Practice {
namespace {

// What columns refer to: rows of a table, or
//     item     an item or a hero: whatever a player can own
//     text     a key of language_script_proto
//     bundle   a model, window, effect, sound or scene, which has a bundle of its own
//     sprite, texture
// TABLE_ stands for rows whose keys begin with the key of the referring row: "101_8".
constexpr std::pair<std::string_view, std::string_view> columnsByTarget[] = {
    {"ap_proto", "ap_proto.next_id"},
    {"attr_proto",
     "skill_proto.passive_attr_add role_proto.delta_attr class_levelup.rate_attr "
     "equip_proto.delta_attr artifact_proto.delta_attr summoner_proto.delta_attr "
     "monster_attr_template.delta_attr"},
    {"battle_effect_proto", "buff_proto.add_effect"},
    {"battle_feature_proto", "skill_cast_proto.c_feature skill_frame_proto.featureList"},
    {"boss_level_proto", "map_info.boss_level"},
    {"buff_proto",
     "skill_proto.buff_list skill_proto.passive_buffs monster_res_template.break_buff "
     "monster_res_template.recovery_buff"},
    {"bundle",
     "weapon_poro.left_res weapon_poro.right_res role_model_res.c_model squadrole.resourcepath "
     "monster_model_proto.model base_level_proto.c_battle_prefab boss_level_proto.c_battle_prefab "
     "tower_level_proto.c_battle_prefab resource_level_coin_proto.c_battle_prefab "
     "resource_level_role_exp_proto.c_battle_prefab resource_level_role_chip_proto.c_battle_prefab "
     "ap_level_proto.c_icon ap_level_proto.c_battle_prefab group_pve_proto.c_icon "
     "group_pve_proto.c_battle_prefab friend_boss_level.c_battle_prefab map_info.c_level_prefab "
     "scene_info_proto.scene_name scene_info_proto.c_battle_amin scene_info_proto.c_battle_winamin "
     "pve_map_proto.c_map_res shop_proto.c_npc jump_proto.uitype ui_atlas_proto.Id "
     "ui_atlas_proto.atlases effect_proto.name sound_info.name"},
    {"chest_proto", "pve_map_proto.completion_reward"},
    {"class_levelup", "role_proto.role_class class_levelup.next_job_id"},
    {"deals_data", "weekly_deals.reward_id monthly_deals.reward_id"},
    {"effect_proto",
     "skill_frame_proto.effect skill_frame_proto.be_attack_effect buff_proto.effect_id "
     "vitro_proto.effect_id role_model_res.model_effect monster_model_proto.model_effect "
     "scene_info_proto.scene_effect_list"},
    {"equip_suit", "equip_proto.equip_suit"},
    {"event_proto", "pve_map_node_proto.event_id"},
    {"guide_node_proto", "guide_proto.c_node_head_id guide_node_proto.next_id"},
    {"item",
     "role_level.level_cost role_grade.grade_item_cost class_levelup.item_cost "
     "class_levelup.reset_cost chips_compose.itresource_id item_proto.sell_value equip_level.item_cost "
     "equip_star.equip_star_cost enchantment_star_value.enchantment_cost artifact_compound.cost_gold "
     "level_times_price.item_id loot.c_drop_list achievement_reward_proto.reward n_day_login.reward "
     "on_offline.reward shop_proto.display_currency shop_cast.cast shop_drop_list.item_id "
     "shop_drop_list.money_type_price drawcard.one_draw drawcard.ten_draw drawcard.draw_score "
     "draw_drop_list.item_id "
     "draw_score_reawrd.reward turntable_proto.one_turntable turntable_proto.ten_turntable "
     "turntable_proto.refresh_cast turntable_proto.turntable_score turntable_drop_list.item_id"},
    {"item_proto",
     "equip_proto.Id equip_star.Id equip_star.next_id artifact_proto.Id artifact_compound.next_level "
     "summoner_proto.Id"},
    {"loot",
     "base_level_proto.pass_reward base_level_proto.hang_reward_token "
     "base_level_proto.hang_reward_item boss_level_proto.pass_reward "
     "boss_level_proto.first_pass_reward boss_level_proto.hang_reward_token "
     "boss_level_proto.hang_reward_item tower_level_proto.pass_reward "
     "resource_level_coin_proto.pass_reward resource_level_role_exp_proto.pass_reward "
     "resource_level_role_chip_proto.pass_reward ap_level_proto.pass_reward "
     "group_pve_proto.pass_reward friend_boss_level.kill_reward_loot "
     "friend_boss_level.find_reward_loot friend_boss_level.join_battle_loot "
     "friend_boss_level.per_battle_reward_loot friend_board_rank.reward chest_proto.chest_reward "
     "mission_proto.reward ap_point_reward_proto.reward sign_data.reward deals_data.reward "
     "level_reward.ordinary_reward level_reward.advanced_reward bounty_task.task_reward "
     "vip_proto.vip_level_reward vip_proto.vip_daily_reward award_evaluation.loot_id "
     "guide_proto.reward"},
    {"map_info", "base_level_proto.c_map_id"},
    {"mission_conditions", "mission_proto.finish_conditions"},
    {"mission_proto",
     "mission_proto.accept_id achieve_proto.first_id ap_achieve_proto.first_id n_day_task.task_id"},
    {"monster_attr_template", "monster_case.value"},
    {"monster_case",
     "base_level_proto.boss_born boss_level_proto.boss_born tower_level_proto.boss_born "
     "resource_level_coin_proto.boss_born resource_level_role_exp_proto.boss_born "
     "resource_level_role_chip_proto.boss_born ap_level_proto.boss_born group_pve_proto.boss_born "
     "friend_boss_level.boss_born"},
    {"monster_res_template", "monster_case.mould"},
    {"pve_map_node_proto", "pve_map_node_proto.pre_events pve_map_node_proto.c_pre_nodes"},
    {"pve_map_proto", "ap_proto.pve_map_id"},
    {"role_model_res", "role_model.model story_dialogue.roleid"},
    {"role_proto",
     "role_star.role_id role_star.role_main_cost role_star.role_second_cost role_skill_up.role_id "
     "role_fuse.role_id"},
    {"scene_info_proto",
     "base_level_proto.c_battle_id boss_level_proto.c_battle_id tower_level_proto.c_battle_id "
     "resource_level_coin_proto.c_battle_id resource_level_role_exp_proto.c_battle_id "
     "resource_level_role_chip_proto.c_battle_id ap_level_proto.c_battle_id "
     "group_pve_proto.c_battle_id friend_boss_level.c_battle_id map_info.c_scene_id"},
    {"shop_drop_list", "shop_proto.init_shop"},
    {"sign_data", "sign_group.reward_id"},
    {"sign_group", "sign_group.next_group_id"},
    {"skill_cast_proto", "skill_proto.cast_id"},
    {"skill_frame_proto_", "skill_cast_proto.key_frame"},
    {"skill_proto", "role_skill_up.skill_up class_levelup.skill_id monster_res_template.skill_list"},
    {"skill_target_strategy", "skill_proto.target_strategy"},
    {"sound_info", "scene_info_proto.c_battle_bgm effect_proto.sounds"},
    {"sprite",
     "skill_proto.c_skill_icon buff_proto.c_icon role_model_res.c_role_icon class_levelup.c_icon "
     "class_levelup.c_class_icon item_proto.c_res_name summoner_proto.c_icon "
     "monster_model_proto.head_icon resource_level_coin_proto.c_icon "
     "resource_level_role_exp_proto.c_icon resource_level_role_chip_proto.c_icon activity_proto.c_icon "
     "activity_resident_data.c_icon n_day_login.pic n_day_task.pic vip_proto.vip_res"},
    {"squadrole", "squad.S_Grade squad.A_Grade squad.B_Grade"},
    {"story_dialogue", "story_group.group"},
    {"story_group", "story_condition.groupId"},
    {"sys_proto", "level_play_mode.sys_proto_id jump_proto.sys_id"},
    {"team_proto", "level_play_mode.team_id"},
    {"text",
     "skill_proto.c_name skill_proto.c_des buff_proto.c_name buff_proto.c_desc role_proto.c_name "
     "role_proto.c_draw class_levelup.job_name class_levelup.c_desc attr_proto.c_name "
     "squadrole.languageID item_proto.c_item_name item_proto.c_item_desc item_proto.c_item_application "
     "equip_suit.c_name summoner_proto.c_name summoner_proto.c_desc monster_res_template.c_name "
     "monster_res_template.c_desc base_level_proto.c_name boss_level_proto.c_name "
     "tower_level_proto.c_name resource_level_coin_proto.c_name resource_level_role_exp_proto.c_name "
     "resource_level_role_chip_proto.c_name ap_level_proto.c_name ap_level_proto.c_difficulty "
     "group_pve_proto.c_name level_play_mode.c_type_name map_info.name map_info.desc "
     "mission_proto.c_name mission_proto.c_desc activity_proto.c_name activity_proto.c_desc "
     "activity_resident_data.c_name n_day_login.name n_day_task.name "
     "shop_proto.c_shop_name drawcard.c_draw_name bounty_task.name mail_set.c_mail_title "
     "mail_set.c_mail_content story_dialogue.speech story_dialogue.name loading_tips_proto.desc "
     "sys_proto.name"},
    {"texture",
     "role_model_res.c_card monster_model_proto.bust_card activity_proto.c_banner "
     "activity_resident_data.c_banner n_day_login.c_banner shop_proto.c_bg shop_proto.c_fg "
     "guide_poster.page story_dialogue.picture"},
    {"vitro_proto", "skill_frame_proto.vitro_id"},
    {"weapon_poro", "role_model_res.c_weapon"},
};

// Columns that lead to the next row, and must end. Seasons and sign-ins aren't here: they start again.
constexpr std::string_view chains[] = {
    "artifact_compound.next_level", "class_levelup.next_job_id", "equip_star.next_id",
    "guide_node_proto.next_id",     "mission_proto.accept_id",   "pve_map_node_proto.c_pre_nodes",
};

// The search relies on `from` being the column, a space and the key of the row, as in
// "mission_proto.accept_id 5". If mission 5 leads to 6, the name 6 becomes
// "mission_proto.accept_id 6", which is the `from` of that row's own reference, so rows are
// followed by comparing strings. If 6 leads to 5 again, both rows are noted, as each can be
// reached from itself.
void CheckChains(const std::vector<Reference>& references, Mistakes& mistakes) {
    // The keys are views into the strings of `references`, which must stay unchanged while this
    // map is used.
    std::map<std::string_view, std::vector<std::string>> next;  // by row
    const auto columnOf = [](const Reference& reference) {
        return std::string_view(reference.from).substr(0, reference.from.find(' '));
    };
    for (const Reference& each : references) {
        // The next key is made from the referring column, not from its target: equip_star.next_id
        // refers to item_proto, but the chain goes on in the row of equip_star with that key.
        if (std::ranges::count(chains, columnOf(each)) > 0)
            next[each.from].push_back(std::string(columnOf(each)) + " " + each.name);
    }
    // There is one search per reference, not per row, so a row with several references in a column
    // gets a mistake just for those that lead back to it.
    for (const Reference& each : references) {
        if (!next.contains(each.from)) continue;
        std::set<std::string> seen;
        // The search starts at the row referred to, not at the row itself. Finding `from` among
        // the seen rows therefore means that a path has returned, even if the row refers directly
        // to itself.
        std::vector<std::string> open{std::string(columnOf(each)) + " " + each.name};
        // This ends even within a cycle, as a row is followed only when first seen. If the row
        // leads into a cycle without being part of it, nothing is noted here; the rows of that
        // cycle get their own mistakes.
        while (!open.empty() && !seen.contains(each.from)) {
            const std::string row = std::move(open.back());
            open.pop_back();
            if (const auto on = next.find(row); seen.insert(row).second && on != next.end())
                open.insert(open.end(), on->second.begin(), on->second.end());
        }
        if (seen.contains(each.from))
            mistakes.Note(each.where + ": the chain never ends: " + each.name + " leads back to this row");
    }
}

// Turns columnsByTarget round, so that "role_level.level_cost" gives "item". The values are views
// of string literals and stay valid for the whole run, which TargetOf relies on when it returns
// them.
std::map<std::string, std::string_view, std::less<>> ReadTargets() {
    std::set<std::string> known;
    for (const Model::RowType& type : Hotfix::AllTables()) {
        for (const std::string& column : type.table.fieldNames) known.insert(type.table.Id + "." + column);
    }
    std::map<std::string, std::string_view, std::less<>> targets;
    for (auto [target, columns] : columnsByTarget) {
        // Takes one name off the front in each pass. Names must be separated by exactly one space,
        // also where a list continues in the next literal: without it, two names would fuse into
        // one unknown column.
        while (!columns.empty()) {
            const std::string column(columns.substr(0, columns.find(' ')));
            // A misspelt or renamed column would otherwise go unchecked without a sign. This is a
            // mistake in the program and not in the pack, hence an exception instead of a note.
            if (!known.contains(column)) throw std::logic_error("there is no column " + column);
            targets[column] = target;
            // The last name has no space after it, and remove_prefix must not go beyond the end.
            columns.remove_prefix(std::min(column.size() + 1, columns.size()));
        }
    }
    return targets;
}

}  // namespace

std::string_view TargetOf(const std::string& table, const std::string& column) {
    // Built at the first call and then kept. If ReadTargets throws, the next call tries again.
    static const auto targets = ReadTargets();
    const auto found = targets.find(table + "." + column);
    return found == targets.end() ? std::string_view() : found->second;
}

void CheckReferences(const Tables& tables, const Bundles& bundles, Mistakes& mistakes) {
    // A copy, since items, texts and assets are added to it. It holds the keys by table, and for
    // each key the place of its row. Asking for an unknown table adds an empty one, so references
    // to it are noted as missing.
    auto known = tables.keys;
    known["item"] = known["item_proto"];
    // merge moves entries out of its argument, so it gets a copy: the heroes are needed in
    // role_proto again at the end. Where an item and a hero share a key, the item's entry stays,
    // which doesn't matter as only keys are looked up.
    known["item"].merge(std::map(known["role_proto"]));
    known["text"] = known["language_script_proto"];
    for (const auto& [name, files] : bundles) {
        known["bundle"].emplace(name, "");
        for (const Engine::BundleFile& file : files) {
            const std::filesystem::path path(file.name);
            // A picture in a folder of the bundle is a sprite, one at the top is a texture:
            // "icons/sword.png" adds the sprite "sword", "banner.png" the texture "banner". The
            // bundle itself isn't kept, so a reference is satisfied by a picture in any of them.
            if (path.extension() == ".png")
                known[path.has_parent_path() ? "sprite" : "texture"].emplace(path.stem(), "");
        }
    }
    for (const Reference& reference : tables.references) {
        const bool isBundle = reference.target == "bundle";
        // Bundles are compared by the name that StringToAB makes, but the mistake shows the name
        // as it stands in the table, where it can be searched for.
        const std::string name =
            isBundle ? Model::AssetBundleHelper::StringToAB(reference.name) : reference.name;
        if (known[std::string(reference.target)].contains(name)) continue;
        mistakes.Note(reference.where + ": there is no " +
                      (isBundle ? "model, window, effect, sound or scene" : std::string(reference.target)) +
                      " " + reference.name);
    }
    CheckChains(tables.references, mistakes);
    // The keys of these tables begin with the hero's: "1001_5".
    for (const std::string needed : {"role_model", "role_skill_up"}) {
        for (const auto& [hero, where] : known["role_proto"]) {
            // The keys are sorted, so lower_bound finds the first one with this beginning if there
            // is any. The underscore is part of the search: without it, hero "100" would be
            // satisfied by "1001_5".
            const auto row = known[needed].lower_bound(hero + "_");
            if (row == known[needed].end() || !row->first.starts_with(hero + "_"))
                mistakes.Note(where + ": " + needed + " has no row for this hero, " + hero + "_…");
        }
    }
}

}  // namespace Practice
