/*
 * Drives the window manager through long pseudo-random sequences of opening and closing and, after
 * each step, checks rules that must hold in any state. ViolatedRules judges only the visible stack
 * and the main camera, so it needs no model of what the manager did. The second test also acts
 * from inside OnHide callbacks and compares who hears an event with who is visible. The last test
 * plays short fixed cases in which windows open or close others while being shown or hidden.
 */
#include <iterator>
#include <random>
#include <sstream>

#include "Model/View/CameraComponent.h"
#include "Tests/Support/Windows.h"

namespace {

// Checks that the visible windows fit together. Returns the violated rules, or "" if there are none.
std::string ViolatedRules() {
    std::istringstream names(Windows::Stack());
    const std::vector<std::string> stack{std::istream_iterator<std::string>(names), {}};
    // Index in the stack, counted from the rear, or -1 for a window that isn't visible.
    const auto place = [&stack](std::string_view name) {
        const auto found = std::ranges::find(stack, name);
        return found == stack.end() ? -1 : static_cast<int>(found - stack.begin());
    };
    const auto front = [&](const std::vector<std::string_view>& some) {
        int last = -1;
        for (const auto name : some) last = std::max(last, place(name));
        return last;
    };
    std::string wrong;
    const auto check = [&wrong](bool holds, const char* what) {
        if (!holds) wrong += std::string(what) + "; ";
    };
    const int screen = front({"UILobby", "UIBag", "UILevelChoose", "UIPlayer", "UISampleList"});
    const int popup = front({"UIItemInfo", "UISample", "UIReward"});
    // Only the blurred background may be behind a screen: in "UIBlurBg UIBag" index 1 is allowed,
    // in "UILobby UIBag" it is an error. Without a screen, -1 passes.
    check(screen <= (place("UIBlurBg") == 0 ? 1 : 0), "something is visible behind a full-screen window");
    // The test for popup > 0 matters: for a popup at index 0 without a background, both sides of
    // the comparison would be -1 and it would pass.
    check(popup < 0 ? place("UIBlackBg") < 0 : popup > 0 && place("UIBlackBg") == popup - 1,
          "the black background isn't behind the popup");
    check((place("UIQuickBar") >= 0) == (front({"UILobby", "UIBag"}) >= 0), "the quick bar");
    check((place("UIBottomBackBar") >= 0) == (front({"UIPlayer", "UISampleList"}) >= 0), "the back bar");
    check((place("UIBlurBg") >= 0) == (place("UIBag") >= 0), "the blurred background");
    // The camera is off behind a full-screen window, except that UILevelChoose keeps the world
    // visible.
    check(Model::CameraComponent::Instance().MainCamera()->IsEnabled() ==
              (screen < 0 || place("UILevelChoose") >= 0),
          "the world");
    return wrong;
}

}  // namespace

TEST(WindowOrder, IsConsistentWhateverThePlayerDoes) {
    Windows windows;
    auto& manager = Windows::Manager();
    const std::string names[] = {"UILobby",  "UIBag",        "UILevelChoose", "UIItemInfo", "UISample",
                                 "UIPlayer", "UISampleList", "UIReward",      "UILevelUp"};
    // The seed is fixed, so a failure comes back with the same history on each run.
    std::mt19937 random(6);
    for (int visit = 0; visit < 200; ++visit) {
        manager.HideAll();
        std::string history;
        for (int step = 0; step < 12; ++step) {
            const std::string& name = names[random() % std::size(names)];
            // Half of the draws open a window and a quarter close one by name, so that windows
            // pile up. Only the touch lets the client advance first; the other actions follow each
            // other directly.
            switch (random() % 8) {
                case 0:
                    manager.HideTopInfoRefUI();
                    history += "back ";
                    break;
                case 1:
                    windows.client.Step(10);
                    manager.OnBlackClick();
                    history += "touch ";
                    break;
                case 2:
                case 3:
                    manager.Hide(name);
                    history += "-" + name + " ";
                    break;
                default:
                    manager.Show(name);
                    history += "+" + name + " ";
            }
            ASSERT_EQ(ViolatedRules(), "") << history << "=> " << Windows::Stack();
        }
    }
}

