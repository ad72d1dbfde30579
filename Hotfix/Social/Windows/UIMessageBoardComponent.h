/*
 * Declares the message board window and its rows. The list's data are sequence numbers and not
 * messages, so the window has to look a message up before it hands it to a row's Show. AddListener
 * and OnHide form a pair: one selects the channel, the other releases it.
 */
#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Social/MessageBoardComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"
#include "Model/UI/HyperlinkText.h"

namespace Hotfix {

class UIMessageBoardItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const message_board_info& info);

private:
    // Needed for other players' messages too, as it sets scale and alignment for both cases and
    // undoes an earlier mirroring.
    void Mirror(bool isOwn);

    Part<UIPlayersHeadComponent> head = Require("headRoot");
    Part<Text> nameTxt = Require("nameTxt"), timeTxt = Require("timeTxt");
    Part<Model::HyperlinkText> messageTxt = Require("messageHref");
    Part<SceneObject> message = Require("message"), easyBtn = Require("easyBtn");
};

// The public messages of the server, and an input field for new ones.
class UIMessageBoardComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;
    void OnHide() override;

private:
    Engine::Task<> Send();
    void RefreshMessageList();

    Part<UITabComponent> tabs = Require("tabGroup");
    Part<Engine::TextInput> input = Require("input");
    Part<LoopList<UIMessageBoardItemComponent, std::int64_t>> list = Require("LoopList");  // sequence numbers
    Part<UIEmptyTipComponent> emptyTip = Require("emptyRoot");
};

}  // namespace Hotfix
