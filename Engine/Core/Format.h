#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

// Formats texts with numbered placeholders, as tables and translations contain them: "{0} of {1}"; "{{" and
// "}}" are literal braces. Patterns may be untrusted: invalid placeholders stay as typed, and those within
// arguments aren't replaced. Independent of the device's locale.
namespace Engine {

// Local time: seconds since 1970 with the time zone offset already added.
struct LocalTime {
    std::int64_t seconds = 0;
};

class FormatArgument {
public:
    template <std::integral T>
    requires(!std::same_as<T, bool>) FormatArgument(T value) : value(static_cast<std::int64_t>(value)) {}
    FormatArgument(float value) : value(value) {}
    FormatArgument(double value) : value(value) {}
    FormatArgument(LocalTime value) : value(value) {}
    FormatArgument(std::string_view value) : value(std::string(value)) {}
    FormatArgument(const std::string& value) : value(value) {}
    FormatArgument(const char* value) : value(std::string(value)) {}

    // `style` is the part after the colon in "{0:F2}" (number of decimals) or "{0:yyyy/MM/dd HH:mm:ss}".
    std::string Text(std::string_view style = {}) const;

private:
    std::variant<std::int64_t, float, double, LocalTime, std::string> value;
};

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    const std::array<FormatArgument, sizeof...(Arguments)> list{FormatArgument(arguments)...};
    return FormatList(pattern, list);
}

// Replaces yyyy, MM, dd, HH, mm and ss. All other characters are copied.
std::string FormatDate(LocalTime time, std::string_view pattern);

// Converts ASCII letters only.
std::string ToLower(std::string_view text);

}  // namespace Engine
