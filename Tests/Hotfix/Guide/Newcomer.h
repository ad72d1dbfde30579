#pragma once

#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/Client.h"

// Simulates a new player who only does what the screen suggests: he reads dialogues, collects rewards, and
// taps where the hand points. With GALLERY=FOLDER, takes a picture of each step.
class Newcomer : public Client {
public:
    explicit Newcomer(const char* name);
    ~Newcomer();

    // Waits for a suggestion and follows it. Returns what it was, or an empty string if there was none, or if
    // `there` was reached before.
    std::string FollowOn(const std::function<bool()>& there = nullptr);
    // Follows suggestions until `there` is reached. Returns false if they end before, or lead in circles.
    bool FollowsUntil(const std::function<bool()>& there);
    // The same for a player who is lost: if there is no suggestion, he closes windows and looks for a button
    // that continues the game.
    bool GetsBackTo(const std::function<bool()>& there);

private:
    std::string Suggestion() const;
    std::string HelpHimself();
    void TakePicture(const std::string& title);

    std::filesystem::path folder;
    const std::string name;
    ContactSheet sheet;
};
