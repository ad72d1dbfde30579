/*
 * Declares the mailbox window, the rows of its list and the window for a single mail. The list
 * pairs the row type with MailComponent::Mail, so the mailbox supplies mails as data and a row
 * only receives one to display in Show. The detail window stores its mail, since its Refresh and
 * Delete take no arguments.
 */
#pragma once

#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Social/MailComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Model/UI/HyperlinkText.h"

namespace Hotfix {

class UIMailItemComponent : public AUIBaseComponent {
public:
    void Show(const MailData& mail);

private:
    Part<Text> nameText = Require("nameText"), timeText = Require("timeText");
    Part<SceneObject> readIcon = Require("read_icon"), unreadIcon = Require("unread_icon");
    Part<SceneObject> giftIcon = Require("giftIcon");
};

// The player's mailbox.
class UIMailComponent : public AUIBaseComponent {
public:
    void Awake();
    // Calls Refresh and not Load, so coming back to the window doesn't start another Load task.
    void OnHide2Show() override { Refresh(); }
    void AddListener() override;
    void OnAniComplete() override;

private:
    Engine::Task<> Load();
    // Static and with the mail passed by value: the coroutine frame keeps the argument across
    // suspensions and doesn't depend on the window.
    static Engine::Task<> OpenMail(MailComponent::Mail mail);
    void Refresh();

    Part<LoopList<UIMailItemComponent, MailComponent::Mail>> list = Require("LoopList");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyParent");
};

// A mail with its attachments. Opened with a MailComponent::Mail.
class UIMailDetailComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    Engine::Task<> Delete();
    void Refresh();

    Part<Text> nameText = Require("nameText"), timeText = Require("timeText");
    Part<Model::HyperlinkText> contentText = Require("hrefContentText");
    Part<SceneObject> getBtn = Require("getBtn"), deleteBtn = Require("deleteBtn"),
                      getIcon = Require("getIcon");
    Part<UIRewardRowComponent> rewards = Require("rewardGrid");
    Part<SceneObject> rewardBox = Find("rewardBox");  // hidden if there are no attachments
    MailComponent::Mail mail;
};

}  // namespace Hotfix
