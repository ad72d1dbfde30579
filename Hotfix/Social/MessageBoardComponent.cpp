/*
 * Polls the message board and sends the player's messages. Update drives it: with a channel open
 * it fetches that channel's new messages, otherwise it asks for the channels' state until
 * something new turns up. isSending allows one polling request at a time, and pauses space them
 * out. The state reply also brings the send counts and times that CanSendMessage checks before
 * SendPlainText sends. Changes reach the windows as events.
 */
#include "Hotfix/Social/MessageBoardComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Social/WordsToolHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {
namespace {

const chat_proto& RowOf(int channel) { return ConfigComponent::GetOrEmpty<chat_proto>(channel); }

// The pause before the next request, which also ends if the server sets the clock back.
Period Pause(int constant) {
    const std::int64_t now = TimeHelper::ServerNowSeconds();
    return {now, now + ConstHelper::GetConst(constant)};
}

}  // namespace

void MessageBoardComponent::Update() {
    if (isSending) return;
    // Channel 0 stands for no open channel. A channel without a pause yet gets an empty one from
    // the lookup.
    if (shownChannel != 0) {
        if (detailsPauses[shownChannel].IsOver()) GetMessageDetails(shownChannel).Forget();
    } else if (!channelHadNewState && statePause.IsOver()) {
        SynchronizationChannelState().Forget();
    }
}

void MessageBoardComponent::ShowChannel(int channel) {
    shownChannel = channel;
    SetHadNewState(false);
}

void MessageBoardComponent::SetHadNewState(bool value) {
    channelHadNewState = value;
    UIEventComponent::Instance().Invoke(EventIdType::MESSAGE_BOARD_STATE);
}

// Doesn't lock the screen: the player hasn't triggered it.
Engine::Task<> MessageBoardComponent::SynchronizationChannelState() {
    isSending = true;
    // Set before the request, so that a failed one isn't repeated at once.
    statePause = Pause(ConstProtoDefine::GET_MESSAGE_COUNT_STATE_INTERVAL);
    // Taken before the wait: if the day changes meanwhile, the counts belong to the old day, and
    // CanSendMessage finds sendDay over and clears them.
    const Period today = DaysComponent::Today();
    const get_channel_info_c2s request;
    const auto reply = co_await Ask<get_channel_info_s2c>(request, Lock::Nothing);
    isSending = false;
    if (!reply) co_return;
    bool isNew = false;
    sendDay = today;
    for (const channel_info& info : reply->channels()) {
        if (!ConfigComponent::Get<chat_proto>(info.channel())) continue;  // unknown channel
        sendTimes[info.channel()] = info.count();
        const std::int64_t last = info.time() != 0 ? info.time() : TimeHelper::ServerNowSeconds();
        nextSendTimes[info.channel()] = last + RowOf(info.channel()).send_interval;
        // Windows don't show the other channels, which would keep the red dot on forever.
        const bool isShown = info.channel() == MessageBoardChannelDefine::World;
        isNew = isNew || (isShown && info.sequence() < info.max_sequence());
    }
    // Checked again because the player may have opened a channel during the request.
    if (isNew && shownChannel == 0) SetHadNewState(true);
}

Engine::Task<> MessageBoardComponent::GetMessageDetails(int channel) {
    isSending = true;
    detailsPauses[channel] = Pause(ConstProtoDefine::GET_MESSAGE_DETAIL_INTERVAL);
    const auto& kept = messages[channel];
    get_message_c2s request;
    request.set_channel(channel);
    // Asks from the number after the last kept message, or from 0 if there is none: after 41 it
    // asks from 42.
    request.set_sequence(kept.empty() ? 0 : Arithmetic::Add(kept.back().sequence(), 1));
    const auto reply = co_await Ask<get_message_s2c>(request, Lock::Nothing);
    isSending = false;
    if (reply) AddMessage(channel, {reply->msgs().begin(), reply->msgs().end()});
}

void MessageBoardComponent::AddMessage(int channel, std::vector<message_board_info> batch) {
    if (batch.empty()) return;
    std::ranges::sort(batch, {}, &message_board_info::sequence);
    auto& kept = messages[channel];
    // If messages are missing in between, the new ones replace the old ones.
    const bool continues =
        !kept.empty() && Arithmetic::Add(kept.back().sequence(), 1) == batch.front().sequence();
    if (!continues && channel != MessageBoardChannelDefine::Recruit) kept.clear();
    kept.insert(kept.end(), batch.begin(), batch.end());
    const auto limit = static_cast<std::size_t>(std::max(1, RowOf(channel).save_message_limit));
    // Drops the oldest beyond the limit: of 103 messages with a limit of 100, the first 3 go. At
    // least one stays, even if the row gives 0.
    if (kept.size() > limit) {
        kept.erase(kept.begin(), kept.end() - static_cast<std::ptrdiff_t>(limit));
    }
    UIEventComponent::Instance().Invoke(EventIdType::MESSAGE_BOARD_UPDATE, channel);
}

// Not a pure check: a true result already starts the next send interval, even if the message then
// fails. The daily count rises only in SendPlainText, after the server's reply. If both limits
// apply, the tip for the daily one is shown.
bool MessageBoardComponent::CanSendMessage(int channel) {
    const std::int64_t now = TimeHelper::ServerNowSeconds();
    const chat_proto& row = RowOf(channel);
    if (sendDay.IsOver()) {
        sendDay = DaysComponent::Today();
        sendTimes.clear();
    }
    const int problem = sendTimes[channel] >= row.send_times_limit ? LanguageKey::MB_DEFAULT_SEND_MAX
                        : now < nextSendTimes[channel]             ? LanguageKey::MB_DEFAULT_SEND_TOO_FAST
                                                                   : 0;
    if (problem == 0) {
        nextSendTimes[channel] = now + row.send_interval;
        return true;
    }
    const std::string tip = LanguageHelper::Get(problem);
    if (tip != "null") ShowSystemTips(tip);  // "null" in the text table disables the tip
    return false;
}

Engine::Task<bool> MessageBoardComponent::SendPlainText(int channel, std::string content) {
    // Comes before CanSendMessage, so that an empty text doesn't use up the send interval.
    if (WordsToolHelper::IsEmpty(content)) {
        ShowSystemTips(LanguageKey::MB_SEND_EMPTY_TIP);
        co_return false;
    }
    if (!CanSendMessage(channel)) co_return false;
    send_message_c2s request;
    request.set_channel(channel);
    request.set_type(MessageBoardSendTypeDefine::PlainText);
    request.set_content(WordsToolHelper::Replace(InputFieldHelper::Trimmed(content)));
    const auto reply = co_await Ask<send_message_s2c>(request);
    if (!reply) co_return false;
    ++sendTimes[channel];
    detailsPauses[channel] = {};  // fetch the message with the others now
    co_return true;
}

}  // namespace Hotfix
