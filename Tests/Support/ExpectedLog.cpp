/*
 * Compares each log line above Information with a shared list of announced texts and fails the
 * running test for a line that none of them matches. An ExpectedLog owns one entry, found again by
 * the object's address.
 */
#include "Tests/Support/ExpectedLog.h"

#include <gtest/gtest.h>

#include <mutex>

#include "Engine/Core/Log.h"

namespace {

struct Announcement {
    const ExpectedLog* owner;
    std::string text;
    int count = 0;
};
std::mutex lock;
std::vector<Announcement> announcements;

void Check(Engine::LogLevel level, std::string_view line) {
    if (level <= Engine::LogLevel::Information) return;
    std::lock_guard guard(lock);
    for (Announcement& announcement : announcements) {
        // Only the first match counts: of two texts that fit the same line, the later one stays at
        // 0.
        if (line.find(announcement.text) == line.npos) continue;
        ++announcement.count;
        return;
    }
    ADD_FAILURE() << "Unexpected line in the log: " << line;
}

}  // namespace

ExpectedLog::ExpectedLog(std::string text) : text(std::move(text)) {
    std::lock_guard guard(lock);
    announcements.push_back({this, this->text});
}

int ExpectedLog::Count() const {
    std::lock_guard guard(lock);
    return std::ranges::find(announcements, this, &Announcement::owner)->count;
}

ExpectedLog::~ExpectedLog() {
    // Must come before the guard: Count takes the same lock, which isn't recursive.
    if (Count() == 0) ADD_FAILURE() << "Missing line in the log: " << text;
    std::lock_guard guard(lock);
    std::erase_if(announcements, [&](const Announcement& a) { return a.owner == this; });
}

void WatchLog() {
    // Static, so a second call installs nothing, and not deleted, so the check lasts until the
    // program ends.
    static auto* reader = new Engine::LogReader(Check);
    (void)reader;
}
