#pragma once

#include <deque>

#include "Engine/Async/Task.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class turntable_info;
class turntable_log;
class update_turntable_info_s2c;

struct TurntableDefine {
    static constexpr int TURNTABLE_TYPE_NORMAL = 1;
    static constexpr int TURNTABLE_TYPE_HIGH = 2;
    static constexpr int DRAW_TYPE_ONE = 0;
    static constexpr int DRAW_TYPE_TEN = 1;
};

// A wheel as received from the server. The slots are in the order of the sectors.
struct TurntableData {
    struct Slot {
        int id = 0, lootId = 0;
        int drawNum = 0;  // how often the player has won this prize
        bool CanDraw() const;
    };
    std::vector<Slot> slots;
    std::int64_t RefreshEndTime = 0;  // refreshing is free from then on

    const Slot* Find(int slotId) const;
};

// The wheels of fortune and their winners. The server selects the prizes. It sends the wheels only in pushes,
// never in replies.
class TurntableComponent : public Component, public SceneSingleton<TurntableComponent> {
public:
    // Returns null before the wheel has been received.
    const TurntableData* GetTurntableData(int type) const;
    // The winners, oldest first.
    const std::deque<std::string>& LogLines(int type) { return logs[type].lines; }

    void UpdateTurntableDatas(const Repeated<turntable_info>& infos);
    void UpdateLogs(int type, const Repeated<turntable_log>& lines, int sequence);

    Engine::Task<> SendGetTurntableDataRequest();
    Engine::Task<> SendDrawTurntableRequest(int type, int drawType);
    Engine::Task<> SendTurntableRefreshRequest(int type);
    Engine::Task<> SendGetLogsRequest(int type);

private:
    struct Winners {
        std::deque<std::string> lines;
        int sequence = 0;  // of the latest known entry
    };
    std::map<int, TurntableData> wheels;
    std::map<int, Winners> logs;
    AsyncMutex loading;
};

class TurntableHelper {
public:
    static const turntable_proto& GetTurntableProto(int type);
    // Returns [ticket, count] for one spin or ten.
    static std::vector<int> CostOf(int type, int drawType);
    static bool IsCanDraw(int type, int drawType);
    static bool IsCanDrawOne();  // of any wheel
};

class Turntable_MsgHandler : public AMHandler<update_turntable_info_s2c> {
    void Run(std::shared_ptr<const update_turntable_info_s2c> message) override;
};

// Turns on the red dot of the wheels when the player gets a ticket.
class Turntable_TicketEvent : public AEvent<int> {
    void Run(int tid) override;
};

}  // namespace Hotfix
