/*
 * Keeps one message board for the whole world and lets players read and write on its single
 * channel. BoardOf fills the board with a short conversation between neighbours on first use, so
 * the handlers get it from there and not directly from the world. Sequence numbers connect the
 * messages with each player's reading position.
 */
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Proto/board.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Neighbours.h"

// The message board.
namespace Practice {

using namespace Hotfix;

namespace {

constexpr int world = 1;

struct MessageBoard {
    std::vector<message_board_info> messages;
    // The sequence number of the newest message. It keeps growing when old messages are erased, so
    // it is neither the size of the list nor an index into it.
    int sent = 0;
};

// A player's use of the board.
struct Writing {
    int read = -1;     // last message that he has read; at the first visit, all count as read
    int lastTime = 1;  // not 0, which clients take for the current time
};
struct WritingToday {
    int count = 0;
};

void Write(MessageBoard& board, const Player& player, const std::string& content, int time) {
    message_board_info& message = board.messages.emplace_back();
    // The sender's details are copied, so a message keeps the name and level he had when he wrote
    // it.
    message.set_player_sid(player.Sid());
    message.set_player_name(player.Info().player_name());
    message.set_player_img(player.Info().img());
    message.set_player_lv(static_cast<int>(player.Get(AttrKeyDefine::PLAYER_LEVEL)));
    message.set_content(content);
    message.set_send_time(time);
    message.set_sequence(++board.sent);
}

MessageBoard& BoardOf(Player& player) {
    auto& board = player.world.Of<MessageBoard>();
    // Tests the counter, not the list, so the conversation is added just once.
    if (board.sent > 0) return board;
    const auto neighbours = Neighbours(player.world);
    // The messages get times 2000 seconds apart, from 12400 to 4400 seconds ago, so none lies in
    // the future.
    int time = player.world.Now() - 4 * 3600;
    std::size_t who = 0;
    const auto& say = player.world.say;
    for (const char* words :
         {say("Has anybody seen Nyx today?", "今天有人见到妮克丝吗？"),
          say("She guards the ruins with us. Come along!", "她和我们一起守着遗迹呢，快来！"),
          say("The third level is easier with a healer in the back row.", "第三关后排放个治疗会轻松很多。"),
          say("Thank you! That was it.", "谢谢！果然管用。"),
          say("The market has new goods.", "集市来了新货。")}) {
        // The remainder lets neighbours speak again if there are fewer than five, but there must
        // be at least one.
        Write(board, *neighbours[who++ % neighbours.size()], words, time += 2000);
    }
    return board;
}

void GetChannels(Player& player, const get_channel_info_c2s&, get_channel_info_s2c& reply) {
    auto& writing = player.Of<Writing>();
    // Fetched before the reading position is set, so at a first visit the neighbours' 5 messages
    // count as read.
    const int sent = BoardOf(player).sent;
    if (writing.read < 0) writing.read = sent;
    channel_info& info = *reply.add_channels();
    info.set_channel(world);
    info.set_sequence(writing.read);
    info.set_max_sequence(sent);
    info.set_count(player.OfToday<WritingToday>().count);
    info.set_time(writing.lastTime);
}

void GetMessages(Player& player, const get_message_c2s& request, get_message_s2c& reply) {
    RefuseUnless(request.channel() == world, Refusal::NotFound);
    const auto& board = BoardOf(player);
    for (const message_board_info& message : board.messages) {
        // The requested number is included: asking for 4 when 5 were sent returns messages 4 and
        // 5.
        if (message.sequence() >= request.sequence()) *reply.add_msgs() = message;
    }
    // Marks the whole board as read, even if the request started at a later message.
    player.Of<Writing>().read = board.sent;
}

void SendMessage(Player& player, const send_message_c2s& request, send_message_s2c&) {
    const auto& row = player.Find<chat_proto>(request.channel());
    auto& writing = player.Of<Writing>();
    int& count = player.OfToday<WritingToday>().count;
    const int now = player.world.Now();
    // All checks come before the first change, so a refused message uses up neither the daily
    // count nor the waiting time.
    RefuseUnless(request.channel() == world && request.type() == 0 && !request.content().empty());
    RefuseUnless(count < row.send_times_limit, Refusal::LimitReached);
    RefuseUnless(now >= writing.lastTime + row.send_interval, Refusal::TooEarly);
    MessageBoard& board = BoardOf(player);
    Write(board, player, request.content(), now);
    // One message is added at a time, so erasing the oldest one is enough to keep to the limit.
    if (std::ssize(board.messages) > row.save_message_limit) board.messages.erase(board.messages.begin());
    writing.lastTime = now;
    ++count;
}

}  // namespace

void RegisterBoardRules(Rulebook& rules) {
    rules.On(GetChannels);
    rules.On(GetMessages);
    rules.On(SendMessage);
}

}  // namespace Practice
