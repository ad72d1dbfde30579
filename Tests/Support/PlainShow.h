#pragma once

#include "Hotfix/Battle/BattleManagerComponent.h"

// Battles are shown to the client without pictures while this lives.
class PlainShow {
public:
    PlainShow() {
        Hotfix::BattleManagerComponent::MakeShow = []() -> std::unique_ptr<Hotfix::BattleShow> {
            return std::make_unique<Show>();
        };
    }
    ~PlainShow() { Hotfix::BattleManagerComponent::MakeShow = before; }

private:
    struct Show final : Hotfix::BattleShow {
        Engine::Task<bool> Prepare(const Hotfix::Battle&) override { co_return true; }
        Engine::Task<> Open(const Hotfix::Battle&) override { co_return; }
        Engine::Task<> Close(const Hotfix::Battle&, int) override { co_return; }
    };
    std::unique_ptr<Hotfix::BattleShow> (*const before)() = Hotfix::BattleManagerComponent::MakeShow;
};
