/*
 * Keeps a mailbox for each player and handles its mails from delivery to removal. `MailboxOf`
 * opens the box at its first use and puts the first mails in. Changes go through `AddMail` and
 * `SetState`, which bring the number of unread mails in `News` up to date; `SetState` and
 * `SendMail` also push the mail to the client. Requests that take or delete several mails check
 * all of them before they change the first.
 */
#include "Practice/Servers/Rules/MailRules.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Social/MailDefine.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Widgets/RedDotDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/LobbyRules.h"
#include "Practice/Servers/Rules/Neighbours.h"

namespace Practice {

using namespace Hotfix;

namespace {

constexpr int day = 86400;

struct Mailbox {
    std::vector<mail_info> mails;
    // Counts the mails ever added and never goes down, so the id of a deleted mail isn't used
    // again.
    int sent = 0;
    bool isOpen = false;
};

void CountUnread(Player& player, const Mailbox& box) {
    // Counted anew from the whole box each time, so it must run after the change.
    player.Of<News>().counts[RedDotDefine::TYPE_MAIL] =
        static_cast<int>(std::ranges::count(box.mails, MailDefine::STATE_UNREAD, &mail_info::state));
}

void AddMail(Player& player, Mailbox& box, mail_info mail) {
    mail.set_mailsid("mail" + std::to_string(++box.sent));
    if (mail.sendtime() == 0) mail.set_sendtime(player.world.Now());
    box.mails.push_back(std::move(mail));
    CountUnread(player, box);
}

// New players get some mails.
Mailbox& MailboxOf(Player& player) {
    auto& box = player.Of<Mailbox>();
    // `exchange` returns the old value while it marks the box as open, so the mails below are
    // added just once.
    if (std::exchange(box.isOpen, true)) return box;
    mail_info rules;
    rules.set_mail_tid("mail_rules");
    rules.set_sendtime(player.world.Now() - 2 * day);
    // Already read, so it doesn't add to the red dot.
    rules.set_state(MailDefine::STATE_READED);
    AddMail(player, box, rules);

    mail_info welcome;
    welcome.set_mail_tid("mail_welcome");
    Attach(welcome, CurrencyDefine::Diamond, 200);
    Attach(welcome, CurrencyDefine::Gold, 10'000);
    AddMail(player, box, welcome);

    mail_info news;
    news.set_mail_type(MailDefine::TYPE_GM);
    const auto& say = player.world.say;
    news.set_title(say("News from the keep", "城堡的消息"));
    news.set_content(
        say("The gates stay open all night this week.\n\nTo learn more, read "
            "<a href=https://example.org/news>what the heralds say</a>.",
            "本周城门整夜开放。\n\n想知道更多，请看<a href=https://example.org/news>传令官的公告</a>。"));
    news.set_sendtime(player.world.Now() - 3600);
    news.set_expire_time(player.world.Now() + 7 * day);
    AddMail(player, box, news);
    return box;
}

mail_info& Find(Player& player, const std::string& sid) {
    auto& mails = MailboxOf(player).mails;
    const auto found = std::ranges::find(mails, sid, &mail_info::mailsid);
    RefuseUnless(found != mails.end(), Refusal::NotFound);
    // An expiry time of 0 means that the mail stays; from the second of its expiry on, a mail
    // counts as not found.
    RefuseUnless(found->expire_time() == 0 || player.world.Now() < found->expire_time(), Refusal::NotFound);
    // Points into the vector, so it's valid only until a mail is added or erased.
    return *found;
}

void PushMail(Player& player, const mail_info& mail) {
    update_mail_infos_s2c push;
    *push.add_mail_infos() = mail;
    player.Push(push);
}

void SetState(Player& player, mail_info& mail, int state) {
    mail.set_state(state);
    // `mail` must be an element of this box, or the count would miss its new state.
    CountUnread(player, player.Of<Mailbox>());
    PushMail(player, mail);
}

void GetMails(Player& player, const get_mail_info_c2s&, get_mail_info_s2c& reply) {
    const auto& mails = MailboxOf(player).mails;
    reply.mutable_mails()->Assign(mails.begin(), mails.end());
}

void ReadMail(Player& player, const read_mail_c2s& request, read_mail_s2c&) {
    mail_info& mail = Find(player, request.mailsid());
    if (mail.state() == MailDefine::STATE_UNREAD) SetState(player, mail, MailDefine::STATE_READED);
}

void TakeAttachments(Player& player, const receive_reward_mail_c2s& request, receive_reward_mail_s2c& reply) {
    // Checks all mails first, so that one bad id refuses the request before any reward is given.
    for (const std::string& sid : request.mailsids()) {
        const mail_info& mail = Find(player, sid);
        RefuseUnless(mail.attachments_size() > 0);
        RefuseUnless(mail.state() != MailDefine::STATE_GOT, Refusal::AlreadyTaken);
    }
    for (const std::string& sid : request.mailsids()) {
        mail_info& mail = Find(player, sid);
        if (mail.state() == MailDefine::STATE_GOT) continue;  // it was listed twice
        for (const reward_info& reward : mail.attachments()) {
            player.Give({{reward.tid(), static_cast<int>(reward.count())}}, reply.mutable_reward());
        }
        SetState(player, mail, MailDefine::STATE_GOT);
    }
}

void DeleteMails(Player& player, const delete_mail_c2s& request, delete_mail_s2c&) {
    auto& mails = MailboxOf(player).mails;
    for (const std::string& sid : request.mailsids()) {
        const mail_info& mail = Find(player, sid);
        // Done means taken, or read with nothing attached; a mail with attachments still to take
        // can't be deleted.
        const bool isDone = mail.state() == MailDefine::STATE_GOT ||
                            (mail.state() == MailDefine::STATE_READED && mail.attachments_size() == 0);
        RefuseUnless(isDone);
    }
    for (const std::string& sid : request.mailsids()) {
        // Searched again in each round, because `erase` moves the mails behind it; an id listed
        // twice is gone by then and skipped.
        const auto found = std::ranges::find(mails, sid, &mail_info::mailsid);
        if (found == mails.end()) continue;
        // Must come before `erase`: the client learns of the removal from the pushed state, and
        // the mail is still there to push.
        SetState(player, *found, MailDefine::STATE_REMOVED);
        mails.erase(found);
    }
}

void WriteToFriend(Player& player, const send_mail_c2s& request, send_mail_s2c&) {
    RefuseUnless(!request.content().empty());
    const int limit = At(player.Find<const_params>(ConstProtoDefine::FRIEND_SEND_MAIL_TOTAL).values, 0);
    RefuseUnless(player.CountOfToday(AttrKeyDefine::FRIEND_SEND_MAIL_TIME) < limit, Refusal::LimitReached);
    Player& friendOf = player.world.Find(request.send_id());
    player.CountToday(AttrKeyDefine::FRIEND_SEND_MAIL_TIME);
    SendLetter(player, friendOf, request.content());
    // Only neighbours write back. The answer calls `SendLetter` directly, so it doesn't count
    // towards anyone's daily limit.
    if (std::ranges::count(Neighbours(player.world), &friendOf) == 0) return;
    SendLetter(friendOf, player,
               player.world.say("Thank you for your letter! All is well here. See you at the next hunt.",
                                "谢谢你的来信！我这里一切都好，下次狩猎见。"));
}

}  // namespace

void Attach(mail_info& mail, int tid, int count) {
    reward_info& reward = *mail.add_attachments();
    reward.set_type(ResourceDefine::ITEM);
    reward.set_tid(tid);
    reward.set_count(count);
}

void SendMail(Player& to, mail_info mail) {
    auto& box = MailboxOf(to);
    AddMail(to, box, std::move(mail));
    // Pushes the stored copy, because only that one has the id and the time.
    PushMail(to, box.mails.back());
}

void SendLetter(const Player& from, Player& to, const std::string& words) {
    mail_info mail;
    mail.set_mail_type(MailDefine::TYPE_FRIEND);
    mail.set_content(words);
    mail_kv& name = *mail.add_kv();
    name.set_key(2);
    name.set_value(from.Info().player_name());
    SendMail(to, std::move(mail));
}

void RegisterMailRules(Rulebook& rules) {
    rules.On(GetMails);
    rules.On(ReadMail);
    rules.On(TakeAttachments);
    rules.On(DeleteMails);
    rules.On(WriteToFriend);
}

}  // namespace Practice
