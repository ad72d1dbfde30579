/*
 * Turns the links in a label's text into plain words with clickable areas, underlined on request.
 * ShownText cuts the tags out and notes the character range of each link, BuildMesh turns the
 * ranges into boxes, and OnPointerClick looks up the clicked point in them. Clicks are therefore
 * tested against the boxes of the latest mesh.
 */
#include "Model/UI/HyperlinkText.h"

#include "Engine/Core/Utf16.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Markup.h"
#include "Model/Core/Log.h"
#include "Model/UI/Underline.h"

namespace Model {
namespace {

// The next <a href=name>words</a> after `start`.
struct Anchor {
    std::size_t first, end;
    std::string_view name, words;
};
std::optional<Anchor> FindAnchor(std::string_view text, std::size_t start) {
    constexpr std::string_view opening = "<a href=", closing = "</a>";
    while ((start = text.find(opening, start)) != text.npos) {
        const std::size_t name = start + opening.size();
        // A name ends at the first blank or '>', and counts only if it isn't empty and '>' follows
        // directly. "<a href=a b>" is thus no link and stays in the text as it is.
        const std::size_t nameEnd = text.find_first_of("> \t\r\n\v\f", name);
        // Without a '>' from here on, no later tag can be complete either, so the search ends. The
        // same holds for a missing closing tag below.
        if (nameEnd == text.npos) return {};
        if (nameEnd > name && text[nameEnd] == '>') {
            const std::size_t wordsEnd = text.find(closing, nameEnd);
            if (wordsEnd == text.npos) return {};
            return Anchor{start, wordsEnd + closing.size(), text.substr(name, nameEnd - name),
                          text.substr(nameEnd + 1, wordsEnd - nameEnd - 1)};
        }
        start = name;
    }
    return {};
}

}  // namespace

std::string HyperlinkText::ShownText(const std::string& newText) {
    m_HrefInfos.clear();
    underLineColor.reset();
    std::string shown;
    std::size_t length = 0;  // of `shown`, in characters
    const auto add = [&](std::string_view part) {
        shown += part;
        // Ranges count UTF-16 units rather than bytes: "é" adds two bytes to `shown`, but only 1
        // to `length`.
        length += Engine::ToUtf16(part).size();
    };
    std::size_t place = 0;
    while (const auto anchor = FindAnchor(newText, place)) {
        add(std::string_view(newText).substr(place, anchor->first - place));
        const std::size_t first = length;
        add(anchor->words);
        // "Hi <a href=12>you</a>!" gives the range from 3 to 6 (exclusive) and the shown text "Hi
        // you!".
        m_HrefInfos.push_back({first, length, std::string(anchor->name), {}});
        for (const auto& tag : Engine::FindMarkup(Engine::ToUtf16(anchor->words))) {
            if (tag.kind == Engine::MarkupTag::Kind::Color && !tag.closes) underLineColor = tag.color;
        }
        place = anchor->end;
    }
    add(std::string_view(newText).substr(place));
    return shown;
}

void HyperlinkText::BuildMesh(Engine::UiMesh& mesh) {
    Text::BuildMesh(mesh);
    // Needed even without underlines, because clicks are tested against the boxes.
    for (HyperlinkInfo& link : m_HrefInfos) link.boxes = LinesOf({link.first, link.end});
    if (!isHaveUnderLine) return;
    for (const HyperlinkInfo& link : m_HrefInfos) {
        for (const Engine::Rect& box : link.boxes)
            AddUnderline(mesh, *this, box, underLineColor.value_or(GetColor()));
    }
}

void HyperlinkText::SetIsHaveUnderLine(bool value) {
    isHaveUnderLine = value;
    MarkDirty();
}

bool HyperlinkText::Handles(Engine::PointerKind kind) const {
    return kind == Engine::PointerKind::Click && !m_HrefInfos.empty();
}

void HyperlinkText::OnPointerClick(const Engine::PointerEvent& event) {
    const auto point = Engine::ScreenToLocal(event.position, Owner().transform, event.pressCamera.Get());
    if (!point) return;
    for (const HyperlinkInfo& link : m_HrefInfos) {
        for (const Engine::Rect& box : link.boxes) {
            if (!box.Contains(*point)) continue;
            Log::Debug("超链接信息：" + link.name);
            // Passes a copy and returns at once: if a listener sets a new text, ShownText clears
            // m_HrefInfos, and `link` with it.
            return onHrefClick.Raise(std::string(link.name));
        }
    }
}

void HyperlinkText::Describe(Engine::Fields& fields) {
    Text::Describe(fields);
    fields("underline", isHaveUnderLine);
}

}  // namespace Model
