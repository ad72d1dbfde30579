/*
 * Looks up rows of the item and fragment tables by id and turns them into names, colors, messages
 * and tip windows. It keeps no state, so the methods can be called in any order once the tables
 * can be read. A row fetched as a pointer is tested for null before use, while the name lookup
 * works on a reference from GetOrEmpty and needs no test.
 */
#include "Hotfix/Bag/ItemHelper.h"

#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

const item_proto* ItemHelper::GetItem(int tid) { return ConfigComponent::Get<item_proto>(tid); }

std::string ItemHelper::GetItemName(int tid) {
    return GetItemName(ConfigComponent::GetOrEmpty<item_proto>(tid));
}

std::string ItemHelper::GetItemName(const item_proto& config) {
    return LanguageHelper::Get(config.c_item_name);
}

std::string ItemHelper::GetQualityName(int quality) {
    // The names of the qualities follow LanguageKey::ALL in order, so quality 3 reads the key ALL
    // + 3. Moving these keys apart would give wrong names.
    return LanguageHelper::Get(LanguageKey::ALL + quality);
}

Engine::Color ItemHelper::GetItemFrameColor(int quality) {
    switch (quality) {
        case CommonQuality::GREEN:
            return ColorHelper::UI_QUALITY_GREEN;
        case CommonQuality::BLUE:
            return ColorHelper::UI_QUALITY_BLUE;
        case CommonQuality::PURPLE:
            return ColorHelper::UI_QUALITY_PURPLE;
        case CommonQuality::ORANGE:
            return ColorHelper::UI_QUALITY_ORANGE;
        case CommonQuality::RED:
            return ColorHelper::UI_QUALITY_RED;
    }
    // A quality without a case above gets white as well, so an unexpected number still has a
    // color.
    return ColorHelper::UI_QUALITY_WHITE;
}

const chips_compose* ItemHelper::GetChipComposeInfo(int tid) {
    return ConfigComponent::Get<chips_compose>(tid);
}

int ItemHelper::GetChipComposeMaxCount(int chipTid, std::int64_t num) {
    const chips_compose* compose = GetChipComposeInfo(chipTid);
    // A count of zero or less per combination must stop here, as the next step divides by it.
    if (!compose || compose->chips_count <= 0) return 0;
    // With 50 fragments per combination, 120 fragments give 2. A negative amount gives 0, and a
    // quotient beyond the range of int is capped before the cast.
    return static_cast<int>(
        std::clamp<std::int64_t>(num / compose->chips_count, 0, std::numeric_limits<int>::max()));
}

item_info ItemHelper::ItemDataToInfo(const ItemData& data) {
    item_info info;
    info.set_sid(data.Sid);
    info.set_tid(data.Tid);
    info.set_count(data.Count);
    return info;
}

std::vector<item_info> ItemHelper::ListItemDataToInfo(const std::vector<ItemData*>& itemList) {
    std::vector<item_info> infos;
    // The pointers are dereferenced without a test, so the list must not contain null.
    for (const ItemData* item : itemList) infos.push_back(ItemDataToInfo(*item));
    return infos;
}

item_info ItemHelper::CopyItemInfo(const item_info& data, int count) {
    item_info info;
    info.set_sid(data.sid());
    info.set_tid(data.tid());
    info.set_count(count != 0 ? count : data.count());
    return info;
}

std::vector<reward_info> ItemHelper::FilterDropInfoList(std::vector<reward_info> dropList) {
    // Works on the parameter, which is the method's own list. The remaining drops keep their
    // order.
    std::erase_if(dropList, [](const reward_info& drop) { return CurrencyDefine::ItemFilter(drop.tid()); });
    return dropList;
}

int ItemHelper::GetValueFromTupleListByKey(const RowList& tupleList, int tid) {
    const auto* row = FindRow(tupleList, tid);
    // Column 1 of a row is the count. A result of 0 can therefore also come from a row that lists
    // the item with count 0.
    return row ? At(*row, 1) : 0;
}

void ItemHelper::ShowItemTips(int itemId) {
    const item_proto* const item = GetItem(itemId);
    // An id without a row is treated as an ordinary item, so it ends up in UIItemInfo.
    const int type = item ? item->type : ItemTypeDefine::ITEM;
    const std::string_view window = type == ItemTypeDefine::EQUIP      ? "UIEquipInfo"
                                    : type == ItemTypeDefine::PET      ? "UISummonerInfo"
                                    : type == ItemTypeDefine::ARTIFACT ? "UIArtifactInfo"
                                                                       : "UIItemInfo";
    UIComponent::Instance().Show(window, itemId);
}

}  // namespace Hotfix
