#include "Practice/Servers/GameServer.h"

#include "Hotfix/Proto/session.pb.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Servers/AccountServer.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/StateFile.h"

namespace Practice {
namespace {

Model::ReadAsset ReadTables(const std::filesystem::path& contentFolder) {
    auto assets = std::make_shared<std::map<std::string, std::string>>(BuildTables(contentFolder / "Tables"));
    return [assets](const std::string& name) { return assets->at(name); };
}

std::int64_t MachineTime() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

struct GameServer::Impl {
    Impl(const std::filesystem::path& contentFolder, std::filesystem::path memory)
        : tables(ReadTables(contentFolder)), stateFile(std::move(memory)) {
        RegisterAllRules(rules);
        Remember();
    }

    using LinkPointer = WebSocketServer::LinkPointer;
    struct Visit {
        LinkPointer link;
        Player* player = nullptr;  // none before the login
    };

    void Receive(const LinkPointer& link, const std::string& request);
    void Answer(const LinkPointer& link, std::string_view request, const Difference& difference);
    Player* WhoAsks(const LinkPointer& link, const google::protobuf::Message& request);
    void Remember();
    void Keep();
    void SetClock();
    void BeginDay();
    void FollowDays(const LinkPointer& link);
    // `asks` still waits for his reply.
    void SendPushes(const Player* asks = nullptr);

