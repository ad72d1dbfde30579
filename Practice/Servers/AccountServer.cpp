/*
 * Runs the account service: an HTTP server whose requests are answered by rules that log players
 * in, list the game servers and keep account bindings. Impl::Answer handles a request under one
 * lock: it finds the sender from the headers, lets the rulebook call the fitting handler, and
 * saves the state before replying. LogIn hands out the account number and the token that SenderOf
 * expects in later requests. Public methods that change the rules or the state take the same lock.
 */
#include "Practice/Servers/AccountServer.h"

#include <crypt.h>

#include <ctime>
#include <mutex>
#include <random>

#include "Hotfix/Net/HMACSHA256Helper.h"
#include "Hotfix/Proto/account.pb.h"
#include "Practice/Servers/GameServer.h"
#include "Practice/Servers/Rulebook.h"
#include "Practice/Servers/Serialization.h"
#include "Practice/Servers/Speech.h"
#include "Practice/Servers/StateFile.h"

namespace Practice {

using namespace Hotfix;

namespace {

// Returns the hash of a password. `settings` is an algorithm with its salt, or a hash, which begins with
// them: the same password then gives the same hash.
std::string Hash(const std::string& password, const char* settings) {
    // Zeroed, as crypt_r requires before the first use, and on the heap because the struct is
    // large. The hash can lie inside this struct, so callers get a string of their own rather than
    // the pointer.
    const auto data = std::make_unique<crypt_data>();
    const char* const hash = crypt_r(password.c_str(), settings, data.get());
    // libxcrypt can report a failure by a text that starts with an asterisk instead of by null.
    if (!hash || *hash == '*') throw std::system_error(errno, std::generic_category(), "crypt");
    return hash;
}

std::string Hash(const std::string& password) {
    constexpr int quick = 1;
    std::array<char, CRYPT_GENSALT_OUTPUT_SIZE> settings;
    // As no random bytes are passed, libxcrypt draws the salt itself. Two calls therefore give
    // different hashes for one password; a comparison needs the other overload with the stored
    // hash.
    if (!crypt_gensalt_rn("$y$", quick, nullptr, 0, settings.data(), settings.size()))
        throw std::system_error(errno, std::generic_category(), "crypt_gensalt");
    return Hash(password, settings.data());
}

// Returns a signature that only this process can create. Both servers run in it, so the key needn't be stored.
std::string SignText(const std::string& text) {
    // Initialised once, even if several threads call this. A restart makes a new key, so earlier
    // tokens no longer match, even if the accounts were saved.
    static const std::string key = [] {
        std::random_device random;
        std::string digits;
        for (int i = 0; i < 8; ++i) digits += std::to_string(random()) + ",";
        return digits;
    }();
    return HMACSHA256Helper::CreateToken(text, key);
}

// Returns the token that identifies an account in later requests.
std::string TokenOf(const std::string& sid) { return "practice-" + SignText("token " + sid); }

struct Visit {
    int serverType = 0, server = 0;
};
struct Account {
    int sid = 0;
    std::string password;  // a hash
    std::vector<Visit> visits;
};
// Saved in the state file.
struct State {
    std::map<std::string, Account> accounts;
    std::map<std::string, std::string> bound;  // account names by platform account
};

}  // namespace

struct AccountServer::Impl {
    Impl(std::string gameServer, std::filesystem::path file, std::uint16_t port);

    HttpServer::Reply Answer(const HttpServer::Request& request);
    void Save();
    std::string SenderOf(const HttpServer::Request& request) const;
    void LogIn(const account_login_c2s& request, account_login_s2c& reply);
    void ListServers(get_server_list_s2c& reply) const;

