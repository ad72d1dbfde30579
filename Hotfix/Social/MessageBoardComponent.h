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

// What players say to all others. The server pushes nothing: while a window shows a channel it is asked for
// the newest messages now and then, and else whether there are any. Raises "MessageBoardUpdate" with the
// channel whose messages changed.
class MessageBoardComponent : public Component, public SceneSingleton<MessageBoardComponent> {
public:
    void Update();

    // The channel that a window shows; 0 once none does.
    void ShowChannel(int channel);
    const std::vector<message_board_info>& GetMessage(int channel) { return messages[channel]; }
    bool HasNewMessage() const { return channelHadNewState; }

    // False when it wasn't sent; the player was told why.
    Engine::Task<bool> SendPlainText(int channel, std::string content);

private:
    Engine::Task<> SynchronizationChannelState();
    Engine::Task<> GetMessageDetails(int channel);
    void AddMessage(int channel, std::vector<message_board_info> batch);
    bool CanSendMessage(int channel);
    void SetHadNewState(bool value);

    std::map<int, std::vector<message_board_info>> messages;  // by channel, the oldest first
    std::map<int, int> sendTimes;                             // how often the player has sent on this day
    Period sendDay;
    std::map<int, std::int64_t> nextSendTimes, nextDetailsTimes;
    std::int64_t nextStateTime = 0;
    int shownChannel = 0;
    bool channelHadNewState = false, isSending = false;
};

}  // namespace Hotfix
