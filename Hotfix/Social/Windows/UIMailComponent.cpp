/*
 * Shows the mailbox as a list and a single mail in a window of its own. Both work on mails held by
 * MailComponent: taps call it, and UPDATE_MAIL makes the list and the open mail redraw themselves.
 * The list loads after its opening animation, and a tap marks the way from Read to the detail
 * window, which gets the same mail handle as its argument.
 */
#include "Hotfix/Social/Windows/UIMailComponent.h"

#include "Engine/Device/Device.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIMailItemComponent::Show(const MailData& mail) {
    nameText->SetText(mail.Title);
    timeText->SetText(TimeHelper::GetPastTimeTextByTimestamp(mail.SendTime));
    const bool isUnread = mail.State == MailDefine::STATE_UNREAD;
    unreadIcon->SetActive(isUnread);
    readIcon->SetActive(!isUnread);
    // The gift icon marks something still to claim, so it goes once the attachment has been taken,
    // independently of whether the mail was read.
    giftIcon->SetActive(mail.HasAttachment() && !mail.HasGot());
}

void UIMailComponent::Awake() {
    Say({{"title_text", LanguageKey::MAIL},
         {"deleteBtnText", LanguageKey::DELETE_READ},
         {"autoGetBtnText", LanguageKey::CLAIM_ALL}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::MAIL_EMPTY));
    emptyTip->SetActive(false);
    OnClick("closeBtn", [this] { Close(); });
    OnClick("deleteBtn", [] { MailComponent::Instance().DeleteRead().Forget(); });
    OnClick("autoGetBtn", [] { MailComponent::Instance().ReceiveAll().Forget(); });
    list->OnCellRender = [](UIMailItemComponent& cell, const MailComponent::Mail& mail) { cell.Show(*mail); };
    list->OnCellClick = [](UIMailItemComponent&, SceneObject&, const MailComponent::Mail& mail) {
        OpenMail(mail).Forget();
    };
}

void UIMailComponent::AddListener() {
    Listen(EventIdType::UPDATE_MAIL, [this] { Refresh(); });
}

// Loading waits for the end of the animation, so the list isn't filled while the window is still
// moving.
void UIMailComponent::OnAniComplete() { Load().Forget(); }

Engine::Task<> UIMailComponent::Load() {
    co_await MailComponent::Instance().TryRequestMailList();
    // Refreshes whatever the request brought, so the list or the empty tip appears in either case.
    Refresh();
}

void UIMailComponent::Refresh() {
    const auto mails = MailComponent::Instance().GetAll();
    emptyTip->SetActive(mails.empty());
    list->RefreshCells(mails);  // keep the place: the player may delete one mail after another
}

// The handle is taken by value, since the cell's reference may no longer be valid after the wait.
// The detail window opens only if Read succeeds.
Engine::Task<> UIMailComponent::OpenMail(MailComponent::Mail mail) {
    if (co_await MailComponent::Instance().Read(mail)) UIComponent::Instance().Show("UIMailDetail", mail);
}

void UIMailDetailComponent::Awake() {
    Say({{"titleText", LanguageKey::MAIL},
         {"getBtnText", LanguageKey::RECEIVE},
         {"upgradeBtnText", LanguageKey::DELETE}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick(*getBtn, [this] { MailComponent::Instance().Receive(mail).Forget(); });
    OnClick(*deleteBtn, [this] { Delete().Forget(); });
    contentText->SetIsHaveUnderLine(true);
    contentText->onHrefClick.Add([](const std::string& address) { Engine::OpenWebPage(address); });
}

void UIMailDetailComponent::OnShow(const WindowData& data) {
    mail = data.Get<MailComponent::Mail>(0);
    rewards->cellSound = Silent;
    rewards->Show(mail->Attachments);
    rewards->mUI().SetActive(mail->HasAttachment());
    // This part is optional, unlike the others here, so it is tested before use.
    if (rewardBox) rewardBox->SetActive(mail->HasAttachment());
}

void UIMailDetailComponent::AddListener() {
    Listen(EventIdType::UPDATE_MAIL, [this] { Refresh(); });
    // The first drawing happens here, so OnShow must have set `mail` before; Refresh uses it
    // without a test.
    Refresh();
}

void UIMailDetailComponent::Refresh() {
    nameText->SetText(mail->Title);
    contentText->SetText(mail->Content);
    timeText->SetText(TimeHelper::FormatDate(mail->SendTime, "{0:yyyy-MM-dd HH:mm:ss}"));
    getIcon->SetActive(mail->HasGot());
    getBtn->SetActive(mail->CanGet());
    // Deleting is offered only when nothing is left to claim: a mail with an unclaimed attachment
    // hides the button, while one without an attachment shows it unless it is undeletable.
    deleteBtn->SetActive(!mail->IsUndeletable() && (mail->HasGot() || !mail->HasAttachment()));
}

Engine::Task<> UIMailDetailComponent::Delete() {
    // If the deletion fails, the window stays open on the same mail.
    if (co_await MailComponent::Instance().Delete(mail)) Close();
}

}  // namespace Hotfix
