/*
 * Measures frames of a user interface with 500 elements in three situations: nothing changes, 50
 * rows move, or 50 texts change. Each benchmark builds its own FullScreen, whose constructor
 * already steps a few frames so that the first layout isn't timed. The differences between the
 * results show what moving and changing cost on top of an idle frame.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasPainter.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

using namespace Engine;

namespace {

// A full screen: 250 nine-slice images with a label each. Measures whole frames without the graphics driver.
struct FullScreen {
    // The order of the members matters: display needs app and sprite needs texture, and they are
    // destroyed in reverse.
    Application app{{.time = Clock::Mode::Stepped}};
    Display display{app, Display::Kind::None};
    Texture texture{Bitmap(64, 64)};
    Sprite sprite{texture};
    std::vector<SceneObject*> rows;
    std::vector<Text*> labels;

    FullScreen() {
        sprite.border = {8, 8, 8, 8};
        SceneObject& canvas = SceneObject::Create("Canvas", nullptr, true);
        canvas.Add<Canvas>();
        for (int i = 0; i < 250; ++i) {
            SceneObject& row = SceneObject::Create("Row", &canvas, true);
            row.transform.SetSize({140, 24});
            row.transform.SetAnchoredPosition(
                {static_cast<float>(i % 5 * 145 - 290), static_cast<float>(i / 5 * 26 - 637)});
            auto& image = row.Add<Image>();
            image.SetSprite(&sprite);
            image.SetType(ImageType::Sliced);
            SceneObject& label = SceneObject::Create("Label", &row, true);
            label.transform.SetSize({140, 24});
            labels.push_back(&label.Add<Text>());
            labels.back()->SetText("英雄 Hero " + std::to_string(i));
            rows.push_back(&row);
        }
        app.Step(3);
    }
};

void StaticScreenOf500(benchmark::State& state) {
    FullScreen screen;
    // An unchanged version after the loop proves that the idle frames reused the picture.
    const auto before = CanvasPainter::Instance().Update().version;
    for (auto _ : state) screen.app.Step();
    if (CanvasPainter::Instance().Update().version != before)
        state.SkipWithError("the picture was made again");
}
BENCHMARK(StaticScreenOf500)->Unit(benchmark::kMicrosecond);

// Moves 50 rows with their labels.
void Moving100Of500(benchmark::State& state) {
    FullScreen screen;
    float way = 0;
    for (auto _ : state) {
        // Runs from 0.7 up to 5.6 and then restarts at 0, so the rows have a new place in each
        // frame but stay near their column.
        way = way > 5 ? 0 : way + 0.7f;
        for (std::size_t i = 0; i < 50; ++i) {
            // Every fifth row is in the first column, hence the -290 below.
            SceneObject& row = *screen.rows[i * 5];
            Vector2 place = row.transform.AnchoredPosition();
            place.x = -290 + way;
            row.transform.SetAnchoredPosition(place);
        }
        screen.app.Step();
    }
}
BENCHMARK(Moving100Of500)->Unit(benchmark::kMicrosecond);

void Changing50TextsOf500Elements(benchmark::State& state) {
    FullScreen screen;
    int number = 0;
    for (auto _ : state) {
        // The number goes on across frames, so a label doesn't get the text it already shows: the
        // first label gets 1, then 51, then 101.
        for (std::size_t i = 0; i < 50; ++i) screen.labels[i]->SetText("生命 HP " + std::to_string(++number));
        screen.app.Step();
    }
}
BENCHMARK(Changing50TextsOf500Elements)->Unit(benchmark::kMicrosecond);

}  // namespace