    Model::ConfigTables tables;
    std::optional<GameWorld> world{tables};
    StateFile stateFile;
    Rulebook rules;
    std::vector<Visit> visits;
    std::pair<int, int> today;  // the world's and the calendar's
    std::map<std::uint16_t, std::deque<Difference>> differences;
    std::int64_t earliest = 0;  // the world's time never goes back to before this
    // Last: its thread uses all of the above.
    WebSocketServer server{{.opened = [this](const LinkPointer& link) { visits.push_back({link}); },
                            .message = [this](const LinkPointer& link,
                                              std::string_view bytes) { Receive(link, std::string(bytes)); },
                            .closed =
                                [this](const LinkPointer& link) {
                                    std::erase_if(visits,
                                                  [&](const Visit& visit) { return visit.link == link; });
                                }}};
};

void GameServer::Impl::Receive(const LinkPointer& link, const std::string& request) {
    auto& waiting = differences[Rulebook::OpcodeOf(request)];
    if (waiting.empty()) return Answer(link, request, {});
    const Difference difference = waiting.front();
    waiting.pop_front();
    if (difference.delay.count() == 0) return Answer(link, request, difference);
    link->Later(difference.delay, [this, link = std::weak_ptr(link), request, difference] {
        if (const auto open = link.lock()) Answer(open, request, difference);
    });
}

void GameServer::Impl::Answer(const LinkPointer& link, std::string_view request,
                              const Difference& difference) {
    SetClock();
    BeginDay();
    Player* asks = nullptr;
    std::string reply = rules.Answer(request, [&](const google::protobuf::Message& message) {
        RefuseUnless(difference.code == 200, difference.code);
        return asks = WhoAsks(link, message);
    });
    Keep();
    // Windows read the records as soon as the reply is there: what changed comes before it.
    if (!difference.pushesComeLate) SendPushes(asks);
    if (!reply.empty()) link->Send(std::move(reply));
    SendPushes();
}

Player* GameServer::Impl::WhoAsks(const LinkPointer& link, const google::protobuf::Message& request) {
    const auto visit = std::ranges::find(visits, link, &Visit::link);
    if (visit == visits.end()) return nullptr;
    const auto* const login = dynamic_cast<const Hotfix::login_c2s*>(&request);
    if (!login) {
        if (visit->player) visit->player->GoOnVisit();
        return visit->player;
    }

    if (login->sign() != AccountServer::Sign(login->uid(), login->time(), login->nonce())) return nullptr;
    Player* const player = &world->OfAccount(login->uid());
    for (Visit& other : visits) {
        if (other.player != player || other.link == link) continue;
        other.link->Send(Rulebook::Encode(Hotfix::kick_user_s2c()));
        other.player = nullptr;
    }
    FollowDays(link);
    return visit->player = player;
}

void GameServer::Impl::BeginDay() {
    const std::pair now(world->Today(), GameWorld::CalendarDayOf(world->Now()));
    if (std::exchange(today, now) == now) return;
    for (Player* const player : world->Players()) {
        player->BeginCountsAnew();
        rules.BeginDay(*player);
    }
}

// Also for a client that asks nothing. Every calendar's day begins at a quarter of an hour.
void GameServer::Impl::FollowDays(const LinkPointer& link) {
    constexpr std::int64_t quarter = 900'000;
    const std::chrono::milliseconds left(quarter - world->milliseconds % quarter);
    link->Later(left, [this, link = std::weak_ptr(link)] {
        SetClock();
        BeginDay();
        SendPushes();
        if (const auto open = link.lock()) FollowDays(open);
    });
}

void GameServer::Impl::Remember() {
    stateFile.Read([this](const Model::JsonValue& json) {
        try {
            Read(json, *world);
        } catch (...) {
            world.emplace(tables);
            throw;
        }
    });
    earliest = world->milliseconds;
    if (MachineTime() >= earliest) world->ahead = 0;  // its clock is right again
    if (earliest > 0) world->random.seed(static_cast<unsigned>(earliest));
}

void GameServer::Impl::Keep() {
    if (!stateFile.IsKept()) return;
    std::string text;
    Write(text, *world);
    stateFile.Keep(std::move(text));
}

// The clients' time, so that a countdown ends for both at once. Where the machine's clock was set back, the
// world's time goes on from where it was.
void GameServer::Impl::SetClock() {
    std::int64_t time = visits.empty() ? MachineTime() : 0;
    for (const Visit& visit : visits) time = std::max(time, visit.link->Now());
    world->ahead = std::max(world->ahead, earliest - time);
    world->milliseconds = time + world->ahead;
}

void GameServer::Impl::SendPushes(const Player* asks) {
    for (Player* const player : world->Players()) {
        Player::Pushes pushes = player->TakePushes();
        if (player != asks) std::ranges::move(player->TakeLatePushes(), std::back_inserter(pushes));
        const auto visit = std::ranges::find(visits, player, &Visit::player);
        if (visit == visits.end()) continue;  // he loads all of it when he comes
        for (const auto& push : pushes) visit->link->Send(Rulebook::Encode(*push));
    }
}

GameServer::GameServer(const std::filesystem::path& contentFolder, std::filesystem::path memory)
    : impl(new Impl(contentFolder, std::move(memory))) {}
GameServer::~GameServer() = default;

std::string GameServer::Address() const { return impl->server.Address(); }
WebSocketServer& GameServer::Transport() { return impl->server; }

void GameServer::Change(const std::function<void(Player&)>& change, int account) {
    impl->server.Do([&] {
        impl->SetClock();
        change(impl->world->OfAccount(account));
        impl->Keep();
        impl->SendPushes();
    });
}

void GameServer::Refuse(std::uint16_t opcode, int code) {
    impl->server.Do([&] { impl->rules.Refuse(opcode, code); });
}

void GameServer::Next(std::uint16_t opcode, Difference difference) {
    impl->server.Do([&] { impl->differences[opcode].push_back(difference); });
}

void GameServer::MoveClock(std::chrono::seconds by) {
    impl->server.Do([&] {
        const std::int64_t milliseconds = std::chrono::milliseconds(by).count();
        impl->world->ahead += milliseconds;
        impl->earliest += std::min<std::int64_t>(milliseconds, 0);
        impl->SetClock();
        Hotfix::syn_server_time_s2c time;
        time.set_server_time(impl->world->milliseconds);
        for (const auto& visit : impl->visits) visit.link->Send(Rulebook::Encode(time));
        impl->BeginDay();
        impl->SendPushes();
    });
}

void GameServer::Push(const google::protobuf::Message& message) { PushBytes(Rulebook::Encode(message)); }

void GameServer::PushBytes(const std::string& frame) {
    impl->server.Do([&] {
        for (const auto& visit : impl->visits) visit.link->Send(frame);
    });
}

}  // namespace Practice
