/*
 * Turns items, gear, fragments and heroes into one common Look and draws it with the template for
 * their kind. The public Show functions look up the rows, set what a touch describes and end in
 * the private Show, which creates the cell of that kind on first use and hides the others. Gray
 * and black are applied to the whole cell parent, and each Show that draws removes them first, so
 * callers set the colour after showing.
 */
#include "Hotfix/Icons/UICommonIconComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIGrayComponent.h"
#include "Hotfix/Widgets/UIHalfBlackComponent.h"

namespace Hotfix {

// A quality outside the listed ones gets the white frame, so a Look always has a frame name.
std::string_view UICommonIconHelper::GetFrameName(int quality) {
    switch (quality) {
        case CommonQuality::GREEN:
            return SpriteNameDefine::COMMON_ICON_FRAME_GREEN;
        case CommonQuality::BLUE:
            return SpriteNameDefine::COMMON_ICON_FRAME_BLUE;
        case CommonQuality::PURPLE:
            return SpriteNameDefine::COMMON_ICON_FRAME_PURPLE;
        case CommonQuality::ORANGE:
            return SpriteNameDefine::COMMON_ICON_FRAME_ORANGE;
        case CommonQuality::RED:
            return SpriteNameDefine::COMMON_ICON_FRAME_RED;
        default:
            return SpriteNameDefine::COMMON_ICON_FRAME_WHITE;
    }
}

Engine::Sprite* UICommonIconHelper::GetFrame(int quality, UI& ui) {
    return ui.AtlasComponent().GetCommonSprite(GetFrameName(quality));
}

// UICommonIconCellComponent

void UICommonIconCellComponent::Show(const Look& look) {
    iconImg->SetSprite(look.icon);
    frameImg->SetOverrideSprite(UICommonIconHelper::GetFrame(look.quality, mUI()));
    numbTxt->SetText(look.count > 0 ? NumHelper::GetNumStrWithKM(look.count) : "");
    // Both labels get the same text, because a template has its level under one name or the other.
    if (levelTxt) levelTxt->SetText(look.level);
    if (strengthenTxt) strengthenTxt->SetText(look.level);
    if (fragmentImg) fragmentImg->SetEnabled(look.isFragment);
    if (raceImg) {
        raceImg->SetEnabled(look.element > 0);
        // The sprite is set only for a real element; with 0 the image is just disabled.
        if (look.element > 0) raceImg->SetSprite(RoleHelper::RoleRaceIcon(mUI(), look.element));
    }
    // A template with a race image is taken to be that of a hero, which decides the style of the
    // stars.
    if (starRoot) starRoot->ShowStars(look.stars, raceImg ? StarType::Role : StarType::Equip);
}

// UICommonIconComponent

void UICommonIconComponent::Awake() {
    colorState = ColorState::Normal;
    // SetColorState uses these two components without a null check, so they have to exist before
    // the first colour change.
    mUI().AddComponent<UIGrayComponent>();
    mUI().AddComponent<UIHalfBlackComponent>();
    if (clickBtn)
        OnClick(
            *clickBtn, [this] { OnClickBtn(); }, Press::Plain);
}

UICommonIconComponent::Kind UICommonIconComponent::KindOf(const item_proto& item) {
    switch (item.type) {
        case ItemTypeDefine::EQUIP:
            return Kind::Equip;
        case ItemTypeDefine::PET:
            return Kind::Pet;
        case ItemTypeDefine::ARTIFACT:
            return Kind::Artifact;
        case ItemTypeDefine::CHIP:
            // Fragments are drawn like the thing they belong to. This is the only way for an item
            // to become Kind::Role; fragments of other sub types stay plain items.
            return item.sub_type == ItemSubTypeDefine::CHIP_ROLE       ? Kind::Role
                   : item.sub_type == ItemSubTypeDefine::CHIP_PET      ? Kind::Pet
                   : item.sub_type == ItemSubTypeDefine::CHIP_ARTIFACT ? Kind::Artifact
                                                                       : Kind::Item;
        default:
            return Kind::Item;
    }
}

void UICommonIconComponent::ShowItemByConfig(int newItemId, std::int64_t count) {
    itemId = newItemId;
    // Without a level, gear shows none, while pets and artifacts fall back to their stars.
    ShowItem(itemId, count, {});
}

void UICommonIconComponent::ShowItem(int id, std::int64_t count, std::optional<int> level) {
    tipItem = id;
    const item_proto* const item = ItemHelper::GetItem(id);
    if (!item) {
        Log::Error(Engine::Format("UICommonIcon: item {0} has no row in item_proto", id));
        // Draws an empty item cell, so the icon of the previous thing doesn't stay visible.
        return Show(Kind::Item, {});
    }
    const Kind kind = KindOf(*item);
    auto& atlases = mUI().AtlasComponent();
    Look look{.quality = item->c_quality, .count = count, .isFragment = item->type == ItemTypeDefine::CHIP};
    // Things that can't be stacked have a count only as fragments.
    if (kind != Kind::Item && kind != Kind::Equip && !look.isFragment) look.count = 0;

    // Null for anything but a fragment. The cases below use it for stars and race, since a
    // fragment's own id differs from that of the whole thing.
    const chips_compose* const chip = look.isFragment ? ItemHelper::GetChipComposeInfo(id) : nullptr;
    switch (kind) {
        case Kind::Equip: {
            const equip_proto* const equip = EquipHelper::GetEquipProto(id);
            look.icon = atlases.GetEquipSprite(item->c_res_name);
            look.stars = equip ? equip->equip_star : 0;
            // Both a missing level and level 0 leave the text empty.
            if (level.value_or(0) > 0) look.level = TextHelper::GetTextWithPlus(*level);
            break;
        }
        case Kind::Artifact:
        case Kind::Pet: {
            const artifact_proto* const artifact = EquipHelper::GetArtifactProto(id);
            const summoner_proto* const pet = SummonerHelper::GetSummonerProto(id);
            // The first row found decides: that of the fragment, then the artifact, then the pet.
            // Without any of them it is 0.
            const int star = chip ? chip->c_star : artifact ? artifact->star : pet ? pet->star : 0;
            look.icon = atlases.GetArtifactSprite(item->c_res_name);
            // A given level wins even if it is 0: a pet with 3 stars shows 3 without a level, but
            // 0 if the caller passes 0.
            look.level = TextHelper::GetTextWithPlus(level.value_or(star));
            break;
        }
        case Kind::Role:
            look.icon = atlases.GetRoleHeadSprite(item->c_res_name);
            look.stars = chip ? chip->c_star : 0;
            look.element = chip ? chip->c_race : 0;
            break;
        default:
            look.icon = atlases.GetItemSprite(item->c_res_name);
    }
    Show(kind, look);
}

void UICommonIconComponent::ShowIconByReward(const reward_info& reward) {
    // The count of a hero reward isn't drawn. Stars of 0 in the reward mean that the hero's row
    // supplies them.
    if (reward.type() != ResourceDefine::ROLE) {
        ShowItemByConfig(GameResHelper::RewardToItem(reward), reward.count());
    } else if (reward.star() > 0) {
        ShowRoleData(reward.tid(), reward.star(), 0);
    } else {
        ShowRoleByConfig(reward.tid());
    }
}

void UICommonIconComponent::ShowItemByLoot(int lootId, int position) {
    const loot* const row = LootHelper::GetLootProto(lootId);
    // An entry needs at least two numbers, the item and its count. On failure the icon keeps what
    // it showed before, including its colour.
    if (!row || position < 0 || position >= std::ssize(row->c_drop_list) ||
        row->c_drop_list[position].size() < 2) {
        Log::Error(Engine::Format("UICommonIcon: loot {1} has no entry {0}", position, lootId));
        return;
    }
    const std::vector<int>& drop = row->c_drop_list[position];
    ShowItemByConfig(drop[0], drop[1]);
}

void UICommonIconComponent::ShowRoleByConfig(int roleId, int level) {
    const role_proto* const role = RoleHelper::GetRoleProto(roleId);
    // An unknown hero gets 0 stars here, and ShowRoleData logs the error.
    ShowRoleData(roleId, role ? role->star : 0, level);
}

void UICommonIconComponent::ShowRoleData(int roleId, int star, int level) {
    const role_proto* const role = RoleHelper::GetRoleProto(roleId);
    const role_model_res* const model = RoleHelper::GetRoleRes(roleId, star);
    // The portrait depends on the stars, so a known hero can still lack a model row. Drawing goes
    // on with what was found: no portrait without the model, quality and element 0 without the
    // hero.
    if (!role || !model) {
        Log::Error(
            Engine::Format("UICommonIcon: there is no hero {0} with {1} stars in the tables", roleId, star));
    }
    // Heroes have no item description; 0 makes a touch do nothing unless the window has set an
    // action.
    tipItem = 0;
    Look look{.quality = role ? role->quality : 0, .stars = star, .element = role ? role->ele : 0};
    if (model) look.icon = mUI().AtlasComponent().GetRoleHeadSprite(model->c_role_icon);
    if (level > 0) look.level = LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(level);
    Show(Kind::Role, look);
}

void UICommonIconComponent::ShowRoleData(std::string_view headSpriteName, int element, int star,
                                         int quality) {
    tipItem = 0;
    Show(Kind::Role, {.icon = mUI().AtlasComponent().GetRoleHeadSprite(headSpriteName),
                      .quality = quality,
                      .stars = star,
                      .element = element});
}

void UICommonIconComponent::Show(Kind kind, const Look& look) {
    // Indexed by Kind, so the order must match that of the enum.
    static constexpr const char* templates[] = {"UICommonIconItem", "UICommonIconEquip",
                                                "UICommonIconArtifact", "UICommonIconRole",
                                                "UICommonIconPet"};
    // Comes before the cells are switched, so the effect is taken off the same cells that it was
    // put on. In the Normal state this changes nothing.
    SetColorState(colorState, false);
    const int index = static_cast<int>(kind);
    // Cells are kept for reuse. An icon that shows an item, then a hero, then an item again
    // creates two cells, not three.
    if (!cellComps[index]) {
        UI& cell = CreateSubUI(templates[index], &CellParent());
        cell.PutFirst();  // behind everything that the window has added to the icon
        cellComps[index] = &cell.AddUIComponent<UICommonIconCellComponent>();
    }
    for (UICommonIconCellComponent* cell : cellComps) {
        // Kinds that haven't been shown yet are still null.
        if (cell) cell->mUI().SetActive(cell == cellComps[index]);
    }
    cellComps[index]->Show(look);
}

void UICommonIconComponent::SetColorState(ColorState state, bool flag) {
    // Nothing to do if the state is already on, or if a state is switched off that isn't on.
    // SetGray(false) on a black icon therefore leaves it black.
    if (flag == (colorState == state)) return;
    // Effects don't stack. To go from gray to black, call SetGray(false) first or show the icon
    // again.
    if (flag && colorState != ColorState::Normal) {
        Log::Warning("UICommonIcon: the icon is already gray or black; the new colour is ignored");
        return;
    }
    if (state == ColorState::Gray) {
        mUI().GetComponent<UIGrayComponent>()->SetAllGray(CellParent(), flag);
    } else if (state == ColorState::Black) {
        mUI().GetComponent<UIHalfBlackComponent>()->SetAllBlack(CellParent(), flag);
    }
    colorState = flag ? state : ColorState::Normal;
}

void UICommonIconComponent::OnClickBtn() {
    if (clickBtnAction) {
        clickBtnAction(itemId);
    } else if (tipItem > 0) {
        ItemHelper::ShowItemTips(tipItem);
    }
}

}  // namespace Hotfix
