/*
 * Measures what it costs to open a window that is built from an XML template, for the first time
 * and again, and to load its bundle. Each benchmark makes its own Setting, whose application has a
 * stepped clock and no display, so a frame passes when Open or Close calls Step. The two window
 * benchmarks pause the timer around Close, because every pass has to remove its window before the
 * next one opens.
 */
#include <benchmark/benchmark.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Ui/Canvas.h"

using namespace Engine;

namespace {

// The styles are named after the tags that Window writes, so a style that is renamed here must be
// renamed there too.
constexpr const char* styles = R"(<styles>
  <style name="label" is="text" size="100%" fontSize="26" align="center" receivesTouches="false"/>
  <style name="panel" is="image" sprite="common/panel" type="Sliced"/>
  <style name="button" is="image" sprite="common/big_button" type="Sliced" size="240, 84">
    <Button fadeSeconds="0.06"/> <label name="caption" fontStyle="Bold"/>
  </style>
</styles>)";

// Returns the template of a window with 40 objects: 10 rows with an image, a text and a button with a
// caption.
std::string Window() {
    std::string xml = R"(<panel size="620, 900"><VerticalGroup spacing="4" padding="20"/>)";
    // Each pass writes three tags; the fourth object of a row, the caption, comes from the button
    // style. The number keeps each ref unique, from icon0 to icon9.
    for (int i = 0; i < 10; ++i) {
        xml += R"(<image ref="icon)" + std::to_string(i) + R"(" sprite="items/gold" size="80"/>)";
        xml +=
            R"(<label ref="name)" + std::to_string(i) + R"(" text="Sword" at="left" size="100%-200, 40"/>)";
        xml += R"(<button ref="buy)" + std::to_string(i) + R"(" text="Buy" at="right" pos="-20, 0"/>)";
    }
    return xml + "</panel>";
}

// The order of the members matters: the display takes the application, and the bundle is read from
// the zip. They are destroyed in reverse, so the bundles go before the application.
struct Setting {
    Application app{{.time = Clock::Mode::Stepped}};
    Display display{app, Display::Kind::None};
    std::unique_ptr<Bundle> look = Bundle::FromBytes("look", PackBundle({{"styles.xml", styles}}));
    // Kept as bytes, so that benchmarks can load the same bundle again in each pass.
    const std::string zip = PackBundle({{"UIShop.xml", Window()}});
    std::unique_ptr<Bundle> bundle = Bundle::FromBytes("uishop", zip);
    SceneObject& canvas = SceneObject::Create("Canvas", nullptr, true);

    Setting() { canvas.Add<Canvas>(); }
    // Includes the frame that lays it out and draws it.
    SceneObject& Open(const SceneObject& original) {
        SceneObject& window = Instantiate(original, &canvas);
        app.Step();
        return window;
    }
    // The frame after Destroy runs here, in the callers' paused time, and not as part of the next
    // Open.
    void Close(SceneObject& window) {
        window.Destroy();
        app.Step();
    }
};

// First use after loading the bundle: the template is parsed and cloned.
void OpenWindowFirst(benchmark::State& state) {
    Setting setting;
    for (auto _ : state) {
        state.PauseTiming();
        // A new bundle in each pass has no template that an earlier pass has parsed. The setting's
        // own bundle of the same name is dropped in the first pass; later resets do nothing.
        const auto bundle = Bundle::FromBytes("uishop", setting.zip);
        setting.bundle.reset();
        state.ResumeTiming();
        SceneObject& window = setting.Open(*bundle->Get<SceneObject>("UIShop"));
        state.PauseTiming();
        setting.Close(window);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenWindowFirst)->Unit(benchmark::kMicrosecond);

void OpenWindowAgain(benchmark::State& state) {
    Setting setting;
    // Looked up once, before the loop, so each pass times the cloning and one frame.
    const SceneObject& original = *setting.bundle->Get<SceneObject>("UIShop");
    for (auto _ : state) {
        SceneObject& window = setting.Open(original);
        state.PauseTiming();
        setting.Close(window);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenWindowAgain)->Unit(benchmark::kMicrosecond);

void LoadWindowBundle(benchmark::State& state) {
    Setting setting;
    // The bundle is a temporary, so each pass also includes destroying it.
    for (auto _ : state) benchmark::DoNotOptimize(Bundle::FromBytes("uishop", setting.zip));
}
BENCHMARK(LoadWindowBundle)->Unit(benchmark::kMicrosecond);

}  // namespace
