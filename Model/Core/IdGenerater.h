#pragma once

#include <cstdint>

namespace Model {

// Ids from application, second and counter. They repeat after 65,536 in the same second.
class IdGenerater {
public:
    static std::int64_t GenerateId();
    static int GetAppIdFromId(std::int64_t id) { return static_cast<int>(id >> 48); }
    inline static std::int64_t AppId = 0;

private:
    inline static std::uint16_t value = 0;  // never reset
};

}  // namespace Model
