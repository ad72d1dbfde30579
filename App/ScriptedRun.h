#pragma once

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Input.h"

// Runs the client by a script, for developers: clicks one UI element after another like a player, takes
// pictures, and quits at the end.
class ScriptedRun {
public:
    struct Options {
        std::vector<std::string> clicks;  // names as in Model/Development/UiQuery.h
        std::string until;                // the last window to wait for, with a timeout
        int every = 0;                    // frames between two pictures, which start after the last click
        std::filesystem::path pictures;   // their folder
        bool quits = false;               // quit after the last click if `until` is empty
        std::optional<int> frames;        // quit after this number of frames in any case
        std::filesystem::path picture;    // file for the last frame
    };
    ScriptedRun(Engine::Application& application, Engine::Display& display, Engine::Input& input,
                Options options);
    ScriptedRun(const ScriptedRun&) = delete;

    // Writes the picture of the last frame, and strip.png with all other pictures. Throws std::runtime_error
    // if the script didn't reach its end, and says why.
    void Finish() const;

private:
    void OnFrame();
    void Advance();
    void Click();
    void TakePicture();

    Engine::Application& application;
    Engine::Display& display;
    Engine::Input& input;
    const Options options;

    std::size_t clicked = 0;
    bool isPressed = false;
    int nextClick = 0;     // not before this frame
    int framesWaited = 0;  // frames since the last click, except in battles
    int framesOpen = 0;    // frames since `until` was opened
    bool isFinished = false;
    std::string obstacle;
    std::vector<Engine::Bitmap> pictures;
    int pictureFrame = 0;  // frames since the pictures started
    int frames = 0;        // frames in total
    std::optional<Engine::Bitmap> last;
};
