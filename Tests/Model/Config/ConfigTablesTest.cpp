/*
 * Checks the binary format of config tables and the lookups in them, with packs that exist only in
 * memory. MemoryPack writes rows of the small row types below, and ConfigTables reads them back
 * through the pack's reader, which also records the files it opens. Tests of newer or changed
 * tables start from goodsTable, alter its column names or types and write the rows under that
 * description. The last test damages the bytes themselves.
 */
#include "Model/Config/ConfigTables.h"

#include <gtest/gtest.h>

#include "Tests/Support/MemoryPack.h"

using namespace Model;
using namespace std::string_literals;

namespace {

// Has a column of each shape: number, text, list and list of lists.
struct goods {
    int Id;
    std::string c_name;
    std::vector<int> prices;
    std::vector<std::vector<int>> drops;
    using columns = Columns<&goods::Id, &goods::c_name, &goods::prices, &goods::drops>;
    bool operator==(const goods&) const = default;
};

// The same columns, but the table's own file is only a catalog, and the rows are in sub-tables by
// ranges of keys.
struct far_goods : goods {
    static constexpr bool sliced = true;
};

// Has text as its key, and a name that is decoded when it is first used.
struct clip {
    std::string Id;
    Lazy<std::string> name;
    std::int64_t length;
    using columns = Columns<&clip::Id, &clip::name, &clip::length>;
};

// Leaves name out of its columns, which AreComplete must notice at compile time.
struct forgetful {
    int Id;
    Lazy<std::string> name;
    using columns = Columns<&forgetful::Id>;
};
static_assert(!forgetful::columns::AreComplete<forgetful>());

const DataConfig goodsTable = RowTypeOf<goods>().table;

// Catches TableError only, so that any other exception makes the test fail.
std::string ErrorOf(auto work) {
    try {
        work();
    } catch (const TableError& error) {
        return error.what();
    }
    return "no error";
}

// Chosen for the edges: empty text and lists, an empty list inside a list, a negative key, and a
// character of three bytes.
const std::vector<goods> twoGoods{{7, "", {}, {{}, {1, 2, 3}}}, {-1, "人", {5}, {}}};

}  // namespace

// Other tools write these files: the bytes may never change.
TEST(ConfigTables, FilesHaveAFixedLayout) {
    // Four bytes, lowest first. A negative number becomes its two's complement, so -1 gives four
    // bytes of 255.
    const auto number = [](std::size_t n) {
        return std::string{char(n), char(n >> 8), char(n >> 16), char(n >> 24)};
    };
    const std::string types = number(4) + number(0) + number(10) + number(100) + number(200);
    // Text starts with its length in bytes, as two bytes with the lower one first. Lists start
    // with their count as a four-byte number.
    const std::string names = number(4) + "\2\0Id"s + "\6\0c_name"s + "\6\0prices"s + "\5\0drops"s;
    const std::string first = number(7) + "\0\0"s + number(0) + number(2) + number(0) + number(3) +
                              number(1) + number(2) + number(3);
    const std::string second = number(-1) + "\3\0人"s + number(1) + number(5) + number(0);
    // After the column types (20 bytes) and names (31) come the row count and one offset for each
    // of the two rows, 12 bytes in all. Offsets count from the start of the file: the first row is
    // at 63 and, being 34 bytes long, puts the second at 97.
    const std::size_t start = types.size() + names.size() + 3 * 4;
    const std::string file =
        types + names + number(2) + number(start) + number(start + first.size()) + first + second;

    EXPECT_EQ(MemoryPack::Write(goodsTable, twoGoods), file);
    EXPECT_EQ(WriteCatalog({{2, 1001, 2000}}),
              std::string(12, '\0') + number(1) + number(2) + number(1001) + number(2000));
}

