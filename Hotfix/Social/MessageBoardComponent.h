#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Proto/board.pb.h"

namespace Hotfix {

struct MessageBoardChannelDefine {
    static constexpr int World = 1, Guild = 2, Recruit = 3;
};
struct MessageBoardSendTypeDefine {
    static constexpr int PlainText = 0, Recruitment = 1, HeroHyperlink = 2;
};

// The public message board. The server pushes nothing, so this component polls: for the messages of the
// channel that a window shows, otherwise only for whether there are new ones. Raises "MessageBoardUpdate"
// with the channel whose messages have changed.
class MessageBoardComponent : public Component, public SceneSingleton<MessageBoardComponent> {
public:
    void Update();

    // Sets the channel that a window shows, or 0 if it closes.
    void ShowChannel(int channel);
    const std::vector<message_board_info>& GetMessage(int channel) { return messages[channel]; }
    bool HasNewMessage() const { return channelHadNewState; }

    // Returns false if the message wasn't sent; the player has been told why.
    Engine::Task<bool> SendPlainText(int channel, std::string content);

private:
    Engine::Task<> SynchronizationChannelState();
    Engine::Task<> GetMessageDetails(int channel);
    void AddMessage(int channel, std::vector<message_board_info> batch);
    bool CanSendMessage(int channel);
    void SetHadNewState(bool value);

    std::map<int, std::vector<message_board_info>> messages;  // by channel, the oldest first
    std::map<int, int> sendTimes;                             // number of messages sent on `sendDay`
    Period sendDay;
    std::map<int, std::int64_t> nextSendTimes;
    std::map<int, Period> detailsPauses;
    Period statePause;
    int shownChannel = 0;
    bool channelHadNewState = false, isSending = false;
};

}  // namespace Hotfix
