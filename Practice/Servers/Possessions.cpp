/*
 * Keeps a player's heroes and items and collects what the client has to be told about them.
 * Changed items are copied to changedItems. Whatever affects a hero's values ends in Recompute,
 * which derives the attributes again and puts the hero into changedHeroes; TakePushes turns both
 * lists into messages and empties them. That an item is worn is stored twice, as its sid in the
 * hero and as is_equiped in the item, so putting on, taking off and removing have to update both
 * sides.
 */
#include "Practice/Servers/Possessions.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Gear/GearRules.h"
#include "Hotfix/Heroes/RoleRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

// Adds two numbers. Returns the limit instead of overflowing.
std::int64_t Sum(std::int64_t a, std::int64_t b) {
    std::int64_t sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    // Only two numbers of the same sign can overflow, so the sign of b tells which limit was
    // passed.
    return b > 0 ? std::numeric_limits<std::int64_t>::max() : std::numeric_limits<std::int64_t>::min();
}

}  // namespace

role_info& Possessions::AddHero(int tid, int star, int level) {
    role_info& hero = heroes.emplace_back();
    // Heroes and items share one counter: hero h7 may be followed by item i8.
    hero.set_sid("h" + std::to_string(++lastSid));
    hero.set_tid(tid);
    SetRaw(hero, AttrKeyDefine::LEVEL, level);
    SetRaw(hero, AttrKeyDefine::STAR, star);
    // Level, star, class and grade have to be set before Recompute, which derives the other
    // attributes from them.
    SetRaw(hero, AttrKeyDefine::CLASS_ID, tables.GetOrEmpty<role_proto>(tid).role_class);
    SetRaw(hero, AttrKeyDefine::GRADE, 0);
    Recompute(hero);
    return hero;
}

// The new item has a count of 0 and isn't reported yet. The caller sets the count and adds it to
// changedItems.
item_info& Possessions::NewItem(int tid) {
    item_info& item = items.emplace_back();
    item.set_sid("i" + std::to_string(++lastSid));
    item.set_tid(tid);
    return item;
}

void Possessions::AddItem(int tid, std::int64_t count) {
    const int type = tables.GetOrEmpty<item_proto>(tid).type;
    // Such pieces don't stack, since each can have its own wearer, level and props: a count of 3
    // makes three items with a count of 1.
    if (type == ItemTypeDefine::EQUIP || type == ItemTypeDefine::PET || type == ItemTypeDefine::ARTIFACT) {
        for (; count > 0; --count) {
            item_info& piece = NewItem(tid);
            piece.set_count(1);
            *changedItems.add_items() = piece;
        }
        return;
    }
    // Makes sure that the search below finds a stack, even for the first item of its kind.
    if (std::ranges::count(items, tid, &item_info::tid) == 0) NewItem(tid);
    const auto stack = std::ranges::find(items, tid, &item_info::tid);
    stack->set_count(Sum(stack->count(), count));
    *changedItems.add_items() = *stack;
    // The stack goes only after its copy was recorded: 10 items and a count of -10 leave a pushed
    // entry with count 0 and no stack in the bag.
    if (stack->count() == 0) items.erase(stack);
}

role_info* Possessions::FindHero(const std::string& sid) {
    const auto found = std::ranges::find(heroes, sid, &role_info::sid);
    return found == heroes.end() ? nullptr : &*found;
}

void Possessions::RemoveHero(const std::string& sid) {
    const auto hero = std::ranges::find(heroes, sid, &role_info::sid);
    if (hero == heroes.end()) return;
    // The gear stays in the bag and becomes free for other heroes. This has to happen before the
    // hero is erased, because the sids are read from it. Free ignores a sid that no item has, so
    // empty places need no check.
    for (const equiped_info& worn : hero->equips()) Free(worn.equip_sid());
    Free(hero->artifact_sid());
    Free(hero->summoner_sid());
    heroes.erase(hero);
    changedHeroes.add_roles()->set_sid(sid);
}

std::int64_t Possessions::Count(int tid) const {
    const auto stack = std::ranges::find(items, tid, &item_info::tid);
    return stack == items.end() ? 0 : stack->count();
}

bool Possessions::Holds(const RowList& cost, std::int64_t times) const {
    return std::ranges::all_of(cost, [&](const auto& item) {
        // Compares with the total for the item, not with the single entry: for [5, 2] and [5, 3]
        // with times 2, both entries ask for 10 of item 5, instead of 4 and 6.
        return Count(At(item, 0)) >= SumOf(cost, At(item, 0)) * times;  // a cost may list an item twice
    });
}

