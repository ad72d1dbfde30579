#pragma once

#include <gtest/gtest.h>

#include "Tests/Support/Rewards.h"

// The ways into a battle and out of it, as a player goes them, while `Watched` or `PlainShow` lives.

// Chooses these heroes of the list, unless they are in the team already, and fights.
inline void Enlist(Client& client, std::initializer_list<int> heroes = {0, 1, 2, 3, 4}) {
    ASSERT_TRUE(client.Shows("UIRoleTeam/LoopList/0"));
    for (const int hero : heroes) {
        const std::string head = "UIRoleTeam/LoopList/" + std::to_string(hero);
        if (!client.Sees(head + "/mark")) client.Click(head);
    }
    client.Click("UIRoleTeam/saveBtn");
}

// From the battle's end to the screen behind it. A new level may be celebrated there first.
inline void ComeBack(Client& client, const std::string& screen = "UILevelChoose",
                     const std::string& end = "UIBattleVictory") {
    const auto isOver = [&] { return client.Sees(end); };
    ASSERT_TRUE(client.Until(isOver) || client.Until(isOver) || client.Until(isOver));
    client.Click(end + "/backBtn");
    ASSERT_TRUE(client.Until([&] { return client.Sees(screen) && !client.Sees("UILoading"); }));
    client.Step(20);
    if (client.Sees("UILevelUp")) client.Click("UILevelUp/button");
    ASSERT_TRUE(client.Shows(screen));
}

// The level where the heroes walk, with the team as it is.
inline void FightHere(Client& client) {
    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client);
}

// A friends' boss, with three heroes: won or lost, what they did to him counts.
inline void HuntTogether(Client& client) {
    Enlist(client, {0, 1, 2});
    const auto isOver = [&] { return client.Sees("UIBattleVictory") || client.Sees("UIBattleFail"); };
    ASSERT_TRUE(client.Until(isOver) || client.Until(isOver) || client.Until(isOver));
    client.Click(client.Sees("UIBattleVictory") ? "UIBattleVictory/backBtn" : "UIBattleFail/backBtn");
    ASSERT_TRUE(client.Shows("UIFriendBossSettlement"));
}
