/*
 * Takes a player from the sign-in at the account server to the first screen. ChooseServer leaves
 * the sign-in data in AccountServerHelper, and Login later sends it to the chosen game server, so
 * the order matters. Login opens a session, then LoadAll replaces the components that hold the
 * player's data and fills them from the replies. AfterLogin runs only when the items and heroes
 * have arrived; the other loads may fail without stopping the login.
 */
#include "Hotfix/Login/LoginHelper.h"

#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/SDKHelper.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/Net/HMACSHA256Helper.h"
#include "Hotfix/Net/NetMsgHelper.h"
#include "Hotfix/Net/Session.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/UI/LoadingCover.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

// Like Ask, but accepts a reply without a code, which a server may omit here.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> AskForAll(const google::protobuf::Message& request) {
    auto reply = std::dynamic_pointer_cast<const Reply>(co_await SendRequest(request, Lock::Screen));
    // In protobuf a numeric field that wasn't sent reads as 0 by default, so 0 passes as a missing
    // code. Any other code has to satisfy VerifiesValidity.
    if (reply && reply->code() != 0 && !NetMsgHelper::VerifiesValidity(reply->code())) reply = nullptr;
    co_return reply;
}

// Loads data that nothing loads again before the next login. A server that is busy may refuse once: ask it again.
// If it still refuses, the player has to do without the data.
Engine::Task<> Insist(Engine::Task<bool> (*load)()) {
    constexpr int pause = 1000;
    if (co_await load()) co_return;
    co_await TimeHelper::Timer().WaitAsync(pause);
    // The second result is ignored, so the login goes on either way.
    co_await load();
}

// Removes every listed component before adding the first new one, so no new component starts
// beside an old one from the list.
template <class... Records>
void Renew() {
    (Game::Scene().RemoveComponent<Records>(), ...);
    (Game::Scene().AddComponent<Records>(), ...);
}

}  // namespace

// Builds the object by hand: ToJson supplies the quotes for each value, so the literals hold only
// the keys. Without a device description the fields are empty, but all keys are still sent.
std::string LoginHelper::DescribeDevice() {
    const auto& device = SDKHelper::GetDeviceProto();
    const auto quoted = [](const std::string& text) { return Model::JsonHelper::ToJson(text); };
    return "{\"id_fv\":" + quoted(device.idfv) + ",\"user_id\":" + quoted(device.userid) +
           ",\"app_id\":" + quoted(SDKHelper::GetBiSdkAppId()) + ",\"app_name\":" + quoted(device.appname) +
           ",\"app_ver\":" + quoted(device.appver) + "}";
}

Engine::Task<const ServerListProto*> LoginHelper::ChooseServer(std::function<void()> onSignedIn) {
    const auto account = LoginComponent::Instance().CurrentAccount();
    const auto signIn = [&account] {
        return AccountServerHelper::RequestAccountLogin(account->AccountId, account->Token, account->Channel);
    };
    auto login = co_await signIn();
    // Only a refusal leads to a new token and a second try. If there is no reply at all, the token
    // isn't the problem, and the check below ends the attempt.
    if (login && login->code() != NetMsgHelper::MSG_CODE_OK) {
        const bool isRenewed = co_await LoginComponent::Instance().RenewToken();
        if (isRenewed) login = co_await signIn();
    }
    if (!login || !NetMsgHelper::VerifiesValidity(login->code())) {
        Log::Error("帐号服务器登录失败");
        co_return nullptr;
    }
    // Runs before the server list is requested, so it is called even if a later step fails.
    if (onSignedIn) onSignedIn();
    const bool hasServers = co_await ServerListHelper::RequestServerList();
    if (!hasServers) {
        Log::Error("服务器列表获取失败");
        co_return nullptr;
    }
    // Points into ServerListHelper's list, not to a copy. Login takes its server by value, so it
    // doesn't depend on that list while it waits.
    const ServerListProto* const server =
        ServerListHelper::GetServerProto(AccountServerHelper::LoginData().logs());
    if (!server) Log::Error("没有找到服务器");
    co_return server;
}

