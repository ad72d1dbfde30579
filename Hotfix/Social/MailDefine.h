/*
 * Numbers for mail types and states; MailData::IsValid and MailComponent::Update compare states by
 * order.
 */
#pragma once

namespace Hotfix {

struct MailDefine {
    static constexpr int TYPE_SYSTEM = 0, TYPE_GM = 1, TYPE_FRIEND = 2;
    static constexpr int STATE_UNREAD = 0, STATE_READED = 1, STATE_GOT = 2, STATE_EXPIRED = 3,
                         STATE_REMOVED = 4;
};

}  // namespace Hotfix
