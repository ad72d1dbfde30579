#pragma once

#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class player_info;
class ttc_props;

// The record of the signed-in player. Its events are on the window bus: "PLAYER_ATTR_CHANGE" with key and
// value for each number that changes, and others for the name, the portrait, and the end of each update
// except the first.
class PlayerInfoData : public BaseData {
public:
    // A counter, and the time of its last change.
    struct TimedCounter {
        int time = 0;
        int count = 0;
    };

    void Awake();
    // The first call contains the data of the login, so it doesn't count as a level-up.
    void UpdateData(const player_info& attrs);
    // The times when the server was opened and the player created.
    void UpdateTime(int serverTime, int playerTime);
    void UpdatePlayerName(const std::string& name);
    void UpdatePlayerHeadIconName(const std::string& name);

    int Level() const { return static_cast<int>(level); }
    std::int64_t Exp() const { return exp; }
    int VIPLevel() const { return static_cast<int>(vipLevel); }
    std::int64_t VIPExp() const { return vipExp; }
    std::string PlayerName() const { return playerName.value_or(""); }
    std::string HeadImgName() const { return headImgName.value_or(""); }
    // Whole days since these times.
    int ServerOpenDays() const;
    int PlayerCreateDays() const;

    // `type`: a timed counter of AttrKeyDefine. Returns null if the server hasn't sent it yet.
    const TimedCounter* GetTtcData(int type) const;
    int GetTtcDataCountByType(int type) const;

private:
    std::int64_t* Number(int key);

    std::map<int, TimedCounter> ttcDic;
    std::int64_t level = 0, exp = 0, vipLevel = 0, vipExp = 0;
    std::optional<std::string> playerName, headImgName;  // unset at first, so that an empty name is a change
    int serverOpenTime = 0, playerCreateTime = 0;
    bool dataReady = false;
};

}  // namespace Hotfix
