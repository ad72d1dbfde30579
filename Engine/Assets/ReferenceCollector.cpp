/*
 * Copies the entries of named references, passing the Cloning on to the copy of each handle, and
 * finds an entry by a linear search.
 */
#include "Engine/Assets/ReferenceCollector.h"

namespace Engine {

void CopyField(ReferenceCollectorData& to, const ReferenceCollectorData& from, const Cloning& cloning) {
    to.key = from.key;
    CopyField(to.gameObject, from.gameObject, cloning);
}

Object* ReferenceCollector::Get(std::string_view key) const {
    const auto found = std::ranges::find(data, key, &ReferenceCollectorData::key);
    return found == data.end() ? nullptr : found->gameObject.Get();
}

}  // namespace Engine
