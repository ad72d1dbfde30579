#pragma once

#include <cstdint>

namespace Model {

// Ids that are unique in the process: application, second, counter. More than 65,535 in one second repeat.
class IdGenerater {
public:
    static std::int64_t GenerateId();
    static int GetAppIdFromId(std::int64_t id) { return static_cast<int>(id >> 48); }
    inline static std::int64_t AppId = 0;

private:
    inline static std::uint16_t value = 0;  // runs on across seconds and restarts
};

}  // namespace Model
