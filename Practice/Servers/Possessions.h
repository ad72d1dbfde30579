#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Heroes/RoleRules.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Model/Config/ConfigTables.h"
#include "Model/Core/JsonHelper.h"

namespace Practice {

// A player's heroes and items, as the practice game server sends them. Collects changes for the next push.
class Possessions {
public:
    explicit Possessions(Model::ConfigTables& tables) : tables(tables) {}

    // Heroes and items get consecutive sids, so that they are the same in each run.
    Hotfix::role_info& AddHero(int tid, int star, int level = 1);
    // Adds gear as single pieces, and everything else to one stack.
    void AddItem(int tid, std::int64_t count);
    Hotfix::item_info* FindItem(const std::string& sid);
    void RemoveItem(std::string sid);  // also from the hero who wears it
    // Call this after changing an item. Pushes it, and recomputes the hero who wears it.
    void Changed(const Hotfix::item_info& item);
    Hotfix::role_info* FindHero(const std::string& sid);
    void RemoveHero(const std::string& sid);  // its gear stays in the bag

    // Change equipment. PutOn replaces the piece in its position. Return false if it is in use or not worn.
    bool PutOn(Hotfix::role_info& hero, const std::string& equipSid);
    bool TakeOff(Hotfix::role_info& hero, const std::string& equipSid);

    // Replaces the hero's artifact or companion. An empty sid takes it off. Returns false if the new one is
    // in use or has another type.
    bool Carry(Hotfix::role_info& hero, int itemType, const std::string& sid);

    // For currencies and other items that are in one stack.
    std::int64_t Count(int tid) const;
    bool Holds(const Hotfix::RowList& cost, std::int64_t times = 1) const;
    // Removes the cost, multiplied by `times`. Returns false and removes nothing if there isn't enough, or if
    // `times` is less than 1.
    bool Pay(const Hotfix::RowList& cost, std::int64_t times = 1);

    // Returns a value of a hero or player, 0 if it is missing.
    template <class Owner>
    static std::int64_t Get(const Owner& owner, int key) {
        const auto found = std::ranges::find(owner.props(), key, &Hotfix::props::k);
        return found == owner.props().end() ? 0 : found->v();
    }
    template <class Owner>
    static void SetRaw(Owner& owner, int key, std::int64_t value) {
        const auto found = std::ranges::find(*owner.mutable_props(), key, &Hotfix::props::k);
        Hotfix::props& each = found == owner.mutable_props()->end() ? *owner.add_props() : *found;
        each.set_k(key);
        each.set_v(value);
    }
    // Sets a value on which the attributes depend, such as the star, and recomputes them.
    void Set(Hotfix::role_info& hero, int key, std::int64_t value);
    void Recompute(Hotfix::role_info& hero);
    std::vector<int> Skills(const Hotfix::role_info& hero) const;

    const std::vector<Hotfix::role_info>& Heroes() const { return heroes; }
    const std::vector<Hotfix::item_info>& Items() const { return items; }
    // Adapts to changed tables: recomputes heroes, and hides what has no row until it has one again.
    void AdaptToTables();
    // Returns the changes since the last call. Removed heroes have only a sid, removed items a count of 0.
    std::vector<std::shared_ptr<const google::protobuf::Message>> TakePushes();

private:
    Hotfix::RoleRules::Hero StateOf(const Hotfix::role_info& hero) const;
    std::int64_t GearValue(const Hotfix::role_info& hero, int key);
    Hotfix::item_info& NewItem(int tid);
    Hotfix::role_info* WearerOf(const std::string& sid);
    void Free(const std::string& equipSid);  // marks it as not worn

    Model::ConfigTables& tables;
    std::vector<Hotfix::role_info> heroes;
    std::vector<Hotfix::item_info> items;
    std::vector<Hotfix::role_info> unknownHeroes;
    std::vector<Hotfix::item_info> unknownItems;
    Hotfix::update_role_s2c changedHeroes;
    Hotfix::update_item_s2c changedItems;
    int lastSid = 0;

public:  // for Serialization.h
    using json = Model::JsonFields<&Possessions::heroes, &Possessions::items, &Possessions::unknownHeroes,
                                   &Possessions::unknownItems, &Possessions::lastSid>;
};

}  // namespace Practice
