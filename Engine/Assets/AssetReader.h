/*
 * Fills C++ values from XML attributes for the code that builds assets, looking up named assets
 * through the bundle being read.
 */
#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Assets/BundleContent.h"
#include "Engine/Core/Log.h"

namespace Engine {

// Reads the attributes of assets that are written in XML.
class AssetReader final : public FieldReader {
public:
    explicit AssetReader(BundleContent& bundle) : bundle(bundle) {}
    // The callback is dropped and never called.
    void AddReference(std::string_view, std::function<bool(SceneObject&)>) override {}
    Object* FindAsset(std::string_view name, Fits fits) override { return bundle.Find(name, fits); }

    // An absent attribute leaves the value alone, so callers set their default first. An invalid
    // one is only logged and reading goes on.
    template <class T>
    void Read(const pugi::xml_node& node, const char* name, T& value) {
        const auto attribute = node.attribute(name);
        if (attribute && !ReadField(value, attribute.value(), *this)) {
            WriteLog(LogLevel::Error,
                     Where(node) + ": '" + attribute.value() + "' isn't a valid value for '" + name + "'");
        }
    }

private:
    // Not owned: the bundle must outlive the reader.
    BundleContent& bundle;
};

}  // namespace Engine