    const std::string gameServer;
    const Speech say;
    std::mutex lock;  // guards all of the following: the rules run on the server's thread
    Rulebook rules;
    StateFile stateFile;
    State state;
    std::string sender;  // name of the account that sent the current request
    bool gameServerClosed = false;
    HttpServer server;  // declared last: its thread uses all other members
};

AccountServer::Impl::Impl(std::string game, std::filesystem::path file, std::uint16_t port)
    : gameServer(std::move(game)),
      stateFile(std::move(file)),
      server([this](const HttpServer::Request& request) { return Answer(request); }, port) {
    // The server is constructed before this body runs, so requests may already arrive. The lock
    // keeps them from being answered in the middle of the set-up.
    const std::lock_guard guard(lock);
    stateFile.Read([this](const Model::JsonValue& json) {
        // Read into a separate object first, so that a failure halfway leaves the state as it was.
        State read;
        Read(json, read);
        state = std::move(read);
    });
    rules.On([this](const account_login_c2s& request, account_login_s2c& reply) { LogIn(request, reply); });
    rules.On([](const get_version_info_c2s&, get_version_info_s2c& reply) { reply.set_type(3); });
    rules.On([this](const get_server_list_c2s&, get_server_list_s2c& reply) { ListServers(reply); });
    rules.On([this](const login_record_c2s& request, login_record_s2c&) {
        // Has to come before accounts[sender], which would otherwise create an account with an
        // empty name.
        RefuseUnless(state.accounts.contains(sender), Refusal::NotSignedIn);
        auto& visits = state.accounts[sender].visits;
        // Removing the old entry first keeps one per server and moves it to the end: the visits A,
        // B become B, A after another visit to A.
        std::erase_if(visits, [&](const Visit& visit) {
            return visit.serverType == request.type() && visit.server == request.srv_id();
        });
        visits.push_back({request.type(), request.srv_id()});  // newest last
    });
    rules.On([this](const check_account_c2s& request, check_account_s2c& reply) {
        const auto found = state.bound.find(request.third_account());
        if (found != state.bound.end()) reply.set_account(found->second);
    });
    rules.On([this](const account_bind_c2s& request, account_bind_s2c&) {
        RefuseUnless(state.accounts.contains(sender), Refusal::NotSignedIn);
        // emplace leaves an existing binding alone and reports false, so a second attempt is
        // refused, even from the same account.
        RefuseUnless(state.bound.emplace(request.third_account(), sender).second, Refusal::IsBound);
    });
    rules.On([this](const get_notice_c2s&, get_notice_s2c& reply) {
        reply.set_content(
            say("Welcome to the practice world!\n\n"
                "Everything here is yours to try. Your gold can be spent, your heroes can grow, and the "
                "world remembers you when you come back.\n\n"
                "Stay for half a minute, and you will find a gift beside the gate.",
                "欢迎来到练习世界！\n\n"
                "这里的一切都可以随意尝试：金币随便花，英雄随便练，下次回来，这个世界还记得你。\n\n"
                "停留半分钟，城门边会有一份礼物。"));
    });
}

HttpServer::Reply AccountServer::Impl::Answer(const HttpServer::Request& request) {
    const std::lock_guard guard(lock);
    sender = SenderOf(request);
    std::string reply = rules.Answer(request.body);
    Save();
    // Values in braces are evaluated from left to right, so empty() is asked before the text is
    // moved away.
    return {reply.empty() ? 400 : 200, std::move(reply)};
}

void AccountServer::Impl::Save() {
    if (!stateFile.IsEnabled()) return;
    std::string text;
    Write(text, state);
    stateFile.Save(std::move(text));
}

// Returns an empty string before the login, or if the token isn't the account's.
std::string AccountServer::Impl::SenderOf(const HttpServer::Request& request) const {
    const auto header = [&request](std::string_view name) {
        const auto found = std::ranges::find(request.headers, name, &HttpServer::Header::name);
        return found == request.headers.end() ? std::string() : found->value;
    };
    const std::string sid = header("sid");
    // A request without a token fails here too, because TokenOf begins with a fixed text and is
    // never empty.
    if (header("token") != TokenOf(sid)) return {};
    const auto account = std::ranges::find(state.accounts, sid,
                                           [](const auto& each) { return std::to_string(each.second.sid); });
    return account == state.accounts.end() ? std::string() : account->first;
}

void AccountServer::Impl::LogIn(const account_login_c2s& request, account_login_s2c& reply) {
    // The platform has checked the passwords of its accounts.
    const auto owner = state.bound.find(request.account());
    const bool isBound = owner != state.bound.end();
    const std::string& name = isBound ? owner->second : request.account();
    // An empty sender stands for "not signed in", so no account may have an empty name.
    RefuseUnless(!name.empty(), Refusal::WrongPassword);
    // Counted before try_emplace adds the entry: with two accounts, a new one gets FirstAccount +
    // 2. The numbers stay unique only as long as no account is removed.
    const int next = GameServer::FirstAccount + static_cast<int>(state.accounts.size());
    const auto [known, isNew] = state.accounts.try_emplace(name);
    Account& account = known->second;
    if (isNew) account = {.sid = next, .password = Hash(request.password())};
    // The password is hashed again only for a known account that wasn't reached through a binding.
    RefuseUnless(isBound || isNew || account.password == Hash(request.password(), account.password.c_str()),
                 Refusal::WrongPassword);

    const int time = static_cast<int>(std::time(nullptr)), nonce = 7;
    reply.set_sid(account.sid);
    reply.set_time(time);
    reply.set_nonce(nonce);
    reply.set_sign(Sign(account.sid, time, nonce));
    reply.set_token(TokenOf(std::to_string(account.sid)));
    for (const auto& [type, id] : account.visits) {
        auto& log = *reply.add_logs();
        log.set_type(type);
        log.set_srv_id(id);
        // A Visit has no time of its own, so all entries carry that of this login. Only their
        // order tells which is the newest.
        log.set_time(time);
    }
}

void AccountServer::Impl::ListServers(get_server_list_s2c& reply) const {
    const auto add = [&](int type, int id, const char* name, bool isOpen, bool isHot) {
        auto& info = *reply.add_servers();
        info.set_type(type);
        info.set_srv_id(id);
        info.set_srv_name(name);
        info.set_srv_address(gameServer);
        info.set_hot(isHot);
        info.set_is_visible(1);
        info.set_is_open(isOpen);
    };
    // Only this entry follows CloseGameServer; the other two have a fixed state. All three share
    // one address.
    add(3, 1, say("Dawnkeep", "晨曦堡"), !gameServerClosed, true);
    add(3, 2, say("Old Harbour", "旧港"), false, false);
    add(1, 99, say("Test", "测试"), true, false);
}

AccountServer::AccountServer(std::string gameServer, std::filesystem::path file, std::uint16_t port)
    : impl(new Impl(std::move(gameServer), std::move(file), port)) {}
AccountServer::~AccountServer() = default;

std::string AccountServer::Address() const { return impl->server.Address(); }
HttpServer& AccountServer::Transport() { return impl->server; }

void AccountServer::Refuse(std::uint16_t opcode, int code) {
    const std::lock_guard guard(impl->lock);
    impl->rules.Refuse(opcode, code);
}

void AccountServer::CloseGameServer(bool closed) {
    const std::lock_guard guard(impl->lock);
    impl->gameServerClosed = closed;
}

void AccountServer::BindAccount(const std::string& platformAccount, const std::string& account) {
    const std::lock_guard guard(impl->lock);
    // Replaces an existing binding, whereas account_bind_c2s refuses to. Nothing is saved at this
    // point; the next answered request does that.
    impl->state.bound[platformAccount] = account;
}

std::string AccountServer::Sign(int uid, int time, int nonce) {
    // The commas keep the numbers apart: uid 1 with time 23 and uid 12 with time 3 would otherwise
    // both begin with "123". The text can't equal the one that TokenOf signs, which starts with a
    // word.
    return SignText(std::to_string(uid) + "," + std::to_string(time) + "," + std::to_string(nonce));
}

}  // namespace Practice