TEST(ConfigTables, RowsAreFoundByTheirKeyAndShared) {
    MemoryPack pack;
    pack.Add(twoGoods);
    // 65535 is the greatest length that fits into two bytes, and 1 << 40 needs more than 32 bits.
    pack.Add(std::vector<clip>{{"click", std::string(65535, 'x'), 1LL << 40}});
    ConfigTables tables(pack.Reader());

    const goods* row = tables.Get<goods>(7);
    ASSERT_TRUE(row);
    EXPECT_EQ(*row, twoGoods[0]);
    EXPECT_EQ(tables.Get<goods>(7), row);
    EXPECT_EQ(tables.Get<goods>(8), nullptr);
    EXPECT_EQ(tables.Get<goods>("7"), nullptr) << "its keys are numbers";
    // Rows come in the order of the file, not sorted by key.
    EXPECT_EQ(tables.GetAll<goods>(), (std::vector{row, tables.Get<goods>(-1)}));
    EXPECT_EQ(&tables.GetAll<goods>(), &tables.GetAll<goods>());

    const clip* click = tables.Get<clip>("click");
    ASSERT_TRUE(click);
    EXPECT_EQ(click->length, 1LL << 40);
    EXPECT_EQ(click->name->size(), 65535u);
    EXPECT_EQ(&*click->name, &*click->name) << "decoded once";
    EXPECT_EQ(tables.Get<clip>(0), nullptr);

    EXPECT_EQ(pack.opened, (std::vector<std::string>{"data_config", "goods", "clip"}))
        << "each file is read once";
}

TEST(ConfigTables, TheLastRowWithAKeyWins) {
    MemoryPack pack;
    pack.Add(std::vector<goods>{{1, "old"}, {2, "other"}, {1, "new"}});
    ConfigTables tables(pack.Reader());
    EXPECT_EQ(tables.Get<goods>(1)->c_name, "new");
    EXPECT_EQ(tables.GetAll<goods>().size(), 2u);
}

// Updated tables may have columns that this client doesn't know, and lack others.
TEST(ConfigTables, ColumnsAreMatchedByName) {
    DataConfig table = goodsTable;
    // The second and fourth names are unknown here. Their types still tell how many bytes to skip,
    // so prices is found, while c_name and drops stay empty.
    table.fieldNames = {"Id", "c_icon", "prices", "c_effects"};
    MemoryPack pack;
    pack.AddAs(table, std::vector<goods>{{1, "icon", {2, 3}, {{4}}}, {5, "", {6}, {}}});
    ConfigTables tables(pack.Reader());
    EXPECT_EQ(*tables.Get<goods>(1), (goods{1, "", {2, 3}, {}}));
    EXPECT_EQ(*tables.Get<goods>(5), (goods{5, "", {6}, {}}));
}

TEST(ConfigTables, ColumnsBehindAnUnknownTypeAreRefused) {
    const auto errorWith = [](std::vector<std::string> names) {
        DataConfig table = goodsTable;
        table.fieldNames = std::move(names);
        // The size of an unknown type isn't known either, so nothing behind it can be located.
        // This matters only if a wanted column follows: in the second case just Id is wanted, and
        // it comes before.
        table.fieldTypes[1] = 11;
        MemoryPack pack;
        pack.AddAs(table, twoGoods);
        ConfigTables tables(pack.Reader());
        return ErrorOf([&] { tables.Get<goods>(7); });
    };
    EXPECT_EQ(errorWith({"Id", "c_icon", "prices", "drops"}),
              "读表失败: goods, 原因: prices follows c_icon, which has the unknown type 11");
    EXPECT_EQ(errorWith({"Id", "c_icon", "c_effects", "c_sound"}), "no error");
}

