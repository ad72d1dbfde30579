#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Gear/ArtifactData.h"
#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Gear/SummonerData.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

class update_item_s2c;

// The bag: everything that the player owns except heroes, by sid, in the order in which the server has sent
// it. It owns the records: across frames and waits, keep a Sid or a Ref. It is created on first use.
//
// Every update except the first raises on the window bus "CurrencyDataChange" (tid, count) for each currency,
// then an event for each kind of item that it contains, and last "ItemDataChange".
class ItemComponent : public Component, public SceneSingleton<ItemComponent> {
public:
    template <class Record>
    using Records = Model::ListMap<std::string, Record*>;

    void Awake();
    void Dispose() override;

    // Adds and replaces records. A count of 0 removes the record.
    void UpdateItems(const Repeated<item_info>& items);

    // For items, currencies and fragments. They return the first stack of that row.
    std::int64_t GetItemCount(int tid) const;
    std::string GetItemSidByTid(int tid) const;
    // The sum of all stacks of that row: some servers keep several.
    std::int64_t GetTotalCount(int tid) const;
    // Returns null if the bag doesn't hold it.
    ItemData* GetByItemSid(const std::string& sid) const { return itemDatas.Get(sid); }
    ItemData* GetByChipSid(const std::string& sid) const { return chipDatas.Get(sid); }
    ItemData* Get(int itemType, const std::string& sid) const;

    // In the order of the bag window.
    std::vector<std::string> GetBagItems() const;
    std::vector<std::string> GetBagChips() const;
    std::vector<ItemData*> GetEnchantItems() const;
    bool HasEnchantItems() const { return !GetEnchantItems().empty(); }
    // Returns true if there are enough fragments of something to combine them. Waits for a frame first.
    Engine::Task<bool> HasCanComposeChipItem();

    const Records<EquipData>& EquipDatas() const { return equipDatas; }
    const Records<ArtifactData>& ArtifactDatas() const { return artifactDatas; }
    const Records<SummonerData>& SummonerDatas() const { return summonerDatas; }

private:
    const Records<ItemData>* GetList(int tid) const;
    const ItemData* Find(int tid) const;

    Records<ItemData> itemDatas, chipDatas, tokenDatas;
    Records<EquipData> equipDatas;
    Records<ArtifactData> artifactDatas;
    Records<SummonerData> summonerDatas;
    bool isFirstUpdate = true;
};

class Item_MsgHandler : public AMHandler<update_item_s2c> {
    void Run(std::shared_ptr<const update_item_s2c> message) override;
};

}  // namespace Hotfix
