#pragma once

#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/Client.h"

// A player who has never been here, and only does what the screen suggests: he reads what is said, takes what
// he is given, and touches what the hand points at. With GALLERY=FOLDER he brings pictures of his way home.
class Newcomer : public Client {
public:
    explicit Newcomer(const char* name);
    ~Newcomer();

    // Waits until something is suggested, and does that. What it was, or an empty text when nothing came, or
    // this was reached before.
    std::string FollowOn(const std::function<bool()>& there = nullptr);
    // Does so until this is reached; false when he is left alone before, or led in circles.
    bool FollowsUntil(const std::function<bool()>& there);
    // The same for one who has strayed: where nothing is suggested, he closes what is open and looks for the
    // road.
    bool GetsBackTo(const std::function<bool()>& there);

private:
    std::string Suggestion() const;
    std::string HelpHimself();
    void TakePicture(const std::string& title);

    std::filesystem::path folder;
    const std::string name;
    ContactSheet sheet;
};
