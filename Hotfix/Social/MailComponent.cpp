/*
 * Keeps the player's mails, turns server data into readable ones and handles reading, collecting
 * and deleting. The list is requested once; after that, the reply and the pushes both go through
 * Update, which adds mails, changes their state or drops them. Read, Receive and ReceiveAll don't
 * set the new state after a successful request but leave that to Update. Deletions are applied
 * here as soon as the server confirms them. Expired mails are handled locally, without a request.
 * Mails are shared pointers, so a window and the mailbox see the same state.
 */
#include "Hotfix/Social/MailComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {
namespace {

// Keys of mail_info.kv.
constexpr int friendBossRankIndex = 1, friendName = 2, vipLevel = 3;

// Returns an empty string if the mail doesn't carry the key.
std::string ValueOf(const mail_info& info, int key) {
    const auto found = std::ranges::find(info.kv(), key, &mail_kv::key);
    return found == info.kv().end() ? "" : found->value();
}

const mail_set* TemplateOf(const mail_info& info) {
    return info.mail_type() == MailDefine::TYPE_SYSTEM ? ConfigComponent::Get<mail_set>(info.mail_tid())
                                                       : nullptr;
}

}  // namespace

// Template has to be set before the body runs, as it selects the branch. GM texts are taken
// unchanged, while a friend's name and text pass through AsTyped because players wrote them.
MailData::MailData(const mail_info& info)
    : Sid(info.mailsid()),
      MailType(info.mail_type()),
      SendTime(info.sendtime()),
      ExpireTime(info.expire_time()),
      Template(TemplateOf(info)),
      Attachments(GameResHelper::FilterNullRewardList(info.attachments(), GameResHelper::Order::Sorted)),
      State(info.state()) {
    if (Template) {
        FillSystemMail(info);
    } else if (MailType == MailDefine::TYPE_GM) {
        Title = info.title();
        Content = info.content();
    } else if (MailType == MailDefine::TYPE_FRIEND) {
        Title = LanguageHelper::Get(LanguageKey::MAIL_FRIEND_TITLE,
                                    TextHelper::AsTyped(ValueOf(info, friendName)));
        Content = TextHelper::AsTyped(info.content());
    }
}

// With c_is_text at 0 the text is fixed; otherwise it takes a value from the mail's kv list, and
// the mail_tid decides which. A new template of that kind needs its own branch, or Content stays
// empty.
void MailData::FillSystemMail(const mail_info& info) {
    Title = LanguageHelper::Get(Template->c_mail_title);
    if (Template->c_is_text == 0) {
        Content = LanguageHelper::Get(Template->c_mail_content);
    } else if (info.mail_tid() == "mail_friend_boss_board_rank") {
        Content = LanguageHelper::Get(Template->c_mail_content, ValueOf(info, friendBossRankIndex));
    } else if (info.mail_tid() == "mail_vip_daily_reward") {
        Content = LanguageHelper::Get(Template->c_mail_content, ValueOf(info, vipLevel));
    }
}

// Relies on the order of the states: unread, read and got are valid, the higher ones aren't. With
// an ExpireTime of 1000, the mail is valid at 999 and no longer at 1000.
bool MailData::IsValid() const {
    return State <= MailDefine::STATE_GOT && (ExpireTime == 0 || TimeHelper::ServerNowSeconds() < ExpireTime);
}

bool MailData::IsUndeletable() const { return Template && Template->c_is_delete == 1; }

// Unread mails don't qualify, nor do read ones whose attachments are still to be collected.
bool MailData::CanDelete() const {
    return IsValid() && !IsUndeletable() &&
           (State == MailDefine::STATE_GOT || (State == MailDefine::STATE_READED && !HasAttachment()));
}

Engine::Task<> MailComponent::TryRequestMailList() {
    if (listReady) co_return;
    const get_mail_info_c2s request;
    const auto reply = co_await Ask<get_mail_info_s2c>(request);
    if (!reply) co_return;
    // Set before Update raises its event, so that a listener calling HasUnreadMail gets the answer
    // from the list. After a failed request it stays false, and the next call tries again.
    listReady = true;
    Update(reply->mails());
}

void MailComponent::Update(const Repeated<mail_info>& infos) {
    for (const mail_info& info : infos) {
        const auto known =
            std::ranges::find(mails, info.mailsid(), [](const Mail& mail) { return mail->Sid; });
        if (known != mails.end()) {
            MailData& mail = **known;
            // The old state is needed to report a reading just once: unread to read or to got is
            // reported, read to got isn't.
            const int before = std::exchange(mail.State, info.state());
            const bool isOpened =
                info.state() == MailDefine::STATE_READED || info.state() == MailDefine::STATE_GOT;
            if (before == MailDefine::STATE_UNREAD && isOpened) {
                DataCollectHelper::ReadMailEvent(mail.Sid, mail.MailType,
                                                 mail.Template ? mail.Template->Id : "", mail.Title);
            }
            // Has to come last, as mail refers to the object that this may destroy.
            if (mail.State == MailDefine::STATE_REMOVED) mails.erase(known);
        } else if (info.state() < MailDefine::STATE_EXPIRED &&
                   (info.mail_type() != MailDefine::TYPE_SYSTEM || TemplateOf(info))) {
            mails.push_back(std::make_shared<MailData>(info));
        }
    }
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_MAIL);
}

