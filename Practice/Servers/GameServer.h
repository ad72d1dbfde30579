#pragma once

#include <filesystem>

#include "Hotfix/Proto/Repeated.h"
#include "Practice/Servers/Rulebook.h"
#include "Practice/Servers/Rules/HeroRules.h"
#include "Practice/Servers/WebSocketServer.h"

namespace Practice {

// What the practice game server knows of its one player. The rules read and change it, on the server's
// thread.
struct PlayerState {
    explicit PlayerState(Model::ConfigTables& tables)
        : tables(tables), possessions(tables), heroes(tables, possessions) {}

    Model::ConfigTables& tables;
    Possessions possessions;
    HeroRules heroes;
    Hotfix::player_info info;
    bool isNew = true;    // has never logged in
    int onlineGifts = 0;  // how many of them he has taken
    int onlineSince = 0;  // when he last took one, or logged in
    int passedLevel = 0;  // the last main level
    int battles = 0;
    std::set<int> news{1};  // red dots that are on: there is a letter
    static constexpr std::size_t TeamSize = 5;
    std::map<int, std::array<std::string, TeamSize>> teams;  // heroes by position

    // Messages that a rule wants to be there before its reply, and after it.
    std::vector<std::shared_ptr<const google::protobuf::Message>> pushes, latePushes;
    template <class Message>
    void Push(Message message) {
        pushes.push_back(std::make_shared<Message>(std::move(message)));
    }
    template <class Message>
    void PushLater(Message message) {
        latePushes.push_back(std::make_shared<Message>(std::move(message)));
    }
    // Puts [item, count] into the bag and into the reply.
    void Give(const Hotfix::RowList& items, Hotfix::Repeated<Hotfix::reward_info>& rewards);
};

// The practice game server: one world in memory, with simple rules. What a request changed is pushed before
// its reply; a battle is told after it.
class GameServer {
public:
    explicit GameServer(const std::filesystem::path& contentFolder);
    ~GameServer();

    std::string Address() const { return server->Address(); }
    WebSocketServer& Line() { return *server; }

    // On the server's thread, before the next request.
    void Change(const std::function<void(PlayerState&)>& change);
    template <class Request>
    void Refuse(int code) {
        server->Do([&] { rules.Refuse<Request>(code); });
    }
    // To every client that is connected.
    void Push(const google::protobuf::Message& message) { PushBytes(Rulebook::Encode(message)); }
    void PushBytes(const std::string& frame);

private:
    void Answer(const WebSocketServer::LinkPointer& link, std::string_view request);

    std::unique_ptr<Model::ConfigTables> tables;
    std::unique_ptr<PlayerState> player;
    Rulebook rules;
    std::vector<WebSocketServer::LinkPointer> links;
    std::unique_ptr<WebSocketServer> server;
};

// The code of a reply to a player who lacks something for what he asked; the client has a text for it.
constexpr int Refused = 1001;

// The rules of each feature.
void EnterLoginRules(Rulebook& rules, PlayerState& player);
void EnterHeroRules(Rulebook& rules, PlayerState& player);
void EnterBagRules(Rulebook& rules, PlayerState& player);
void EnterAdventureRules(Rulebook& rules, PlayerState& player);
void EnterBattleRules(Rulebook& rules, PlayerState& player);
void EnterLobbyRules(Rulebook& rules, PlayerState& player);

}  // namespace Practice
