#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// Reads a setting that names an asset.
template <std::derived_from<Asset> T>
bool ReadField(Handle<T>& value, std::string_view text, FieldReader& reader) {
    value = dynamic_cast<T*>(reader.FindAsset(text, IsA<T>));
    return value.Get() != nullptr;
}

}  // namespace Engine
