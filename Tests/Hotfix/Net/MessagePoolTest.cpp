/*
 * Exercises the pool that turns received bytes into protobuf messages and takes each message back
 * when its last reference goes. Frames are built by serializing a message with its opcode in the
 * first field, or written as raw bytes where the input must be odd. The pool is one instance
 * shared by the tests, so those that depend on which message is handed out first hold its idle
 * messages. An allocation counter shows whether a decode reused memory. The other tests cover
 * refused input, unknown fields, broken text and use from several threads.
 */
#include "Hotfix/Net/MessagePool.h"

#include <google/protobuf/util/message_differencer.h>
#include <gtest/gtest.h>

#include <thread>

#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/friends.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Tests/Support/Allocations.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Messages.h"

using namespace std::string_literals;
using google::protobuf::util::MessageDifferencer;
using Hotfix::MessagePool;
using Fault = Hotfix::Received::Fault;

namespace {

// Takes the message by value, because it writes the opcode into it before serializing; the
// caller's message stays as it was.
template <class Message>
std::string Frame(Message message) {
    message.set_name(Hotfix::OpcodeOf<Message>());
    return message.SerializeAsString();
}

std::string ItemsFrame(std::initializer_list<const char*> sids) {
    Hotfix::update_item_s2c push;
    for (const char* sid : sids) push.add_items()->set_sid(sid);
    return Frame(push);
}

// Returns null both when decoding fails and when the frame holds another type, so a test needs
// only one check.
template <class Message>
std::shared_ptr<const Message> Decode(const std::string& frame) {
    return std::dynamic_pointer_cast<const Message>(MessagePool::Instance().Decode(frame).message);
}

// Takes all idle messages of this type out of the pool, so that the next one is new and returns to an empty
// queue.
std::vector<Hotfix::Received> HoldIdle(uint16_t opcode) {
    Hotfix::syn_server_time_c2s opcodeOnly;  // the field that all messages begin with
    opcodeOnly.set_name(opcode);
    const std::string frame = opcodeOnly.SerializeAsString();
    std::vector<Hotfix::Received> held;
    for (bool isNew = false; !isNew;) {
        const size_t before = Allocations();
        Hotfix::Received message = MessagePool::Instance().Decode(frame);
        // A decode that allocates found no idle message, which ends the loop. The messages taken
        // so far must stay in the vector: a dropped one would go back to the pool and be handed
        // out again.
        isNew = Allocations() != before;
        held.push_back(std::move(message));
    }
    return held;
}

}  // namespace

TEST(MessagePool, DecodesEveryMessageWithoutNewMemory) {
    for (const google::protobuf::Descriptor* type : Hotfix::AllMessages()) {
        const uint16_t opcode = Hotfix::OpcodeOf(*type);
        // Types without an opcode can't be framed, so they are skipped.
        if (opcode == 0) continue;
        // Unused by name, but it must live to the end of the iteration, or the idle messages would
        // return and the measured decode could get one that has never held these fields.
        const auto others = HoldIdle(opcode);
        const auto sent = FilledMessage(*type);
        const std::string frame = sent->SerializeAsString();
        // This first decode may allocate. Its result is dropped at once, so the measured decode
        // below gets the same message back with its memory already grown.
        MessagePool::Instance().Decode(frame);

        const size_t before = Allocations();
        const Hotfix::Received received = MessagePool::Instance().Decode(frame);
        EXPECT_EQ(Allocations() - before, 0) << type->name();
        ASSERT_TRUE(received.message) << type->name();
        EXPECT_TRUE(MessageDifferencer::Equals(*sent, *received.message)) << type->name();
    }
}

TEST(MessagePool, ReusesMessagesAfterTheLastReference) {
    const auto others = HoldIdle(Hotfix::OpcodeOf<Hotfix::update_item_s2c>());
    auto first = Decode<Hotfix::update_item_s2c>(ItemsFrame({"a", "b", "c"}));
    // Points to one item but shares ownership of the whole message, so resetting the other pointer
    // doesn't return the message to the pool.
    std::shared_ptr<const Hotfix::item_info> kept(first, &first->items(1));
    const void* address = first.get();
    first.reset();
    // This temporary message goes back to the pool at the end of the statement and is then the
    // first in the queue.
    EXPECT_NE(Decode<Hotfix::update_item_s2c>(ItemsFrame({"d"})).get(), address);
    EXPECT_EQ(kept->sid(), "b");

    // Messages are reused in the order in which they were returned, with all fields cleared.
    kept.reset();
    // The queue holds the message of "d", then the first one. This decode takes the former and
    // puts it at the back, so the next decode gets the first one.
    Decode<Hotfix::update_item_s2c>(ItemsFrame({}));
    const auto again = Decode<Hotfix::update_item_s2c>(ItemsFrame({"e"}));
    EXPECT_EQ(again.get(), address);
    EXPECT_EQ(again->ShortDebugString(), "name: 3002 items { sid: \"e\" }");
}

