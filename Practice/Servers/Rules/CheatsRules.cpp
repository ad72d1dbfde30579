/*
 * Carries out a developer command on the player's own state: it restores entries, gives items,
 * heroes, experience or VIP points, or skips levels. Cheat compares the command's name with one
 * constant after another and returns after the first match. The request's single pair of numbers
 * means something different for each command.
 */
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/GM/GMDefine.h"
#include "Hotfix/Proto/session.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Entries.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Practice/Servers/Rules/VipRules.h"

// The developers' cheats.
namespace Practice {

using namespace Hotfix;

namespace {

constexpr int mostPieces = 100;  // for each cheat: heroes and gear don't stack

void GiveItem(Player& player, int tid, int count) {
    const int type = player.Find<item_proto>(tid).type;
    // A count of 5000 gives 100 pieces of gear, but 5000 of an item that stacks.
    const bool isPiece =
        type == ItemTypeDefine::EQUIP || type == ItemTypeDefine::PET || type == ItemTypeDefine::ARTIFACT;
    player.Give({{tid, isPiece ? std::min(count, mostPieces) : count}}, nullptr);
}

void Cheat(Player& player, const cheat_c2s& request, cheat_s2c&) {
    RefuseUnless(request.kv_size() == 1);
    const std::string& command = request.cmd();
    const int tid = request.kv(0).tid(), count = request.kv(0).count();
    // Handled before the check of the count, because this command uses neither number.
    if (command == GMDefine::ADD_LEVEL_TIMES) {
        for (int type = LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE; type <= LevelDefine::LEVEL_TYPE_SINGLE_PVE;
             ++type) {
            Entries::Of(player, type) = {};  // new entries are complete
        }
        return;
    }
    RefuseUnless(count > 0);
    if (command == GMDefine::ADD_ITEMS) return GiveItem(player, tid, count);
    if (command == GMDefine::ADD_ROLES)
        return player.GiveHero(tid, player.Find<role_proto>(tid).star, nullptr, std::min(count, mostPieces));
    if (command == GMDefine::ADD_PLAYER_EXP)
        return player.Give({{CurrencyDefine::PlayerExp, count}}, nullptr);
    // There are no real payments here: give the VIP points that one would bring.
    if (command == GMDefine::ADD_VIP_EXP || command == GMDefine::ADD_RECHARGE)
        return GiveVipPoints(player, count);
    // The last command left, so unknown ones are refused here.
    RefuseUnless(command == GMDefine::SKIP_LEVEL && tid == LevelDefine::LEVEL_TYPE_MAIN);
    // For this command, count is the id of the level to skip to.
    const int level = player.Find<base_level_proto>(count).Id;
    RefuseUnless(level != LevelDefine::TEST_LEVEL);
    int& passed = player.Of<Levels>().passed;
    // Progress can't go back: a player who has passed level 40 and skips to 25 stays at 40.
    passed = std::max(passed, level);
}

}  // namespace

void RegisterCheatsRules(Rulebook& rules) { rules.On(Cheat); }

}  // namespace Practice
