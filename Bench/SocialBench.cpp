/*
 * Measures how long it takes to open the mail, friends and message board windows. Each benchmark
 * logs a client in, fills the component behind the window where extra data is wanted, and leaves
 * the rest to Open. The data must be in place before that call, because Open shows the window at
 * once to warm it up.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Log.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/Social/MailComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Opens a window for a player with much data, including the following frame. The first opening isn't
// measured: it loads the pictures.
void Open(benchmark::State& state, Client& client, std::string_view window,
          const std::function<void()>& show) {
    // Set after the login, so that lesser log messages don't add to the measured time.
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    // The extra frames let the hiding take effect before the window is shown again.
    const auto close = [&] {
        UIComponent::Instance().Hide(window);
        client.Step(5);
    };
    show();
    client.Step(60);
    close();
    for (auto _ : state) {
        show();
        client.Step();
        // The timing covers the call and one frame. The window then gets 30 more frames to settle
        // before it is closed.
        state.PauseTiming();
        client.Step(30);
        close();
        state.ResumeTiming();
    }
}

void ThousandMails(benchmark::State& state) {
    Client client;
    client.LogIn();
    auto& box = MailComponent::Instance();
    box.TryRequestMailList().Forget();
    // Waits for the requested list, so that its answer can't arrive during the measurement. This
    // needs a player who has at least one mail.
    client.Until([&] { return !box.GetAll().empty(); });
    update_mail_infos_s2c mails;
    for (int i = 0; i < 1000; ++i) {
        mail_info& mail = *mails.add_mail_infos();
        // Distinct sids keep the thousand entries from being taken for the same mail.
        mail.set_mailsid("old" + std::to_string(i));
        mail.set_mail_type(MailDefine::TYPE_GM);
        mail.set_title("News " + std::to_string(i));
        mail.set_sendtime(1'700'000'000 + i);
    }
    box.Update(mails.mail_infos());
    Open(state, client, "UIMail", [] { UIComponent::Instance().Show("UIMail"); });
}
BENCHMARK(ThousandMails)->Unit(benchmark::kMillisecond);

void TwoHundredFriends(benchmark::State& state) {
    Client client;
    client.LogIn();
    update_friends_s2c friends;
    for (int i = 0; i < 200; ++i) {
        friend_info& info = *friends.add_friends();
        info.set_add_time(i);
        // Sids run from 1000 to 1199, one per friend.
        info.mutable_friend_()->set_sid(1'000 + i);
        info.mutable_friend_()->set_player_name("Friend " + std::to_string(i));
        info.mutable_boss_info()->set_tid(1);
    }
    FriendComponent::Instance().UpdateFriendsData(friends.friends());
    Open(state, client, "UIFriend", [] { UIComponent::Instance().Show("UIFriend", 0); });
}
BENCHMARK(TwoHundredFriends)->Unit(benchmark::kMillisecond);

// The message board keeps a limited number of lines per channel, however many were sent.
void MessageBoard(benchmark::State& state) {
    Client client;
    client.LogIn();
    // Adds no messages of its own: the window shows what is there after the login.
    Open(state, client, "UIMessageBoard", [] { UIComponent::Instance().Show("UIMessageBoard"); });
}
BENCHMARK(MessageBoard)->Unit(benchmark::kMillisecond);

}  // namespace
