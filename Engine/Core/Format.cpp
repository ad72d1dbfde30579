/*
 * Turns numbers, times and texts into strings and fills them into patterns. FormatList copies the
 * plain stretches and asks FormatArgument::Text for each valid placeholder; Text hands times to
 * FormatDate and floating-point numbers to Printed, directly or through General. Patterns are
 * consumed from the front while inserted text goes straight to the result, so it is never scanned
 * again.
 */
#include "Engine/Core/Format.h"

#include <charconv>
#include <chrono>

namespace Engine {
namespace {

constexpr bool IsDigit(char c) { return c >= '0' && c <= '9'; }

template <class T, class... Style>
std::string Printed(T value, Style... style) {
    // Large enough for the longest case here: the largest double has 309 digits before the point,
    // and Text asks for at most 9 after it.
    std::array<char, 512> text;
    const auto [end, error] = std::to_chars(text.data(), text.data() + text.size(), value, style...);
    return error == std::errc{} ? std::string(text.data(), end) : std::string();
}

// Formats with at most that many significant digits; large and tiny values get an exponent: "1.234568E+07".
template <class T>
std::string General(T value, int digits) {
    std::string text = Printed(value, std::chars_format::general, digits);
    if (text.find('n') == text.npos) std::ranges::replace(text, 'e', 'E');
    return text;
}

void Pad(std::string& text, std::int64_t value, std::size_t digits) {
    const std::string printed = std::to_string(value);
    // The minimum keeps the unsigned subtraction from wrapping when the number is longer than
    // `digits`: with two digits, 7 becomes "07" and 123 stays "123".
    text.append(digits - std::min(digits, printed.size()), '0').append(printed);
}

// Removes the number at the start of the text. Returns std::nullopt if there is none or it is too large.
std::optional<std::size_t> TakeNumber(std::string_view& text) {
    std::size_t number = 0;
    // For an unsigned type from_chars accepts neither blanks nor a sign, so "{ 0}" and "{-1}"
    // aren't placeholders.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc{}) return std::nullopt;
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return number;
}

}  // namespace

std::string FormatArgument::Text(std::string_view style) const {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* time = std::get_if<LocalTime>(&value)) {
        return FormatDate(*time, style.empty() ? "yyyy/MM/dd HH:mm:ss" : style);
    }
    // This applies to integers too: 5 with "F2" gives "5.00". Any other style is ignored for
    // numbers.
    if (style.size() == 2 && style[0] == 'F' && IsDigit(style[1])) {
        const double number = std::holds_alternative<std::int64_t>(value)
                                  ? static_cast<double>(std::get<std::int64_t>(value))
                              : std::holds_alternative<float>(value) ? std::get<float>(value)
                                                                     : std::get<double>(value);
        return Printed(number, std::chars_format::fixed, style[1] - '0');
    }
    // Only as many digits as the type holds reliably, so that 0.1f gives "0.1" and not
    // "0.100000001".
    if (const auto* number = std::get_if<float>(&value)) return General(*number, 7);
    if (const auto* number = std::get_if<double>(&value)) return General(*number, 15);
    return std::to_string(std::get<std::int64_t>(value));
}

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string text;
    while (!pattern.empty()) {
        const std::size_t plain = std::min(pattern.find_first_of("{}"), pattern.size());
        text += pattern.substr(0, plain);
        pattern.remove_prefix(plain);
        if (pattern.empty()) break;

        const char brace = pattern[0];
        std::string_view rest = pattern.substr(1);
        // Both braces are consumed together, so the second one can't start a placeholder: "{{0}}"
        // becomes "{0}".
        if (rest.starts_with(brace)) {
            text += brace;
            pattern = rest.substr(1);
            continue;
        }
        if (const std::size_t end = rest.find('}'); brace == '{' && end != rest.npos) {
            std::string_view place = rest.substr(0, end);
            const auto index = TakeNumber(place);
            // With 3.14159 as the only argument, "{0:F2}" leaves ":F2" in `place` and gives
            // "3.14". "{1}" fails the check of the index, and "{0x}" the check of what follows the
            // number.
            if (index && *index < arguments.size() && (place.empty() || place[0] == ':')) {
                text += arguments[*index].Text(place.empty() ? place : place.substr(1));
                pattern = rest.substr(end + 1);
                continue;
            }
        }
        text += brace;  // not a placeholder: stays as typed
        pattern = rest;
    }
    return text;
}

std::string FormatDate(LocalTime time, std::string_view pattern) {
    using namespace std::chrono;
    const sys_seconds moment{seconds(time.seconds)};
    // A cast would round toward zero. With floor, -1 s is 23:59:59 on 1969-12-31 instead of a
    // negative time of day.
    const auto day = floor<days>(moment);
    const year_month_day date(day);
    const hh_mm_ss clock(moment - day);
    const std::pair<std::string_view, std::int64_t> parts[] = {
        {"yyyy", static_cast<int>(date.year())},   {"MM", static_cast<unsigned>(date.month())},
        {"dd", static_cast<unsigned>(date.day())}, {"HH", clock.hours().count()},
        {"mm", clock.minutes().count()},           {"ss", clock.seconds().count()},
    };

    std::string text;
    while (!pattern.empty()) {
        // At five past nine "HH:mm" gives "09:05": the colon matches no part and is copied, and so
        // is a single "M" or "d".
        const auto* part =
            std::ranges::find_if(parts, [&](const auto& p) { return pattern.starts_with(p.first); });
        if (part == std::end(parts)) {
            text += pattern[0];
            pattern.remove_prefix(1);
        } else {
            Pad(text, part->second, part->first.size());
            pattern.remove_prefix(part->first.size());
        }
    }
    return text;
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) {
        // The bytes of multi-byte UTF-8 characters are outside this range and stay as they are.
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + ('a' - 'A'));
    }
    return lower;
}

}  // namespace Engine
