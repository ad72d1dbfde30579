#pragma once

#include <gtest/gtest.h>

#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Tests/Support/Rewards.h"

// Enters and leaves battles as a player does. Needs a `Watched` or a `PlainShow`.

// Adds these heroes to the team, unless they are in it already, and starts the battle.
inline void Enlist(Client& client, std::initializer_list<int> heroes = {0, 1, 2, 3, 4}) {
    ASSERT_TRUE(client.Shows("UIRoleTeam/LoopList/0"));
    for (const int hero : heroes) {
        const std::string head = "UIRoleTeam/LoopList/" + std::to_string(hero);
        if (!client.Sees(head + "/mark")) client.Click(head);
    }
    client.Click("UIRoleTeam/saveBtn");
}

// Waits for the battle's end and returns to the screen before it. Closes the window for a new player level.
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

// Plays the current level with the current team.
inline void FightHere(Client& client) {
    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client);
}

// Fights a boss of friends with three heroes. Only the damage matters, not the result.
inline void HuntTogether(Client& client) {
    Enlist(client, {0, 1, 2});
    const auto isOver = [&] { return client.Sees("UIBattleVictory") || client.Sees("UIBattleFail"); };
    ASSERT_TRUE(client.Until(isOver) || client.Until(isOver) || client.Until(isOver));
    EXPECT_TRUE(Hotfix::BattleResultComponent::IsInBattle) << "popups must wait for its end";
    client.Click(client.Sees("UIBattleVictory") ? "UIBattleVictory/backBtn" : "UIBattleFail/backBtn");
    ASSERT_TRUE(client.Shows("UIFriendBossSettlement"));
}
