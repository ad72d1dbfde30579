#include "Practice/Servers/GameWorld.h"

namespace Practice {

void GameWorld::WriteTo(std::string& text) const {
    constexpr std::int64_t minute = 60'000;
    JsonWriter members(text, '{', '}');
    // Round up to minutes: the file doesn't change while nothing happens, and no time in it is in the future.
    Write(members.Next("time"), (milliseconds / minute + 1) * minute);
    Write(members.Next("ahead"), ahead);
    Write(members.Next("shared"), states);
    JsonWriter each(members.Next("players"), '{', '}');
    for (const auto& [sid, player] : players) Write(each.Next(std::to_string(player->Info().uid())), *player);
}

void GameWorld::ReadFrom(const Model::JsonValue& json) {
    for (const auto& [name, value] : ReadObject(json)) {
        if (name == "time") Read(value, milliseconds);
        if (name == "ahead") Read(value, ahead);
        if (name == "shared") Read(value, states);
        if (name != "players") continue;
        for (const auto& [uid, written] : ReadObject(value)) {
            Player& player = OfAccount(static_cast<int>(ReadKey(uid)));
            Read(written, player);
            player.possessions.AdaptToTables();
        }
    }
}

}  // namespace Practice
