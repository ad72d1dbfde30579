#pragma once

#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class player_info;
class ttc_props;

// What the client knows of the signed-in player. Windows hear of changes on the window bus: each number that
// changes raises "PLAYER_ATTR_CHANGE" with its key and value; name, head and the end of a later update have
// keys of their own.
class PlayerInfoData : public BaseData {
public:
    // A counter and when it last changed.
    struct TimedCounter {
        int time = 0;
        int count = 0;
    };

    void Awake();
    // The first data is the login's: nobody is congratulated on a level that the player had before.
    void UpdateData(const player_info& attrs);
    // When the server opened and when the player was created.
    void UpdateTime(int serverTime, int playerTime);
    void UpdatePlayerName(const std::string& name);
    void UpdatePlayerHeadIconName(const std::string& name);

    int Level() const { return static_cast<int>(level); }
    std::int64_t Exp() const { return exp; }
    int VIPLevel() const { return static_cast<int>(vipLevel); }
    std::int64_t VIPExp() const { return vipExp; }
    std::string PlayerName() const { return playerName.value_or(""); }
    std::string HeadImgName() const { return headImgName.value_or(""); }
    // Whole days since then.
    int ServerOpenDays() const;
    int PlayerCreateDays() const;

    // By the timed counters of AttrKeyDefine; none before the server has sent it.
    const TimedCounter* GetTtcData(int type) const;
    int GetTtcDataCountByType(int type) const;

private:
    std::int64_t* Number(int key);

    std::map<int, TimedCounter> ttcDic;
    std::int64_t level = 0, exp = 0, vipLevel = 0, vipExp = 0;
    std::optional<std::string> playerName, headImgName;  // none at first, so that an empty name is a change
    int serverOpenTime = 0, playerCreateTime = 0;
    bool dataReady = false;
};

}  // namespace Hotfix
