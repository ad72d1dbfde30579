/*
 * Lets heroes wear equipment, artifacts and companions, and lets players improve these pieces.
 * Wearing is left to the player's possessions, and the handlers here refuse when that fails.
 * Upgrades follow one pattern: check the request against the tables, pay, then change the piece
 * and report it through Changed. Enchanting takes two requests, with the rolled attributes kept on
 * the server between Enchant and KeepEnchantment. Merge differs in that it uses up its companions
 * and gives a new one.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

constexpr int artifact = ItemTypeDefine::ARTIFACT, companion = ItemTypeDefine::PET;

void PutOn(Player& player, const equip_up_c2s& request, equip_up_s2c&) {
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.PutOn(player.Hero(request.role_id()), equip));
}

void TakeOff(Player& player, const equip_down_c2s& request, equip_down_s2c&) {
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.TakeOff(player.Hero(request.role_id()), equip));
}

// Takes off an artifact or companion. Refuses the request if this hero doesn't wear it.
void TakeOffCarried(Player& player, role_info& hero, int type, const std::string& sid) {
    // The check for an empty sid is needed because a hero who carries nothing has an empty sid
    // too, and the two would match. Types other than the artifact are compared with the companion.
    RefuseUnless(!sid.empty() && (type == artifact ? hero.artifact_sid() : hero.summoner_sid()) == sid);
    // Carrying an empty sid means carrying nothing.
    player.possessions.Carry(hero, type, "");
}

void PutOnArtifact(Player& player, const artifact_up_c2s& request, artifact_up_s2c&) {
    // An empty id would make Carry take the artifact off instead of putting one on.
    RefuseUnless(!request.artifact_id().empty());
    RefuseUnless(player.possessions.Carry(player.Hero(request.role_id()), artifact, request.artifact_id()));
}

void TakeOffArtifact(Player& player, const artifact_down_c2s& request, artifact_down_s2c&) {
    TakeOffCarried(player, player.Hero(request.role_id()), artifact, request.artifact_id());
}

void PutOnCompanion(Player& player, const summoner_up_c2s& request, summoner_up_s2c&) {
    RefuseUnless(!request.summoner_sid().empty());
    RefuseUnless(
        player.possessions.Carry(player.Hero(request.role_sid()), companion, request.summoner_sid()));
}

void TakeOffCompanion(Player& player, const summoner_down_c2s& request, summoner_down_s2c&) {
    TakeOffCarried(player, player.Hero(request.role_sid()), companion, request.summoner_sid());
}

void PutOnAll(Player& player, const role_up_all_c2s& request, role_up_all_s2c&) {
    role_info& hero = player.Hero(request.role_id());
    for (const std::string& equip : request.equip_ids()) RefuseUnless(player.possessions.PutOn(hero, equip));
    // Here an empty id is allowed and leaves the hero's artifact as it is. The same goes for the
    // companion below.
    if (!request.artifact_id().empty())
        RefuseUnless(player.possessions.Carry(hero, artifact, request.artifact_id()));
    if (!request.summoner_id().empty())
        RefuseUnless(player.possessions.Carry(hero, companion, request.summoner_id()));
}

void TakeOffAll(Player& player, const role_down_all_c2s& request, role_down_all_s2c&) {
    role_info& hero = player.Hero(request.role_id());
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.TakeOff(hero, equip));
    // Skipped for an empty id, which TakeOffCarried would refuse, and with it the whole request.
    if (!request.artifact_id().empty()) TakeOffCarried(player, hero, artifact, request.artifact_id());
    if (!request.summoner_id().empty()) TakeOffCarried(player, hero, companion, request.summoner_id());
}

// Upgrading equipment

const equip_proto& EquipOf(Player& player, const item_info& item) {
    return player.Find<equip_proto>(item.tid());
}

void RaiseLevel(Player& player, const upgrade_equip_c2s& request, upgrade_equip_s2c&) {
    const item_info& item = player.Item(request.equip_id());
    const equip_proto& equip = EquipOf(player, item);
    // A target of 0 asks for a single level more.
    const int target = request.target_lv() == 0 ? item.lv() + 1 : request.target_lv();
    RefuseUnless(target > item.lv() && target <= equip.strengthen_level_max);
    RowList cost;
    // Each row holds the price of leaving its level. Going from 3 to 5 adds up rows 3 and 4, and
    // the row of the target isn't charged.
    for (int level = item.lv(); level < target; ++level) {
        std::ranges::copy(player.Find<equip_level>(JoinKey(equip.equip_strengthen, level)).item_cost,
                          std::back_inserter(cost));
    }
    // The levels are paid for in one sum, so the player can't end up with part of the way.
    player.Pay(cost);
    player.Did(Deed::GearUpgrade, target - item.lv());
    item_info& paid = player.Item(request.equip_id());
    paid.set_lv(target);
    // Reported after the new level is set, so that the change is there to be seen.
    player.possessions.Changed(paid);
}

void RaiseStar(Player& player, const upgrade_star_equip_c2s& request, upgrade_star_equip_s2c&) {
    const item_info& item = player.Item(request.equip_id());
    const auto& star = player.Find<equip_star>(item.tid());
    // Without a next id the piece has its last star. It also has to be at the highest level that
    // its present star allows.
    RefuseUnless(star.next_id > 0 && item.lv() >= EquipOf(player, item).strengthen_level_max);
    player.Pay(star.equip_star_cost);
    item_info& paid = player.Item(request.equip_id());
    // A higher star is another row of the table, so the piece changes its tid. It remains the same
    // item, with its sid and its level.
    paid.set_tid(star.next_id);
    player.possessions.Changed(paid);
}

// Enchantments that the player hasn't kept yet, by the sid of the piece. The next attempt replaces them.
struct Enchantments {
    std::map<std::string, std::vector<props>> rolled;
};

void Enchant(Player& player, const wash_equip_attr_c2s& request, wash_equip_attr_s2c& reply) {
    const int star = EquipOf(player, player.Item(request.equip_id())).equip_star;
    const int material = player.Item(request.item_id()).tid();
    // The prices are listed by material. The chosen material is valid only if it has a row for
    // this star, otherwise the result is null and the request is refused.
    const auto* const cost = FindRow(player.Find<enchantment_star_value>(star).enchantment_cost, material);
    RefuseUnless(cost);
    // One piece of the material is used up, plus the item and amount in the rest of the row. A row
    // of 501, 1, 2000 costs one of 501 and 2000 of item 1.
    player.Pay({{material, 1}, {At(*cost, 1), At(*cost, 2)}});
    auto& rolled = player.Of<Enchantments>().rolled[request.equip_id()];
    rolled.clear();
    constexpr std::pair<int, int> most[] = {{AttrKeyDefine::MAX_HP, 120},
                                            {AttrKeyDefine::ATK, 25},
                                            {AttrKeyDefine::AC, 40},
                                            {AttrKeyDefine::CR, 40},
                                            {AttrKeyDefine::SPEED, 6}};
    const int first = static_cast<int>(player.world.random() % std::size(most));
    for (int i = 0; i < 2; ++i) {
        // A step of 2 through five entries never meets the same one twice, so the two attributes
        // differ. A start at 4 gives the entries 4 and 1.
        const auto& [key, value] = most[(first + 2 * i) % std::size(most)];
        props& attribute = rolled.emplace_back();
        attribute.set_k(key);
        // Rolls from half the value to just below double that half, then multiplies by the star.
        // For 25 the half is 12, so the roll is 12 to 23, and three stars make it 36 to 69.
        // Entries must be at least 2, or the remainder would divide by zero.
        attribute.set_v(star * (value / 2 + static_cast<int>(player.world.random() % (value / 2))));
        *reply.add_wash_props() = attribute;
    }
}

void KeepEnchantment(Player& player, const save_wash_attr_c2s& request, save_wash_attr_s2c&) {
    item_info& item = player.Item(request.equip_id());
    auto& all = player.Of<Enchantments>().rolled;
    // Extracting removes the roll from the map, so it can be kept only once. The handle is empty
    // if nothing was rolled for this piece.
    const auto rolled = all.extract(request.equip_id());
    RefuseUnless(!rolled.empty());
    // Replaces the piece's earlier attributes completely instead of adding to them.
    item.mutable_props()->Assign(rolled.mapped().begin(), rolled.mapped().end());
    player.possessions.Changed(item);
}

// Upgrading artifacts and companions

void UpgradeArtifact(Player& player, const upgrade_artifact_c2s& request, upgrade_artifact_s2c&) {
    const item_info& base = player.Item(request.artifact_base_id());
    const item_info& consumed = player.Item(request.artifact_consume_id());
    const auto& recipe = player.Find<artifact_compound>(base.tid());
    // The recipe must lead to a next level, an artifact can't consume itself, and one that a hero
    // still wears can't be used up.
    RefuseUnless(recipe.next_level > 0 && base.sid() != consumed.sid() && consumed.is_equiped() == 0);
    const auto& given = player.Find<artifact_proto>(consumed.tid());
    RefuseUnless(given.level == player.Find<artifact_proto>(base.tid()).level);
    // Besides having the same level, the consumed artifact must be of a type that the recipe
    // accepts.
    RefuseUnless(std::ranges::count(recipe.low_level_cost2, given.artifact_type) > 0);
    player.Pay(recipe.cost_gold);
    player.possessions.RemoveItem(request.artifact_consume_id());
    item_info& upgraded = player.Item(request.artifact_base_id());
    // Only the tid changes. The sid stays, so a hero who carries the artifact goes on carrying it.
    upgraded.set_tid(recipe.next_level);
    player.possessions.Changed(upgraded);
}

// Three companions of one kind give the next star of that kind, others a random one with one star more.
void Merge(Player& player, const compound_summoner_c2s& request, compound_summoner_s2c& reply) {
    const std::set<std::string> sids(request.summoner_sids().begin(), request.summoner_sids().end());
    // The set drops repeated sids, so three different companions are needed.
    RefuseUnless(sids.size() == 3);
    std::set<int> tids, stars;
    for (const std::string& sid : sids) {
        const int tid = player.Item(sid).tid();
        tids.insert(tid);
        stars.insert(player.Find<summoner_proto>(tid).star);
    }
    RefuseUnless(stars.size() == 1);
    std::vector<int> results;
    for (const summoner_proto* each : player.tables.GetAll<summoner_proto>()) {
        if (each->star != *stars.begin() + 1) continue;
        // One tid means one kind, and then the result must share its name. With tids 11, 11 and 12
        // there is no such condition, and any companion with one star more may come out.
        if (tids.size() > 1 || each->c_name == player.Find<summoner_proto>(*tids.begin()).c_name)
            results.push_back(each->Id);
    }
    // Must come before the removal: at the highest star there is no result, and the player keeps
    // his three companions.
    RefuseUnless(!results.empty());
    for (const std::string& sid : sids) player.possessions.RemoveItem(sid);
    // Each possible result has the same weight.
    player.Give({{player.world.Pick(results, [](int) { return 1; }), 1}}, reply.mutable_rewards());
}

}  // namespace

void RegisterGearRules(Rulebook& rules) {
    rules.On(PutOn);
    rules.On(TakeOff);
    rules.On(PutOnArtifact);
    rules.On(TakeOffArtifact);
    rules.On(PutOnCompanion);
    rules.On(TakeOffCompanion);
    rules.On(PutOnAll);
    rules.On(TakeOffAll);
    rules.On(RaiseLevel);
    rules.On(RaiseStar);
    rules.On(Enchant);
    rules.On(KeepEnchantment);
    rules.On(UpgradeArtifact);
    rules.On(Merge);
}

}  // namespace Practice
