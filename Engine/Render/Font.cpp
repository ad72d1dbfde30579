/*
 * Pairs a regular face with an optional bold one and finds the face that can draw a given
 * character. The built-in fonts are loaded on first use and kept for the rest of the run; they
 * step in for characters that a font lacks. Widths are measured with the face that FaceFor picks,
 * so a caller that also draws with FaceFor gets matching widths.
 */
#include "Engine/Render/Font.h"

#include "Engine/Core/Log.h"
#include "Engine/Core/Utf16.h"
#include "Engine/Render/FontFace.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;
constexpr std::string_view BoldEnding = "-Bold";

}  // namespace

Font::Font(std::unique_ptr<FontFace> regular, std::unique_ptr<FontFace> bold)
    : regular(std::move(regular)), bold(std::move(bold)) {}

Font::~Font() = default;

const std::vector<std::unique_ptr<Font>>& Font::AllBuiltIn() {
    static const std::vector<std::unique_ptr<Font>> fonts = [] {
        const fs::path program = fs::read_symlink("/proc/self/exe").parent_path();
        const fs::path beside = program / "Fonts";
        const fs::path folder = fs::is_directory(beside) ? beside : program.parent_path() / "Fonts";
        // A directory iterator has no defined order. The set sorts the paths, so the first font
        // and the order of the fallbacks don't vary between runs, and it tells below whether a
        // bold file exists.
        std::set<fs::path> files;
        if (fs::is_directory(folder)) {
            for (const auto& entry : fs::directory_iterator(folder)) files.insert(entry.path());
        }
        std::vector<std::unique_ptr<Font>> made;
        for (const fs::path& file : files) {
            const std::string name = file.stem();
            if (name.ends_with(BoldEnding)) continue;
            // Without "-Regular", rfind returns npos and the whole name is kept: both
            // "Sans-Regular.ttf" and "Sans.ttf" give the family "Sans" and look for
            // "Sans-Bold.ttf".
            const std::string family = name.substr(0, name.rfind("-Regular"));
            const fs::path bold = folder / (family + std::string(BoldEnding) + file.extension().string());
            made.emplace_back(
                new Font(FontFace::Open(file), files.contains(bold) ? FontFace::Open(bold) : nullptr));
            made.back()->SetName(family);
        }
        // After an exception the static variable counts as uninitialized, so the next call
        // searches again.
        if (made.empty()) throw std::runtime_error("there are no fonts in " + folder.string());
        return made;
    }();
    return fonts;
}

Font& Font::BuiltIn() { return *AllBuiltIn().front(); }

std::unique_ptr<Font> Font::FromFile(std::string name, std::string file) {
    try {
        std::unique_ptr<Font> font(new Font(FontFace::Read(std::move(file)), nullptr));
        font->SetName(std::move(name));
        return font;
    } catch (const std::runtime_error& e) {
        WriteLog(LogLevel::Error, "The font '" + name + "' can't be used: " + e.what());
        return nullptr;
    }
}

const FontFace& Font::Face(FontStyle style) const { return IsBold(style) && bold ? *bold : *regular; }

const FontFace& Font::FaceFor(char32_t character, FontStyle style) const {
    const FontFace& own = Face(style);
    if (own.Glyph(character) != 0) return own;
    for (const auto& font : AllBuiltIn()) {
        const FontFace& other = font->Face(style);
        if (other.Glyph(character) != 0) return other;
    }
    return own;
}

float Font::Advance(char16_t character, float size, FontStyle style) const {
    // The low surrogate of a pair has no width of its own: the high one represents both.
    if ((character >= 0xdc00 && character < 0xe000) || HasNoWidth(character)) return 0;
    const FontFace& face = FaceFor(character, style);
    // The face gives a fraction of the font size: 0.5 at size 40 makes 20 pixels.
    return face.Advance(face.Glyph(character)) * size;
}

}  // namespace Engine