void Mail_MsgHandler::Run(std::shared_ptr<const update_mail_infos_s2c> message) {
    MailComponent::Instance().Update(message->mail_infos());
}

std::vector<MailComponent::Mail> MailComponent::GetAll() const {
    auto all = mails;
    // false sorts before true, so the undeletable mails come first. The vector is a copy, but its
    // pointers lead to the mailbox's own mails.
    SortHelper::Sort(all, [](const Mail& mail) {
        return std::tuple(!mail->IsUndeletable(), SortHelper::Descending(mail->SendTime));
    });
    return all;
}

Engine::Task<bool> MailComponent::HasUnreadMail() {
    if (!listReady) co_return co_await RedDotHelper::RequestServerRedDot(RedDotDefine::TYPE_MAIL);
    co_return std::ranges::any_of(mails,
                                  [](const Mail& mail) { return mail->State == MailDefine::STATE_UNREAD; });
}

template <class Condition>
MailComponent::Sids MailComponent::Where(const Condition& condition) const {
    Sids sids;
    for (const Mail& mail : mails) {
        if (condition(*mail)) sids.push_back(mail->Sid);
    }
    return sids;
}

Engine::Task<bool> MailComponent::Read(Mail mail) {
    if (mail->State != MailDefine::STATE_UNREAD) co_return true;
    // Only the time can make an unread mail invalid here. It is marked locally, as no push will
    // follow, and it isn't reported as read.
    if (!mail->IsValid()) {  // the server no longer has it
        mail->State = MailDefine::STATE_READED;
        UIEventComponent::Instance().Invoke(EventIdType::UPDATE_MAIL);
        co_return true;
    }
    read_mail_c2s request;
    request.set_mailsid(mail->Sid);
    const auto reply = co_await Ask<read_mail_s2c>(request);
    co_return reply != nullptr;
}

Engine::Task<> MailComponent::Receive(Mail mail) {
    if (mail->IsValid()) {
        // The type tells the server whether one mail (0) or all (1) are collected.
        co_await RequestReceive(0, {mail->Sid});
    } else {
        ShowSystemTips(LanguageKey::MAIL_EXPIRED_PROMPT);
    }
}

Engine::Task<> MailComponent::ReceiveAll() {
    // Unread mails are included: attachments can be collected without opening the mail first.
    Sids sids = Where([](const MailData& mail) {
        return mail.IsValid() && mail.HasAttachment() && mail.State != MailDefine::STATE_GOT;
    });
    if (sids.empty()) {
        ShowSystemTips(LanguageKey::NO_MAIL_GET_REWARD);
    } else {
        co_await RequestReceive(1, std::move(sids));
    }
}

Engine::Task<> MailComponent::RequestReceive(int type, Sids sids) {
    receive_reward_mail_c2s request;
    request.set_receive_type(type);
    for (const std::string& sid : sids) request.add_mailsids(sid);
    const auto reply = co_await Ask<receive_reward_mail_s2c>(request);
    if (reply) ShowRewards(reply->reward());
}

Engine::Task<bool> MailComponent::Delete(Mail mail) {
    if (mail->IsValid()) co_return co_await RequestDelete({mail->Sid});
    Remove({mail->Sid});
    co_return true;
}

Engine::Task<> MailComponent::DeleteRead() {
    // Both lists hold ids, not positions, because pushes may change the mailbox during the
    // request. Invalid mails go even if they are unread or undeletable. If the request fails, they
    // stay as well.
    const Sids deletable = Where([](const MailData& mail) { return mail.CanDelete(); });
    const Sids invalid = Where([](const MailData& mail) { return !mail.IsValid(); });
    if (deletable.empty() && invalid.empty()) ShowSystemTips(LanguageKey::NO_MAIL_DELETE);
    if (!deletable.empty() && !co_await RequestDelete(deletable)) co_return;
    if (!invalid.empty()) Remove(invalid);
}

// sids is taken by value because it is needed again after the wait. The mails stay until the
// server has confirmed.
Engine::Task<bool> MailComponent::RequestDelete(Sids sids) {
    delete_mail_c2s request;
    for (const std::string& sid : sids) request.add_mailsids(sid);
    const auto reply = co_await Ask<delete_mail_s2c>(request);
    if (reply) Remove(sids);
    co_return reply != nullptr;
}

// Ids that a push has already removed do no harm, and without a change no event is raised.
void MailComponent::Remove(const Sids& sids) {
    const auto isListed = [&](const Mail& mail) { return std::ranges::count(sids, mail->Sid) > 0; };
    if (std::erase_if(mails, isListed) > 0) UIEventComponent::Instance().Invoke(EventIdType::UPDATE_MAIL);
}

}  // namespace Hotfix
