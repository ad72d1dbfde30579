#include <gtest/gtest.h>

#include "Hotfix/UI/BtnHelper.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIHalfBlackComponent.h"
#include "Hotfix/Widgets/UISimpleAnimations.h"
#include "Model/UI/Gradient.h"
#include "Model/UI/UIComponent.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;
using Engine::Vector3;

namespace {

struct TipReader : AEvent<std::string> {
    void Run(std::string text) override { tips.push_back(text); }
    inline static std::vector<std::string> tips;
};

// An object with a label.
struct UIHelpers : testing::Test {
    Client client{
        {.logic = [](Registry& registry) { registry.Add<TipReader>(EventIdType::ShowSystemTips); }}};
    SceneObject& object = (client.Until([] { return UIComponent::InstanceOrNone() != nullptr; }),
                           SceneObject::Create("label", UIComponent::Instance().Root().Child(0), true));
    Text& label = object.Add<Text>();
    UI& ui = ComponentFactory::Create<UI, SceneObject*>(&object);
};

}  // namespace

TEST_F(UIHelpers, InvalidNamesAreRejectedWithAReason) {
    struct Case {
        const char* name;
        const char* tip;
    };
    for (const auto& [name, tip] :
         std::initializer_list<Case>{{"Ysolde", nullptr},
                                     {"ab龙", nullptr},  // non-ASCII characters count twice
                                     {"abc", "This name is too short."},
                                     {"龙龙龙龙龙龙龙", "This name is too long."},
                                     {"", "Please type a name."},
                                     {"a\u3000name", "A name can't contain spaces."},
                                     {"Ysol\u200Bde", "A name can't contain spaces."},
                                     {"\u2060\u2060\u3164\u3164", "A name can't contain spaces."},
                                     {"  </size>", "A name can't contain text tags."}}) {
        TipReader::tips.clear();
        EXPECT_EQ(InputFieldHelper::InputFieldNameLegality(name), tip == nullptr) << name;
        EXPECT_EQ(TipReader::tips, tip ? std::vector<std::string>{tip} : std::vector<std::string>()) << name;
    }
    EXPECT_EQ(InputFieldHelper::GetStringLenght("🐉"), 4);
    EXPECT_EQ(InputFieldHelper::ChangeUtf8Space("a\u00A0b\u00A0"), "a b ");
}

TEST_F(UIHelpers, TextsAreTruncatedToTheirWidth) {
    label.SetText("Dragon");
    const int whole = TextHelper::GetTextLeng(label);
    EXPECT_EQ(TextHelper::StringEllipsis(label, whole, "…"), "Dragon");
    const std::string cut = TextHelper::StringEllipsis(label, whole - 1, "…");
    EXPECT_TRUE(cut.starts_with("Dra") && cut.ends_with("…")) << cut;
    EXPECT_LT(TextHelper::GetTextLeng(label, cut), whole);
    EXPECT_EQ(TextHelper::StringEllipsis(label, 1, "…"), "…");
    const std::string bare = TextHelper::StringEllipsis(label, whole - 1, "");
    EXPECT_TRUE(bare.starts_with("Dra") && bare.size() < 6) << bare;

    EXPECT_EQ(ColorHelper::colorText("hi", ColorHelper::Green), "<color=#50C380>hi</color>");
    EXPECT_EQ(ColorHelper::HexToColor("50C380"), ColorHelper::Green);
    EXPECT_EQ(ColorHelper::HexToColor("50C3808"), ColorHelper::Green);
    EXPECT_EQ(ColorHelper::HexToColor("50C38080"), ColorInt(80, 195, 128, 128));
    EXPECT_THROW(ColorHelper::HexToColor("green"), std::invalid_argument);
}

