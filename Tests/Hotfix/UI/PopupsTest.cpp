/*
 * Checks the short tips and the boxes that ask, inform or explain. The tests open windows by name
 * through the manager, press their buttons and look at the parts that remain. Tips take another
 * way, as they are raised by an event and appear in the UISystemTips window. The last tests check
 * the layout with very long texts, and they step the client first so that the sizes are up to
 * date.
 */
#include <gtest/gtest.h>

#include "Hotfix/Core/Game.h"
#include "Hotfix/Windows/UIConfirmData.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

struct Popups : testing::Test {
    Windows windows;
    UIComponent& manager = Windows::Manager();

    // Raises the event instead of showing the window itself, so the handler of the event is tested
    // as well.
    void Tip(const std::string& text) { Game::EventSystem().Run(EventIdType::ShowSystemTips, text); }
    // Returns the visible tips, from back to front.
    std::string Tips() {
        std::string texts;
        for (const Text* text :
             manager.Get("UISystemTips")->RootObject->GetAll<Text>(Engine::Including::ActiveOnly)) {
            texts += text->GetText() + " ";
        }
        return texts;
    }
    // These two helpers need an open window, because the result of Get isn't checked.
    bool Has(const std::string& window, const std::string& part) {
        return manager.Get(window)->Require<SceneObject>(part).IsActive();
    }
    std::string TextOf(const std::string& window, const std::string& part) {
        return manager.Get(window)->Require<Text>(part).GetText();
    }
};

}  // namespace

TEST_F(Popups, TipsAppearOnceInFrontOfAllWindows) {
    Tip("No");
    Tip("No");
    windows.client.Step(40);
    // The first "No" is still visible at frame 40, so this one is dropped and doesn't prolong it.
    // At frame 65 only "Later" is left, and the same text can be shown again.
    Tip("No");
    Tip("Later");
    EXPECT_EQ(Tips(), "No Later ");
    manager.Show("UIConfirm", UIConfirmData{.content = "Really?"});
    windows.client.Step();
    // The confirm window was opened after the tips, yet the tips must be in front of it one frame
    // later.
    EXPECT_GT(manager.Get("UISystemTips")->GetSiblingPosition(),
              manager.Get("UIConfirm")->GetSiblingPosition());
    windows.client.Step(24);
    EXPECT_EQ(Tips(), "Later ");
    Tip("No");
    EXPECT_EQ(Tips(), "Later No ");
    // Closing the window removes its tips. The next tip opens it again.
    manager.HideAll();
    windows.client.Step(70);
    Tip("No");
    EXPECT_EQ(Tips(), "No ");
}

TEST_F(Popups, ACallbackCanOpenTheNextQuestion) {
    std::string answers;
    UIConfirmData question{.content = "Sure?"};
    // The callback refers to `question` and hands itself to the next box, so `question` has to
    // live until the last answer.
    question.callback = [&](bool yes) {
        answers += yes ? "yes " : "no ";
        if (yes)
            manager.Show("UIConfirm", UIConfirmData{.content = "Quite sure?", .callback = question.callback});
    };
    manager.Show("UIConfirm", question);
    EXPECT_EQ(TextOf("UIConfirm", "title_text"), "Confirm");
    EXPECT_EQ(TextOf("UIConfirm", "noBtnText"), "No");
    windows.client.Step(12);
    windows.client.Click("UIConfirm/yesBtn");
    // An assertion, since the next lines read parts of the window and can't go on without it.
    ASSERT_TRUE(Windows::IsVisible("UIConfirm"));
    EXPECT_EQ(TextOf("UIConfirm", "content_text"), "Quite sure?");
    windows.client.Step(12);
    // The back button counts as "no", and that answer ends the chain.
    windows.client.Click("UIConfirm/backBtn");
    EXPECT_EQ(answers, "yes no ");
    EXPECT_EQ(manager.Get("UIConfirm"), nullptr);

    manager.Show("UIConfirm", UIConfirmData{.yesBtnText = "Got it", .noBtnText = ""});
    EXPECT_TRUE(Has("UIConfirm", "yesBtn"));
    EXPECT_FALSE(Has("UIConfirm", "noBtn"));
}

