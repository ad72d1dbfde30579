/*
 * Stores the wheels and their winners, sends the player's requests and turns the replies into
 * window events. Wheel data enters only through UpdateTurntableDatas, which the push handler
 * calls, while the requests wait for a reply and raise their event only if one comes. The reply to
 * a spin is read for slot ids alone, so the prizes are looked up in the stored wheel and the
 * configuration. Rewards travel inside their event; wheels and winners are read back from the
 * component.
 */
#include "Hotfix/Turntable/TurntableComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/turntable.pb.h"
#include "Hotfix/Turntable/Events.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

// A max_num of 0 means no limit. With a max_num of 3, a prize won twice can still be drawn (2 <
// 3), but after the third win it can't.
bool TurntableData::Slot::CanDraw() const {
    const int most = ConfigComponent::GetOrEmpty<turntable_drop_list>(lootId).max_num;
    return most == 0 || drawNum < most;
}

// The result points into slots, so it is valid only until the next update of this wheel, which
// clears them. As the address of an element, it also yields the sector by subtraction.
const TurntableData::Slot* TurntableData::Find(int slotId) const {
    const auto found = std::ranges::find(slots, slotId, &Slot::id);
    return found == slots.end() ? nullptr : &*found;
}

const TurntableData* TurntableComponent::GetTurntableData(int type) const {
    const auto found = wheels.find(type);
    return found == wheels.end() ? nullptr : &found->second;
}

void TurntableComponent::UpdateTurntableDatas(const Repeated<turntable_info>& infos) {
    const std::size_t known = wheels.size();
    for (const turntable_info& info : infos) {
        TurntableData& wheel = wheels[info.type_id()];
        // Added in 64 bits and counted in seconds: a last refresh at 1000 and a free_time of 600
        // make refreshing free from 1600 on.
        wheel.RefreshEndTime = std::int64_t{info.last_refresh_time()} +
                               TurntableHelper::GetTurntableProto(info.type_id()).free_time;
        wheel.slots.clear();
        for (const turntable_item& item : info.turntable_items()) {
            // A repeated group_id overwrites its slot but keeps the first position, which is the
            // sector. Ids 5, 7, 5 give two slots, and the one with id 5 stays at index 0 with the
            // loot of the third item.
            auto slot = std::ranges::find(wheel.slots, item.group_id(), &TurntableData::Slot::id);
            if (slot == wheel.slots.end()) slot = wheel.slots.insert(slot, {.id = item.group_id()});
            slot->lootId = item.loot_id();
            slot->drawNum = item.draw_num();
        }
    }
    // A wheel may arrive after the reply that its window has waited for. Later changes are shown by the spins.
    if (wheels.size() > known) UIEventComponent::Instance().Invoke(EventIdType::TURNTABLE_DRAW_UPDATEDATA);
}

void TurntableComponent::UpdateLogs(int type, const Repeated<turntable_log>& lines, int sequence) {
    Winners& log = logs[type];
    log.sequence = sequence;
    std::vector<const turntable_log*> sorted;
    for (const turntable_log& line : lines) sorted.push_back(&line);
    // Entries with equal times keep the order in which they were sent.
    std::ranges::stable_sort(sorted, {}, &turntable_log::get_time);
    for (const turntable_log* line : sorted) {
        log.lines.push_back(LanguageHelper::Get(LanguageKey::TURNTABLE_LOG_MSG,
                                                TextHelper::AsTyped(line->player_name()),
                                                ItemHelper::GetItemName(line->item_tid())));
    }
    // Drops the oldest lines first: with a log_max of 50, 48 old and 5 new lines lose the first 3.
    // The lower bound of 0 matters, as a negative limit would keep the loop popping from an empty
    // deque.
    const int most = std::max(0, TurntableHelper::GetTurntableProto(type).log_max);
    while (std::ssize(log.lines) > most) log.lines.pop_front();
}

Engine::Task<> TurntableComponent::SendGetTurntableDataRequest() {
    if (loading.IsLocked()) co_return;
    // Held across the wait for the reply, so calls made meanwhile return without sending a second
    // request.
    const AsyncMutex::Guard guard(loading);
    const get_turntable_info_c2s request;
    const auto reply = co_await Ask<get_turntable_info_s2c>(request);
    if (reply) UIEventComponent::Instance().Invoke(EventIdType::TURNTABLE_DRAW_UPDATEDATA);
}

