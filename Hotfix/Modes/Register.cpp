#include "Hotfix/Core/Register.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Modes/Windows/UILevelGroupComponent.h"
#include "Hotfix/Modes/Windows/UILevelInfoComponent.h"
#include "Hotfix/Modes/Windows/UILevelResComponent.h"
#include "Hotfix/Modes/Windows/UITowerMainComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void RegisterModes(Registry& registry) {
    AddWindow<UILevelGroupComponent>(registry, {.covers = Covers::World,
                                                .blackBg = false,
                                                .asyncSteps = 1,
                                                .with = {"UIBlurBg", "UIQuickBar", "UITopInformation"}});
    AddWindow<UILevelInfoComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UILevelResComponent>(registry, {.covers = Covers::World,
                                              .blackBg = false,
                                              .asyncSteps = 1,
                                              .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UITowerMainComponent>(registry, {.covers = Covers::World,
                                               .blackBg = false,
                                               .asyncSteps = 1,
                                               .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UITowerSingleBossInfoComponent>(registry, {.closesOnBlackClick = true});

    for (const int type : {LevelDefine::LEVEL_TYPE_RES_GOLD, LevelDefine::LEVEL_TYPE_RES_EXP,
                           LevelDefine::LEVEL_TYPE_RES_FRAGMENT}) {
        registry.Put(JumpTarget{.jump = {JumpIdDefine::LEVEL, type}, .go = [type](const std::vector<int>&) {
                                    UIComponent::Instance().Show("UILevelRes", type);
                                }});
    }
    registry.Put(
        JumpTarget{.jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_TOWER},
                   .go = [](const std::vector<int>&) { UIComponent::Instance().Show("UITowerMain"); }});
}

}  // namespace Hotfix
