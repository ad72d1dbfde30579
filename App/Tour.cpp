/*
 * Plays a list of touches into the client while it draws, then films what follows until the wanted
 * window has stood open for half a second. SeeFrame runs at each Draw step and calls GoOn first,
 * so a picture of the last frame is taken after that frame's touch was handled. GoOn hands over to
 * Click while touches remain, and to Film and the end conditions afterwards. `waited` measures
 * patience in both phases; running out of it requests a quit without setting hasArrived, and
 * Finish turns that into an exception.
 */
#include "App/Tour.h"

#include "Model/Development/UiQuery.h"

using Engine::Bitmap;

namespace {

constexpr int second = Engine::Clock::FramesPerSecond;
constexpr int patience = 60 * second;  // for a part that can't be touched yet, or a window that doesn't open
constexpr int shrink = 3;
constexpr std::size_t longestStrip = 60;

}  // namespace

Tour::Tour(Engine::Application& application, Engine::Display& display, Engine::Input& input, Options wanted)
    : application(application), display(display), input(input), options(std::move(wanted)) {
    if (!options.pictures.empty()) std::filesystem::create_directories(options.pictures);
    application.On(Engine::FrameStep::Draw, [this] { SeeFrame(); });
}

void Tour::SeeFrame() {
    GoOn();
    const bool isLast = application.IsLastFrame() || ++seen == options.frames;
    if (isLast && !options.picture.empty()) last = display.WholeWindow();
}

void Tour::GoOn() {
    // After the arrival nothing more is touched or filmed, but SeeFrame still keeps the last frame
    // if the application draws further ones.
    if (hasArrived) return;
    // A battle takes as long as it takes.
    if (!Model::UiQuery::Find("UIBattleHUD")) ++waited;
    if (clicked < options.clicks.size()) return Click();
    Film();
    if (!options.until.empty()) {
        // A few frames more, for what comes with the window.
        stood = Model::UiQuery::IsReady(options.until) ? stood + 1 : 0;
        hasArrived = stood >= second / 2;
        if (!hasArrived && waited > patience) application.RequestQuit();
    } else {
        // `waited` stands still during a battle, so if the last click leads into one, the second
        // runs on after it.
        hasArrived = options.quits && waited >= second;
    }
    if (hasArrived) application.RequestQuit();
}

void Tour::Click() {
    const std::string& part = options.clicks[clicked];
    const auto touch = Model::UiQuery::TouchOf(part);
    // The exchange clears isDown before the outcome is known. If the part is covered at the
    // release, `clicked` stays the same and a later frame presses the same part again.
    if (std::exchange(isDown, false)) {
        input.Release(touch.point);
        if (!touch.obstacle.empty()) return;  // something came before it meanwhile: once more
        ++clicked;
        waited = 0;
    } else if (!touch.obstacle.empty() || !Model::UiQuery::IsReady(part.substr(0, part.find('/')))) {
        // A part without a slash is its own window, because substr then takes the whole name.
        obstacle = touch.obstacle.empty() ? part + " never stood still" : touch.obstacle;
        if (waited > patience) application.RequestQuit();
    } else {
        input.Press(touch.point);
        isDown = true;
    }
}

void Tour::Film() {
    // With every = 4, frames 0, 4 and 8 are kept. `frame` has already moved on by one when the
    // file is named, hence the - 1 below.
    if (options.every == 0 || frame++ % options.every != 0) return;
    const Bitmap picture = display.WholeWindow();
    std::string number = std::to_string(frame - 1);
    number.insert(0, 5 - std::min<std::size_t>(number.size(), 5), '0');
    SavePng(picture, options.pictures / ("frame-" + number + ".png"));
    // The full picture goes to its file; memory keeps a small copy for the strip.
    film.push_back(Shrunk(picture, shrink));
}

void Tour::Finish() const {
    if (last) SavePng(*last, options.picture);
    if (!film.empty()) {
        // A long one has every second picture, or every third.
        const std::size_t step = (film.size() + longestStrip - 1) / longestStrip;
        // 130 pictures give step 3 and count 44, the last one at index 129. That makes 11 columns,
        // the root of 110 rounded up, and 4 rows.
        const int count = static_cast<int>((film.size() + step - 1) / step);
        const int columns = Engine::ToInt(std::ceil(std::sqrt(static_cast<float>(count) * 2.5f)));
        const int rows = (count + columns - 1) / columns, gap = 6;
        const int width = film.front().width + gap, height = film.front().height + gap;
        Bitmap strip(columns * width, rows * height);
        for (int i = 0; i < count; ++i) {
            const Bitmap& picture = film[static_cast<std::size_t>(i) * step];
            const int x = i % columns * width, y = (rows - 1 - i / columns) * height;  // rows go upwards
            // Cells have the size of the first picture plus the gap. A picture from a window that
            // has grown since is cut to its cell, so that it can't run over its neighbours or the
            // end of the strip.
            for (int line = 0; line < std::min(picture.height, height); ++line) {
                std::copy_n(picture.At(0, line), 4 * std::min(picture.width, width), strip.At(x, y + line));
            }
        }
        SavePng(strip, options.pictures / "strip.png");
    }
    if (clicked < options.clicks.size()) {
        throw std::runtime_error("it ended before " + options.clicks[clicked] + " could be clicked" +
                                 (obstacle.empty() ? "" : ": " + obstacle));
    }
    if (!options.until.empty() && !hasArrived) {
        throw std::runtime_error("it ended before " + options.until + " was open" +
                                 (waited > patience ? ", which nothing had led to for a minute" : ""));
    }
}
