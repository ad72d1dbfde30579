#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Heroes/RoleRules.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Model/Config/ConfigTables.h"
#include "Model/Core/JsonHelper.h"

namespace Practice {

// What the practice game server keeps of a player: heroes and the bag, in the form in which it sends them. It
// remembers what changed until the next push.
class Possessions {
public:
    explicit Possessions(Model::ConfigTables& tables) : tables(tables) {}

    // Hero sids and item sids count up, so that a world is the same each time.
    Hotfix::role_info& AddHero(int tid, int star, int level = 1);
    // Gear in pieces, everything else in one stack.
    void AddItem(int tid, std::int64_t count);
    Hotfix::item_info* FindItem(const std::string& sid);
    void RemoveItem(std::string sid);  // whoever wears it takes it off
    // Tells of an item that was changed, and works out anew the hero who wears it.
    void Changed(const Hotfix::item_info& item);
    Hotfix::role_info* FindHero(const std::string& sid);
    void RemoveHero(const std::string& sid);  // what it wore stays in the bag

    // Equipment, in the place of what the hero wore there. False when the piece isn't free, or isn't worn.
    bool PutOn(Hotfix::role_info& hero, const std::string& equipSid);
    bool TakeOff(Hotfix::role_info& hero, const std::string& equipSid);

    // Its one artifact or companion, in the place of the one it had; none takes it off. False when it isn't
    // free, or isn't of that kind.
    bool Carry(Hotfix::role_info& hero, int itemType, const std::string& sid);

    // Of currencies and other items that lie in one stack.
    std::int64_t Count(int tid) const;
    bool Holds(const Hotfix::RowList& cost, std::int64_t times = 1) const;
    // Takes the cost away so many times; false, and nothing is taken, when there isn't enough, or the times
    // aren't a number from 1.
    bool Pay(const Hotfix::RowList& cost, std::int64_t times = 1);

    // A number of a hero, or of the player.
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
    // Sets one of the numbers that a hero's attributes follow from, and works them out again.
    void Set(Hotfix::role_info& hero, int key, std::int64_t value);
    void Recompute(Hotfix::role_info& hero);
    std::vector<int> Skills(const Hotfix::role_info& hero) const;

    const std::vector<Hotfix::role_info>& Heroes() const { return heroes; }
    const std::vector<Hotfix::item_info>& Items() const { return items; }
    // After other tables came. What they don't know is put away until others do; all else follows them.
    void Renew();
    // What changed since the last call; a hero that is gone without its row, an item with a count of 0.
    std::vector<std::shared_ptr<const google::protobuf::Message>> TakePushes();

private:
    Hotfix::RoleRules::Hero StateOf(const Hotfix::role_info& hero) const;
    std::int64_t GearValue(const Hotfix::role_info& hero, int key);
    Hotfix::item_info& NewItem(int tid);
    Hotfix::role_info* WearerOf(const std::string& sid);
    void Free(const std::string& equipSid);  // nobody wears it any more

    Model::ConfigTables& tables;
    std::vector<Hotfix::role_info> heroes;
    std::vector<Hotfix::item_info> items;
    std::vector<Hotfix::role_info> unknownHeroes;
    std::vector<Hotfix::item_info> unknownItems;
    Hotfix::update_role_s2c changedHeroes;
    Hotfix::update_item_s2c changedItems;
    int lastSid = 0;

public:  // what lasts
    using json = Model::JsonFields<&Possessions::heroes, &Possessions::items, &Possessions::unknownHeroes,
                                   &Possessions::unknownItems, &Possessions::lastSid>;
};

}  // namespace Practice
