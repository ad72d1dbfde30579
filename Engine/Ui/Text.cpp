/*
 * Shows a string by way of a cached TextFlow, which measures, wraps and draws it. Setters only
 * mark the flow as old; Flow brings it up to date when a size, a layout or the mesh is requested.
 * Since these requests share one flow, `flowWidth` must name the width of its latest wrap, with 0
 * for unwrapped.
 */
#include "Engine/Ui/Text.h"

#include "Engine/Assets/AssetField.h"
#include "Engine/Render/GlyphAtlas.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Layout.h"
#include "Engine/Ui/TextFlow.h"

namespace Engine {

std::size_t TextLayout::LineOf(std::size_t character) const {
    const auto next = std::ranges::upper_bound(lines, static_cast<int>(character), {}, &Line::firstCharacter);
    return static_cast<std::size_t>(std::max<std::ptrdiff_t>(next - lines.begin() - 1, 0));
}

Text::Text() = default;
Text::~Text() = default;

void Text::SetText(std::string value) {
    if (text == value) return;
    text = std::move(value);
    Changed();
}

void Text::SetStyle(const TextStyle& value) {
    if (style == value) return;
    style = value;
    Changed();
}

void Text::Changed() {
    flowIsOld = true;
    MarkDirty();
    MarkLayout(Owner());
}

TextFlow& Text::Flow() const {
    const float width = style.wraps ? Owner().transform.Size().x : 0;
    // New text or style always needs another wrap, even at the same width. Otherwise the flow is
    // wrapped again only if the width differs.
    if (std::exchange(flowIsOld, false)) {
        if (!flow) flow = std::make_unique<TextFlow>();
        flow->Set(const_cast<Text*>(this)->ShownText(text), style);
    } else if (flowWidth == width) {
        return *flow;
    }
    flow->Wrap(width);
    flowWidth = width;
    return *flow;
}

float Text::PreferredWidth() const {
    // There is only one TextFlow: its next user wraps it again.
    TextFlow& all = Flow();
    if (flowWidth > 0) {
        all.Wrap(0);
        flowWidth = 0;
    }
    // Rounded up so that a rectangle of this width isn't narrower than the text.
    return std::ceil(all.Size().x);
}

float Text::PreferredHeight() const { return std::ceil(Flow().Size().y); }

TextLayout Text::Layout() const { return Flow().Layout(Owner().transform.LocalRect()); }

std::vector<Rect> Text::LinesOf(const TextRange& range) const {
    return Flow().LinesOf(range, Owner().transform.LocalRect());
}

TextLayout Text::Arrange(std::string_view other) const {
    // A separate flow leaves the cached one untouched. The other text doesn't pass through
    // ShownText.
    TextFlow arranged(other, style);
    arranged.Wrap(style.wraps ? Owner().transform.Size().x : 0);
    return arranged.Layout(Owner().transform.LocalRect());
}

void Text::AddMesh(std::string_view other, UiMesh& mesh) const {
    TextFlow arranged(other, style);
    arranged.Wrap(style.wraps ? Owner().transform.Size().x : 0);
    arranged.AddMesh(Owner().transform.LocalRect(), GetColor(), mesh);
}

Texture* Text::MainTexture() const { return &GlyphAtlas::Instance(); }

std::uint32_t Text::SourceVersion() const {
    // Changes if either the atlas version or the pixel scale changes, since the glyphs in the mesh
    // depend on both.
    return GlyphAtlas::Instance().Version() ^ std::bit_cast<std::uint32_t>(Screen::PixelScale());
}

void Text::BuildMesh(UiMesh& mesh) { Flow().AddMesh(Owner().transform.LocalRect(), GetColor(), mesh); }

void Text::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("text", text)("font", style.font)("fontSize", style.size)("fontStyle", style.style);
    fields("align", style.alignment)("lineSpacing", style.lineSpacing)("wraps", style.wraps);
    fields("overflows", style.overflows)("markup", style.markup);
}

}  // namespace Engine
