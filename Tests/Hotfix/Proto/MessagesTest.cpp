/*
 * Checks the network messages through their generated descriptors. Two tests walk through
 * AllMessages, so they also cover a message that is added there later: one sends each message
 * through serialization and back, the other checks opcodes, names and the pairing of requests with
 * answers. The third compares chosen messages with fixed bytes, in both directions. The helpers
 * create a message from its descriptor and convert between bytes and hexadecimal text.
 */
#include <google/protobuf/message.h>
#include <google/protobuf/text_format.h>
#include <google/protobuf/util/message_differencer.h>
#include <gtest/gtest.h>

#include <iomanip>
#include <set>
#include <sstream>

#include "Hotfix/Net/OpcodeRegistry.h"
#include "Tests/Support/Messages.h"

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {

// The prototype belongs to the factory, but the empty message that its New() makes belongs to the
// caller.
std::unique_ptr<Message> New(const Descriptor& type) {
    return std::unique_ptr<Message>(
        google::protobuf::MessageFactory::generated_factory()->GetPrototype(&type)->New());
}

std::string Hex(std::string_view bytes) {
    std::ostringstream hex;
    // The byte must be unsigned: a signed ff would become the int -1 and print as ffffffff. The
    // width holds for one output only, so it is set again for each byte. A space follows the last
    // byte too.
    for (const unsigned char byte : bytes)
        hex << std::hex << std::setfill('0') << std::setw(2) << int{byte} << ' ';
    return hex.str();
}

std::string Bytes(const std::string& hex) {
    std::istringstream in(hex);
    std::string bytes;
    // Reads into an int, because reading into a char would take one character instead of a
    // hexadecimal number.
    for (int byte; in >> std::hex >> byte;) bytes += static_cast<char>(byte);
    return bytes;
}

// Searches the types of the fields depth first, so a deeply nested record is found too. The outer
// message itself isn't compared. Visited types aren't remembered, so the search relies on types
// that don't contain themselves.
bool Carries(const Descriptor& message, const std::string& record) {
    for (int i = 0; i < message.field_count(); ++i) {
        const Descriptor* inner = message.field(i)->message_type();
        if (inner && (inner->name() == record || Carries(*inner, record))) return true;
    }
    return false;
}

}  // namespace

TEST(Messages, SurviveSerialization) {
    for (const Descriptor* type : Hotfix::AllMessages()) {
        const auto full = FilledMessage(*type);
        const auto back = New(*type);
        ASSERT_TRUE(back->ParseFromString(full->SerializeAsString())) << type->name();
        EXPECT_TRUE(google::protobuf::util::MessageDifferencer::Equals(*full, *back)) << type->name();

        EXPECT_EQ(New(*type)->SerializeAsString(), "") << type->name();
        // Parsing clears the message first, so back, which was filled until now, must equal a new
        // one.
        ASSERT_TRUE(back->ParseFromString("")) << type->name();
        EXPECT_TRUE(google::protobuf::util::MessageDifferencer::Equals(*New(*type), *back)) << type->name();
    }
}

TEST(Messages, HaveUniqueOpcodesAndCommonFields) {
    std::set<uint16_t> opcodes;
    for (const Descriptor* type : Hotfix::AllMessages()) {
        const std::string& name = type->name();
        const bool travels = name.ends_with("_c2s") || name.ends_with("_s2c");
        const uint16_t opcode = Hotfix::OpcodeOf(*type);
        // This works both ways: a request or an answer needs an opcode, and any other record must
        // have 0.
        ASSERT_EQ(opcode != 0, travels) << name;
        if (!travels) continue;

        EXPECT_TRUE(opcodes.insert(opcode).second) << name << " has the opcode of another message";
        EXPECT_EQ(Hotfix::OpcodeRegistry::Instance().Name(opcode), name);
        for (const auto& [number, field] : {std::pair(1, "name"), std::pair(2, "echo")}) {
            ASSERT_TRUE(type->FindFieldByNumber(number)) << name;
            EXPECT_EQ(type->FindFieldByNumber(number)->name(), field) << name;
        }
        // An answer has no answer of its own. For battle_check_c2s this skips both the pairing and
        // the check for reward_info.
        if (name.ends_with("_s2c") || name == "battle_check_c2s") continue;
        // For example, login_c2s loses its last three characters and becomes login_s2c, which must
        // have the next higher opcode.
        const std::string answer = name.substr(0, name.size() - 3) + "s2c";
        EXPECT_EQ(Hotfix::OpcodeRegistry::Instance().Name(opcode + 1), answer);
        // reward_info.star is for the client only: no request may contain it.
        EXPECT_FALSE(Carries(*type, "reward_info")) << name;
    }
}

