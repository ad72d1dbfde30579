/*
 * Advances a queue of clicks step by step as frames are drawn, then records pictures and waits for
 * the end condition. The Draw callback runs OnFrame, which lets Advance press or release one part
 * or, once `clicked` has passed the last entry, take a picture and test whether to quit. Both
 * phases share framesWaited, which starts again at each finished click. Giving up requests the
 * same quit as success does, but leaves `clicked` or isFinished short of the goal. Finish is
 * called after the run and reads these two to decide whether to throw.
 */
#include "App/ScriptedRun.h"

#include "Model/Development/UiQuery.h"

using Engine::Bitmap;

namespace {

constexpr int second = Engine::Clock::FramesPerSecond;
constexpr int timeout = 60 * second;    // for the next click or window, in frames
constexpr int clickPause = second / 3;  // between two clicks: the client ignores double clicks
constexpr int shrink = 3;
constexpr std::size_t longestStrip = 60;

}  // namespace

ScriptedRun::ScriptedRun(Engine::Application& application, Engine::Display& display, Engine::Input& input,
                         Options wanted)
    : application(application), display(display), input(input), options(std::move(wanted)) {
    if (!options.pictures.empty()) std::filesystem::create_directories(options.pictures);
    // The callback keeps `this`, so the object has to stay in place for as long as the application
    // draws frames.
    application.On(Engine::FrameStep::Draw, [this] { OnFrame(); });
}

void ScriptedRun::OnFrame() {
    Advance();
    // `frames` goes up after Advance, so it is still 0 during the first frame. An empty
    // options.frames equals no number.
    const bool isLast = application.IsLastFrame() || ++frames == options.frames;
    if (isLast && !options.picture.empty()) last = display.WholeWindow();
}

void ScriptedRun::Advance() {
    if (isFinished) return;
    // Battles don't count: they may take longer than the timeout.
    if (!Model::UiQuery::Find("UIBattleHUD")) ++framesWaited;
    if (clicked < options.clicks.size()) return Click();
    TakePicture();
    if (!options.until.empty()) {
        // Wait another half second, until the window's content has loaded.
        framesOpen = Model::UiQuery::IsReady(options.until) ? framesOpen + 1 : 0;
        // The count has to be unbroken: one frame in which the window isn't ready sets it back to
        // 0.
        isFinished = framesOpen >= second / 2;
        if (!isFinished && framesWaited > timeout) application.RequestQuit();
    } else {
        isFinished = options.quits && framesWaited >= second;
    }
    if (isFinished) application.RequestQuit();
}

void ScriptedRun::Click() {
    const std::string& part = options.clicks[clicked];
    const auto touch = Model::UiQuery::TouchOf(part);
    // A click takes two frames: the press, then the release in the next one, at the place where
    // the part is by then. The release is sent even if the part is covered, so that no touch stays
    // down.
    if (std::exchange(isPressed, false)) {
        input.Release(touch.point);
        if (!touch.obstacle.empty()) return;  // covered in the meantime: click again
        ++clicked;
        framesWaited = 0;
        nextClick = frames + clickPause;
    } else if (frames < nextClick) {
        return;
    } else if (!touch.obstacle.empty() || !Model::UiQuery::IsReady(part.substr(0, part.find('/')))) {
        // The window is the name up to the slash, UILobbyTop for UILobbyTop/headRoot. Without an
        // obstacle, it was this window that wasn't ready.
        obstacle = touch.obstacle.empty() ? part + " kept moving" : touch.obstacle;
        if (framesWaited > timeout) application.RequestQuit();
    } else {
        input.Press(touch.point);
        isPressed = true;
    }
}

void ScriptedRun::TakePicture() {
    if (options.every == 0 || pictureFrame++ % options.every != 0) return;
    const Bitmap picture = display.WholeWindow();
    std::string number = std::to_string(pictureFrame - 1);
    // Frame 20 becomes 00020, so that the files sort by frame. The inner min keeps the unsigned
    // subtraction from wrapping at six digits.
    number.insert(0, 5 - std::min<std::size_t>(number.size(), 5), '0');
    SavePng(picture, options.pictures / ("frame-" + number + ".png"));
    pictures.push_back(Downscaled(picture, shrink));
}

void ScriptedRun::Finish() const {
    // Pictures are written before the checks below, so that a failed run leaves them too.
    if (last) SavePng(*last, options.picture);
    if (!pictures.empty()) {
        // If there are too many pictures, take every second one, or every third.
        const std::size_t step = (pictures.size() + longestStrip - 1) / longestStrip;
        // 61 pictures give step 2 and count 31, the last one at index 60. Then columns is 9, the
        // root of 77.5 rounded up, and rows is 4.
        const int count = static_cast<int>((pictures.size() + step - 1) / step);
        const int columns = Engine::ToInt(std::ceil(std::sqrt(static_cast<float>(count) * 2.5f)));
        const int rows = (count + columns - 1) / columns, gap = 6;
        const int width = pictures.front().width + gap, height = pictures.front().height + gap;
        Bitmap strip(columns * width, rows * height);
        for (int i = 0; i < count; ++i) {
            const Bitmap& picture = pictures[static_cast<std::size_t>(i) * step];
            const int x = i % columns * width,
                      y = (rows - 1 - i / columns) * height;  // bitmaps start at the bottom
            for (int line = 0; line < std::min(picture.height, height); ++line) {
                std::copy_n(picture.At(0, line), 4 * std::min(picture.width, width), strip.At(x, y + line));
            }
        }
        SavePng(strip, options.pictures / "strip.png");
    }
    if (clicked < options.clicks.size()) {
        throw std::runtime_error("the client ended before " + options.clicks[clicked] + " could be clicked" +
                                 (obstacle.empty() ? "" : ": " + obstacle));
    }
    if (!options.until.empty() && !isFinished) {
        throw std::runtime_error("the client ended before " + options.until + " was open" +
                                 (framesWaited > timeout ? ": nothing opened it within a minute" : ""));
    }
}
