/*
 * Tests links in labels through the generated mesh, in which each shown character has a quad of
 * four vertices and underlines add further quads. Touch turns the number of a character into a
 * place on the canvas and clicks there, while the callback set in the constructor collects the
 * links that were hit. The number of quads tells whether tags were read as markup or shown as
 * text.
 */
#include "Model/UI/HyperlinkText.h"
#include "Model/UI/Underline.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

namespace {

struct Hyperlinks : UiTest {
    SceneObject& object = Element("label", canvas, {400, 200});
    Model::HyperlinkText& label = object.Add<Model::HyperlinkText>();
    std::string clicked;

    Hyperlinks() {
        label.onHrefClick.Add([this](const std::string& link) { clicked += link + " "; });
    }
    // Clicks the centre of a character of the shown text.
    std::string Touch(std::size_t character) {
        app.Step();
        const auto& corners = label.Mesh().vertices;
        // Vertices 0 and 2 of a quad are opposite corners, so their mean is its centre.
        const Vector3 middle = (corners[4 * character].position + corners[4 * character + 2].position) * 0.5f;
        const Vector2 centre = Finger::Middle(canvas);
        const Vector3 place = object.transform.LocalPosition();
        clicked.clear();
        finger.Click(centre + Vector2{place.x + middle.x, place.y + middle.y});
        return clicked;
    }
    int Quads() { return static_cast<int>(label.Mesh().vertices.size() / 4); }
};

}  // namespace

TEST_F(Hyperlinks, AreClickedOnTheirText) {
    label.SetText("勇<a href=12>bcd</a>e <a href=\"x\">f</a>");
    EXPECT_EQ(Touch(0), "");
    EXPECT_EQ(Touch(1), "12 ");
    EXPECT_EQ(Touch(3), "12 ");
    EXPECT_EQ(Touch(4), "");
    // The label shows "勇bcde f", so f is character 6: tags don't count, but the space does. The
    // quotes stay part of the link.
    EXPECT_EQ(Touch(6), "\"x\" ");

    // On two lines.
    object.transform.SetSize({90, 200});
    label.SetText("<a href=7>mmm mmm</a>");
    EXPECT_EQ(Touch(1), "7 ");
    EXPECT_EQ(Touch(5), "7 ");
    EXPECT_LT(label.Mesh().vertices[4 * 5].position.y, label.Mesh().vertices[4 * 1].position.y);
    const int letters = Quads();
    label.SetIsHaveUnderLine(true);
    // The link is broken into two lines, and each gets its own underline.
    EXPECT_EQ(Quads(), letters + 2);
}

TEST_F(Hyperlinks, UnderlinesHaveTheColourOfTheLinkOrOfTheLabel) {
    label.SetIsHaveUnderLine(true);
    const auto colour = [&](const std::string& text) {
        label.SetText(text);
        // Underlines come after the letters, so the last vertex belongs to one.
        return label.Mesh().vertices.back().color;
    };
    EXPECT_EQ(colour("<a href=1><color=#FF0000>a</color></a>"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(colour("<a href=1><color=nonsense>a</color></a>"), label.GetColor());
}

TEST_F(Hyperlinks, AnyLabelCanBeUnderlined) {
    label.SetText("one\ntwo\n");
    const int letters = Quads();
    object.Add<Underline>();
    // The empty line after the last break gets no underline.
    EXPECT_EQ(Quads(), letters + 2);
}

TEST_F(Hyperlinks, InvalidLinksAreShownAsText) {
    for (const std::string text :
         {"<a href=1>open", "<a href=>x</a>", "<a href=1 2>x</a>", "<a href=", "</a>"}) {
        label.SetText(text);
        // The tags themselves are shown, so "<a href=" has 8 quads. The texts are ASCII, so their
        // bytes can be counted as characters.
        EXPECT_EQ(Quads(), std::ssize(text)) << text;
        EXPECT_FALSE(label.Handles(PointerKind::Click)) << text;
    }
}
