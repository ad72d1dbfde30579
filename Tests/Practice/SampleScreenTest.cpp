/*
 * Loads the packed bundles of the practice world and operates real windows with a simulated
 * finger. PackedWindows registers the classes, loads the bundles and answers requests for sprite
 * atlases. SampleScreen builds on it: it instantiates the sample window, connects its controls
 * through the window's ReferenceCollector, and records clicks from the list in fights. One test
 * goes through the controls in a fixed order, where later steps rely on the state left by earlier
 * ones, and the other instantiates each window template in turn.
 */
#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/RecyclingView.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"
#include "Engine/Ui/Toggle.h"
#include "Model/UI/UiClasses.h"
#include "Model/View/ViewClasses.h"
#include "Practice/Pack/Content.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

namespace {

// Loads all bundles of the practice world.
struct PackedWindows : UiTest {
    std::vector<std::unique_ptr<Bundle>> bundles;

    // The classes are registered before any bundle loads. Atlases are found by searching the
    // loaded bundles, so the subscription comes last.
    PackedWindows() {
        Model::RegisterUiClasses();
        Model::RegisterViewClasses();
        for (const auto& file :
             std::filesystem::directory_iterator(Practice::PackFolder() / "StreamingAssets")) {
            if (file.path().extension() == Bundle::Suffix) bundles.push_back(Bundle::Load(file));
        }
        SpriteAtlases::Subscribe(Deliver);
    }
    // The bundles are members and are destroyed after this body, so no request can reach Deliver
    // once they are gone.
    ~PackedWindows() override { SpriteAtlases::Unsubscribe(Deliver); }

    // A missing atlas fails the test but is still answered, with null, so the run goes on and can
    // report further ones.
    static void Deliver(const std::string& tag, const SpriteAtlases::Deliver& deliver) {
        auto* atlas = Bundle::Find<SpriteAtlas>(tag);
        EXPECT_TRUE(atlas) << "a template refers to a missing atlas: " << tag;
        deliver(atlas);
    }
};

// The sample window with all controls.
struct SampleScreen : PackedWindows {
    SceneObject* window;
    const ReferenceCollector* parts;
    RecyclingView* list;
    std::vector<int> fights;

    SampleScreen() {
        window = &Instantiate(*Bundle::Find<SceneObject>("UISample"), &canvas);
        parts = window->Get<ReferenceCollector>();
        FillList();

        Part<Slider>("volume").onChanged.Add([this](float value) {
            Part<Text>("volumeText").SetText(std::to_string(ToInt(value * 100 + 0.5f)) + " %");
        });
        Part<Button>("open").onClick.Add([this] { Object("popup").SetActive(true); });
        Part<Button>("cancel").onClick.Add([this] { Object("popup").SetActive(false); });
        Part<Button>("close").onClick.Add([this] { window->Destroy(); });
        app.Step();
    }

    template <class T>
    T& Part(std::string_view key) const {
        return *parts->GetComponent<T>(key);
    }

    SceneObject& Object(std::string_view key) const { return *parts->Get<SceneObject>(key); }

    void FillList() {
        list = parts->GetComponent<RecyclingView>("list");
        const auto* heroes = Bundle::Find<SpriteAtlas>("rolehead");
        // Cells are reused for other rows, so the button gets its handler once, when the cell is
        // made, and reads the row from the cell's name at the click. An index captured here would
        // soon be out of date.
        list->onNewCell.Add([this](SceneObject& cell) {
            cell.Get<ReferenceCollector>()->GetComponent<Button>("fight")->onClick.Add(
                [this, &cell] { fights.push_back(std::stoi(cell.Name())); });
        });
        // Runs whenever a cell takes over a row. The heads repeat when there are more rows than
        // sprites: with 12 sprites, row 25 shows the one at position 1. The name must remain a
        // plain number, because the click handler parses it.
        list->bind = [heroes](SceneObject& cell, int index) {
            const auto& sprites = heroes->sprites;
            const auto hero = std::next(sprites.begin(), index % static_cast<int>(sprites.size()));
            const auto& parts = *cell.Get<ReferenceCollector>();
            cell.SetName(std::to_string(index));
            parts.GetComponent<Image>("icon")->SetSprite(hero->second.get());
            parts.GetComponent<Text>("nameText")->SetText("Opponent " + std::to_string(index + 1));
        };
        // Both callbacks are set by now, so the first cells that Refill makes are already
        // connected and filled.
        list->SetItemCount(10'000);
        list->Refill();
    }
};

}  // namespace

TEST_F(SampleScreen, AllControlsReact) {
    SceneObject& fight = *list->Content()->Child(1)->Find("fight");
    finger.Click(fight);
    EXPECT_EQ(fights, std::vector{1});
    // A drag that begins on the button scrolls the list, and doesn't click.
    finger.Drag(fight, {0, 400}, 4);
    EXPECT_EQ(fights.size(), 1u);
    // The list glides on after the finger has left it, and a new touch stops it at once.
    const int atRelease = list->FirstVisible();
    app.Step(10);
    const int later = list->FirstVisible();
    EXPECT_GT(later, atRelease);
    finger.Press(list->Owner());
    app.Step(10);
    EXPECT_EQ(list->FirstVisible(), later);
    finger.Release();

    finger.Drag(*Object("volume").Find("track/handle"), {-60, 0});
    EXPECT_EQ(Part<Text>("volumeText").GetText(), "40 %");
    finger.Click(Object("items"));
    EXPECT_EQ(Part<ToggleGroup>("tabs").Selected()->Owner().Name(), "items");
    finger.Click(Object("message"));
    finger.Type("Hello, 勇士! Is this too long?");
    // The field keeps 20 characters. Each Chinese character counts as one, although it takes three
    // bytes in UTF-8.
    EXPECT_EQ(Part<TextInput>("message").GetText(), "Hello, 勇士! Is this t");
    app.Step();

    finger.Click(Object("open"));
    finger.Click(fight);  // covered by the popup now
    EXPECT_EQ(fights.size(), 1u);
    finger.Click(Object("close"));
    EXPECT_EQ(canvas.ChildCount(), 0);
}

// Includes templates whose windows aren't written yet. Missing styles, classes, sprites and templates are
// logged.
TEST_F(PackedWindows, AllTemplatesCanBeInstantiated) {
    for (const auto& file : std::filesystem::directory_iterator(Practice::ContentFolder() / "Windows")) {
        const std::string name = file.path().stem();
        if (name.starts_with("styles")) continue;
        SCOPED_TRACE(name);
        auto* drawn = Bundle::Find<SceneObject>(name);
        ASSERT_TRUE(drawn);
        SceneObject& made = Instantiate(*drawn, &canvas);
        // Asks for the sprites of hidden parts as well, which drawing a frame wouldn't need.
        for (const Image* image : made.GetAll<Image>(Including::Inactive)) image->GetSprite();
        app.Step();
        made.Destroy();
    }
}
