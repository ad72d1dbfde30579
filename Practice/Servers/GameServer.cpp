/*
 * Runs one game world behind a WebSocket server. Receive picks the options for a request, and
 * Answer sets the clock, begins a new day if there is one, lets the rules find the sender and make
 * the reply, and saves the world before the reply leaves. Changes travel as pushes, which
 * SendPushes collects from the players. The members have no lock, so the public methods that
 * change something run their work through the server's Do.
 */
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
    // The pointer is shared so that copies of the function use one map instead of copying all
    // tables. A name that isn't in the map throws.
    return [assets](const std::string& name) { return assets->at(name); };
}

std::int64_t MachineTime() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

struct GameServer::Impl {
    Impl(const std::filesystem::path& contentFolder, std::filesystem::path file)
        : tables(ReadTables(contentFolder)), stateFile(std::move(file)) {
        RegisterAllRules(rules);
        Load();
    }

    using LinkPointer = WebSocketServer::LinkPointer;
    struct Client {
        LinkPointer link;
        Player* player = nullptr;  // null before the login
    };

    void Receive(const LinkPointer& link, const std::string& request);
    void Answer(const LinkPointer& link, std::string_view request, const ReplyOptions& options);
    Player* FindSender(const LinkPointer& link, const google::protobuf::Message& request);
    void Load();
    void Save();
    void SetClock();
    void BeginDay();
    void ScheduleNextDay(const LinkPointer& link);
    // `sender` is waiting for a reply, which his late pushes must follow.
    void SendPushes(const Player* sender = nullptr);

    // Must be declared before the world, which keeps a reference to them.
    Model::ConfigTables tables;
    // Optional so that Load can replace it in place after a failed read, as a GameWorld can't be
    // copied.
    std::optional<GameWorld> world{tables};
    StateFile stateFile;
    Rulebook rules;
    std::vector<Client> clients;
    // Starts as zeros, so the first BeginDay after a start handles the loaded players too.
    std::pair<int, int> today;  // in UTC and in the machine's time zone
    std::map<std::uint16_t, std::deque<ReplyOptions>> nextReplies;
    std::int64_t earliest = 0;  // the world's time never goes back further
    // Declared last: its thread uses all other members.
    WebSocketServer server{{.opened = [this](const LinkPointer& link) { clients.push_back({link}); },
                            .message = [this](const LinkPointer& link,
                                              std::string_view bytes) { Receive(link, std::string(bytes)); },
                            .closed =
                                [this](const LinkPointer& link) {
                                    std::erase_if(clients,
                                                  [&](const Client& client) { return client.link == link; });
                                }}};
};

void GameServer::Impl::Receive(const LinkPointer& link, const std::string& request) {
    auto& waiting = nextReplies[Rulebook::OpcodeOf(request)];
    if (waiting.empty()) return Answer(link, request, {});
    const ReplyOptions options = waiting.front();
    waiting.pop_front();
    if (options.delay.count() == 0) return Answer(link, request, options);
    // The whole request runs after the delay, not just the sending of its reply, so requests that
    // arrive meanwhile overtake it. It is copied because the caller's string may be gone by then.
    // If the link is gone, the request has no effect.
    link->Later(options.delay, [this, link = std::weak_ptr(link), request, options] {
        if (const auto open = link.lock()) Answer(open, request, options);
    });
}

void GameServer::Impl::Answer(const LinkPointer& link, std::string_view request,
                              const ReplyOptions& options) {
    SetClock();
    BeginDay();
    Player* sender = nullptr;
    std::string reply = rules.Answer(request, [&](const google::protobuf::Message& message) {
        // Checked before FindSender, so a login that is refused here neither creates a player nor
        // takes him from another client.
        RefuseUnless(options.code == 200, options.code);
        return sender = FindSender(link, message);
    });
    Save();
    // Push the changes first: windows read the records when the reply arrives.
    if (!options.pushesComeLate) SendPushes(sender);
    if (!reply.empty()) link->Send(std::move(reply));
    // Sends what the first call held back: the sender's late pushes, or all pushes if the options
    // skipped that call.
    SendPushes();
}

// A login ties a player to the link, and other requests get the player of that earlier login.
// Returns null for a link that isn't in the list, a client that hasn't logged in, and a login with
// a wrong signature.
Player* GameServer::Impl::FindSender(const LinkPointer& link, const google::protobuf::Message& request) {
    const auto client = std::ranges::find(clients, link, &Client::link);
    if (client == clients.end()) return nullptr;
    const auto* const login = dynamic_cast<const Hotfix::login_c2s*>(&request);
    if (!login) {
        if (client->player) client->player->ContinueVisit();
        return client->player;
    }

    // Must come before OfAccount, which would create a player for any id.
    if (login->sign() != AccountServer::Sign(login->uid(), login->time(), login->nonce())) return nullptr;
    Player* const player = &world->OfAccount(login->uid());
    // Keeps at most one client per player. SendPushes relies on that, as it sends only to the
    // first client it finds.
    for (Client& other : clients) {
        if (other.player != player || other.link == link) continue;
        other.link->Send(Rulebook::Encode(Hotfix::kick_user_s2c()));
        other.player = nullptr;
    }
    ScheduleNextDay(link);
    return client->player = player;
}

