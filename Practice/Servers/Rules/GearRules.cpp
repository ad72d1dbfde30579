#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

constexpr int artifact = ItemTypeDefine::ARTIFACT, companion = ItemTypeDefine::PET;

void PutOn(Player& player, const equip_up_c2s& request, equip_up_s2c&) {
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.PutOn(player.Hero(request.role_id()), equip));
}

void TakeOff(Player& player, const equip_down_c2s& request, equip_down_s2c&) {
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.TakeOff(player.Hero(request.role_id()), equip));
}

// What lies in the bag, worn by this hero: it can't be taken off twice, or by another one.
void TakeOffCarried(Player& player, role_info& hero, int type, const std::string& sid) {
    RefuseUnless(!sid.empty() && (type == artifact ? hero.artifact_sid() : hero.summoner_sid()) == sid);
    player.possessions.Carry(hero, type, "");
}

void PutOnArtifact(Player& player, const artifact_up_c2s& request, artifact_up_s2c&) {
    RefuseUnless(!request.artifact_id().empty());
    RefuseUnless(player.possessions.Carry(player.Hero(request.role_id()), artifact, request.artifact_id()));
}

void TakeOffArtifact(Player& player, const artifact_down_c2s& request, artifact_down_s2c&) {
    TakeOffCarried(player, player.Hero(request.role_id()), artifact, request.artifact_id());
}

void PutOnCompanion(Player& player, const summoner_up_c2s& request, summoner_up_s2c&) {
    RefuseUnless(!request.summoner_sid().empty());
    RefuseUnless(
        player.possessions.Carry(player.Hero(request.role_sid()), companion, request.summoner_sid()));
}

void TakeOffCompanion(Player& player, const summoner_down_c2s& request, summoner_down_s2c&) {
    TakeOffCarried(player, player.Hero(request.role_sid()), companion, request.summoner_sid());
}

void PutOnAll(Player& player, const role_up_all_c2s& request, role_up_all_s2c&) {
    role_info& hero = player.Hero(request.role_id());
    for (const std::string& equip : request.equip_ids()) RefuseUnless(player.possessions.PutOn(hero, equip));
    if (!request.artifact_id().empty())
        RefuseUnless(player.possessions.Carry(hero, artifact, request.artifact_id()));
    if (!request.summoner_id().empty())
        RefuseUnless(player.possessions.Carry(hero, companion, request.summoner_id()));
}

void TakeOffAll(Player& player, const role_down_all_c2s& request, role_down_all_s2c&) {
    role_info& hero = player.Hero(request.role_id());
    for (const std::string& equip : request.equip_ids())
        RefuseUnless(player.possessions.TakeOff(hero, equip));
    if (!request.artifact_id().empty()) TakeOffCarried(player, hero, artifact, request.artifact_id());
    if (!request.summoner_id().empty()) TakeOffCarried(player, hero, companion, request.summoner_id());
}

}  // namespace

void EnterGearRules(Rulebook& rules) {
    rules.On(PutOn);
    rules.On(TakeOff);
    rules.On(PutOnArtifact);
    rules.On(TakeOffArtifact);
    rules.On(PutOnCompanion);
    rules.On(TakeOffCompanion);
    rules.On(PutOnAll);
    rules.On(TakeOffAll);
}

}  // namespace Practice
