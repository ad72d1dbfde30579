/*
 * Packs AppId from bit 48, seconds from bit 16 and a wrapping counter.
 */
#include "Model/Core/IdGenerater.h"

#include "Model/Core/TimeHelper.h"

namespace Model {

std::int64_t IdGenerater::GenerateId() {
    ++value;
    return AppId * (std::int64_t{1} << 48) + (TimeHelper::ClientNowSeconds() << 16 | value);
}

}  // namespace Model
