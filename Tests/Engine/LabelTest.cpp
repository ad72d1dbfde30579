/*
 * Checks how a label turns text into lines, character positions and a mesh, and how markup and
 * fonts take part in that. The fixture's Set applies size, width and text, after which the tests
 * read the layout, the preferred size or the mesh. Positions are counted in UTF-16 units with the
 * markup included, so the indices in the expectations refer to the source text and not to what is
 * visible. Many widths rest on a Chinese character being as wide as the font size.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Engine/Core/Utf16.h"
#include "Engine/Render/FontFace.h"
#include "Engine/Ui/Markup.h"
#include "Engine/Ui/Text.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

struct LabelTest : testing::Test {
    Application app{{.time = Clock::Mode::Stepped}};
    Text& label = SceneObject::Create("label", nullptr, true).Add<Text>();

    void Set(std::string text, float width, int size = 20) {
        TextStyle style = label.Style();
        style.size = size;
        label.SetStyle(style);
        label.Owner().transform.SetSize({width, 100});
        label.SetText(std::move(text));
    }
    std::vector<int> LineStarts() const {
        std::vector<int> starts;
        for (const auto& line : label.Layout().lines) starts.push_back(line.firstCharacter);
        return starts;
    }
};

// The text without the tags that take effect.
std::string WithoutMarkup(std::string_view text) {
    std::u16string rest = ToUtf16(text);
    const auto tags = FindMarkup(rest);
    // Erases from the back, so the positions of the tags that are still to come stay valid.
    for (auto tag = tags.rbegin(); tag != tags.rend(); ++tag) {
        rest.erase(static_cast<std::size_t>(tag->first), static_cast<std::size_t>(tag->end - tag->first));
    }
    return ToUtf8(rest);
}

}  // namespace

TEST(Markup, OnlyWholeTagsTakeEffect) {
    const std::pair<const char*, const char*> cases[] = {
        {"<b>a</b><i>b</i><size=30>c</size><color=#ff0000>d</color>", "abcd"},
        {"<color=#FF000080>半</color><color=red>x</color>", "半x"},
        {"<b>a<i>b</i>", "<b>ab"},
        {"a</b>", "a</b>"},
        {"<b>x</B>", "<b>x</B>"},
        {"<color=#12345>x</color>", "<color=#12345>x</color>"},
        {"<size=99999999999>x</size><size=0>y</size>", "<size=99999999999>x</size><size=0>y</size>"},
        // A player's name that contains an opening tag must not break the colour around it.
        {"<color=#fff000>na<i>me</color>!", "na<i>me!"},
        {"<b=1>x</b><color>y</color><quad><", "<b=1>x</b><color>y</color><quad><"},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(WithoutMarkup(text), shown);

    // Every closing tag is an </i> and every opening one a <b>, so no pair exists and the text
    // must stay whole. At this length, comparing each tag with all the earlier ones would take
    // very long.
    std::string hostile;
    for (int i = 0; i < 200'000; ++i) hostile += i % 2 ? "<b>" : "</i>";
    EXPECT_EQ(WithoutMarkup(hostile), hostile);
}

TEST_F(LabelTest, LinesBreakWhereReadersExpectIt) {
    Set("one two three", 90);
    EXPECT_EQ(LineStarts(), (std::vector{0, 8}));
    Set("incomprehensible", 75);
    EXPECT_GT(LineStarts().size(), 1u) << "a word that is longer than the line";
    // Each character is 20 wide at this size, so a line of 60 holds three.
    Set("勇士们出发吧", 60);
    EXPECT_EQ(LineStarts(), (std::vector{0, 3}));
    // The comma would be the fourth character and begin the second line. The character before it
    // moves down with it, so that line starts at 2 instead of 3.
    Set("勇士们，出发", 60);
    EXPECT_EQ(LineStarts(), (std::vector{0, 2, 5})) << "no line begins with a comma";
    // Each line break belongs to the line it ends. The last one opens an empty line that starts at
    // 5, the length of the text.
    Set("a\n\nb\n", 75);
    EXPECT_EQ(LineStarts(), (std::vector{0, 2, 3, 5}));
    Set("", 75);
    // An empty text still has the height of one line, 1.2 times the font size. Below, the largest
    // size in the line decides: 1.2 * 30 = 36.
    EXPECT_EQ(label.PreferredSize(), Vector2(0, 24));
    // A label of the preferred size needs no line break.
    Set("Exactly 这么宽 <size=30>Wa</size>", 1000);
    label.Owner().transform.SetSize({label.PreferredWidth(), 100});
    EXPECT_EQ(LineStarts().size(), 1u);
    EXPECT_EQ(label.PreferredHeight(), 36);
}

TEST_F(LabelTest, WidthsAreSumsOfAdvances) {
    const Font& font = Font::BuiltIn();
    EXPECT_EQ(font.Advance(u'中', 20), 20);
    EXPECT_GT(font.Advance(u'W', 20, FontStyle::Bold), font.Advance(u'W', 20));
    Set("HH中", 500);
    EXPECT_EQ(label.PreferredWidth(), std::ceil(2 * font.Advance(u'H', 20) + 20));
    Set("AV", 500);
    const TextLayout layout = label.Layout();
    EXPECT_LT(layout.characters[1].x - layout.characters[0].x, font.Advance(u'A', 20)) << "kerning";
}

TEST_F(LabelTest, MissingGlyphsComeFromOtherFontsAndInvisibleCharactersHaveNoWidth) {
    // Found from the place of the executable, so the test works from any current folder.
    const auto fonts = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../Fonts";
    const auto own = Font::FromFile("own", ReadFile(fonts / "3-NotoSansHebrew-Regular.ttf"));
    EXPECT_EQ(own->Advance(u'中', 20), 20);
    EXPECT_NE(own->Advance(u'א', 20), Font::BuiltIn().Advance(u'中', 20));
    const FontFace& box = Font::BuiltIn().FaceFor(U'\U0010FFFD', FontStyle::Normal);
    EXPECT_EQ(&box, &Font::BuiltIn().FaceFor('A', FontStyle::Normal))
        << "a character that no font has is drawn as this font's box";
    for (const char32_t letter : U"אبไกह❤😀") {
        // The loop also visits the zero that ends the literal, which is no letter.
        if (letter != 0) EXPECT_NE(Font::BuiltIn().FaceFor(letter, FontStyle::Normal).Glyph(letter), 0u);
    }
    Set("ab", 500);
    const float width = label.PreferredWidth();
    // Spaces without width, joiners, a variation selector and a direction mark between the two
    // letters must leave the width of "ab" unchanged.
    Set("a\u200b\u200d\ufe0f\u202eb\u2060\ufeff", 500);
    EXPECT_EQ(label.PreferredWidth(), width);
    EXPECT_EQ(Font::BuiltIn().Advance(u'\u200b', 20), 0);
}

TEST_F(LabelTest, QuotationMarksMatchTheTextAroundThem) {
    // Chinese and Western texts share the code points of these marks, so only their surroundings
    // tell whether they are wide. There is one expected value for each mark, apostrophes included.
    const std::pair<const char*, std::vector<bool>> cases[] = {
        {"“I don’t”", {false, false, false}},
        {"You call “小明”.", {false, false}},
        {"他说“VIP”玩家", {true, true}},
        {"O’Neil加入了“勇士”", {false, true, true}},
        {"“”", {false, false}},
    };
    for (const auto& [text, expected] : cases) {
        Set(text, 1000);
        const TextLayout layout = label.Layout();
        const std::u16string units = ToUtf16(text);
        std::vector<bool> wide;
        for (std::size_t i = 0; i < units.size(); ++i) {
            if (units[i] < u'‘' || units[i] > u'”') continue;
            // A mark's width is the distance to the next character. The layout has one entry more
            // than the text has units, so i + 1 exists for the last one too.
            wide.push_back(layout.characters[i + 1].x - layout.characters[i].x > 15);
        }
        EXPECT_EQ(wide, expected) << text;
    }
}

TEST_F(LabelTest, CharactersAreUtf16UnitsWithMarkupIncluded) {
    Set("a<b>𠀀</b>中", 500);
    const TextLayout layout = label.Layout();
    // One unit for a, three for <b>, two for the surrogate pair, four for </b> and one for the
    // last character make 11. The extra entry is the position after the end.
    ASSERT_EQ(layout.characters.size(), 11u + 1);
    // The origin is in the middle of the box of 500 by 100, so the text starts at its upper left
    // corner, (-250, 50).
    EXPECT_EQ(layout.characters[0].x, -250);
    EXPECT_EQ(layout.characters[0].y, 50);
    EXPECT_EQ(layout.characters[1].x, layout.characters[4].x) << "markup has no width";
    EXPECT_EQ(layout.characters[11].x - layout.characters[10].x, 20);

    const UiMesh& mesh = label.Mesh();
    ASSERT_EQ(mesh.vertices.size(), 4 * 11u);
    // Every unit has four vertices, even those of markup. Vertices 4 to 15 belong to the three
    // units of <b> and collapse into one point, which keeps vertex index and character index in
    // step.
    for (std::size_t i = 4; i < 16; ++i) {
        EXPECT_NEAR(mesh.vertices[i].position.x, layout.characters[1].x, 0.01f) << "empty, at the pen";
    }
    const auto& glyph = mesh.vertices;
    EXPECT_LT(glyph[0].position.x, glyph[1].position.x);
    EXPECT_GT(glyph[0].position.y, glyph[3].position.y);
}

TEST_F(LabelTest, InvalidTextsAndFontsAreHandled) {
    // Stray bytes, an encoded surrogate and a character that is cut off, in a box without any
    // width. Layout and mesh must still come to an end.
    Set("\xff\xc0\x80 <size=300>\xed\xa0\x80</size>\xf0\x9f", 0);
    EXPECT_GT(label.PreferredWidth(), 0);
    label.Mesh();
    const ExpectedLog expected{"The font 'it' can't be used"};
    EXPECT_EQ(Font::FromFile("it", "no font at all"), nullptr);
}
