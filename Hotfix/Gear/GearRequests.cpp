/*
 * Sends the requests that put gear on a hero or take it off, and reports the successful changes.
 * PutOn and TakeOff choose the message by the piece's kind in ChangeOne; PutOnBest and TakeOffAll
 * gather sids for a single request, which ChangeAll drops if it holds no gear. Both ways end in
 * Change, which waits for the reply and then has ChangeEquipEvent describe what the hero wears.
 */
#include "Hotfix/Gear/GearRequests.h"

#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipDefine.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/heroes.pb.h"

namespace Hotfix {
namespace {

// Both parameters are taken by value because the coroutine can outlive its caller's variables; a
// reference could dangle once it is suspended.
template <class Reply>
Engine::Task<bool> Change(std::string roleSid, std::shared_ptr<const google::protobuf::Message> request) {
    if (!co_await Ask<Reply>(*request)) co_return false;
    // The hero is looked up after the reply, since a pointer from before the wait may no longer be
    // valid. If the hero is gone, the event is skipped but the change still counts as done.
    if (const auto* role = RoleComponent::Instance().GetCreatureData(roleSid)) {
        DataCollectHelper::ChangeEquipEvent(*role);
    }
    co_return true;
}

// The requests for equipment and artifacts call the hero `role_id`, those for summoners `role_sid`.
template <class EquipRequest, class EquipReply, class ArtifactRequest, class ArtifactReply,
          class SummonerRequest, class SummonerReply>
Engine::Task<bool> ChangeOne(std::string roleSid, const GearPiece& piece) {
    // This is no coroutine: it fills the request at once and hands on the task of Change, so
    // `piece` can be a reference.
    if (piece.kind == GearPiece::Kind::Equip) {
        auto request = std::make_shared<EquipRequest>();
        request->set_role_id(roleSid);
        // The field is a list even for one piece, unlike those of artifacts and summoners.
        request->add_equip_ids(piece.sid);
        return Change<EquipReply>(roleSid, request);
    }
    if (piece.kind == GearPiece::Kind::Artifact) {
        auto request = std::make_shared<ArtifactRequest>();
        request->set_role_id(roleSid);
        request->set_artifact_id(piece.sid);
        return Change<ArtifactReply>(roleSid, request);
    }
    auto request = std::make_shared<SummonerRequest>();
    request->set_role_sid(roleSid);
    request->set_summoner_sid(piece.sid);
    return Change<SummonerReply>(roleSid, request);
}

template <class Request, class Reply>
Engine::Task<> ChangeAll(std::shared_ptr<Request> request) {
    // This also covers a hero that wasn't found, because the callers then add nothing but its sid.
    if (request->equip_ids().empty() && request->artifact_id().empty() && request->summoner_id().empty())
        co_return;
    co_await Change<Reply>(request->role_id(), request);
}

}  // namespace

Engine::Task<bool> GearRequests::PutOn(std::string roleSid, GearPiece piece) {
    return ChangeOne<equip_up_c2s, equip_up_s2c, artifact_up_c2s, artifact_up_s2c, summoner_up_c2s,
                     summoner_up_s2c>(std::move(roleSid), piece);
}

Engine::Task<bool> GearRequests::TakeOff(std::string roleSid, GearPiece piece) {
    return ChangeOne<equip_down_c2s, equip_down_s2c, artifact_down_c2s, artifact_down_s2c, summoner_down_c2s,
                     summoner_down_s2c>(std::move(roleSid), piece);
}

Engine::Task<> GearRequests::PutOnBest(std::string roleSid) {
    auto request = std::make_shared<role_up_all_c2s>();
    request->set_role_id(roleSid);
    if (const auto* role = RoleComponent::Instance().GetCreatureData(roleSid)) {
        for (const int part : EquipDefine::PART_ARRAY) {
            // Each part is compared on its own, and null means that the worn piece stays, so only
            // improvements get into the request.
            const auto* equip = EquipComponent::Instance().GetBestEquip(*role, part);
            if (equip) request->add_equip_ids(equip->Sid);
        }
        if (const auto* artifact = ArtifactComponent::Instance().GetBestArtifact(*role))
            request->set_artifact_id(artifact->Sid);
        if (const auto* summoner = SummonerComponent::Instance().GetBestSummoner(*role))
            request->set_summoner_id(summoner->Sid);
    }
    return ChangeAll<role_up_all_c2s, role_up_all_s2c>(request);
}

Engine::Task<> GearRequests::TakeOffAll(std::string roleSid) {
    auto request = std::make_shared<role_down_all_c2s>();
    request->set_role_id(roleSid);
    if (const auto* role = RoleComponent::Instance().GetCreatureData(roleSid)) {
        for (const std::string& equip : role->Gear()->Equips().Values()) {
            // An empty sid would still make the list non-empty, and ChangeAll would send a request
            // that changes nothing.
            if (!equip.empty()) request->add_equip_ids(equip);
        }
        request->set_artifact_id(role->GetStringValue(AttrKeyDefine::ARTIFACT));
        request->set_summoner_id(role->GetStringValue(AttrKeyDefine::SUMMONER));
    }
    return ChangeAll<role_down_all_c2s, role_down_all_s2c>(request);
}

void DataCollectHelper::ChangeEquipEvent(const CreatureData& role) {
    EventParams params;
    params.Set("event_id", "");  // set first, so that the hero's gear comes after the event's name
    params.Set("hero_sid", role.Sid);
    params.Set("hero_tid", std::to_string(role.Tid()));
    // Takes any record with a Sid and a Tid. For null it sets nothing, so the event has no keys
    // for gear that the hero doesn't wear.
    const auto add = [&](const std::string& kind, const auto* record) {
        if (!record) return;
        params.Set(kind + "_sid", record->Sid);
        params.Set(kind + "_tid", std::to_string(record->Tid));
    };
    if (const auto* gear = role.Gear()) {
        // The part is in the key: a weapon, part 5, gives "equip5_sid" and "equip5_tid".
        for (const EquipData* equip : gear->GetRoleEquips())
            add("equip" + std::to_string(equip->PartId), equip);
    }
    add("artifact", ArtifactComponent::Instance().Get(role.GetStringValue(AttrKeyDefine::ARTIFACT)));
    // The event calls a summoner "jewel", unlike the rest of the code.
    add("jewel", SummonerComponent::Instance().Get(role.GetStringValue(AttrKeyDefine::SUMMONER)));
    CustomEvent("change_equip", std::move(params));
}

}  // namespace Hotfix
