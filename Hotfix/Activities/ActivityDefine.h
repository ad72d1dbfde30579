#pragma once

namespace Hotfix {

struct ActivityDefine {
    // activity_proto.activity_type
    static constexpr int SEVEN_DAY_SIGN_IN = 1, FIVE_DAY_TARGET = 2;
    // Rows of activity_resident_data, the activities that are always there.
    static constexpr int SignInType = 1, LevelFundType = 2, SaleWeekType = 3, SaleMonthType = 4;
    // How much of a level of the fund has been taken.
    static constexpr int LevelFundDataNotReceived = 0, LevelFundDataReceivedBase = 2,
                         LevelFundDataHadReceived = 3;
};

}  // namespace Hotfix
