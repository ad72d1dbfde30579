/*
 * Checks the texts, time formats, constants and start-up settings that a client gets from its
 * configuration. The Texts tests share a fixture that starts a client and selects English, while
 * the StartConfiguration tests work without it, because they set values before the start or need
 * no client.
 */
#include <gtest/gtest.h>

#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/Game.h"
#include "Model/Res/VersionConfig.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Hotfix;

namespace {

class Texts : public testing::Test {
protected:
    Client client;
    void SetUp() override {
        // The client starts first, because the language components exist only after that. English
        // is then set explicitly, so that the results don't depend on the device's language.
        client.Start();
        LanguageHelper::SetAppLanguage(Model::LanguageDefine::English);
    }
};

TEST_F(Texts, AreFoundByNumberAndByKeyInBothLanguages) {
    EXPECT_EQ(LanguageHelper::Get(LanguageKey::CONFIRM), "OK");
    EXPECT_EQ(LanguageHelper::Get("item_gold"), "Gold");
    EXPECT_EQ(LanguageHelper::Get(LanguageKey::TIME_HOUR_AGO, 3), "3 h ago");
    LanguageHelper::SetAppLanguage(22);  // there are no Italian texts
    EXPECT_EQ(LanguageHelper::AppLanguage(), Model::LanguageDefine::English);
    LanguageHelper::SetAppLanguage(Model::LanguageDefine::Chinese);
    EXPECT_EQ(LanguageHelper::Get(LanguageKey::CONFIRM), "确定");
    EXPECT_EQ(LanguageHelper::Get("item_gold"), "金币");
    EXPECT_EQ(Model::LanguageConfigComponent::Instance().Get("reconnect"), "重新连接");
    EXPECT_EQ(client.app.settings.GetInt("choose_language"), Model::LanguageDefine::Chinese);

    // A missing text comes back as its own key. The string "96" is looked up among the script
    // texts although it looks like a number, which is why its message names another table than
    // that of 99999.
    const ExpectedLog number("c_language_proto key:{99999}"), key("c_language_script_proto key:{96}"),
        startUp("{nothing} is not exist");
    EXPECT_EQ(LanguageHelper::Get(99999), "99999");
    EXPECT_EQ(LanguageHelper::Get("96"), "96");
    EXPECT_EQ(Model::LanguageConfigComponent::Instance().Get("nothing"), "nothing");
}

TEST_F(Texts, TimesAreFormatted) {
    EXPECT_EQ(TimeHelper::FormatSeconds(59), "00:00:59");
    EXPECT_EQ(TimeHelper::FormatSeconds(5, "in ", "!"), "in 00:00:05!");
    EXPECT_EQ(TimeHelper::FormatSeconds(86400), "24:00:00");
    // Above one day, the format changes to days and hours, and the prefix, suffix and minutes
    // disappear: 90061 is 86400 + 3600 + 61. Exactly 86400 still counts as 24 hours.
    EXPECT_EQ(TimeHelper::FormatSeconds(90061, "in ", "!"), "1 d 1 h");
    EXPECT_EQ(TimeHelper::FormatSeconds(90061, "in ", "!", TimeHelper::DayText::Short), "1d 1h");
    // The pairs lie on both sides of each change of unit. Units are rounded down, so 3599 seconds
    // are 59 minutes, and long times stop at 15 days.
    const std::pair<int, const char*> past[] = {
        {59, "Just now"},    {60, "1 min ago"},  {3599, "59 min ago"},     {3600, "1 h ago"},
        {86399, "23 h ago"}, {86400, "1 d ago"}, {14 * 86400, "14 d ago"}, {200 * 86400, "15 d ago"}};
    for (const auto& [seconds, text] : past) EXPECT_EQ(TimeHelper::GetPastTimeText(seconds), text);

    // This takes milliseconds, whereas the timestamps below are in seconds. At midnight itself,
    // the next midnight is a whole day away, not 0 seconds.
    TimeHelper::UpdateServerTime(1'700'006'400'000);  // midnight
    EXPECT_EQ(TimeHelper::GetNextDayZeroIntervalSeconds(), 86400);
    EXPECT_EQ(TimeHelper::FormatTimestamp(1'700'006'400 + 61), "00:01:01");
    // A moment that has passed gives zero instead of a negative time.
    EXPECT_EQ(TimeHelper::FormatTimestamp(5), "00:00:00");
    client.app.clock.SetLocalOffset(7200);
    EXPECT_EQ(TimeHelper::FormatDate(1'700'006'400, "{0:yyyy/MM/dd HH:mm}"), "2023/11/15 02:00");
}

TEST_F(Texts, ConstantsAreReadByIndex) {
    EXPECT_EQ(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION), 1010002);
    // The index defaults to 0. This constant has two values, so index 2 throws, just as an unknown
    // constant does.
    EXPECT_EQ(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION, 1), 10);
    EXPECT_THROW(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION, 2), std::out_of_range);
    EXPECT_THROW(ConstHelper::GetConst(424242), std::out_of_range);
}

TEST(StartConfiguration, SystemLanguageIsUsedUntilThePlayerChoosesOne) {
    const struct {
        // With 42 stored, the device's language decides: 40 leads to 6, but 41 and 14 lead to 10.
        // With 6 or 10 stored, that choice wins over the device's language.
        int system, chosen, expected;
    } cases[] = {{6, 42, 6}, {40, 42, 6}, {41, 42, 10}, {14, 42, 10}, {6, 10, 10}, {10, 6, 6}};
    for (const auto& [system, chosen, expected] : cases) {
        Client client;
        client.app.device.language = system;
        client.app.settings.SetInt("choose_language", chosen);
        ASSERT_TRUE(client.Until([] { return Model::LanguageConfigComponent::InstanceOrNone() != nullptr; }));
        EXPECT_EQ(Model::LanguageConfigComponent::Instance().AppLanguage(), expected);
    }
}

TEST(StartConfiguration, AddressesDependOnBuildAndVersion) {
    const Model::GlobalProto record{"Release", "http://cdn", "", "http://account"};
    // The version is global state, and only the second address contains it.
    Model::VersionHelper::Version = "1.2.3";
    EXPECT_EQ(record.GetVersionCodeUrl(), "http://cdn/Release/Android/VersionCode.txt");
    EXPECT_EQ(record.GetResUrl(), "http://cdn/Release/Android/1.2.3/");
}

}  // namespace