bool Possessions::Pay(const RowList& cost, std::int64_t times) {
    // Everything is checked before anything is taken, so a payment is never partial. Without the
    // lower limit, times -1 would add the items instead of removing them.
    if (times < 1 || !Holds(cost, times)) return false;
    for (const auto& item : cost) AddItem(At(item, 0), -At(item, 1) * times);
    return true;
}

void Possessions::Set(role_info& hero, int key, std::int64_t value) {
    SetRaw(hero, key, value);
    Recompute(hero);
}

item_info* Possessions::FindItem(const std::string& sid) {
    const auto found = std::ranges::find(items, sid, &item_info::sid);
    return found == items.end() ? nullptr : &*found;
}

role_info* Possessions::WearerOf(const std::string& sid) {
    const auto wears = [&sid](const role_info& hero) {
        return hero.artifact_sid() == sid || hero.summoner_sid() == sid ||
               std::ranges::count(hero.equips(), sid, &equiped_info::equip_sid) > 0;
    };
    const auto hero = std::ranges::find_if(heroes, wears);
    return hero == heroes.end() ? nullptr : &*hero;
}

// For callers that have altered an item themselves. The wearer's attributes include those of the
// item, so they have to follow.
void Possessions::Changed(const item_info& item) {
    *changedItems.add_items() = item;
    if (role_info* const wearer = WearerOf(item.sid())) Recompute(*wearer);
}

// The sid is a copy because it is still needed after the item is erased, and a reference might
// point into that very item.
void Possessions::RemoveItem(std::string sid) {
    item_info* const item = FindItem(sid);
    if (!item) return;
    item->set_count(0);
    *changedItems.add_items() = *item;
    // Points into heroes, so it stays valid when the item is erased below, while the pointer to
    // the item doesn't.
    role_info* const wearer = WearerOf(sid);
    std::erase_if(items, [&sid](const item_info& each) { return each.sid() == sid; });
    if (!wearer) return;
    if (wearer->artifact_sid() == sid) wearer->clear_artifact_sid();
    if (wearer->summoner_sid() == sid) wearer->clear_summoner_sid();
    auto& worn = *wearer->mutable_equips();
    worn.erase(std::ranges::remove(worn, sid, &equiped_info::equip_sid).begin(), worn.end());
    // Comes after the sid has been cleared from all places of the hero, so that the lost bonuses
    // disappear from the attributes.
    Recompute(*wearer);
}

// Returns false if the item is not equipment or is already worn, by this hero or another. A piece
// in the same place is taken off first, so a hero wears one per sub_type.
bool Possessions::PutOn(role_info& hero, const std::string& equipSid) {
    item_info* const equip = FindItem(equipSid);
    const auto& row = tables.GetOrEmpty<item_proto>(equip ? equip->tid() : 0);
    // The order matters: equip may be null, and is only dereferenced once the row has turned out
    // to be equipment.
    if (row.type != ItemTypeDefine::EQUIP || equip->is_equiped() != 0) return false;
    const auto worn = std::ranges::find(hero.equips(), row.sub_type, &equiped_info::pos);
    // Passes a copy of the sid, because TakeOff erases the entry that owns the string and uses the
    // sid afterwards.
    if (worn != hero.equips().end()) TakeOff(hero, std::string(worn->equip_sid()));
    equiped_info& place = *hero.add_equips();
    place.set_pos(row.sub_type);
    place.set_equip_sid(equipSid);
    equip->set_is_equiped(1);
    *changedItems.add_items() = *equip;
    Recompute(hero);
    return true;
}

bool Possessions::TakeOff(role_info& hero, const std::string& equipSid) {
    auto& worn = *hero.mutable_equips();
    const auto place = std::ranges::find(worn, equipSid, &equiped_info::equip_sid);
    if (place == worn.end()) return false;
    worn.erase(place);
    Free(equipSid);
    Recompute(hero);
    return true;
}

// Puts an artifact or summoner in its place and frees the previous one. An empty sid just clears
// the place. Returns false, with nothing changed, if the piece is unknown, already worn or of
// another type.
bool Possessions::Carry(role_info& hero, int itemType, const std::string& sid) {
    item_info* const piece = FindItem(sid);
    if (!sid.empty()) {
        if (!piece || piece->is_equiped() != 0) return false;
        if (tables.GetOrEmpty<item_proto>(piece->tid()).type != itemType) return false;
    }
    std::string& place =
        itemType == ItemTypeDefine::ARTIFACT ? *hero.mutable_artifact_sid() : *hero.mutable_summoner_sid();
    // The place still holds the previous sid here, so this has to come before the assignment.
    Free(place);
    place = sid;
    if (piece) {
        piece->set_is_equiped(1);
        *changedItems.add_items() = *piece;
    }
    Recompute(hero);
    return true;
}

