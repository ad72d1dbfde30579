/*
 * Declares the rows of the item tables as plain structs without logic. Each struct lists its
 * fields as member pointers in `columns`, in the order of their declaration, so generic code can
 * go through a row without naming its fields, and ItemsRows gathers the row types for code that
 * goes through the tables. Rows refer to each other by id rather than by pointer: equipment,
 * artifacts and summoners use the item id as their own Id, and an equip_proto leads on to its suit
 * and its strengthening levels. A new field has to be added to `columns` as well, and a new struct
 * to ItemsRows.
 */
#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Items, equipment, artifacts and summoners.
namespace Hotfix {

using Model::Columns;

// The numbers here have no default values, so a local `item_proto row;` holds indeterminate ints
// until they are filled, while `item_proto row{};` starts them at 0. `columns` has to stay below
// the fields, because it can only name members that are already declared. Both points hold for the
// other rows too.
struct item_proto {
    int Id;
    std::string c_item_name;
    int type;  // ItemTypeDefine
    int sub_type, c_quality, c_sort;
    int sell;                                  // 1: can be sold
    // With {{1, 50}, {2, 5}} the price is 50 of currency 1 and the second pair has no effect. An
    // empty list has no first pair, so check for that before reading it.
    std::vector<std::vector<int>> sell_value;  // price: only the first [currency, count] is used
    int is_use;
    std::string c_res_name;  // a sprite
    int is_add;
    std::string c_item_desc, c_item_application;
    std::vector<std::vector<int>> c_get_way;  // jump_proto ids
    using columns =
        Columns<&item_proto::Id, &item_proto::c_item_name, &item_proto::type, &item_proto::sub_type,
                &item_proto::c_quality, &item_proto::c_sort, &item_proto::sell, &item_proto::sell_value,
                &item_proto::is_use, &item_proto::c_res_name, &item_proto::is_add, &item_proto::c_item_desc,
                &item_proto::c_item_application, &item_proto::c_get_way>;
};

// Id: item
struct equip_proto {
    int Id;
    std::vector<std::vector<int>> delta_attr;
    // Inside this struct equip_suit and equip_star are these ints; the row types with the same
    // names are declared further down.
    int equip_suit;        // an equip_suit, or 0
    int equip_strengthen;  // part of the id of equip_level
    int equip_star, strengthen_level_max;
    using columns =
        Columns<&equip_proto::Id, &equip_proto::delta_attr, &equip_proto::equip_suit,
                &equip_proto::equip_strengthen, &equip_proto::equip_star, &equip_proto::strengthen_level_max>;
};

// Id: "{equip_strengthen}_{level}"
struct equip_level {
    // A strengthening group of 3 at level 12 has the key "3_12". The underscore keeps pairs apart
    // that would otherwise run together: 1 and 12 give "1_12", 11 and 2 give "11_2".
    std::string Id;
    int lv;
    std::vector<std::vector<int>> groth_value;  // attributes added at this level
    std::vector<std::vector<int>> item_cost;
    int player_limit_lv;
    using columns = Columns<&equip_level::Id, &equip_level::lv, &equip_level::groth_value,
                            &equip_level::item_cost, &equip_level::player_limit_lv>;
};

// Id: item
struct equip_star {
    int Id;
    // This is again an item id, so it can serve as the key for the next step: if row 101 has
    // next_id 102, the following upgrade is looked up under 102.
    int next_id;  // item after the upgrade
    std::vector<std::vector<int>> equip_star_cost;
    using columns = Columns<&equip_star::Id, &equip_star::next_id, &equip_star::equip_star_cost>;
};

struct equip_suit {
    int Id;
    std::string c_name;
    std::vector<std::vector<int>> property_id1;  // with one piece; the others with two, three and so on
    // The number in the name is the count of pieces, so property_id3 belongs to three pieces and
    // property_id5 to five. A bonus for a sixth piece would need a new field and column.
    std::vector<std::vector<int>> property_id2, property_id3, property_id4, property_id5;
    using columns =
        Columns<&equip_suit::Id, &equip_suit::c_name, &equip_suit::property_id1, &equip_suit::property_id2,
                &equip_suit::property_id3, &equip_suit::property_id4, &equip_suit::property_id5>;
};

// Id: star of the equipment
struct enchantment_star_value {
    int Id;
    // {{7, 20}, {8, 5}} describes two materials, 7 and 8.
    std::vector<std::vector<int>> enchantment_cost;  // one per material; the material comes first
    using columns = Columns<&enchantment_star_value::Id, &enchantment_star_value::enchantment_cost>;
};

// Id: item
struct artifact_proto {
    // The row has no name or sprite; those are in the item_proto with the same Id.
    int Id, level, star, artifact_type;
    std::vector<std::vector<int>> delta_attr;
    int c_one_sort;
    using columns =
        Columns<&artifact_proto::Id, &artifact_proto::level, &artifact_proto::star,
                &artifact_proto::artifact_type, &artifact_proto::delta_attr, &artifact_proto::c_one_sort>;
};

// Id: item
struct artifact_compound {
    int Id;
    // An item id, not a level number; the level of that item is in its artifact_proto.
    int next_level;  // item after the upgrade
    std::vector<int> low_level_cost1;
    // As these are sub_type values and not item ids, one entry can match several different items.
    std::vector<int> low_level_cost2;  // sub_type of the artifacts that are consumed
    std::vector<int> low_level_cost3;
    std::vector<std::vector<int>> cost_gold;
    using columns = Columns<&artifact_compound::Id, &artifact_compound::next_level,
                            &artifact_compound::low_level_cost1, &artifact_compound::low_level_cost2,
                            &artifact_compound::low_level_cost3, &artifact_compound::cost_gold>;
};

// Id: star of an artifact. Icons show the star itself.
struct level_star {
    int Id;
    // May differ from the Id: a row with Id 6 and show_star 1 displays star 1, while icons keep 6.
    int show_star;
    using columns = Columns<&level_star::Id, &level_star::show_star>;
};

// Id: item
struct summoner_proto {
    int Id;
    std::string c_name, c_desc, c_icon;
    int star;
    std::vector<std::vector<int>> delta_attr;
    using columns = Columns<&summoner_proto::Id, &summoner_proto::c_name, &summoner_proto::c_desc,
                            &summoner_proto::c_icon, &summoner_proto::star, &summoner_proto::delta_attr>;
};

struct equip_show_star {
    int Id, show_star;
    using columns = Columns<&equip_show_star::Id, &equip_show_star::show_star>;
};

struct equip_enchantment {
    int Id, num;
    using columns = Columns<&equip_enchantment::Id, &equip_enchantment::num>;
};

struct enchantment_part_value {
    // Text, unlike the int keys of the neighbouring tables, so a lookup needs a string.
    std::string Id;
    std::vector<std::vector<int>> enchantment_value;
    using columns = Columns<&enchantment_part_value::Id, &enchantment_part_value::enchantment_value>;
};

struct summoner_rate_compose {
    int Id, cost_num, rate;
    std::vector<std::vector<int>> weight;
    using columns = Columns<&summoner_rate_compose::Id, &summoner_rate_compose::cost_num,
                            &summoner_rate_compose::rate, &summoner_rate_compose::weight>;
};

struct summoner_same_compose {
    int Id, rate, next_id, num;
    using columns = Columns<&summoner_same_compose::Id, &summoner_same_compose::rate,
                            &summoner_same_compose::next_id, &summoner_same_compose::num>;
};

struct summone_resolve_exchange_reward {
    int Id;
    std::vector<std::vector<int>> exchange_reward;
    using columns =
        Columns<&summone_resolve_exchange_reward::Id, &summone_resolve_exchange_reward::exchange_reward>;
};

using ItemsRows = std::tuple<item_proto, equip_proto, equip_level, equip_star, equip_suit,
                             enchantment_star_value, artifact_proto, artifact_compound, level_star,
                             summoner_proto, equip_show_star, equip_enchantment, enchantment_part_value,
                             summoner_rate_compose, summoner_same_compose, summone_resolve_exchange_reward>;

}  // namespace Hotfix
