#include "Hotfix/Proto/gear.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

void PutOn(Player& player, const equip_up_c2s& request, equip_up_s2c&) {
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.PutOn(player.Hero(request.role_id()), equip));
}

void TakeOff(Player& player, const equip_down_c2s& request, equip_down_s2c&) {
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.TakeOff(player.Hero(request.role_id()), equip));
}

}  // namespace

void EnterGearRules(Rulebook& rules) {
    rules.On(PutOn);
    rules.On(TakeOff);
}

}  // namespace Practice
