/*
 * Pins down the exact text that Format and FormatDate produce, including for patterns that are
 * malformed or name arguments that don't exist, which stay as they are.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Format.h"

using namespace Engine;

TEST(Format, PlaceholdersAreReplaced) {
    const struct {
        std::string_view pattern, text;
    } cases[] = {
        {"{1} of {0}", "two of 7"},
        {"{{{0}}}", "{7}"},
        {"{0}{0}", "77"},
        {"{2}, {x}, {0, {", "{2}, {x}, {0, {"},  // there are no such arguments
        {"100% %s %n {0}", "100% %s %n 7"},
        {"{99999999999999999999999}", "{99999999999999999999999}"},
        {"}{", "}{"},
        {"", ""},
    };
    for (const auto& [pattern, text] : cases) EXPECT_EQ(Format(pattern, 7, "two"), text) << pattern;
    EXPECT_EQ(Format("{0}", "{0}{1}"), "{0}{1}") << "placeholders in arguments aren't replaced";
}

TEST(Format, NumbersHaveAFixedFormat) {
    EXPECT_EQ(Format("{0} {1}", std::int64_t{-9'000'000'000}, 0.1f), "-9000000000 0.1");
    // Seven significant digits are kept. 12345678 has eight and switches to an exponent, while
    // 9999999 just fits.
    EXPECT_EQ(Format("{0} {1}", 12345678.0f, 9999999.0f), "1.234568E+07 9999999");
    EXPECT_EQ(Format("{0:F2} {1:F0} {2:F1}", 1.005f, 2.75, 3), "1.00 3 3.0");
}

TEST(Format, DatesFollowTheirPattern) {
    const LocalTime leapDay{1'709'210'096};  // 2024-02-29 12:34:56
    EXPECT_EQ(Format("{0:yyyy/MM/dd HH:mm:ss}", leapDay), "2024/02/29 12:34:56");
    EXPECT_EQ(Format("on {0:MM/dd HH:mm}!", leapDay), "on 02/29 12:34!");
    // One second before the epoch falls on the previous day, so negative times must round down. A
    // single M is no placeholder and stays.
    EXPECT_EQ(FormatDate({-1}, "yyyy-MM-dd HH:mm:ss M"), "1969-12-31 23:59:59 M");
}