// Visible windows receive events once, and hidden ones don't.
TEST(WindowOrder, IsConsistentIfOnHideOpensAndClosesWindows) {
    Windows windows;
    auto& manager = Windows::Manager();
    const std::string names[] = {"UILobby", "UIBag", "UILevelChoose", "UIItemInfo", "UIPlayer"};
    std::mt19937 random(7);
    for (int visit = 0; visit < 400; ++visit) {
        std::string history;
        const auto act = [&] {
            const std::string& name = names[random() % std::size(names)];
            const bool opens = random() % 2 == 0;
            history += (opens ? "+" : "-") + name + " ";
            if (opens) {
                manager.Show(name);
            } else {
                manager.Hide(name);
            }
        };
        // Number of OnHide calls in this visit that may still act. The nested actions can hide
        // windows too, and this limit ends the recursion. The callbacks refer to locals of the
        // visit, so the next visit replaces them before it acts.
        int left = 1;
        for (const std::string& name : names) {
            Windows::when[name + ".OnHide"] = [&] {
                if (left-- <= 0) return;
                history += "(";
                act();
                act();
                history += ") ";
            };
        }
        for (int step = 0; step < 6; ++step) {
            act();
            ASSERT_EQ(ViolatedRules(), "") << history << "=> " << Windows::Stack();
            // Drops the calls made so far, so that the comparison sees just those that the event
            // causes.
            windows.Calls();
            Model::UIEventComponent::Instance().Invoke(Windows::event);
            std::istringstream calls(windows.Calls()), stack(Windows::Stack());
            std::vector<std::string> hear{std::istream_iterator<std::string>(calls), {}}, seen;
            for (std::string name; stack >> name;)
                if (name != "UIBlackBg") seen.push_back(name + ".received");
            // Sorting ignores the order of delivery but keeps duplicates, so a window that hears
            // the event twice is noticed.
            std::ranges::sort(hear);
            std::ranges::sort(seen);
            ASSERT_EQ(hear, seen) << history;
        }
        // Keeps the callbacks from opening windows again while the visit is cleared up.
        left = 0;
        manager.HideAll();
    }
    Windows::when.clear();
}

// AddListener is the last callback before a window is complete.
TEST(WindowOrder, AWindowCoveredWhileOpeningIsCompletedLater) {
    Windows windows;
    auto& manager = Windows::Manager();
    Windows::when["UILobby.AddListener"] = [&] { manager.Show("UIBag"); };
    manager.Show("UILobby");
    windows.client.Step(3);
    // Drops what was called while the bag covered the lobby: the OnAsyncLoad2 found below must
    // have come after the bag was hidden.
    windows.Calls();
    Windows::when.clear();
    manager.Hide("UIBag");
    windows.client.Step(3);
    EXPECT_EQ(ViolatedRules(), "") << Windows::Stack();
    EXPECT_NE(windows.Calls().find("UILobby.OnAsyncLoad2"), std::string::npos);
    manager.HideAll();

    // A window that is being covered closes the one below it.
    manager.Show("UIPlayer");
    // Runs while the lobby is covering UIPlayer. As the lobby is closed again at that moment,
    // UIPlayer must end up visible.
    Windows::when["UIPlayer.OnHide"] = [&] { manager.Hide("UILobby"); };
    manager.Show("UILobby");
    EXPECT_EQ(ViolatedRules(), "") << Windows::Stack();
    EXPECT_TRUE(Windows::IsVisible("UIPlayer"));
    manager.HideAll();

    // A window opens another one, and then itself again.
    Windows::when["UISample.OnShow"] = [&] {
        Windows::when.clear();
        manager.Show("UIPlayer");
        manager.Show("UISample");
    };
    manager.Show("UISample");
    windows.Calls();
    Model::UIEventComponent::Instance().Invoke(Windows::event);
    // UISample was shown twice but hears the event once, and last, because its second Show put it
    // in front of UIPlayer.
    EXPECT_EQ(windows.Calls(), "UIPlayer.received UIBottomBackBar.received UISample.received ");
}
