#include "Practice/Servers/GameServer.h"

#include "Practice/Pack/Tables.h"

namespace Practice {

void PlayerState::Give(const Hotfix::RowList& items, Hotfix::Repeated<Hotfix::reward_info>& rewards) {
    for (const auto& item : items) {
        possessions.AddItem(Hotfix::At(item, 0), Hotfix::At(item, 1));
        auto& reward = *rewards.Add();
        reward.set_type(2);
        reward.set_tid(Hotfix::At(item, 0));
        reward.set_count(Hotfix::At(item, 1));
    }
}

GameServer::GameServer(const std::filesystem::path& contentFolder) {
    auto assets = std::make_shared<std::map<std::string, std::string>>(BuildTables(contentFolder / "Tables"));
    tables =
        std::make_unique<Model::ConfigTables>([assets](const std::string& name) { return assets->at(name); });
    player = std::make_unique<PlayerState>(*tables);
    EnterLoginRules(rules, *player);
    EnterHeroRules(rules, *player);
    EnterBagRules(rules, *player);
    EnterAdventureRules(rules, *player);
    EnterBattleRules(rules, *player);
    EnterLobbyRules(rules, *player);
    server = std::make_unique<WebSocketServer>(WebSocketServer::Events{
        .opened = [this](const WebSocketServer::LinkPointer& link) { links.push_back(link); },
        .message = [this](const WebSocketServer::LinkPointer& link,
                          std::string_view bytes) { Answer(link, bytes); },
        .closed = [this](const WebSocketServer::LinkPointer& link) { std::erase(links, link); }});
}

GameServer::~GameServer() = default;

void GameServer::Answer(const WebSocketServer::LinkPointer& link, std::string_view request) {
    std::string reply = rules.Answer(request);
    // Windows read the records as soon as the reply is there: what changed comes before it.
    for (const auto& push : player->possessions.TakePushes()) link->Send(Rulebook::Encode(*push));
    for (const auto& push : std::exchange(player->pushes, {})) link->Send(Rulebook::Encode(*push));
    if (!reply.empty()) link->Send(std::move(reply));
    for (const auto& push : std::exchange(player->latePushes, {})) link->Send(Rulebook::Encode(*push));
}

void GameServer::Change(const std::function<void(PlayerState&)>& change) {
    server->Do([&] { change(*player); });
}

void GameServer::PushBytes(const std::string& frame) {
    server->Do([&] {
        for (const auto& link : links) link->Send(frame);
    });
}

}  // namespace Practice
