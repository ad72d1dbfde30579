/*
 * Determines at compile time how many members an aggregate has, binds references to them, and
 * reads their names from the text that the compiler puts into __PRETTY_FUNCTION__. The count
 * selects the structured binding in Tie. Name applies Tie to a static object, takes the address of
 * one member and passes it on as a template argument, because the printed form of that argument
 * contains the member's name.
 */
#pragma once

#include <algorithm>
#include <string_view>
#include <tuple>
#include <utility>

// Lists the members of a plain struct with their names, without a list that has to be maintained:
//
//     ForEachMember(levels, [](std::string_view name, auto& member) { … });
//
namespace Practice {

template <class Record>
struct Members {
    static constexpr std::size_t Count() { return CountFrom<>(); }

    // Returns references to all members.
    template <class Object>
    static constexpr auto Tie(Object& object) {
        constexpr std::size_t count = Count();
        static_assert(count <= 8, "structs with more than 8 members need another case below");
        if constexpr (count == 0) {
            return std::tuple();
        } else if constexpr (count == 1) {
            auto& [a] = object;
            return std::tie(a);
        } else if constexpr (count == 2) {
            auto& [a, b] = object;
            return std::tie(a, b);
        } else if constexpr (count == 3) {
            auto& [a, b, c] = object;
            return std::tie(a, b, c);
        } else if constexpr (count == 4) {
            auto& [a, b, c, d] = object;
            return std::tie(a, b, c, d);
        } else if constexpr (count == 5) {
            auto& [a, b, c, d, e] = object;
            return std::tie(a, b, c, d, e);
        } else if constexpr (count == 6) {
            auto& [a, b, c, d, e, f] = object;
            return std::tie(a, b, c, d, e, f);
        } else if constexpr (count == 7) {
            auto& [a, b, c, d, e, f, g] = object;
            return std::tie(a, b, c, d, e, f, g);
        } else {
            auto& [a, b, c, d, e, f, g, h] = object;
            return std::tie(a, b, c, d, e, f, g, h);
        }
    }

    template <std::size_t Index>
    static std::string_view Name() {
        return NameOf<PointerTo{&std::get<Index>(Tie(nowhere.object))}>();
    }

private:
    // Stands in for a member of whatever type. The conversion needs no body because it is used
    // only inside a requires expression, which is never evaluated.
    struct Anything {
        template <class T>
        operator T() const;
    };
    // Adds one placeholder at a time until the braces no longer accept another. With two int
    // members, one and two placeholders compile and three don't, so the result is 2.
    template <class... Filled>
    static constexpr std::size_t CountFrom() {
        if constexpr (requires { Record{Filled()..., Anything()}; }) {
            return CountFrom<Filled..., Anything>();
        } else {
            return sizeof...(Filled);
        }
    }

    // Never constructed: only the addresses of its members are used, to get their names.
    union Nowhere {
        constexpr Nowhere() : nothing() {}
        // Written out because the union's destructor would otherwise be deleted for a Record with,
        // say, a std::string member.
        ~Nowhere() {}
        char nothing;
        Record object;
    };
    inline static const Nowhere nowhere;
    template <class T>
    struct PointerTo {
        const T* member;
    };
    template <class T>
    PointerTo(const T*) -> PointerTo<T>;
    template <auto Pointer>
    static std::string_view NameOf() {
        // The name is the last identifier before the brace: "…{&nowhere.object.count}]" or "…::count)}; …"
        constexpr std::string_view letters =
            "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_";
        std::string_view name = __PRETTY_FUNCTION__;
        // Only one of the two endings has to occur: a failed find returns npos, which min
        // discards. "…{&nowhere.object.count}]" becomes "…{&nowhere.object.count", and the text
        // after the last dot is "count".
        name = name.substr(0, std::min(name.find(")}"), name.find("}]")));
        name = name.substr(0, name.find_last_of(letters) + 1);
        return name.substr(name.find_last_not_of(letters) + 1);
    }
};

}  // namespace Practice
