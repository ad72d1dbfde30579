#pragma once

#include <cstdint>
#include <string>

namespace Engine {
class Text;
}

namespace Hotfix {

// Formats texts and fits them into a label's width. Widths are in pixels.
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

    // Escapes markup in a text that a player has typed, so that every label shows it as typed.
    //     nameText->SetText(TextHelper::AsTyped(friend.name));
    static std::string AsTyped(std::string_view text);

    // Returns the width of the label's text, or of another text in the same font.
    static int GetTextLeng(const Engine::Text& text, std::string_view str = {});
    // Returns as much of the label's text as fits into the width.
    static std::string StripLength(const Engine::Text& text, int width);
    // The same, with a suffix if the text was cut.
    static std::string StringEllipsis(const Engine::Text& text, int maxWidth, std::string_view suffix);
};

// Checks and converts texts that a player has typed.
class InputFieldHelper {
public:
    // Returns true if the name is valid. If not, tells the player why.
    static bool InputFieldNameLegality(const std::string& name);

    static bool StringContainColorCode(std::string_view str) { return str.find("</color>") != str.npos; }
    static bool StringContainSizeCode(std::string_view str) { return str.find("</size>") != str.npos; }
    static bool IsContainSpaces(std::string_view str);
    // Removes white space at both ends.
    static std::string Trimmed(std::string_view str);
    static bool IsContainInvisible(std::string_view str);
    // Returns the length. Characters outside ASCII count twice.
    static int GetStringLenght(std::string_view str);
    // Returns -1 if the text is too short, 1 if it is too long, otherwise 0.
    static int CheckStringLenghtLegality(std::string_view str, int min, int max);
    // Replaces non-breaking spaces with ordinary ones.
    static std::string ChangeUtf8Space(std::string targetStr);
};

}  // namespace Hotfix
