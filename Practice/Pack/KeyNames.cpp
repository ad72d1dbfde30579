/*
 * Maps the names of enum constants to their numbers for the tables that have such an enum. NamesOf
 * asks for the name of each number below the limit and keeps those that belong to a constant;
 * Names stores the result, so the work is done once, on first use.
 */
#include "Practice/Pack/KeyNames.h"

#include <utility>

#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Model/Core/MemberName.h"

namespace Practice {
namespace {

// The highest value of a constant, plus 1.
constexpr int limit = 2000;

template <class Enum, int... Numbers>
std::map<std::string_view, int> NamesOf(std::integer_sequence<int, Numbers...>) {
    const std::string_view all[] = {Model::MemberName<static_cast<Enum>(Numbers)>()...};
    std::map<std::string_view, int> names;
    for (int number = 0; number < limit; ++number) {
        // A value without a constant has the name "(Enum)5".
        if (all[number].find_first_of("()") == std::string_view::npos) names.emplace(all[number], number);
    }
    return names;
}

template <auto AnyConstant>
const std::map<std::string_view, int>& Names() {
    // The constant only serves to name its enum: any other of the same enum gives equal contents.
    static const auto names = NamesOf<decltype(AnyConstant)>(std::make_integer_sequence<int, limit>());
    return names;
}

}  // namespace

const std::map<std::string_view, int>& KeyNames(std::string_view table) {
    // Static, because a reference to it is returned.
    static const std::map<std::string_view, int> none;
    if (table == "language_proto") return Names<Hotfix::LanguageKey::CONFIRM>();
    if (table == "const_params") return Names<Hotfix::ConstProtoDefine::VIP_MAX_LEVEL>();
    return none;
}

}  // namespace Practice
