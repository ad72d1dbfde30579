#pragma once

#include "Engine/Render/Sprite.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

class Creature;
class UI;

// How the units of a battle are called and pictured.
class MonsterHelper {
public:
    static const monster_res_template& GetMonsterResTemplate(int caseId);
    static std::string GetBossName(int caseId);
    static Engine::Sprite* GetBossHeadSpriteById(int caseId, UI& ui);
    // The parts of a boss that windows show: a pair of limbs is one, the first of the two that the rows name.
    static std::vector<int> GetBossPartList(const RowList& partRows);
    static int PartTagCorrect(int part);
};

class CreatureHelper {
public:
    static Engine::Sprite* GetHead(const Creature& unit, UI& ui);
};

}  // namespace Hotfix
