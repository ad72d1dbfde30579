#pragma once

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Input.h"

// Shows a developer what he wants to see: touches one part after another as a player would, takes pictures on
// the way, and quits once it has come to its end.
class Tour {
public:
    struct Options {
        std::vector<std::string> clicks;  // Model/Development/UiQuery.h tells how parts are named
        std::string until;                // the window at its end; it doesn't wait for ever
        int every = 0;                    // so many frames a picture, from the last click on
        std::filesystem::path pictures;   // their folder
        bool quits = false;               // after the last click, when there is no such window
        std::optional<int> frames;        // after which it ends in any case
        std::filesystem::path picture;    // the file for that of the last frame
    };
    Tour(Engine::Application& application, Engine::Display& display, Engine::Input& input, Options options);
    Tour(const Tour&) = delete;

    // Writes the last picture, and strip.png, which has all of the way one after the other. Throws where the
    // tour stopped before its end, and says why.
    void Finish() const;

private:
    void SeeFrame();
    void GoOn();
    void Click();
    void Film();

    Engine::Application& application;
    Engine::Display& display;
    Engine::Input& input;
    const Options options;

    std::size_t clicked = 0;
    bool isDown = false;
    int waited = 0;  // frames, for what comes next
    int stood = 0;   // frames for which the window at its end has been open
    bool hasArrived = false;
    std::string obstacle;
    std::vector<Engine::Bitmap> film;
    int frame = 0;  // of the film
    int seen = 0;   // frames of all
    std::optional<Engine::Bitmap> last;
};
