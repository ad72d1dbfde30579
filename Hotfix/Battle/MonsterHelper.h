#pragma once

#include "Engine/Render/Sprite.h"
#include "Engine/Ui/Image.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

class BattleBuff;
class Creature;
class UI;

// Names and pictures of units.
class MonsterHelper {
public:
    static const monster_res_template& GetMonsterResTemplate(int caseId);
    static std::string GetBossName(int caseId);
    // Returns the maximum health. Some monsters grow with the level: `level`, or the player's if it is 0.
    static std::int64_t GetMonsterTrueHPByCaseId(int caseId, int level = 0);
    static Engine::Sprite* GetBossHeadSpriteById(int caseId, UI& ui);
    // Returns the large picture, or null.
    static Engine::Texture* GetBossPortraitTextureById(int caseId, UI& ui);
    // Returns the parts of a boss as windows show them: pairs of limbs count as one, the first of the two.
    static std::vector<int> GetBossPartList(const RowList& partRows);
    static int PartTagCorrect(int part);

    // Returns the rewards for each broken part.
    static std::map<int, std::vector<reward_info>> GetBossPartRewardDic(const boss_level_proto& level);
    // Returns what heroes earn while idling in a boss level, one entry per item. Items that aren't earned yet
    // come first.
    static std::vector<PartItemInfo> GetBossRewardList(int levelId, const boss_level_proto& level);
};

class CreatureHelper {
public:
    static Engine::Sprite* GetHead(const Creature& unit, UI& ui);
    static Engine::Texture* GetPortrait(const Creature& unit, UI& ui);
    // Sets the section of the texture that is visible, since cards have space above the head. Does nothing
    // without a row for the texture.
    static void SetPortraitCorrect(Engine::RawImage& image);
    // Returns the buffs by their ids, so that icons keep their places when a buff is renewed.
    static std::vector<const BattleBuff*> GetBuffList(const Creature& unit);
    // Returns the buffs that have an icon, the newest turn first.
    static std::vector<const BattleBuff*> GetCanShowBuffList(const Creature& unit);
};

}  // namespace Hotfix
