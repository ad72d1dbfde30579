/*
 * Shows a small form for one mail to one player. OnShow must run before Send, as it stores the id
 * that the request is addressed to.
 */
#include "Hotfix/Social/Windows/UIFriendMailComponent.h"

#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIFriendMailComponent::Awake() {
    Say({{"titleTxt", LanguageKey::FRIEND_MAIL_TITLE},
         {"nameTipTxt", LanguageKey::FRIEND_MAIL_ADDRESSEE_TIP},
         {"mailTipTxt", LanguageKey::FRIEND_MAIL_CONTENT_TIP},
         {"sendTxt", LanguageKey::SEND}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick("sendBtn", [this] { Send().Forget(); });
}

void UIFriendMailComponent::OnShow(const WindowData& data) {
    // The id is kept as a number for the request; the label shows the same id as text.
    playerId = data.Get<std::int64_t>(0);
    nameTxt->SetText(std::to_string(playerId));
}

Engine::Task<> UIFriendMailComponent::Send() {
    // An empty text stops here with a tip, and the window stays open.
    if (mailInput->GetText().empty()) co_return ShowSystemTips(LanguageKey::FRIEND_MAIL_SEND_CHECK_TIP_1);
    send_mail_c2s request;
    request.set_send_id(playerId);
    request.set_content(mailInput->GetText());
    // The window closes only after the wait, so it stays up while the request is under way.
    co_await Ask<send_mail_s2c>(request);
    Close();
}

}  // namespace Hotfix
