#pragma once

namespace Hotfix {

struct ActivityDefine {
    // activity_proto.activity_type
    static constexpr int SEVEN_DAY_SIGN_IN = 1, FIVE_DAY_TARGET = 2;
    // Rows of activity_resident_data: the permanent activities
    static constexpr int SignInType = 1, LevelFundType = 2, SaleWeekType = 3, SaleMonthType = 4;
    // Which rewards of a level of the level fund have been claimed
    static constexpr int LevelFundDataNotReceived = 0, LevelFundDataReceivedBase = 2,
                         LevelFundDataHadReceived = 3;
};

}  // namespace Hotfix
