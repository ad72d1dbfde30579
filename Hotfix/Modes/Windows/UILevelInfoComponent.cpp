/*
 * Fills a window about one main level from its config row, all in OnShow: name, power, enemies,
 * victory rewards, and the gold and experience it yields while idle.
 */
#include "Hotfix/Modes/Windows/UILevelInfoComponent.h"

#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

void UILevelInfoComponent::Awake() {
    Say({{"idleText", LanguageKey::IDLEING_REWARD}, {"rewardText", LanguageKey::LEVEL_REWARD}});
    baseText->SetText(LanguageHelper::Get(LanguageKey::COMMON_BOSS) + ":");
    OnClick("closeBtn", [this] { Close(); });
}

void UILevelInfoComponent::OnShow(const WindowData& data) {
    const int levelId = data.Get<int>(0);
    const auto& level = ConfigComponent::GetOrEmpty<base_level_proto>(levelId);
    titleText->SetText(LevelHelper::GetLevelName(levelId, LevelDefine::LEVEL_TYPE_MAIN));
    fightText->SetText(std::to_string(level.c_power));
    LevelPreview::Show(level, *heads, *rewards);

    std::int64_t gold = 0, exp = 0, roleExp = 0;
    LootHelper::CalculateIdleCurrency(level.hang_reward_token, gold, exp, roleExp);
    // The amounts are for a whole interval, not for one second. With an interval of 60 and 25
    // gold, the text is "25/60" followed by the word for seconds.
    const std::string per = "/" + std::to_string(IdleManagerComponent::IdleRewardAddSecond()) +
                            LanguageHelper::Get(LanguageKey::SECOND);
    goldText->SetText(std::to_string(gold) + per);
    expText->SetText(std::to_string(exp) + per);
    roleExpText->SetText(std::to_string(roleExp) + per);
}

}  // namespace Hotfix