TEST(MessagePool, NeverReusesAMessageInUse) {
    using Items = Hotfix::update_item_s2c;
    const auto others = HoldIdle(Hotfix::OpcodeOf<Items>());
    auto first = Decode<Items>(ItemsFrame({"a"})), second = Decode<Items>(ItemsFrame({"b"}));
    // Both messages pass through the pool once, so that the later decodes work with reused
    // messages instead of new ones.
    first.reset();
    second.reset();
    first = Decode<Items>(ItemsFrame({"a"}));
    second = Decode<Items>(ItemsFrame({"b"}));
    first.reset();
    // Only the message released last is idle now, so the fourth decode has to get a new one. If
    // the pool still listed the message of "b" as idle, "c" or "d" would overwrite it.
    const auto third = Decode<Items>(ItemsFrame({"c"})), fourth = Decode<Items>(ItemsFrame({"d"}));
    EXPECT_EQ(second->items(0).sid(), "b");
}

TEST(MessagePool, DescribesInvalidMessages) {
    const std::string good = ItemsFrame({"a", "b", "c"});
    MessagePool& pool = MessagePool::Instance();
    // Three items pass these limits and four exceed the entries, although their frame is far
    // shorter than 100 bytes. The last case keeps three items but adds 96 spaces and a field
    // header, which takes it over the bytes.
    const MessagePool::Limits tight{.bytes = 100, .entries = 6};
    const struct {
        std::string frame;
        Fault fault;
        const char* text;
    } cases[] = {
        {"", Fault::Malformed, "message without an opcode"},
        {"\x08\x07"s, Fault::UnknownOpcode, "message with the unknown opcode 7"},
        {"garbage", Fault::Malformed, "message without an opcode"},
        {good.substr(0, good.size() - 1), Fault::Malformed, "update_item_s2c (3002) can't be decoded"},
        {"\x08\xba\x17\x00"s, Fault::Malformed, "update_item_s2c (3002) can't be decoded"},
        {ItemsFrame({"a", "b", "c", "d"}), Fault::TooLarge,
         "update_item_s2c (3002) is larger than any message should be"},
        {good + "\x7a\x60" + std::string(96, ' '), Fault::TooLarge,
         "update_item_s2c (3002) is larger than any message should be"},
    };
    for (const auto& [frame, fault, text] : cases) {
        const size_t before = Allocations();
        const Hotfix::Received received = pool.Decode(frame, tight);
        // A malformed frame may pass the limits and fail only while it is parsed, so it may
        // allocate. Unknown opcodes and oversized frames must be refused before that.
        EXPECT_TRUE(fault == Fault::Malformed || Allocations() == before)
            << "allocated before the check: " << text;
        EXPECT_FALSE(received.message);
        EXPECT_EQ(received.fault, fault) << text;
        EXPECT_EQ(received.Describe(), text);
    }
}

TEST(MessagePool, IgnoresUnknownFields) {
    const std::string group = "\x7b\x08\x01\x7b\x7c\x7c"s;  // field 15, with another inside
    // Unknown fields stand before the opcode as well as after it, so the decoder can't rely on the
    // opcode being the first field.
    const std::string frame = "\x78\x01"s + group + "\x08\x8e\x4e"s + "\x7a\x01x"s + "\x20\x05"s;
    const auto time = Decode<Hotfix::syn_server_time_s2c>(frame);
    ASSERT_TRUE(time);
    EXPECT_EQ(time->server_time(), 5);

    // The repeated field arrives as a single value, a packed run of two and another single value.
    // All must be joined in the order of arrival.
    const auto dots = Decode<Hotfix::get_red_dot_info_c2s>("\x08\xe4\x09\x20\x01\x22\x02\x05\x06\x20\x07"s);
    ASSERT_TRUE(dots);
    EXPECT_EQ(dots->ShortDebugString(), "name: 1252 dots: 1 dots: 5 dots: 6 dots: 7");
}

TEST(MessagePool, RepairsInvalidUtf8) {
    ExpectedLog expected{"invalid UTF-8"};
    Hotfix::update_friends_s2c push;
    push.add_friends()->mutable_friend_()->set_player_name("勇者");
    std::string frame = Frame(push);
    // The character takes three bytes in UTF-8 and is replaced by three others, so the lengths
    // stored in the frame stay right. The last byte begins a sequence that never continues, and
    // becomes the question mark.
    frame.replace(frame.find("者"), 3, "ab\xe8");
    const auto friends = Decode<Hotfix::update_friends_s2c>(frame);
    ASSERT_TRUE(friends);
    EXPECT_EQ(friends->friends(0).friend_().player_name(), "勇ab?");
}

TEST(MessagePool, IsThreadSafe) {
    const std::string frame = ItemsFrame({"a", "b"});
    std::vector<std::jthread> threads;
    std::atomic<int> wrong = 0;
    std::mutex lock;
    std::vector<std::shared_ptr<const google::protobuf::Message>> handed;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&] {
            for (int round = 0; round < 2000; ++round) {
                auto push = Decode<Hotfix::update_item_s2c>(frame);
                wrong += !push || push->items_size() != 2 || push->items(1).sid() != "b";
                // Locked only after the decoding and the check, so that these run at the same time
                // in several threads.
                std::lock_guard guard(lock);
                handed.push_back(std::move(push));
                if (handed.size() > 10) handed.clear();  // most were decoded by the other threads
            }
        });
    }
    // Destroying a jthread joins it, so the count is final when it is read below.
    threads.clear();
    EXPECT_EQ(wrong, 0);
}