TEST_F(UIHelpers, PlayersTextsAreShownWithoutMarkup) {
    const auto width = [&](const std::string& text, bool markup) {
        Engine::TextStyle style = label.Style();
        style.markup = markup;
        label.SetStyle(style);
        label.SetText(text);
        return label.PreferredWidth();
    };
    for (const std::string name :
         {"<b></b>", "<color=#FF0000>Ysolde</color>", "</color>", "a<b", "<<i></i>"}) {
        const float asTyped = width("[" + name + "]", false);
        EXPECT_EQ(width("[" + TextHelper::AsTyped(name) + "]", true), asTyped) << name;
        EXPECT_EQ(width("<color=#50C380>[" + TextHelper::AsTyped(name) + "]</color>", true), asTyped) << name;
    }
    std::string endless = "W";
    while (endless.size() < 1'000'000) endless += "é";
    EXPECT_EQ(TextHelper::AsTyped(endless), endless.substr(0, 9'999)) << "not cut inside a character";
}

TEST_F(UIHelpers, CopiedChildrenAreReused) {
    const auto active = [&] {
        std::string states;
        for (const SceneObject* child : object.Children()) states += child->IsActive() ? '+' : '-';
        return states;
    };
    SceneObject& original = SceneObject::Create("cell", &UIComponent::Instance().Root(), true);
    UIHelper::CloneChilds(object, original, 3);
    EXPECT_EQ(active(), "+++");
    UIHelper::CloneChilds(object, original, 1);
    EXPECT_EQ(active(), "+--");
    UIHelper::CloneChilds(object, original, 4);
    EXPECT_EQ(active(), "++++");

    // An id in the wrong column of a table must not freeze the client.
    const ExpectedLog wrong{"can't have 1010001 cells"};
    UIHelper::CloneChilds(object, original, 1010001);
    EXPECT_EQ(object.ChildCount(), 1000);

    original.transform.SetLocalScale({2, 2, 2});
    UIHelper::SetParent(*object.Child(0), original, nullptr, UIHelper::Fit::FillParent);
    EXPECT_EQ(original.Child(0)->transform.Size(), original.transform.Size());
    EXPECT_EQ(original.Child(0)->transform.LocalScale(), (Vector3{1, 1, 1}));
}

TEST_F(UIHelpers, DarkeningTwiceRestoresTheOriginalColour) {
    auto& black = ui.AddComponent<UIHalfBlackComponent>();
    auto& gradient = object.Add<Gradient>();
    label.SetColor({0.2f, 0.4f, 0.6f, 0.8f});
    SceneObject& below = SceneObject::Create("icon", &object, true);
    below.SetActive(false);
    auto& icon = below.Add<Image>();
    black.SetAllBlack(object, true);
    label.SetColor({1, 0, 0, 1});  // the window changes the colour in the meantime
    black.SetBlack(object, true);
    EXPECT_EQ(label.GetColor(), UIHalfBlackComponent::HalfBlackColor);
    EXPECT_EQ(icon.GetColor(), UIHalfBlackComponent::HalfBlackColor);
    EXPECT_FALSE(gradient.IsEnabled());
    black.SetAllBlack(object, false);
    EXPECT_EQ(label.GetColor(), (Engine::Color{0.2f, 0.4f, 0.6f, 0.8f}));
    EXPECT_EQ(icon.GetColor(), Engine::Color());
    EXPECT_TRUE(gradient.IsEnabled());
}

TEST_F(UIHelpers, AnimatedButtonsShrinkWhilePressed) {
    Model::UIComponent::Instance().RemoveAll();  // the loading window
    int clicks = 0;
    for (int i = 0; i < 2; ++i)
        BtnHelper::AddClick(
            object, [&] { ++clicks; }, BtnHelper::Look::Animated);
    client.Step(10);
    client.finger.Press(object);
    client.Step(5);
    EXPECT_NEAR(object.transform.LocalScale().x, 0.92f, 0.001f);
    client.finger.Release();
    client.Step(10);
    EXPECT_NEAR(object.transform.LocalScale().x, 1, 0.001f);
    EXPECT_EQ(clicks, 2);
    BtnHelper::RemoveClick(object);
    client.finger.Click(object);
    EXPECT_EQ(clicks, 2);
}

TEST_F(UIHelpers, SimpleAnimationsAreLinear) {
    int ends = 0;
    auto& alpha = ui.AddComponent<UIAlphaSimpleAnim>();
    alpha.Start(object, 0, 1, 300, [&] { ++ends; });
    client.Step(9);
    EXPECT_NEAR(object.Get<Engine::OpacityGroup>()->alpha, 0.99f, 0.001f);
    EXPECT_EQ(ends, 0);
    client.Step(20);
    EXPECT_EQ(object.Get<Engine::OpacityGroup>()->alpha, 1);
    EXPECT_EQ(ends, 1);

    auto& turn = ui.AddComponent<UIRotateSimpleAnim>();
    turn.Start(object, {}, {0, 0, 90}, 99, UIRotateSimpleAnim::Turns::ForEver, [&] { turn.End(); });
    client.Step(2);
    EXPECT_NEAR(object.transform.LocalEulerAngles().z, 60, 0.01f);
    client.Step(5);
    EXPECT_NEAR(object.transform.LocalEulerAngles().z, 90, 0.01f) << "ended from its own action";
}

TEST_F(UIHelpers, AnimatorCallsEventsAndEndCallbacks) {
    auto& manager = UIComponent::Instance();
    manager.Show("UIBlackPanel");
    auto& animator = manager.Get("UIBlackPanel")->AnimatorComponent();
    std::string told;
    const auto tell = [&](const char* what) { return [&told, what] { told += what; }; };
    animator.AddEvent("UIShow", 0.1f, tell("moment "));
    animator.AddEvent("UIShow", 0, tell("never "));
    animator.AddEvent("UIHide", 0.1f, tell("other "));
    animator.Play("Unknown", tell("unknown "));
    animator.Play("UIShow", tell("replaced "));
    animator.Play("UIShow", tell("end "));
    client.Step(6);
    EXPECT_EQ(told, "moment ");
    animator.PauseAnimator();
    client.Step(30);
    EXPECT_EQ(told, "moment ");
    animator.RunAnimator();
    client.Step(12);
    EXPECT_EQ(told, "moment end ");
}