void GameServer::Impl::BeginDay() {
    const std::pair now(world->Today(), GameWorld::CalendarDayOf(world->Now()));
    // Either day can change alone: at UTC+2, the calendar day changes at 22:00 UTC and the UTC day
    // two hours later. As the test is for a difference, a clock that is moved back to an earlier
    // day counts as well.
    if (std::exchange(today, now) == now) return;
    for (Player* const player : world->Players()) {
        player->ResetOldCounts();
        rules.BeginDay(*player);
    }
}

// Begins days also if no client sends requests. Midnight is at a full quarter hour in all time zones.
void GameServer::Impl::ScheduleNextDay(const LinkPointer& link) {
    constexpr std::int64_t quarter = 900'000;
    // At 1,000,000 ms, 100,000 of the quarter have passed and 800,000 are left. Exactly on a
    // quarter the result is a full 900,000, never 0, so the timer can't fire again at once.
    const std::chrono::milliseconds left(quarter - world->milliseconds % quarter);
    link->Later(left, [this, link = std::weak_ptr(link)] {
        SetClock();
        BeginDay();
        SendPushes();
        if (const auto open = link.lock()) ScheduleNextDay(open);
    });
}

void GameServer::Impl::Load() {
    stateFile.Read([this](const Model::JsonValue& json) {
        try {
            Read(json, *world);
        } catch (...) {
            // The failed read may have filled part of the world, so start with an empty one. The
            // exception still goes on to the state file's Read.
            world.emplace(tables);
            throw;
        }
    });
    // Without a saved world this is 0, and the random numbers keep their fixed default seed.
    earliest = world->milliseconds;
    if (MachineTime() >= earliest) world->ahead = 0;  // the machine's clock is right again
    if (earliest > 0) world->random.seed(static_cast<unsigned>(earliest));
}

void GameServer::Impl::Save() {
    if (!stateFile.IsEnabled()) return;
    std::string text;
    Write(text, *world);
    stateFile.Save(std::move(text));
}

// Uses the clients' time, so that countdowns end on both sides at the same time. If the machine's clock was
// set back, the world's time continues from the saved one.
void GameServer::Impl::SetClock() {
    std::int64_t time = clients.empty() ? MachineTime() : 0;
    for (const Client& client : clients) time = std::max(time, client.link->Now());
    // With earliest 5000, a clock at 3000 and ahead 0, ahead becomes 2000 and the world's time
    // 5000. This line only ever raises ahead, so the time doesn't jump when the clock catches up.
    world->ahead = std::max(world->ahead, earliest - time);
    world->milliseconds = time + world->ahead;
}

void GameServer::Impl::SendPushes(const Player* sender) {
    for (Player* const player : world->Players()) {
        // Taken before the client is looked up, so that pushes for absent players are dropped
        // instead of piling up.
        Player::Pushes pushes = player->TakePushes();
        if (player != sender) std::ranges::move(player->TakeLatePushes(), std::back_inserter(pushes));
        const auto client = std::ranges::find(clients, player, &Client::player);
        if (client == clients.end()) continue;  // the client loads everything at the next login
        for (const auto& push : pushes) client->link->Send(Rulebook::Encode(*push));
    }
}

GameServer::GameServer(const std::filesystem::path& contentFolder, std::filesystem::path file)
    : impl(new Impl(contentFolder, std::move(file))) {}
GameServer::~GameServer() = default;

std::string GameServer::Address() const { return impl->server.Address(); }
WebSocketServer& GameServer::Transport() { return impl->server; }

// The function refers to the parameters, so Do must not return before it has run. The same holds
// for the methods below.
void GameServer::Change(const std::function<void(Player&)>& change, int account) {
    impl->server.Do([&] {
        impl->SetClock();
        change(impl->world->OfAccount(account));
        impl->Save();
        impl->SendPushes();
    });
}

void GameServer::Refuse(std::uint16_t opcode, int code) {
    impl->server.Do([&] { impl->rules.Refuse(opcode, code); });
}

void GameServer::Next(std::uint16_t opcode, ReplyOptions options) {
    impl->server.Do([&] { impl->nextReplies[opcode].push_back(options); });
}

void GameServer::MoveClock(std::chrono::seconds by) {
    impl->server.Do([&] {
        const std::int64_t milliseconds = std::chrono::milliseconds(by).count();
        impl->world->ahead += milliseconds;
        // A move backwards must lower the limit too, or SetClock would undo it. With earliest and
        // clock at 1,000,000 and ahead 0, moving by -60 s gives ahead -60,000 and earliest
        // 940,000, so the time becomes 940,000. Moves forwards leave the limit alone.
        impl->earliest += std::min<std::int64_t>(milliseconds, 0);
        impl->SetClock();
        Hotfix::syn_server_time_s2c time;
        time.set_server_time(impl->world->milliseconds);
        // Clients get the new time before the pushes that a new day causes.
        for (const auto& client : impl->clients) client.link->Send(Rulebook::Encode(time));
        impl->BeginDay();
        impl->SendPushes();
    });
}

void GameServer::Push(const google::protobuf::Message& message) { PushBytes(Rulebook::Encode(message)); }

void GameServer::PushBytes(const std::string& frame) {
    impl->server.Do([&] {
        // Includes clients that haven't logged in. The bytes are sent as they are.
        for (const auto& client : impl->clients) client.link->Send(frame);
    });
}

}  // namespace Practice
