/*
 * Draws the world message board and sends the player's own text to it. The list stores sequence
 * numbers, and a cell looks its message up in MessageBoardComponent when it is rendered.
 * AddListener subscribes to updates, selects the channel and fills the list; OnHide deselects the
 * channel with 0. Each update leads to RefreshMessageList, which compares the old and new sequence
 * numbers to choose between jumping to the end and keeping the position.
 */
#include "Hotfix/Social/Windows/UIMessageBoardComponent.h"

#include <charconv>

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

constexpr int channel = MessageBoardChannelDefine::World;  // the others aren't implemented yet

// Returns a link to the attached hero, or the plain text if there is no such hero.
std::string HeroLink(const message_board_info& info) {
    // Stays 0 if the attachment doesn't start with a number or the number doesn't fit an int,
    // because from_chars then leaves it unchanged. "12" gives 12, and so does "12x", as parsing
    // stops at the x.
    int tid = 0;
    const std::string& text = info.attachment();
    std::from_chars(text.data(), text.data() + text.size(), tid);
    const auto* const hero = ConfigComponent::Get<role_proto>(tid);
    if (!hero) return TextHelper::AsTyped(info.content());
    return Engine::Format("<a href={0}><color=#{1}>{2}</color></a>", tid,
                          LanguageHelper::Get(LanguageKey::MB_HERO_HYPERLINK_COLOR),
                          LanguageHelper::Get(hero->c_name));
}

}  // namespace

void UIMessageBoardItemComponent::Awake() {
    Say({{"easyTxt", LanguageKey::MB_APPLY_TO_JOIN_GUILD_BTN_TXT}});
    OnClick("easyBtn", [] {});  // guilds aren't implemented yet
}

void UIMessageBoardItemComponent::Show(const message_board_info& info) {
    const bool isOwn = std::to_string(info.player_sid()) == PlayerComponent::Instance().PlayerInfoData->Sid;
    // The callback copies the sid instead of referring to `info`, which may be gone by the time it
    // runs.
    head->SetInfo(info.player_img(), info.player_lv(), [sid = info.player_sid()] {
        FriendComponent::Instance().ShowPlayerInformation(sid).Forget();
    });
    nameTxt->SetText(TextHelper::AsTyped(info.player_name()));
    timeTxt->SetText(TimeHelper::FormatDate(info.send_time(), "{0:MM/dd HH:mm}"));
    messageTxt->SetText(info.type() == MessageBoardSendTypeDefine::HeroHyperlink
                            ? HeroLink(info)
                            : TextHelper::AsTyped(info.content()));
    easyBtn->SetActive(info.type() == MessageBoardSendTypeDefine::Recruitment);
    // Called for both kinds of messages, because a cell that showed an own message may get someone
    // else's next.
    Mirror(isOwn);
}

// Mirrors the row of the player's own messages. Its texts and the head image are mirrored back.
void UIMessageBoardItemComponent::Mirror(bool isOwn) {
    const float side = isOwn ? -1.0f : 1.0f;
    const auto turn = [side](SceneObject& object) {
        const Engine::Vector3 scale = object.transform.LocalScale();
        // std::abs drops the sign left by an earlier call, so the result depends on `isOwn` alone:
        // an x of 1 or -1 becomes -1 for own messages and 1 for others. Without it, a reused row
        // could flip back.
        object.transform.SetLocalScale({side * std::abs(scale.x), scale.y, scale.z});
    };
    // The root's flip also applies to its children. Flipping them once more gives -1 * -1 = 1, so
    // they read normally while their places in the row stay mirrored.
    for (SceneObject* object : {mUI().RootObject.Get(), head->mUI().RootObject.Get(), &nameTxt->Owner(),
                                &timeTxt->Owner(), message.Get()}) {
        turn(*object);
    }
    const auto align = [](Text& text, bool toTheRight) {
        Engine::TextStyle style = text.Style();
        style.alignment = toTheRight ? Engine::Alignment::MiddleRight : Engine::Alignment::MiddleLeft;
        text.SetStyle(style);
    };
    // Text that is mirrored back keeps its old alignment, so it has to change sides with the row:
    // for own messages the name goes right and the time left, for others the reverse.
    align(*nameTxt, isOwn);
    align(*timeTxt, !isOwn);
}

void UIMessageBoardComponent::Awake() {
    Say({{"sendTxt", LanguageKey::SEND}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::FRIEND_RECOMMEND_LIST_NULL_TIP));
    OnClick("closeBtn", [this] { Close(); });
    OnClick("sendBtn", [this] { Send().Forget(); });
    tabs->OnTabInitCallback = [](int, UITabItemComponent& tab) {
        tab.ShowTab(LanguageHelper::Get(LanguageKey::MESSAGE_BOARD_TAB_WORLD));
    };
    tabs->Init(1, nullptr);
    list->OnCellRender = [](UIMessageBoardItemComponent& cell, std::int64_t sequence) {
        const auto& messages = MessageBoardComponent::Instance().GetMessage(channel);
        const auto message = std::ranges::find(messages, sequence, &message_board_info::sequence);
        // A message may have been removed since the list was filled. The cell then keeps its
        // content.
        if (message != messages.end()) cell.Show(*message);
    };
}

void UIMessageBoardComponent::AddListener() {
    Listen(EventIdType::MESSAGE_BOARD_UPDATE, [this](int) { RefreshMessageList(); });
    // Comes after Listen, so that an update raised from here on isn't missed. The refresh below
    // shows the messages that are already there.
    MessageBoardComponent::Instance().ShowChannel(channel);
    RefreshMessageList();
}

void UIMessageBoardComponent::OnHide() { MessageBoardComponent::Instance().ShowChannel(0); }

// New messages appear at the bottom. If the player has scrolled up, the list keeps its position, even when
// the oldest messages are removed.
void UIMessageBoardComponent::RefreshMessageList() {
    const std::vector<std::int64_t> before = list->Items();
    std::vector<std::int64_t> now;
    for (const message_board_info& message : MessageBoardComponent::Instance().GetMessage(channel))
        now.push_back(message.sequence());
    emptyTip->SetActive(now.empty());
    // Jumps to the end on the first filling, when nothing is left, or when the last old message
    // still has a cell, which means that the player is at the bottom.
    if (before.empty() || now.empty() || list->GetCellByData(before.back())) {
        // Computed before `now` is moved from. An empty list gives -1, which std::max turns into
        // 0.
        const int last = static_cast<int>(now.size()) - 1;
        list->ObjectsToFill(std::move(now), std::max(0, last));
    } else {
        // Counts the old messages that were removed from the front; this needs ascending sequence
        // numbers. With 5, 6, 7, 8 before and 7, 8, 9 now, `gone` is 2.
        const auto gone = std::ranges::lower_bound(before, now.front()) - before.begin();
        list->RefreshCells(std::move(now), static_cast<int>(gone));
    }
}

Engine::Task<> UIMessageBoardComponent::Send() {
    // The input is cleared only after success, so a text that couldn't be sent stays there for
    // another try.
    if (co_await MessageBoardComponent::Instance().SendPlainText(channel, input->GetText())) {
        input->SetText("");
        list->SkipToCell(list->TotalCount());  // his message will appear there
    }
}

}  // namespace Hotfix
