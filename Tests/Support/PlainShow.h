/*
 * Replaces the factory of battle shows with one whose shows finish each step at once, and puts the
 * previous one back at the end. Nested objects must therefore end in reverse order.
 */
#pragma once

#include "Hotfix/Battle/BattleManagerComponent.h"

// Lets the client play battles without graphics while this object exists.
class PlainShow {
public:
    PlainShow() {
        Hotfix::BattleManagerComponent::MakeShow = []() -> std::unique_ptr<Hotfix::BattleShow> {
            return std::make_unique<Show>();
        };
    }
    ~PlainShow() { Hotfix::BattleManagerComponent::MakeShow = before; }

    inline static int LastStory = 0;  // the last dialogue that was due

private:
    struct Show final : Hotfix::BattleShow {
        Engine::Task<bool> Prepare(const Hotfix::Battle&) override { co_return true; }
        Engine::Task<> Open(const Hotfix::Battle&) override { co_return; }
        Engine::Task<> Close(const Hotfix::Battle&, int) override { co_return; }
        void PlayStory(int story, Hotfix::Creature*, const std::function<void()>& then) override {
            LastStory = story;
            // Called at once, so the battle doesn't wait for a dialogue.
            then();
        }
    };
    // Initialized before the constructor's body runs, so it holds the previous factory.
    std::unique_ptr<Hotfix::BattleShow> (*const before)() = Hotfix::BattleManagerComponent::MakeShow;
};
