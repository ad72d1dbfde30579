/*
 * Turns attribute ids and values into display text, with names and the rate flag taken from the
 * attr_proto row.
 */
#include "Hotfix/Units/AttrHelper.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

const attr_proto& AttrHelper::GetAttrProto(int attrId) {
    return ConfigComponent::GetOrEmpty<attr_proto>(attrId);
}

std::string AttrHelper::GetAttrName(int attrId) { return LanguageHelper::Get(GetAttrProto(attrId).c_name); }

std::string AttrHelper::GetStringValue(int attrId, std::int64_t value) {
    if (GetAttrProto(attrId).c_is_rate != 1) return std::to_string(value);
    // Rates are in tenths of a percent: 125 gives "12.5%" and 120 gives "12%".
    std::string text = std::to_string(value / 10);
    // Division drops the sign between -9 and -1, so it is put back: -5 gives "-0.5%".
    if (value < 0 && value > -10) text = "-0";
    const std::int64_t tenths = std::abs(value % 10);
    if (tenths != 0) text += "." + std::to_string(tenths);
    return text + "%";
}

std::string AttrHelper::GetAttrText(int attrId, std::int64_t value, std::string_view format) {
    return Engine::Format(format, GetAttrName(attrId), GetStringValue(attrId, value));
}

}  // namespace Hotfix