Engine::Task<> TurntableComponent::SendDrawTurntableRequest(int type, int drawType) {
    draw_turntable_c2s request;
    request.set_type_id(type);
    request.set_draw_type(drawType);
    const auto reply = co_await Ask<draw_turntable_s2c>(request);
    if (!reply) co_return;
    google::protobuf::RepeatedPtrField<reward_info> won;
    // Looked up after the wait, since a push may have brought the wheel in the meantime.
    const TurntableData* const wheel = GetTurntableData(type);
    for (const int id : reply->group_ids()) {
        const auto* const slot = wheel ? wheel->Find(id) : nullptr;
        const auto* const prize = slot ? ConfigComponent::Get<turntable_drop_list>(slot->lootId) : nullptr;
        if (!prize) {
            Log::Error(
                Engine::Format("wheel {0} has no prize at slot {1}, which the player has won", type, id));
            continue;
        }
        reward_info& reward = *won.Add();
        reward.set_type(prize->type);
        reward.set_tid(prize->item_id);
        reward.set_count(prize->num);
    }
    // With no known prize there is no result event, and so the wheel doesn't turn.
    if (won.empty()) co_return;
    UIEventComponent::Instance().Invoke(
        EventIdType::TURNTABLE_DRAW_RESULT, drawType, reply->group_ids_size() == 1 ? reply->group_ids(0) : 0,
        GameResHelper::FilterNullRewardList(won, GameResHelper::Order::Sorted));
}

Engine::Task<> TurntableComponent::SendTurntableRefreshRequest(int type) {
    refresh_turntable_c2s request;
    request.set_type_id(type);
    const auto reply = co_await Ask<refresh_turntable_s2c>(request);
    if (reply) UIEventComponent::Instance().Invoke(EventIdType::TURNTABLE_DRAW_REFRESH);
}

Engine::Task<> TurntableComponent::SendGetLogsRequest(int type) {
    get_turntable_logs_c2s request;
    request.set_type_id(type);
    request.set_sequence(logs[type].sequence);
    const auto reply = co_await Ask<get_turntable_logs_s2c>(request);
    if (!reply) co_return;
    UpdateLogs(type, reply->logs(), reply->max_sequence());
    UIEventComponent::Instance().Invoke(EventIdType::TURNTABLE_DRAW_UPDATELOG);
}

const turntable_proto& TurntableHelper::GetTurntableProto(int type) {
    return ConfigComponent::GetOrEmpty<turntable_proto>(type);
}

std::vector<int> TurntableHelper::CostOf(int type, int drawType) {
    const turntable_proto& wheel = GetTurntableProto(type);
    const RowList& costs =
        drawType == TurntableDefine::DRAW_TYPE_ONE ? wheel.one_turntable : wheel.ten_turntable;
    return costs.empty() ? std::vector<int>() : costs.front();
}

bool TurntableHelper::IsCanDraw(int type, int drawType) {
    return GameResHelper::CheckItemCost(CostOf(type, drawType));
}

bool TurntableHelper::IsCanDrawOne() {
    return IsCanDraw(TurntableDefine::TURNTABLE_TYPE_NORMAL, TurntableDefine::DRAW_TYPE_ONE) ||
           IsCanDraw(TurntableDefine::TURNTABLE_TYPE_HIGH, TurntableDefine::DRAW_TYPE_ONE);
}

void Turntable_MsgHandler::Run(std::shared_ptr<const update_turntable_info_s2c> message) {
    TurntableComponent::Instance().UpdateTurntableDatas(message->turntable_infos());
}

void Turntable_TicketEvent::Run(int tid) {
    if (tid != CurrencyDefine::TURNTABLEDRAW_NORMAL_TICKET &&
        tid != CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET)
        return;
    RedDotDataManager::Instance().SetRedDotActive(RedDotDefine::TYPE_TURNTABLE_ENTRANCE, true);
}

}  // namespace Hotfix
