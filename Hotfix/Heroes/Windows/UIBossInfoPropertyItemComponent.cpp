/*
 * Shows one attribute as a text and, for the four keys that have a sprite name, an icon.
 */
#include "Hotfix/Heroes/Windows/UIBossInfoPropertyItemComponent.h"

#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {
namespace {

std::string_view SpriteNameOf(int type) {
    switch (type) {
        case AttrKeyDefine::MAX_HP:
            return "checkpoint_boss_information_blood_volume";
        case AttrKeyDefine::ATK:
            return "checkpoint_boss_information_attack";
        case AttrKeyDefine::SPEED:
            return "checkpoint_boss_information_speed";
        case AttrKeyDefine::AC:
            return "checkpoint_boss_information_defense";
        default:
            return "";
    }
}

}  // namespace

void UIBossInfoPropertyItemComponent::Show(const std::string& msg, int type) {
    label->SetText(msg);
    // The empty name means that the key has no icon. The sprite is then left untouched, while the
    // text has already been replaced.
    if (const auto sprite = SpriteNameOf(type); !sprite.empty()) {
        icon->SetSprite(mUI().AtlasComponent().GetCommonSprite(sprite));
    }
}

}  // namespace Hotfix