TEST_F(Popups, NoticesCloseByTheirButtons) {
    int answers = 0;
    manager.Show("UIMessageBox", "Closed for today", "OK", std::function<void()>([&] { ++answers; }));
    EXPECT_EQ(TextOf("UIMessageBox", "contentText"), "Closed for today");
    windows.client.Click("UIMessageBox/OKBtn");
    // Exactly one call is expected for one click.
    EXPECT_EQ(answers, 1);
    manager.Show("UITextTips", "A class that heals");
    windows.client.Click("UITextTips/closeBtn");
    manager.Show("UICommonExplain", "Heroes rest here.");
    // No title was passed, so the window uses its default one.
    EXPECT_EQ(TextOf("UICommonExplain", "titleText"), "Help");
    windows.client.Click("UICommonExplain/closeBtn");
    // The windows are looked up a frame after the last click, which gives them time to go.
    windows.client.Step();
    for (const auto* name : {"UIMessageBox", "UITextTips", "UICommonExplain"})
        EXPECT_EQ(manager.Get(name), nullptr) << name;
}

TEST_F(Popups, LongTextsCanBeScrolled) {
    std::string text;
    // 60 lines make the label taller than the 1000 units checked below, so there is something to
    // scroll.
    for (int line = 1; line <= 60; ++line) text += "Rule " + std::to_string(line) + "\n";
    manager.Show("UICommonExplain", text);
    windows.client.Step(2);
    const auto& label = manager.Get("UICommonExplain")->Require<SceneObject>("contentText");
    const float before = label.transform.Position().y;
    EXPECT_GT(label.transform.Size().y, 1000);
    // The drag goes to the parent of the label, the area in which it scrolls. Pulling up by 300
    // must move the text up.
    windows.client.finger.Drag(*label.Parent(), {0, 300});
    EXPECT_GT(label.transform.Position().y, before);
}

TEST_F(Popups, TheRibbonFitsLongTitles) {
    manager.Show("UICommonExplain", "Heroes rest here.", "The bounties of the Misty Grove");
    windows.client.Step(2);
    const auto& title = manager.Get("UICommonExplain")->Require<Text>("titleText");
    // The title must stay on one line, so the ribbon has to grow instead of the text being
    // wrapped.
    EXPECT_EQ(title.Layout().lines.size(), 1u);
    const auto& ribbon = title.Owner().Parent()->transform;
    // The ribbon is the parent of the title and needs 80 units more than the text, but no more
    // than the width of the screen.
    EXPECT_GE(ribbon.Size().x, title.PreferredWidth() + 80);
    EXPECT_LE(ribbon.Size().x, 750) << "wider than the screen";
}

TEST_F(Popups, BoxesGrowWithTheirText) {
    std::string text;
    // 40 times 16 characters give 640, enough for many lines in both boxes.
    for (int i = 0; i < 40; ++i) text += "Sir Bartholomew ";
    manager.Show("UIConfirm", UIConfirmData{.content = text});
    manager.Show("UIMessageBox", text);
    windows.client.Step(12);
    for (const auto& [window, label, button] :
         {std::tuple{"UIConfirm", "content_text", "yesBtn"}, {"UIMessageBox", "contentText", "OKBtn"}}) {
        const auto& box = *manager.Get(window)->RootObject;
        // Converts a part to the coordinates of its own box, so that label and button can be
        // compared although their parents may differ.
        const auto place = [&](const char* part) {
            return manager.Get(window)->Require<SceneObject>(part).transform.RectIn(box.transform);
        };
        const float height = manager.Get(window)->Require<Text>(label).PreferredHeight();
        // Makes sure that the text is really long. With a short one the checks below would prove
        // little.
        EXPECT_GT(height, 200);
        EXPECT_GE(place(label).height, height) << window;
        // y grows upwards, so the top of the button must not be above the bottom of the label.
        EXPECT_LE(place(button).Max().y, place(label).y) << window;
    }
}
