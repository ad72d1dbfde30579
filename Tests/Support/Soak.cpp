/*
 * Compares memory in use and live coroutines after a warm-up with their values while the client
 * runs on in ten equal parts.
 */
#include "Tests/Support/Soak.h"

#include <gtest/gtest.h>
#include <malloc.h>

#include <iostream>

#include "Engine/Async/Task.h"
#include "Tests/Support/Client.h"

void Soak(Client& client, int warmUpMinutes) {
    const char* const given = std::getenv("SOAK_HOURS");
    const double hours = given ? std::stod(given) : 0.1;
    const auto wait = [&](double time) {
        client.Step(static_cast<int>(time * 3600 * Engine::Clock::FramesPerSecond));
    };
    const auto memory = [] { return static_cast<std::int64_t>(mallinfo2().uordblks); };

    wait(warmUpMinutes / 60.0);
    const int coroutines = Engine::LiveCoroutines();
    const std::int64_t before = memory();
    // Memory of temporary objects, such as a figure that walks by, isn't in use all the time; leaked memory
    // is.
    std::int64_t growth = std::numeric_limits<std::int64_t>::max();
    for (int part = 1; part <= 10; ++part) {
        // Without SOAK_HOURS, a part is 0.1 / 10 hours, which is 36 seconds of the client's time.
        wait(hours / 10);
        const std::int64_t now = memory() - before;
        // The smallest of the last five samples counts, so a peak in one of them doesn't fail the
        // test, while a leak raises them all.
        if (part > 5) growth = std::min(growth, now);
        if (given) std::cout << hours * part / 10 << " h: " << now << " bytes more" << std::endl;
    }
    EXPECT_LT(growth, 100'000);
    EXPECT_NEAR(Engine::LiveCoroutines(), coroutines, 3);
}
