/*
 * Finds the formatting tags in a UTF-16 text. FindMarkup stops at each opening bracket, lets
 * ReadTag parse one tag there and pairs opening with closing tags by means of a stack. Whatever
 * doesn't parse or finds no partner is left out of the result, which makes it plain text.
 */
#include "Engine/Ui/Markup.h"

#include <charconv>

#include "Engine/Core/Utf16.h"

namespace Engine {
namespace {

// The order must match MarkupTag::Kind, because ReadTag casts the index to it.
constexpr std::u16string_view names[] = {u"b", u"i", u"size", u"color"};

// Parses the tag that begins at `first`, or returns std::nullopt. Doesn't look for its counterpart.
std::optional<MarkupTag> ReadTag(std::u16string_view text, int first) {
    // Limits the search for the closing bracket, so that a text full of opening ones isn't scanned
    // to its end each time.
    constexpr std::size_t Longest = 32;
    std::u16string_view tag = text.substr(static_cast<std::size_t>(first), Longest);
    const auto close = tag.find(u'>');
    if (close == tag.npos) return std::nullopt;
    const int end = first + static_cast<int>(close) + 1;
    tag = tag.substr(1, close - 1);
    const bool closes = tag.starts_with(u'/');
    if (closes) tag.remove_prefix(1);
    const auto equals = std::min(tag.find(u'='), tag.size());
    const auto* name = std::ranges::find(names, tag.substr(0, equals));
    if (name == std::end(names)) return std::nullopt;

    MarkupTag made{static_cast<MarkupTag::Kind>(name - names), closes, first, end};
    const bool wantsValue = !closes && made.kind >= MarkupTag::Kind::Size;
    // Rejects a value on b, i or a closing tag, and size or color without one.
    if (wantsValue != (equals < tag.size())) return std::nullopt;
    if (!wantsValue) return made;
    const std::string value = ToUtf8(tag.substr(equals + 1));
    if (made.kind == MarkupTag::Kind::Color) {
        const auto color = Color::Parse(value);
        if (!color) return std::nullopt;
        made.color = *color;
    } else {
        int size = 0;
        const auto [stop, error] = std::from_chars(value.data(), value.data() + value.size(), size);
        // The number must fill the whole value, so 12px is refused, as are 0 and 301.
        if (error != std::errc{} || stop != value.data() + value.size() || size < 1 || size > LargestSize) {
            return std::nullopt;
        }
        made.size = static_cast<float>(size);
    }
    return made;
}

}  // namespace

std::vector<MarkupTag> FindMarkup(std::u16string_view text) {
    std::vector<MarkupTag> tags;
    std::vector<std::size_t> open;  // positions in `tags`
    std::vector<bool> hasPartner;
    // Counts the entries of the open stack per kind. A count above 0 guarantees that the search
    // for the opening tag ends before the stack is empty.
    int openOfKind[std::size(names)] = {};
    for (auto at = text.find(u'<'); at != text.npos; at = text.find(u'<', at + 1)) {
        const auto tag = ReadTag(text, static_cast<int>(at));
        if (!tag) continue;
        int& count = openOfKind[static_cast<int>(tag->kind)];
        if (tag->closes) {
            if (count == 0) continue;
            // Tags that were opened in between and not closed are ignored.
            while (tags[open.back()].kind != tag->kind) {
                // In the sequence b, i, /b the i is popped here without a partner, and a later /i
                // finds a count of 0.
                --openOfKind[static_cast<int>(tags[open.back()].kind)];
                open.pop_back();
            }
            hasPartner[open.back()] = true;
            open.pop_back();
            --count;
        } else {
            open.push_back(tags.size());
            ++count;
        }
        tags.push_back(*tag);
        hasPartner.push_back(tag->closes);
    }
    std::size_t kept = 0;
    for (std::size_t i = 0; i < tags.size(); ++i) {
        if (hasPartner[i]) tags[kept++] = tags[i];
    }
    tags.resize(kept);
    return tags;
}

}  // namespace Engine