TEST(ConfigTables, SubTablesAreOpenedOnDemand) {
    MemoryPack pack;
    DataConfig announced = RowTypeOf<far_goods>().table;
    announced.fieldTypes.clear();  // some packs list the columns of the catalog: none
    announced.fieldNames.clear();
    pack.AddAs(announced, std::vector<far_goods>{});
    const auto slice = [](int id) {
        return MemoryPack::Write(goodsTable, std::vector<goods>{{id, "slice"}});
    };
    // Each entry holds the number of a sub-table and its first and last key. The last two ranges
    // overlap on purpose.
    pack.assets["far_goods"] = WriteCatalog({{1, 1, 1000}, {2, 1001, 2000}, {3, 1500, 3000}});
    pack.assets["far_goods_1"] = slice(1000);
    pack.assets["far_goods_2"] = slice(1500);
    pack.assets["far_goods_3"] = slice(1500);
    ConfigTables tables(pack.Reader());

    // No range contains 3001, so no sub-table is opened for it.
    EXPECT_EQ(tables.Get<far_goods>(3001), nullptr);
    EXPECT_EQ(tables.Get<far_goods>(1500)->c_name, "slice");
    // 1501 is in the ranges of both 2 and 3, but only the first match is searched: far_goods_3
    // isn't among the opened files below.
    EXPECT_EQ(tables.Get<far_goods>(1501), nullptr);
    EXPECT_EQ(tables.Get<far_goods>("1500"), nullptr);
    // A sliced table doesn't load its sub-tables to list them.
    EXPECT_TRUE(tables.GetAll<far_goods>().empty());
    EXPECT_EQ(pack.opened, (std::vector<std::string>{"data_config", "far_goods", "far_goods_2"}));
    EXPECT_NE(tables.Get<far_goods>(1000), nullptr) << "the last key of a sub-table";
}

TEST(ConfigTables, TablesWithOtherColumnTypesAreRefused) {
    const std::string refused = "读表失败: goods, 原因: 表结构调整!!!";
    MemoryPack pack;
    pack.Add(twoGoods);
    DataConfig changed = goodsTable;
    changed.fieldTypes[2] = ConfigFieldType<std::vector<float>>;

    // The file differs from "data_config".
    pack.assets["goods"] = MemoryPack::Write(changed, twoGoods);
    ConfigTables tables(pack.Reader());
    // The second lookup must fail like the first, not find a table that is half loaded.
    for (int time = 0; time < 2; ++time) EXPECT_EQ(ErrorOf([&] { tables.Get<goods>(7); }), refused);

    // They agree, but this client expects another type.
    MemoryPack newer;
    newer.AddAs(changed, twoGoods);
    ConfigTables newerTables(newer.Reader());
    EXPECT_EQ(ErrorOf([&] { newerTables.Get<goods>(7); }), refused);

    EXPECT_EQ(ErrorOf([&] { tables.Get<clip>("a"); }), "读表失败: clip, 原因: data_config has no row for it");
}

// Lookups in damaged files throw TableError or return a row. They never read out of bounds, which the
// sanitizers check, or allocate more than the file could fill.
TEST(ConfigTables, DamagedFilesThrow) {
    const std::string whole = MemoryPack::Write(goodsTable, twoGoods);
    // Adding the rows first enters goods in data_config, so that only the table's own file is
    // damaged.
    const auto readAll = [](std::string file) {
        MemoryPack pack;
        pack.Add(twoGoods);
        pack.assets["goods"] = std::move(file);
        ConfigTables tables(pack.Reader());
        return ErrorOf([&] { tables.GetAll<goods>(); });
    };
    EXPECT_EQ(readAll(whole), "no error");
    // Each shorter version must fail, even if just the last byte is gone, because GetAll decodes
    // all rows.
    for (std::size_t size = 0; size < whole.size(); ++size)
        EXPECT_NE(readAll(whole.substr(0, size)), "no error") << size;
    // Puts the greatest, the least and the number -1 at each position, as a bad count, length or
    // offset. The result isn't compared, since some positions hold plain values and the table
    // stays readable. The length 4 is given because one of the numbers starts with zero bytes.
    for (std::size_t at = 0; at + 4 <= whole.size(); ++at)
        for (const char* number : {"\xff\xff\xff\x7f", "\xff\xff\xff\xff", "\0\0\0\x80"})
            readAll(std::string(whole).replace(at, 4, number, 4));

    // Only the damaged row is lost.
    MemoryPack pack;
    pack.Add(twoGoods);
    // The last four bytes are the count of the second row's drops. One is cut off, hence the 3 in
    // the message.
    pack.assets["goods"].pop_back();
    ConfigTables tables(pack.Reader());
    EXPECT_TRUE(tables.Get<goods>(7));
    EXPECT_TRUE(
        ErrorOf([&] { tables.Get<goods>(-1); }).starts_with("读表失败: goods, 原因: bytesAvailable: 3"));
}
