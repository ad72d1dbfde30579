#pragma once

#include <cstdint>
#include <string>

namespace Engine {
class Text;
}

namespace Hotfix {

// Small formats, and what fits into a label's line. Widths are pixels.
class TextHelper {
public:
    static std::string GetAttrTextWithColon(int attrId, std::int64_t value);
    static std::string GetTextWithPlus(std::int64_t value) { return "+" + std::to_string(value); }
    static std::string GetTextWithDot(const std::string& frontValue, std::int64_t backValue) {
        return frontValue + "." + std::to_string(backValue);
    }
    static std::string GetTextWithDivision(const std::string& frontValue, const std::string& backValue) {
        return frontValue + "/" + backValue;
    }
    static std::string GetTextWithDivision(std::int64_t frontValue, std::int64_t backValue) {
        return GetTextWithDivision(std::to_string(frontValue), std::to_string(backValue));
    }

    // What a player has typed, for a label: it shows each letter, markup too, wherever this is put in.
    //     nameText->SetText(TextHelper::AsTyped(friend.name));
    static std::string AsTyped(std::string_view text);

    // Of the label's text, or of another one in its letters.
    static int GetTextLeng(const Engine::Text& text, std::string_view str = {});
    // As much of the label's text as fits.
    static std::string StripLength(const Engine::Text& text, int width);
    // The same, with a suffix where something was left out.
    static std::string StringEllipsis(const Engine::Text& text, int maxWidth, std::string_view suffix);
};

// What a player typed.
class InputFieldHelper {
public:
    // Whether it can be a name; if not, the player is told why.
    static bool InputFieldNameLegality(const std::string& name);

    static bool StringContainColorCode(std::string_view str) { return str.find("</color>") != str.npos; }
    static bool StringContainSizeCode(std::string_view str) { return str.find("</size>") != str.npos; }
    static bool IsContainSpaces(std::string_view str);
    // Without the white space at both ends.
    static std::string Trimmed(std::string_view str);
    static bool IsContainInvisible(std::string_view str);
    // Letters beyond ASCII count twice.
    static int GetStringLenght(std::string_view str);
    // -1: too short, 1: too long.
    static int CheckStringLenghtLegality(std::string_view str, int min, int max);
    // With ordinary spaces in the place of those that hold words together.
    static std::string ChangeUtf8Space(std::string targetStr);
};

}  // namespace Hotfix
