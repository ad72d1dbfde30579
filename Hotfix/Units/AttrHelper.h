#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Heroes.h"

namespace Hotfix {

// Names and formats attributes.
class AttrHelper {
public:
    static const attr_proto& GetAttrProto(int attrId);
    static std::string GetAttrName(int attrId);
    // Returns "12.5%" for rates, otherwise the number.
    static std::string GetStringValue(int attrId, std::int64_t value);
    // `format` has placeholders for the name and the value.
    static std::string GetAttrText(int attrId, std::int64_t value, std::string_view format);
    static std::int64_t ParseUIAttrValue(int /*attrId*/, std::int64_t value) { return value; }
    static std::int64_t GetAttrValue(int key, const RowList& attrs) { return SumOf(attrs, key); }
};

}  // namespace Hotfix
