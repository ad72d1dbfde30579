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

// How the units of a battle are called and pictured.
class MonsterHelper {
public:
    static const monster_res_template& GetMonsterResTemplate(int caseId);
    static std::string GetBossName(int caseId);
    // Its full health. Some grow with a level, which is the player's when none is given.
    static std::int64_t GetMonsterTrueHPByCaseId(int caseId, int level = 0);
    static Engine::Sprite* GetBossHeadSpriteById(int caseId, UI& ui);
    // The large one; none when there is no such picture.
    static Engine::Texture* GetBossPortraitTextureById(int caseId, UI& ui);
    // The parts of a boss that windows show: a pair of limbs is one, the first of the two that the rows name.
    static std::vector<int> GetBossPartList(const RowList& partRows);
    static int PartTagCorrect(int part);

    // What each part of a boss is worth once it is broken.
    static std::map<int, std::vector<reward_info>> GetBossPartRewardDic(const boss_level_proto& level);
    // All that a boss level earns while heroes idle there, one entry an item. What isn't earned yet comes
    // first.
    static std::vector<PartItemInfo> GetBossRewardList(int levelId, const boss_level_proto& level);
};

class CreatureHelper {
public:
    static Engine::Sprite* GetHead(const Creature& unit, UI& ui);
    static Engine::Texture* GetPortrait(const Creature& unit, UI& ui);
    // Shows of the image's texture what its row says: cards have room above the head. Without a row it stays
    // as it is.
    static void SetPortraitCorrect(Engine::RawImage& image);
    // Those with an icon; what came in later turns stands first.
    static std::vector<const BattleBuff*> GetCanShowBuffList(const Creature& unit);
};

}  // namespace Hotfix
