/*
 * Measures and shortens label texts, and checks what players type. Texts arrive as UTF-8 and are
 * mostly examined as UTF-16 units, because the font's advances and the character tables work on
 * these. The name check combines the single tests and shows the first problem as a toast.
 */
#include "Hotfix/UI/TextHelper.h"

#include "Engine/Core/Format.h"
#include "Engine/Core/Utf16.h"
#include "Engine/Ui/Text.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/Units/AttrHelper.h"

namespace Hotfix {
namespace {

float Advance(const Engine::Text& text, char16_t letter) {
    const Engine::TextStyle& style = text.Style();
    const Engine::Font& font = style.font ? *style.font : Engine::Font::BuiltIn();
    return font.Advance(letter, static_cast<float>(style.size), style.style);
}

// Returns true for Unicode white space.
bool IsSpace(char16_t letter) {
    return (letter >= 0x09 && letter <= 0x0D) || letter == 0x20 || letter == 0x85 || letter == 0xA0 ||
           letter == 0x1680 || (letter >= 0x2000 && letter <= 0x200A) || letter == 0x2028 ||
           letter == 0x2029 || letter == 0x202F || letter == 0x205F || letter == 0x3000;
}

// Returns true for characters that are invisible or have no width. Names must not contain them.
bool IsInvisible(char16_t letter) {
    // The ranges are compared with single UTF-16 units. A character above U+FFFF arrives as two:
    // U+E0001 is DB40 DC01, and its first unit falls into the last range.
    constexpr std::pair<char16_t, char16_t> ranges[] = {
        {0x00, 0x1F},     {0x7F, 0x9F},     {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},
        {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x200B, 0x200F}, {0x202A, 0x202E},
        {0x2060, 0x206F}, {0x2800, 0x2800}, {0x3164, 0x3164}, {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF},
        {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}, {0xDB40, 0xDB43}};  // the last: high surrogates of tag characters
    return std::ranges::any_of(
        ranges, [letter](const auto& range) { return letter >= range.first && letter <= range.second; });
}

}  // namespace

std::string TextHelper::AsTyped(std::string_view text) {
    // Nobody types that much, and showing it would block the frame.
    std::size_t end = std::min<std::size_t>(text.size(), 10'000);
    while (end > 0 && end < text.size() && (text[end] & 0xC0) == 0x80) --end;  // not inside a character
    // If a character of three bytes starts at 9,999, the cut moves back from 10,000 to 9,999 and
    // drops it whole.
    text = text.substr(0, end);
    // Labels don't show a carriage return, and a tag that contains one is no markup.
    std::string shown;
    // "<b>" becomes "<", a carriage return and "b>", so the result can be longer than the input.
    for (const char letter : text) {
        shown += letter;
        if (letter == '<') shown += '\r';
    }
    return shown;
}

std::string TextHelper::GetAttrTextWithColon(int attrId, std::int64_t value) {
    // The colour is ColorHelper::Green in hex.
    return AttrHelper::GetAttrText(attrId, value, "{0} :<color=#50C380>{1}</color>");
}

// Adds up the advances of the letters and rounds up, so 10.2 gives 11. An empty `str` means the
// label's own text, not a width of 0.
int TextHelper::GetTextLeng(const Engine::Text& text, std::string_view str) {
    float width = 0;
    for (const char16_t letter : Engine::ToUtf16(str.empty() ? text.GetText() : str))
        width += Advance(text, letter);
    return Engine::ToInt(std::ceil(width));
}

std::string TextHelper::StripLength(const Engine::Text& text, int width) {
    const std::u16string letters = Engine::ToUtf16(text.GetText());
    std::size_t count = 0;
    for (float sum = 0; count < letters.size(); ++count) {
        sum += Advance(text, letters[count]);
        // Leaves before the letter is counted: with three letters of 10 pixels and a width of 25,
        // two remain. A negative width gives an empty text.
        if (sum > static_cast<float>(width)) break;
    }
    return Engine::ToUtf8(std::u16string_view(letters).substr(0, count));
}

std::string TextHelper::StringEllipsis(const Engine::Text& text, int maxWidth, std::string_view suffix) {
    if (GetTextLeng(text) <= maxWidth) return text.GetText();
    // An empty suffix needs its own case, since GetTextLeng would measure the label instead. With
    // a maximum of 100 and a suffix of 12, the text gets 88. If the suffix alone is too wide, only
    // the suffix is returned.
    const int suffixWidth = suffix.empty() ? 0 : GetTextLeng(text, suffix);
    return StripLength(text, maxWidth - suffixWidth) + std::string(suffix);
}

bool InputFieldHelper::IsContainInvisible(std::string_view str) {
    return std::ranges::any_of(Engine::ToUtf16(str), IsInvisible);
}

bool InputFieldHelper::IsContainSpaces(std::string_view str) {
    return std::ranges::any_of(Engine::ToUtf16(str), IsSpace);
}

std::string InputFieldHelper::Trimmed(std::string_view str) {
    const std::u16string letters = Engine::ToUtf16(str);
    const auto first = std::ranges::find_if_not(letters, IsSpace);
    // The search from the end stops at `first`, so a text of nothing but white space gives an
    // empty one.
    const auto last = std::find_if_not(letters.rbegin(), std::reverse_iterator(first), IsSpace).base();
    return Engine::ToUtf8({first, last});
}

int InputFieldHelper::GetStringLenght(std::string_view str) {
    int length = 0;
    for (const char16_t letter : Engine::ToUtf16(str)) length += letter < 0x80 ? 1 : 2;
    return length;
}

int InputFieldHelper::CheckStringLenghtLegality(std::string_view str, int min, int max) {
    const int length = GetStringLenght(str);
    return length < min ? -1 : length > max ? 1 : 0;
}

std::string InputFieldHelper::ChangeUtf8Space(std::string targetStr) {
    constexpr std::string_view noBreak = "\u00A0";
    for (std::size_t at = 0; (at = targetStr.find(noBreak, at)) != targetStr.npos;) {
        // `at` stays where it is: the next search starts at the new space and so finds a
        // non-breaking one directly behind it.
        targetStr.replace(at, noBreak.size(), " ");
    }
    return targetStr;
}

bool InputFieldHelper::InputFieldNameLegality(const std::string& name) {
    // The first match decides the message, so markup is reported before spaces, and an empty name
    // before a short one. 0 stands for no problem, so none of these keys may be 0.
    const int problem = [&]() -> int {
        if (StringContainColorCode(name) || StringContainSizeCode(name))
            return LanguageKey::INPUT_FIELD_ERROR_1;
        if (name.empty()) return LanguageKey::INPUT_NAME_ERROR_1;
        if (IsContainSpaces(name) || IsContainInvisible(name)) return LanguageKey::INPUT_FIELD_ERROR_2;
        const auto limits = [](std::size_t i) {
            return ConstHelper::GetConst(ConstProtoDefine::PLAYER_NAME_LENGTH_LIMIT, i);
        };
        const int length = CheckStringLenghtLegality(name, limits(0), limits(1));
        return length < 0   ? LanguageKey::INPUT_NAME_ERROR_3
               : length > 0 ? LanguageKey::INPUT_NAME_ERROR_2
                            : 0;
    }();
    if (problem == 0) return true;
    ShowSystemTips(problem);
    return false;
}

}  // namespace Hotfix
