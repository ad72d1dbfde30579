/*
 * Captures stderr to check that control characters become one question mark per byte, newline and
 * tab excepted.
 */
#include "Engine/Core/Log.h"

#include <gtest/gtest.h>

TEST(Log, ControlCharactersAreReplaced) {
    testing::internal::CaptureStderr();
    Engine::WriteLog(Engine::LogLevel::Information, "\"\x1b[2J1.0\a\" is\n\tno version: é\u009b2J");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "\"?[2J1.0?\" is\n\tno version: é??2J\n");
}
