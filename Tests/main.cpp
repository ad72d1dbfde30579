/*
 * Runs the linked tests, with WatchLog called before the first.
 */
#include <gtest/gtest.h>

#include "Tests/Support/ExpectedLog.h"

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    WatchLog();
    return RUN_ALL_TESTS();
}
