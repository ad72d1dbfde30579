/*
 * Measures the frame cost of a recycling list while a finger drags it, for 100 and for a million
 * items. It builds a canvas, a viewport and a cell template by hand, presses once and then moves
 * the finger before each frame. Besides the time it reports the allocations during the measured
 * frames and the number of cells created.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Input.h"
#include "Engine/Ui/LayoutGroups.h"
#include "Engine/Ui/RecyclingView.h"
#include "Engine/Ui/Text.h"
#include "Tests/Support/Allocations.h"

using namespace Engine;

namespace {

// Drags a list up and down, 60 units per frame. The cost per frame must not depend on the list's length.
// Nothing may be allocated, and there are never more than two cells beyond those that fit.
void FlickList(benchmark::State& state) {
    Application app{{.time = Clock::Mode::Stepped}};
    Display display(app, Display::Kind::None);
    Input input(app);
    SceneObject& canvas = SceneObject::Create("Canvas", nullptr, true);
    canvas.Add<Canvas>();
    SceneObject& viewport = SceneObject::Create("List", &canvas, true);
    viewport.transform.SetSize({700, 1000});
    viewport.Add<Graphic>();
    SceneObject& content = SceneObject::Create("Content", &viewport, true);
    content.transform.SetSize({700, 1000});
    content.Add<VerticalGroup>().SetSpacing(10);

    const auto cell = SceneObject::CreateTemplate("Cell", true);
    cell->transform.SetSize({700, 90});
    cell->Add<Graphic>();
    SceneObject::Create("Title", cell.get(), true).Add<Text>();

    auto& list = viewport.Add<RecyclingView>();
    int cells = 0;
    list.SetContent(&content);
    list.SetTemplate(cell.get());
    // Added before the list is filled, so the cells of the first fill are counted too. A cell
    // takes 90 units plus 10 of spacing, so 10 fit into the height of 1000.
    list.onNewCell.Add([&](SceneObject&) { ++cells; });
    list.bind = [](SceneObject& object, int index) {
        // At most two digits, which fit into a string's internal buffer, so the binding itself
        // needs no heap memory.
        object.Child(0)->Get<Text>()->SetText(std::to_string(index % 100));
    };
    list.SetItemCount(static_cast<int>(state.range(0)));
    list.Refill(40);

    Vector2 finger = Screen::Size() / 2;
    input.Press(finger);
    int frame = 0;
    const auto step = [&] {
        // The direction changes every 50 frames: frames 1 to 49 add 60, frames 50 to 99 subtract
        // 60.
        finger.y += ++frame / 50 % 2 ? -60 : 60;
        input.Move(finger);
        app.Step();
    };
    // Buffers that grow during the first frames are left out of the allocation count.
    for (int i = 0; i < 500; ++i) step();
    const std::size_t before = Allocations();
    for (auto _ : state) step();
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    state.counters["cells"] = cells;
}
BENCHMARK(FlickList)->Arg(100)->Arg(1'000'000)->Unit(benchmark::kMicrosecond);

}  // namespace
