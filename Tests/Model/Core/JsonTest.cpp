/*
 * Checks the conversion between JSON text and structs, and between bytes and hexadecimal text. A
 * struct lists its members in JsonFields, which decides what is read and written and in which
 * order. Input that doesn't fit has to throw rather than be converted loosely.
 */
#include <gtest/gtest.h>

#include "Model/Core/ByteHelper.h"
#include "Model/Core/JsonHelper.h"

using namespace Model;

namespace {

struct Inner {
    std::string name;
    double share = 0.5;
    using json = JsonFields<&Inner::name, &Inner::share>;
};
struct Outer {
    int number = 7;
    bool flag = false;
    std::vector<Inner> list;
    ListMap<std::string, Inner> byName;
    // Called once the members are read. The flag it sets isn't in JsonFields, so it is neither
    // read nor written.
    void EndInit() { ended = true; }
    bool ended = false;
    using json = JsonFields<&Outer::number, &Outer::flag, &Outer::list, &Outer::byName>;
};

}  // namespace

TEST(Json, StructsAreConvertedByMemberName) {
    const auto read = JsonHelper::FromJson<Outer>(
        R"({"flag": true, "list": [{"name": "ü\n"}, {}], "byName": {"z": {"share": 2}, "a": {}}, "unknown": [1], "number": null})");
    // Null keeps the initial value, as an absent member does, and the unknown member is skipped.
    EXPECT_EQ(read.number, 7);
    EXPECT_TRUE(read.flag && read.ended);
    ASSERT_EQ(read.list.size(), 2u);
    EXPECT_EQ(read.list[0].name, "ü\n");
    EXPECT_EQ(read.byName.Keys(), (std::vector<std::string>{"z", "a"}));
    // Members follow the order of JsonFields, not that of the text. A whole double keeps a
    // fraction, so 2 becomes 2.0.
    EXPECT_EQ(JsonHelper::ToJson(read),
              R"({"number":7,"flag":true,"list":[{"name":"ü\n","share":0.5},{"name":"","share":0.5}],)"
              R"("byName":{"z":{"name":"","share":2.0},"a":{"name":"","share":0.5}}})");
    EXPECT_EQ(JsonHelper::ToJson(JsonHelper::Clone(read)), JsonHelper::ToJson(read));
}

TEST(Json, InvalidTextThrows) {
    // Among these are a number for a bool, an exponent and an overflow for an int, and text after
    // the end. The 100,000 brackets must end in an exception, not in a stack overflow.
    for (const std::string& bad :
         {std::string(), std::string("{"), std::string("{} x"), std::string(R"({"flag": 1})"),
          std::string(R"({"number": 1e3})"), std::string(R"({"number": 99999999999})"),
          std::string(R"({"list": {}})"), std::string("[]"), std::string(100'000, '[')}) {
        EXPECT_THROW(JsonHelper::FromJson<Outer>(bad), std::runtime_error) << bad.substr(0, 30);
    }
}

TEST(Bytes, AsHexadecimalText) {
    EXPECT_EQ(ByteHelper::ToHex("\x0a\xff"), "0AFF");
    EXPECT_EQ(StringHelper::HexToBytes("0aFF"), "\x0a\xff");
    EXPECT_EQ(StringHelper::HexToBytes(""), "");
    // An odd length, a letter that isn't a digit, and a space.
    for (const char* bad : {"0aF", "0g", " 1"})
        EXPECT_THROW(StringHelper::HexToBytes(bad), std::invalid_argument);
    std::uint8_t bytes[8] = {};
    // 513 is 2 * 256 + 1, and the low byte comes first.
    ByteHelper::WriteTo(bytes, 2, 513);
    EXPECT_EQ(bytes[2], 1);
    EXPECT_EQ(bytes[3], 2);
}