// The exact bytes that servers send and expect.
TEST(Messages, HaveTheEncodingThatServersExpect) {
    // The fields are in protobuf's text format. In the first case 08 stands for field 1 as a
    // varint, and 9997 is 78 * 128 + 13: the low seven bits come first, 0d with the continuation
    // bit is 8d, and 78 is 4e. A -1 is extended to 64 bits and takes ten bytes. Repeated numbers
    // are packed behind one tag and a length, as in 22 02 01 05. An empty record that is set still
    // takes its tag and the length 0.
    const struct {
        std::string type, fields, hex;
    } cases[] = {
        {"syn_server_time_c2s", "name: 9997", "08 8d 4e"},
        {"syn_server_time_c2s", "name: 9997 echo: 5", "08 8d 4e 10 05"},
        {"login_c2s", "srv_id: -1", "18 ff ff ff ff ff ff ff ff ff 01"},
        {"get_red_dot_info_c2s", "dots: [1, 5]", "22 02 01 05"},
        {"hang_member", "tid: 7 pos: 5", "08 07 10 05"},
        {"team_member_info", "pos: 3", "08 03"},
        {"buy_level_enter_count_s2c", "code: 200 time: 1 count: 2 buy_time: 3 buy_count: 4",
         "18 c8 01 28 01 30 02 38 03 40 04"},
        {"battle_ap_level_s2c", "time: 1 count: 2 is_win: 3", "20 01 28 02 30 03"},
        {"take_mission_reward_c2s", "name: 1078 echo: 5 type: 2 mission_ids: [101, 102]",
         "08 b6 08 10 05 18 02 22 02 65 66"},
        {"take_mission_reward_s2c", "name: 1079 echo: 5 code: 200 reward { type: 2 tid: 1010001 count: 500 }",
         "08 b7 08 10 05 18 c8 01 22 09 08 02 10 d1 d2 3d 18 f4 03"},
        {"get_shop_coin_c2s", "name: 1216 echo: 5", "08 c0 09 10 05"},
        {"show_shop_c2s", "name: 1070 echo: 1 shop_tid: 10", "08 ae 08 10 01 18 0a"},
        {"get_activity_n_login_c2s", "name: 1248 echo: 1 activity_id: 5", "08 e0 09 10 01 18 05"},
        {"activity_sign_list_c2s", "name: 6042 echo: 1", "08 9a 2f 10 01"},
        {"take_activity_n_task_reward_c2s", "name: 1246 echo: 7 activity_id: 2 day: 21 task_id: 300",
         "08 de 09 10 07 18 02 20 15 28 ac 02"},
        {"get_activity_n_login_s2c", "code: 200 acc_day: 3 ids: [3, 4]", "18 c8 01 20 03 2a 02 03 04"},
        {"level_fund_list_s2c", "states { lv: 10 state: 2 }", "2a 04 08 0a 10 02"},
        {"refuse_friend_c2s", "sids: [5, 300]", "1a 03 05 ac 02"},
        {"gift_friendship_point_c2s", "receive_sids: 5", "22 01 05"},
        {"get_firend_s2c", "boss_info {}", "32 00"},
        {"update_friend_boss_info_s2c", "boss_info {}", "1a 00"},
        {"get_message_c2s", "name: 1170 echo: 5 channel: 1", "08 92 09 10 05 18 01"},
        {"channel_info", "channel: 1 max_sequence: 5", "08 01 18 05"},
        {"hero_comment_list_c2s", "name: 6031 echo: 6 type: 1 hero_id: 10001 start: 1 count: 50",
         "08 8f 2f 10 06 18 01 20 91 4e 28 01 30 32"},
        {"hero_comment_time", "hero_tid: 10001 reward_state: 1", "08 91 4e 18 01"},
    };
    for (const auto& [name, fields, hex] : cases) {
        const Descriptor* type =
            google::protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName("Hotfix." + name);
        ASSERT_TRUE(type) << name;
        const auto message = New(*type);
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(fields, message.get())) << name;
        // Hex puts a space after the last byte, which the table leaves out.
        EXPECT_EQ(Hex(message->SerializeAsString()), hex + " ") << name;
        // The other direction: the listed bytes must give the same text as the message that was
        // built from the fields.
        const auto back = New(*type);
        EXPECT_TRUE(back->ParseFromString(Bytes(hex))) << name;
        EXPECT_EQ(back->ShortDebugString(), message->ShortDebugString());
    }
}
