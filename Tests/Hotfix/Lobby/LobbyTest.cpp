/*
 * Drives the lobby through a simulated client: swipes, clicks and window changes go in, and the
 * tests read back the current page, object positions, texts and visibility. The fixture logs a
 * player in before the test body runs, and each test gets a client of its own. Server state is
 * changed through client.world, and the tests then wait with Until, Shows or a fixed number of
 * steps for the client to follow. A sample window that covers the world serves to interrupt the
 * lobby in the middle of an animation.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/Canvas.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Lobby/UILobbyComponent.h"
#include "Hotfix/Lobby/UILobbyTopComponent.h"
#include "Hotfix/Lobby/UiLobbyMoveAnimComponent.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/Soak.h"

using namespace Hotfix;

namespace {

// A new player in the lobby.
class Lobby : public testing::Test {
protected:
    // Several tests record a bar's resting position as their first act, so the slide has to be
    // over before their body begins.
    Lobby() {
        client.LogIn();
        client.Step(30);  // the bars slide in
    }
    // Yields null while no UIComponent exists, so it may be asked before the UI has been set up.
    static UI* Window(std::string_view name) {
        return UIComponent::InstanceOrNone() ? UIComponent::Instance().Get(name) : nullptr;
    }
    // Looked up anew on each call, so the result is still right after the lobby has been closed
    // and opened again. Callers use the pointer unchecked and therefore need an open lobby.
    static UiLobbyMoveAnimComponent* Pages() {
        UI* const lobby = Window("UILobby");
        return lobby ? lobby->GetUIComponent<UILobbyComponent>()->Pages() : nullptr;
    }
    static SceneObject& Top(std::string_view part) {
        return Window("UILobbyTop")->Require<SceneObject>(part);
    }
    // A positive distance leads on to page 1 and a negative one back to page 0. 400 is enough to
    // change the page, 100 is not.
    void Drag(float way) { client.Swipe("UILobby/page1", {0, way}); }
    // Closes the lobby with its companions and opens it again.
    void Reopen() {
        // Tests that alter configuration, the clock or the screen size call this afterwards, to
        // see what a newly opened lobby makes of the new values.
        UIComponent::Instance().Hide("UILobby");
        client.Step(5);
        UIComponent::Instance().Show("UILobby");
        EXPECT_TRUE(client.Shows("UILobby"));
    }

    // A window that fills the screen.
    struct UISampleComponent : AUIBaseComponent {};
    // The sample lists UIQuickBar as its companion but not UILobbyTop. That lets a test examine
    // the quick bar while the sample is open and the lobby is covered.
    static void AddSample(Framework::Registry& registry) {
        AddWindow<UISampleComponent>(registry,
                                     {.covers = Covers::World, .blackBg = false, .with = {"UIQuickBar"}});
    }
    Client client{{.logic = AddSample}};
};

}  // namespace

TEST_F(Lobby, DraggingChangesThePageAndHidesTheBars) {
    const float home = Top("top").transform.LocalPosition().y;
    Drag(100);  // too short
    client.Step(60);
    EXPECT_EQ(Pages()->Page(), 0);
    Drag(-400);  // there is no page above
    client.Step(60);
    EXPECT_EQ(Pages()->Page(), 0);

    // Page() already reports the new page while the bars are still on their way: after 8 frames
    // the top bar is more than 20 above its home, and 90 frames later it is back within 1 of it.
    Drag(400);
    EXPECT_EQ(Pages()->Page(), 1);
    client.Step(8);
    EXPECT_GT(Top("top").transform.LocalPosition().y, home + 20);
    client.Step(90);
    EXPECT_NEAR(Top("top").transform.LocalPosition().y, home, 1);
    // This part belongs to the second page: it rests at 0 while page 1 is shown and lies below
    // -1000 once page 0 is back. The reference is kept across both page changes.
    const auto& place = Pages()->mUI().Require<SceneObject>("TweenMoveAnim4").transform;
    EXPECT_NEAR(place.AnchoredPosition().y, 0, 1);

    Drag(-400);
    client.Step(90);
    EXPECT_EQ(Pages()->Page(), 0);
    EXPECT_LT(place.AnchoredPosition().y, -1000);
}

TEST_F(Lobby, PageButtonsShowTheRedDotsOfTheOtherPage) {
    client.Click("UILobby/downBtn");
    EXPECT_EQ(Pages()->Page(), 1);
    // The page change gets time to end before the dot is read from the button that leads back up.
    client.Step(90);
    EXPECT_TRUE(client.IsDotted("UILobby/upBtn")) << "of the hero draw";
    client.Click("UILobby/upBtn");
    EXPECT_EQ(Pages()->Page(), 0);
}

TEST_F(Lobby, AnInterruptedPageChangeIsFinishedLater) {
    const float home = Top("top").transform.LocalPosition().y;
    client.finger.Press(Pages()->mUI().Require<SceneObject>("page1"));
    // The two moves add up to 400, as far as the swipe that changes the page in other tests, but
    // the finger is still down when the sample covers the lobby.
    client.finger.Move({0, 200});
    client.finger.Move({0, 200});
    UIComponent::Instance().Show("UISample");
    client.Step(60);
    UIComponent::Instance().Hide("UISample");
    client.Step(90);
    EXPECT_EQ(Pages()->Page(), 1);
    EXPECT_NEAR(Pages()->mUI().Require<SceneObject>("TweenMoveAnim4").transform.AnchoredPosition().y, 0, 1);
    EXPECT_NEAR(Top("top").transform.LocalPosition().y, home, 1);
    // The drag has been settled by now, so lifting the finger late must not change the page a
    // second time.
    client.finger.Release();
    client.Step(60);
    EXPECT_EQ(Pages()->Page(), 1);
}

TEST_F(Lobby, PlacesAreUnlockedWhileAnotherWindowCoversThem) {
    const auto isLocked = [] {
        return Pages()->mUI().Require<SceneObject>("turntableBtn").Find("lock")->IsActive();
    };
    EXPECT_TRUE(isLocked());
    client.Click("UIQuickBar/btnGrid/3");
    ASSERT_TRUE(client.Shows("UIRoleMain"));
    // The level rises while UIRoleMain is open, so the lobby has to be up to date when it is shown
    // again. The level-up window is clicked away first, then the quick bar leads back.
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 10); });
    client.Click("UILevelUp/button");
    client.Click("UIQuickBar/btnGrid/2");
    ASSERT_TRUE(client.Shows("UILobby"));
    EXPECT_FALSE(isLocked());
}

TEST_F(Lobby, DragsAreIgnoredWhileThePageChanges) {
    const SceneObject& page = Pages()->mUI().Require<SceneObject>("page1");
    Drag(400);
    client.Step(2);
    float last = page.transform.Position().y;
    // The finger goes down while the page is still moving and then pulls the other way, 60 times
    // 10, or 600 in all. That would be far enough to return to page 0 if the drag counted.
    client.finger.Press(page);
    for (int frame = 0; frame < 60; ++frame) {
        client.finger.Move({0, -10});
        const float now = page.transform.Position().y;
        // The page may stand still or go on rising; half a unit of tolerance absorbs small jitter
        // between two readings.
        EXPECT_GE(now, last - 0.5f) << frame;
        last = now;
    }
    client.finger.Release();
    client.Step(60);
    EXPECT_EQ(Pages()->Page(), 1);
}

TEST_F(Lobby, AWindowThatOpensDuringAPageChangeHasItsBars) {
    const auto height = [] {
        return Window("UIQuickBar")->Require<SceneObject>("content").transform.LocalPosition().y;
    };
    const float home = height();
    Drag(400);
    // The bar has to be away from home here, or the check at the end would prove nothing.
    EXPECT_LT(height(), home - 20);
    // The sample brings the same quick bar along, so the bar must return to its place although the
    // page change that moved it was interrupted.
    UIComponent::Instance().Show("UISample");
    client.Step(60);
    EXPECT_NEAR(height(), home, 1);
}

TEST_F(Lobby, TopBarShowsTheMoneyAndFoldsItsPanels) {
    const std::string before = client.Text("UILobbyTop/goldText");
    const std::int64_t gold = client.Gold();
    client.world.Game().Change(
        [](Practice::Player& player) { player.possessions.AddItem(CurrencyDefine::Gold, 3'000'000); });
    // The new amount reaches the client with some delay, hence the wait. The text is merely
    // checked for a change; the exact sum is compared through Gold().
    EXPECT_TRUE(client.Until([&] { return client.Text("UILobbyTop/goldText") != before; }));
    EXPECT_EQ(client.Gold(), gold + 3'000'000);
    // It catches up on what has changed while another window covered it.
    const std::string shown = client.Text("UILobbyTop/goldText");
    UIComponent::Instance().Show("UISample");
    client.world.Game().Change(
        [](Practice::Player& player) { player.possessions.AddItem(CurrencyDefine::Gold, 4'000'000); });
    // Both gifts add up: 3,000,000 and 4,000,000 make 7,000,000 above the start. Waiting for the
    // sum ensures that the client knows it before the sample closes.
    EXPECT_TRUE(client.Until([&] { return client.Gold() == gold + 7'000'000; }));
    UIComponent::Instance().Hide("UISample");
    // No frame is stepped after Hide, so the text has to be refreshed as part of uncovering the
    // bar.
    EXPECT_NE(client.Text("UILobbyTop/goldText"), shown);

    // A folded panel shows one button.
    const auto height = [] { return Top("RightMask").transform.LocalRect().height; };
    // The waits below compare for equality, so folding must end exactly at the height of one
    // button and unfolding exactly at the height recorded here.
    const float open = height(), folded = Top("mailBtn").transform.LocalRect().height;
    client.Click("UILobbyTop/RightSwitchBtn");
    EXPECT_TRUE(client.Until([&] { return height() == folded; }));
    client.Click("UILobbyTop/RightSwitchBtn");
    EXPECT_TRUE(client.Until([&] { return height() == open; }));
}

TEST_F(Lobby, APanelShrinksWhenItsEventsEndUnseen) {
    const auto height = [](const char* part) { return Top(part).transform.LocalRect().height; };
    const float before = height("LeftMask");
    UIComponent::Instance().Show("UISample");
    // Thirty days are enough for the event behind activityOneBtn to end. The wait makes sure that
    // its button is gone while the sample still covers the bar.
    client.world.Game().MoveClock(std::chrono::days(30));
    EXPECT_TRUE(client.Until([] { return !Top("activityOneBtn").IsActive(); }));
    UIComponent::Instance().Hide("UISample");
    // One frame lets the panel take its new size, which then equals that of the grid with the
    // remaining buttons.
    client.Step();
    EXPECT_LT(height("LeftMask"), before);
    EXPECT_EQ(height("LeftMask"), height("LeftBtnGrid"));
}

TEST_F(Lobby, ButtonsOpenTheirWindows) {
    for (const auto& [button, window] :
         {std::pair{"UILobbyTop/setBtn", "UISetting"}, {"UILobbyTop/headRoot", "UIPlayer"}}) {
        client.Click(button);
        ASSERT_TRUE(client.Shows(window));
        client.Click(window + std::string("/closeBtn"));
        // The window has to be gone before the next button is clicked, so a failure here ends the
        // test.
        ASSERT_TRUE(client.Hides(window));
    }
    // A drag that begins on a button changes the page and opens nothing.
    client.Swipe("UILobby/squareBtn", {0, 400});
    EXPECT_EQ(Pages()->Page(), 1);
}

TEST_F(Lobby, OnlineGiftsUnlockOneAfterTheOther) {
    const std::int64_t before = client.Diamonds();
    client.Click("UILobbyTop/onlineGiftObj");
    // That nothing happens cannot be waited for, so a fixed number of frames gives an unwanted
    // reward time to arrive.
    client.Step(20);
    EXPECT_EQ(client.Diamonds(), before) << "too early";

    client.world.Game().MoveClock(std::chrono::seconds(100));
    Reopen();
    client.Click("UILobbyTop/onlineGiftObj");
    EXPECT_TRUE(client.Shows("UIReward"));
    // The diamonds are credited by the time the reward window appears, before the collect button
    // is clicked.
    EXPECT_GT(client.Diamonds(), before);
    client.Click("UIReward/btnCollect");
    client.Click("UILobbyTop/onlineGiftObj");
    client.Step(20);
    EXPECT_FALSE(client.Sees("UIReward")) << "the next one is still locked";
}

TEST_F(Lobby, OnlineGiftsBeginAtTheirLevel) {
    const auto* const level = ConfigComponent::Get<const_params>(ConstProtoDefine::NEW_PLAYER_ONLINE_GIFT);
    // The row is handed out as const but changed in place, so the reopened lobby reads 3 as the
    // required level.
    const_cast<const_params*>(level)->values = {3};
    Reopen();
    client.Step(30);
    EXPECT_FALSE(client.Sees("UILobbyTop/onlineGiftObj/timeText"));
    // Level 3 just meets the limit of 3. The countdown must appear without another Reopen.
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 3); });
    client.Click("UILevelUp/button");
    EXPECT_TRUE(client.Shows("UILobbyTop/onlineGiftObj/timeText"));
}

TEST_F(Lobby, OnlineGiftsWithoutRewardAreHidden) {
    // Proves that the button was there before, so that its absence at the end can be put down to
    // the changed row.
    ASSERT_TRUE(client.Sees("UILobbyTop/onlineGiftObj"));
    const_cast<on_offline&>(*ConfigComponent::Get<on_offline>(1)).reward = {{}};
    Reopen();
    EXPECT_TRUE(client.Hides("UILobbyTop/onlineGiftObj"));
}

TEST_F(Lobby, TheBagHasARedDotWhileFragmentsMakeAHero) {
    const auto isDotted = [&] { return client.IsDotted("UIQuickBar/btnGrid/4"); };
    EXPECT_FALSE(isDotted());
    // Both messages carry the same sid, so the second replaces the count instead of adding to it:
    // 60 fragments set the dot, and 20 clear it again, where a sum of 80 would have kept it.
    const auto push = [&](int count) {
        update_item_s2c message;
        item_info& fragments = *message.add_items();
        fragments.set_sid("fragments");
        fragments.set_tid(1061001);  // sixty make a hero
        fragments.set_count(count);
        client.world.Game().Push(message);
    };
    push(60);
    EXPECT_TRUE(client.Until(isDotted));
    push(20);
    EXPECT_TRUE(client.Until([&] { return !isDotted(); }));
}

TEST_F(Lobby, WalkingHeroesGreetThePlayerOnBothPages) {
    const auto part = [](std::string_view name) {
        return Pages()->mUI().Require<SceneObject>("RolePoint").Find(name);
    };
    const auto speaks = [&] { return part("tips") && part("tips")->IsActive(); };
    SceneObject* walker = nullptr;
    const auto isSeen = [&] {
        // Reset on each poll, so that no pointer from an earlier frame is kept for a hero who may
        // have left since.
        walker = nullptr;
        for (const char* point : {"ParadePoint0", "ParadePoint1"}) {
            if (!part(point)) continue;
            part(point)->EachChild([&](SceneObject& hero) {
                const float x = hero.transform.LocalPosition().x;
                // The hero must be well inside the path, between 150 and 600, and nobody may be
                // speaking, so that the tip seen after the touch is the answer to it.
                if (x > 150 && x < 600 && !speaks()) walker = &hero;
            });
        }
        return walker != nullptr;
    };
    const auto touch = [&] {
        ASSERT_TRUE(client.Until(isSeen));
        const float place = walker->transform.LocalPosition().x;
        client.finger.Press(*walker);
        client.finger.Release();
        client.Step(2);
        EXPECT_TRUE(speaks());
        client.Step(20);
        EXPECT_NEAR(walker->transform.LocalPosition().x, place, 20) << "he stops to greet";
    };
    touch();
    // A hero that has stopped to speak stays there on the second page, where the parade pauses.
    EXPECT_TRUE(client.Until([&] { return !speaks(); }));
    EXPECT_TRUE(client.Until(speaks));
    Drag(400);
    EXPECT_TRUE(client.Until([&] { return Pages()->Page() == 1 && !speaks(); }));
    client.Step(60);
    touch();
    Drag(-400);
    // A window that opens during a drag pauses the parade only until it closes.
    client.Step(60);
    client.finger.Press(Pages()->mUI().Require<SceneObject>("page1"));
    client.finger.Move({0, -100});
    UIComponent::Instance().Show("UISample");
    client.Step(5);
    // The finger is lifted while the sample still covers the lobby, so the lobby has to end the
    // drag without seeing an ordinary release.
    client.finger.Release();
    UIComponent::Instance().Hide("UISample");
    // Silence followed by speech, twice over, shows that the parade is running again.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(client.Until([&] { return !speaks(); }) && client.Until(speaks));

    Soak(client, 10);  // until each hero has appeared
}

TEST_F(Lobby, LayoutFollowsTheScreenSize) {
    const auto market = [] {
        return Pages()->mUI().Require<SceneObject>("TweenMoveAnim1").transform.AnchoredPosition().y;
    };
    const Engine::Vector2 usual = Engine::Screen::Size();
    const float before = market();
    Engine::Screen::SetSize({usual.x, usual.y + 400});
    client.Step(2);
    const float after = market();
    // The market moves down by more than 50 on the taller screen, without reopening the lobby.
    EXPECT_LT(after, before - 50);
    // A lobby laid out from scratch at the new size must agree with the one that was adjusted
    // while open.
    Reopen();
    EXPECT_NEAR(market(), after, 1);
    client.Step(30);
    // Screen heights count upwards: with 400 added, the head must sit more than 300 above the old
    // upper edge. The click below then shows that it also reacts there.
    EXPECT_GT(Finger::Middle(Top("headRoot")).y, usual.y + 300);
    client.Click("UILobbyTop/headRoot");
    EXPECT_TRUE(client.Shows("UIPlayer"));
}
