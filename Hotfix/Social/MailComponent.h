#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Social/MailDefine.h"

namespace Hotfix {

struct mail_set;
class mail_info;
class update_mail_infos_s2c;

// A mail. Only its state changes.
class MailData {
public:
    explicit MailData(const mail_info& info);

    const std::string Sid;
    const int MailType;
    const int SendTime, ExpireTime;  // 0: it never expires
    const mail_set* const Template;  // null unless it is a system mail
    std::string Title, Content;      // markup in players' texts is escaped
    std::vector<reward_info> Attachments;
    int State;

    bool IsValid() const;
    bool HasAttachment() const { return !Attachments.empty(); }
    bool CanGet() const { return HasAttachment() && State == MailDefine::STATE_READED; }
    bool HasGot() const { return HasAttachment() && State == MailDefine::STATE_GOT; }
    bool IsUndeletable() const;
    bool CanDelete() const;

private:
    void FillSystemMail(const mail_info& info);
};

// The player's mailbox. Loaded when he first opens it, then updated by the server's pushes, which also follow
// his own actions. Raises "UpdateMail" on changes.
class MailComponent : public Component, public SceneSingleton<MailComponent> {
public:
    using Mail = std::shared_ptr<MailData>;

    Engine::Task<> TryRequestMailList();
    void Update(const Repeated<mail_info>& infos);

    // Returns the mails that can't be deleted, then the others; newest first.
    std::vector<Mail> GetAll() const;
    // For the red dot. Asks the server until the mailbox has been loaded.
    Engine::Task<bool> HasUnreadMail();

    // Marks a mail as read. Returns false if the request failed.
    Engine::Task<bool> Read(Mail mail);
    // Take the attachments of one mail, or of all.
    Engine::Task<> Receive(Mail mail);
    Engine::Task<> ReceiveAll();
    // Returns true if the mail has been deleted.
    Engine::Task<bool> Delete(Mail mail);
    Engine::Task<> DeleteRead();

private:
    using Sids = std::vector<std::string>;
    template <class Condition>
    Sids Where(const Condition& condition) const;
    Engine::Task<> RequestReceive(int type, Sids sids);
    Engine::Task<bool> RequestDelete(Sids sids);
    void Remove(const Sids& sids);

    std::vector<Mail> mails;
    bool listReady = false;
};

class Mail_MsgHandler : public AMHandler<update_mail_infos_s2c> {
    void Run(std::shared_ptr<const update_mail_infos_s2c> message) override;
};

}  // namespace Hotfix