// Changes only the item's side. The caller removes the sid from the hero and recomputes him.
void Possessions::Free(const std::string& equipSid) {
    item_info* const equip = FindItem(equipSid);
    if (!equip) return;
    equip->set_is_equiped(0);
    *changedItems.add_items() = *equip;
}

// Returns what all worn things add to one attribute: each piece with its level and enchantment,
// the suits, the artifact and the summoner. Sids without an item are skipped.
std::int64_t Possessions::GearValue(const role_info& hero, int key) {
    const GearRules gear(tables);
    std::int64_t sum = 0;
    std::vector<int> worn;
    for (const equiped_info& equiped : hero.equips()) {
        const item_info* equip = FindItem(equiped.equip_sid());
        if (!equip) continue;
        GearRules::Attributes enchantment;
        for (const props& each : equip->props()) enchantment.Set(each.k(), each.v());
        sum += gear.FinalAttrs(equip->tid(), equip->lv(), enchantment).Get(key);
        worn.push_back(equip->tid());
    }
    // Suits depend on the combination of pieces, so they are evaluated once, after the loop has
    // collected all ids.
    const auto suits = gear.SuitAttrs(worn);
    for (const RowList& bonuses : suits.Values()) sum += SumOf(bonuses, key);
    if (const item_info* artifact = FindItem(hero.artifact_sid())) {
        sum += SumOf(tables.GetOrEmpty<artifact_proto>(artifact->tid()).delta_attr, key);
    }
    if (const item_info* summoner = FindItem(hero.summoner_sid())) {
        sum += SumOf(tables.GetOrEmpty<summoner_proto>(summoner->tid()).delta_attr, key);
    }
    return sum;
}

RoleRules::Hero Possessions::StateOf(const role_info& hero) const {
    const auto number = [&hero](int key) { return static_cast<int>(Get(hero, key)); };
    return {tables.GetOrEmpty<role_proto>(hero.tid()), number(AttrKeyDefine::LEVEL),
            number(AttrKeyDefine::STAR), number(AttrKeyDefine::GRADE), number(AttrKeyDefine::CLASS_ID)};
}

std::vector<int> Possessions::Skills(const role_info& hero) const {
    return RoleRules(tables).Skills(StateOf(hero));
}

void Possessions::Recompute(role_info& hero) {
    const auto attributes =
        RoleRules(tables).Compute(StateOf(hero), Skills(hero), [&](int key) { return GearValue(hero, key); });
    // Uses SetRaw because Set would call Recompute again, without end.
    for (const auto& [key, value] : attributes) SetRaw(hero, key, value);
    // Push each hero only once: the client displays the difference from the previous push.
    auto& told = *changedHeroes.mutable_roles();
    const auto before = std::ranges::find(told, hero.sid(), &role_info::sid);
    *(before == told.end() ? told.Add() : &*before) = hero;
}

// Sets aside heroes and items that the current tables don't know, instead of deleting them, and
// brings them back once the tables have their row again.
void Possessions::AdaptToTables() {
    const auto sort = [](auto& known, auto& unknown, auto isKnown) {
        // Joins both lists before dividing them anew: with 1 and 2 known, 3 unknown and tables
        // that now have 1 and 3, the joined 1, 2, 3 becomes 1, 3 and 2 is set aside.
        std::ranges::move(unknown, std::back_inserter(known));
        const auto gone = std::ranges::stable_partition(known, isKnown);
        unknown.assign(gone.begin(), gone.end());
        known.erase(gone.begin(), gone.end());
    };
    sort(heroes, unknownHeroes,
         [this](const role_info& hero) { return tables.Get<role_proto>(hero.tid()) != nullptr; });
    sort(items, unknownItems,
         [this](const item_info& item) { return tables.Get<item_proto>(item.tid()) != nullptr; });
    // The values in the tables may differ too, so each remaining hero is derived again, which also
    // marks him for a push.
    for (role_info& hero : heroes) Recompute(hero);
}

std::vector<std::shared_ptr<const google::protobuf::Message>> Possessions::TakePushes() {
    std::vector<std::shared_ptr<const google::protobuf::Message>> pushes;
    if (changedItems.items_size() > 0) pushes.push_back(std::make_shared<update_item_s2c>(changedItems));
    if (changedHeroes.roles_size() > 0) pushes.push_back(std::make_shared<update_role_s2c>(changedHeroes));
    // The messages hold copies, so clearing the lists doesn't affect them, and each change is
    // handed out once.
    changedItems.Clear();
    changedHeroes.Clear();
    return pushes;
}

}  // namespace Practice
