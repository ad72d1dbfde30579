#include <iterator>
#include <random>
#include <sstream>

#include "Model/View/CameraComponent.h"
#include "Tests/Support/Windows.h"

namespace {

// What the player sees has to make sense, however he came there. Says what doesn't.
std::string Disorder() {
    std::istringstream names(Windows::Stack());
    const std::vector<std::string> pile{std::istream_iterator<std::string>(names), {}};
    const auto place = [&pile](std::string_view name) {
        const auto found = std::ranges::find(pile, name);
        return found == pile.end() ? -1 : static_cast<int>(found - pile.begin());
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
    check(screen <= (place("UIBlurBg") == 0 ? 1 : 0), "something shows behind what fills the screen");
    check(popup < 0 ? place("UIBlackBg") < 0 : popup > 0 && place("UIBlackBg") == popup - 1,
          "the black background isn't behind the popup");
    check((place("UIQuickBar") >= 0) == (front({"UILobby", "UIBag"}) >= 0), "the quick bar");
    check((place("UIBottomBackBar") >= 0) == (front({"UIPlayer", "UISampleList"}) >= 0), "the back bar");
    check((place("UIBlurBg") >= 0) == (place("UIBag") >= 0), "the blurred background");
    check(Model::CameraComponent::Instance().MainCamera()->IsEnabled() ==
              (screen < 0 || place("UILevelChoose") >= 0),
          "the world");
    return wrong;
}

}  // namespace

TEST(WindowOrder, HoldsWhateverThePlayerOpensAndCloses) {
    Windows windows;
    auto& manager = Windows::Manager();
    const std::string names[] = {"UILobby",  "UIBag",        "UILevelChoose", "UIItemInfo", "UISample",
                                 "UIPlayer", "UISampleList", "UIReward",      "UILevelUp"};
    std::mt19937 random(6);
    for (int visit = 0; visit < 200; ++visit) {
        manager.HideAll();
        std::string way;
        for (int step = 0; step < 12; ++step) {
            const std::string& name = names[random() % std::size(names)];
            switch (random() % 8) {
                case 0:
                    manager.HideTopInfoRefUI();
                    way += "back ";
                    break;
                case 1:
                    windows.client.Step(10);
                    manager.OnBlackClick();
                    way += "touch ";
                    break;
                case 2:
                case 3:
                    manager.Hide(name);
                    way += "-" + name + " ";
                    break;
                default:
                    manager.Show(name);
                    way += "+" + name + " ";
            }
            ASSERT_EQ(Disorder(), "") << way << "=> " << Windows::Stack();
        }
    }
}

// Who is in sight listens, once, and nobody else does.
TEST(WindowOrder, HoldsWhateverWindowsOpenAndCloseWhileTheyAreHidden) {
    Windows windows;
    auto& manager = Windows::Manager();
    const std::string names[] = {"UILobby", "UIBag", "UILevelChoose", "UIItemInfo", "UIPlayer"};
    std::mt19937 random(7);
    for (int visit = 0; visit < 400; ++visit) {
        std::string way;
        const auto act = [&] {
            const std::string& name = names[random() % std::size(names)];
            const bool opens = random() % 2 == 0;
            way += (opens ? "+" : "-") + name + " ";
            if (opens) {
                manager.Show(name);
            } else {
                manager.Hide(name);
            }
        };
        int left = 1;
        for (const std::string& name : names) {
            Windows::when[name + ".OnHide"] = [&] {
                if (left-- <= 0) return;
                way += "(";
                act();
                act();
                way += ") ";
            };
        }
        for (int step = 0; step < 6; ++step) {
            act();
            ASSERT_EQ(Disorder(), "") << way << "=> " << Windows::Stack();
            windows.Calls();
            Model::UIEventComponent::Instance().Invoke(Windows::tell);
            std::istringstream calls(windows.Calls()), pile(Windows::Stack());
            std::vector<std::string> hear{std::istream_iterator<std::string>(calls), {}}, seen;
            for (std::string name; pile >> name;)
                if (name != "UIBlackBg") seen.push_back(name + ".heard");
            std::ranges::sort(hear);
            std::ranges::sort(seen);
            ASSERT_EQ(hear, seen) << way;
        }
        left = 0;
        manager.HideAll();
    }
    Windows::when.clear();
}

// They may do so in any callback; here the last thing that a window does before it is complete.
TEST(WindowOrder, AWindowThatOpensAnotherOverItselfIsCompleteAfterwards) {
    Windows windows;
    auto& manager = Windows::Manager();
    Windows::when["UILobby.AddListener"] = [&] { manager.Show("UIBag"); };
    manager.Show("UILobby");
    windows.client.Step(3);
    windows.Calls();
    Windows::when.clear();
    manager.Hide("UIBag");
    windows.client.Step(3);
    EXPECT_EQ(Disorder(), "") << Windows::Stack();
    EXPECT_NE(windows.Calls().find("UILobby.OnAsyncLoad2"), std::string::npos);
    manager.HideAll();

    // The one behind closes the one before it.
    manager.Show("UIPlayer");
    Windows::when["UIPlayer.OnHide"] = [&] { manager.Hide("UILobby"); };
    manager.Show("UILobby");
    EXPECT_EQ(Disorder(), "") << Windows::Stack();
    EXPECT_TRUE(Windows::InSight("UIPlayer"));
    manager.HideAll();

    // It leads away from itself and back.
    Windows::when["UISample.OnShow"] = [&] {
        Windows::when.clear();
        manager.Show("UIPlayer");
        manager.Show("UISample");
    };
    manager.Show("UISample");
    windows.Calls();
    Model::UIEventComponent::Instance().Invoke(Windows::tell);
    EXPECT_EQ(windows.Calls(), "UIPlayer.heard UIBottomBackBar.heard UISample.heard ");
}