Engine::Task<> LoginHelper::PrepareScene() {
    if (!Game::InitSceneFinished()) Game::EventSystem().Run(EventIdType::InitSceneStart);
    // Checks once a frame. If the scene is already set up, there is neither an event nor a wait.
    while (!Game::InitSceneFinished()) {
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
}

Engine::Task<bool> LoginHelper::Login(ServerListProto server) {
    // A failed login leaves its session behind.
    Game::Scene().RemoveComponent<SessionComponent>();
    Game::Scene().AddComponent<SessionComponent>(server.Address);

    // Needs a successful ChooseServer before it: the sid, time, nonce and sign are passed on
    // exactly as the account server gave them.
    const account_login_s2c& ticket = AccountServerHelper::LoginData();
    login_c2s request;
    request.set_srv_id(server.ServerId);
    request.set_uid(ticket.sid());
    request.set_time(ticket.time());
    request.set_nonce(ticket.nonce());
    request.set_sign(ticket.sign());
    request.set_bi_paras(DescribeDevice());
    auto login = co_await Ask<login_s2c>(request);
    if (!login) co_return false;
    if (!login->has_player()) {
        Log::Error("login_s2c has no player");
        co_return false;
    }
    // Lives until LoadAll has finished, so it is released on success, on failure and on an
    // exception alike.
    const LoadingCover cover;
    co_return co_await LoadAll(std::move(login), std::move(server));
}

// Stores both id and type, because ServerListHelper finds the last server by the pair. This
// happens before the data is loaded, so the choice is kept even if loading fails.
void LoginHelper::Remember(const ServerListProto& server) {
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER, server.ServerId);
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER_TYPE, server.Type);
    PlayerPrefsHelper::Save();

    const auto& account = *LoginComponent::Instance().CurrentAccount();
    AccountHelper::AccountId = account.AccountId;
    AccountHelper::ServerAccountId = AccountServerHelper::LoginData().sid();
    AccountHelper::CurrentServerId = server.ServerId;
    AccountHelper::LoginChannel = account.Channel;
    PlayerPrefsHelper::AccountId = account.AccountId;
    PlayerPrefsHelper::ServerId = server.ServerId;
}

// Both arguments are taken by value: the coroutine is suspended many times and must own what it
// reads afterwards. The new components have to exist before the requests, since the replies are
// written into them.
Engine::Task<bool> LoginHelper::LoadAll(std::shared_ptr<const login_s2c> login, ServerListProto server) {
    Remember(server);
    // A failed attempt may have loaded data of another server.
    Renew<LevelManagerComponent, IdleManagerComponent, ItemComponent, RoleComponent, TeamManagerComponent>();
    Game::Player().RemoveComponent<PlayerComponent>();
    auto& player = *Game::Player().AddComponent<PlayerComponent>(login->player().sid()).PlayerInfoData;
    player.UpdateData(login->player());
    player.UpdateTime(login->server_time(), login->create_time());
    DataCollectHelper::SetCommonParams();

    // Loads wrapped in Insist can fail and the login goes on. Items and heroes are different:
    // without either, LoadAll returns false.
    co_await Insist([] { return MainLevelComponent::Instance().SendGetLevelDataRequest(); });
    co_await Insist([] { return IdleManagerComponent::Instance().SendGetHangInfoRequest(); });
    co_await Insist(BossChallengeHelper::SendGetBossChallengeInfoRequest);

    const auto items = co_await AskForAll<get_bag_item_info_s2c>(get_bag_item_info_c2s());
    if (!items) co_return false;
    ItemComponent::Instance().UpdateItems(items->items());
    const auto heroes = co_await AskForAll<get_bag_role_info_s2c>(get_bag_role_info_c2s());
    if (!heroes) co_return false;
    RoleComponent::Instance().UpdateRolesData(heroes->roles());
    co_await Insist(TeamHelper::SendGetTeamInfoRequest);

    AccountServerHelper::RequestLoginRecord(server);
    if (GuideComponent::IsOn) {
        GuideComponent::CreateGuideInstance();
        // Awaited, so the first screen opens only after the guide's check is done.
        co_await GuideComponent::Instance().CheckGuide(GuideComponent::GuideStateMaster,
                                                       GuideComponent::CheckPointLogin);
    }
    AfterLogin();
    co_return true;
}

void LoginHelper::AfterLogin() {
    if (StartsInLobby) {
        UIComponent::Instance().Show("UILobby");
        // Raised here directly, because GotoIdle, which leads to it otherwise, isn't called on
        // this path.
        Game::EventSystem().Run(EventIdType::AUTO_LOGIN_FINISH);
    } else {
        MainLevelComponent::Instance().GotoIdle();  // raises the event when the scene is ready
    }

    SessionComponent::Instance().KeepTime();

    const auto& player = *PlayerComponent::Instance().PlayerInfoData;
    const std::string& secret = Model::GlobalConfigComponent::Instance().GlobalProto().supportSecret;
    // Without a secret no token is made, and support isn't told of the login. Steps that must run
    // on every login belong above this return.
    if (secret.empty()) return;
    Model::EventParams support;
    support.Set("userId", player.Sid);
    support.Set("userName", player.PlayerName());
    support.Set("email", "");
    support.Set("authToken", HMACSHA256Helper::CreateToken(player.Sid, secret));
    Model::Game::EventSystem().Run(Model::EventIdType::HELP_SHIFT_LOGIN, support);
}

}  // namespace Hotfix
