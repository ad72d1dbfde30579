/*
 * Plays a short session on an offscreen display and saves five shrunken captures as one JPG. It
 * runs only if README_PICTURE names the output file. The client logs in, goes back to the login,
 * and logs in again after GrowUp has changed the player, so that the second session starts with
 * the changed data. The steps build on each other: a window that doesn't show ends the test before
 * anything is saved.
 */
#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

#include "Engine/Render/Snapshot.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Core/Game.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/Watched.h"

using namespace Engine;

namespace {

// Client::Step is given frames, so durations are multiplied by this.
constexpr int seconds = Clock::FramesPerSecond;

// Prepares the player for the pictures.
void GrowUp(Practice::Player& player) {
    using Key = Hotfix::AttrKeyDefine;
    player.ChangeInfo().set_player_name("Captain");
    player.Set(Key::PLAYER_LEVEL, 42);
    player.Of<Practice::Levels>() = {.passed = 1017, .chapter = 3};  // before the last boss
    auto& team = player.Of<Practice::Teams>().heroes[1];
    std::size_t place = 0;
    for (const int hero : {1009, 1001, 1011, 1012, 1007}) {
        auto& own = player.possessions;
        // The team refers to heroes by the sid of the newly added one, not by the number in the
        // list above. Their order there is their place.
        team[place++] = own.AddHero(hero, player.Find<Hotfix::role_proto>(hero).max_star, 98).sid();
    }
}

// Returns the pictures side by side on a white background, with the first row at the top.
Bitmap Joined(const std::vector<Bitmap>& pictures) {
    // There is one gap fewer than pictures: five of width 300 give 5 * 310 - 10 = 1540. The list
    // mustn't be empty, and all pictures need the size of the first.
    constexpr int gap = 10;
    const int width = pictures.front().width, height = pictures.front().height;
    const auto count = static_cast<int>(pictures.size());
    Bitmap all(count * (width + gap) - gap, height);
    all.Fill({1, 1, 1, 1});
    for (int i = 0; i < count; ++i) {
        // Rows are copied in reverse: at height 100, row 0 is filled from row 99.
        for (int y = 0; y < height; ++y)
            std::copy_n(pictures[static_cast<std::size_t>(i)].At(0, height - 1 - y), 4 * width,
                        all.At(i * (width + gap), y));
    }
    return all;
}

// The surface borrows the pixels without copying them, so the picture must outlive it. Freeing the
// surface leaves them alone.
void SaveJpg(Bitmap picture, const char* file) {
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(
        picture.pixels.data(), picture.width, picture.height, 32, 4 * picture.width, SDL_PIXELFORMAT_RGBA32);
    EXPECT_EQ(IMG_SaveJPG(surface, file, 88), 0) << SDL_GetError();
    SDL_FreeSurface(surface);
}

}  // namespace

// Takes the README's first picture. Run by `./test --readme`.
TEST(Gallery, TheReadmePictureShowsTheGame) {
    const char* const file = std::getenv("README_PICTURE");
    if (!file) GTEST_SKIP() << "./test --readme takes it";
    const Watched watched;
    Client client({.picture = Display::Kind::Offscreen});
    std::vector<Bitmap> pictures;
    const auto take = [&](int after) {
        client.Step(after);
        pictures.push_back(Downscaled(client.display.Picture(), 3));
    };
    client.LogIn();
    Model::Game::BackToLogin();
    client.world.Game().Change(GrowUp);
    client.LogIn();
    take(4 * seconds);

    client.Click("UIQuickBar/btnGrid/3");
    client.Click("UIRoleMain/LoopList/0");
    ASSERT_TRUE(client.Shows("UIRoleView"));
    take(2 * seconds);

    client.Click("UIRoleView/UIBottomBackBar/backBtn");
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    take(6 * seconds);

    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/saveBtn");
    ASSERT_TRUE(client.Shows("UIBattleHUD"));
    take(12 * seconds);
    const auto hasWon = [&] { return client.Shows("UIBattleVictory"); };
    // Tries up to three times and stops at the first success.
    ASSERT_TRUE(hasWon() || hasWon() || hasWon());
    take(2 * seconds);
    SaveJpg(Joined(pictures), file);
}
