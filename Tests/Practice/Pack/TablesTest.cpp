/*
 * Packs text tables with Practice::BuildTables and reads the rows back through
 * Model::ConfigTables, so the writing and the reading side are checked against each other. The
 * first three tests write small sources into a temporary folder and look at correct rows, at the
 * messages for mistakes, and at tables split over several files. The others pack the tables of the
 * content folder and check rules that span rows, tables or languages, which a look at a single row
 * can't show.
 */
#include "Practice/Pack/Tables.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <fstream>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/AllTables.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Config/Rows/AllRows.h"
#include "Model/Config/ConfigTables.h"
#include "Practice/Pack/KeyNames.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Hotfix;
namespace fs = std::filesystem;

namespace {

// A temporary folder with tables.
struct Sources : TemporaryFolder {
    void Write(const std::string& table, const std::string& text) {
        std::ofstream(path / (table + ".tsv")) << text;
    }

    // Returns the message without the folder and the separator after it, so it starts with the
    // file's name. The faulty file is removed after an error, or it would make the next case in
    // the same folder fail too.
    std::string ErrorOf(const std::string& table, const std::string& text) {
        Write(table, text);
        try {
            Practice::BuildTables(path);
        } catch (const Practice::ContentError& error) {
            fs::remove(path / (table + ".tsv"));
            return std::string(error.what()).substr(path.string().size() + 1);
        }
        return "no error";
    }
};

// The reader refers to the given map and doesn't copy it, so the map must outlive the returned
// tables. That is why the tests keep the assets in a variable of their own.
Model::ConfigTables Open(const std::map<std::string, std::string>& assets) {
    return Model::ConfigTables([&](const std::string& name) { return assets.at(name); });
}

}  // namespace

TEST(PackedTables, SourcesBecomeRows) {
    Sources sources;
    sources.Write("shop_proto",
                  "# Columns may stand in any order.\n"
                  "c_shop_name\tId\tdisplay_currency\tc_bg\r\n"
                  "\r\n"
                  "Two\\nlines\\\\\t7\t1, 2,3\tshop\r\n"
                  "\t-8\n");
    // An escaped comma belongs to the text, and nothing between two commas is an empty text. In a
    // list of numbers the same gap is a mistake, as the case "1,,2" below shows.
    sources.Write("guide_poster", "Id\tpage\n1\tone, two\\, or three,,4\n");
    sources.Write("effect_proto", "Id\tname\toffset\tsounds\n1\thit\t0, -0.5, 1e3\t1:2, 3\n");
    // The keys are unsorted and far apart, and the last one is the largest int, where careless
    // arithmetic on keys would overflow.
    sources.Write("loot", "Id\tc_drop_list\n2000\t1010001:500, 1010004:20\n1\t1:1\n2147483647\t\n");
    const auto assets = Practice::BuildTables(sources.path);
    auto tables = Open(assets);

    const shop_proto& shop = *tables.Get<shop_proto>(7);
    EXPECT_EQ(shop.c_shop_name, "Two\nlines\\");
    EXPECT_EQ(shop.display_currency, (std::vector{1, 2, 3}));
    EXPECT_EQ(shop.c_bg, "shop");
    // The source has no column for this field, so it keeps zero.
    EXPECT_EQ(shop.max, 0);
    EXPECT_TRUE(tables.Get<shop_proto>(-8)->display_currency.empty());
    EXPECT_EQ(tables.Get<guide_poster>(1)->page, (std::vector<std::string>{"one", "two, or three", "", "4"}));
    EXPECT_EQ(*tables.Get<Model::effect_proto>(1)->offset, (std::vector{0.f, -0.5f, 1000.f}));
    EXPECT_EQ(*tables.Get<Model::effect_proto>(1)->sounds, (std::vector<std::vector<int>>{{1, 2}, {3}}));

    for (const int id : {1, 2000, 2147483647}) EXPECT_TRUE(tables.Get<loot>(id)) << id;
    EXPECT_EQ(tables.Get<loot>(2000)->c_drop_list,
              (std::vector<std::vector<int>>{{1010001, 500}, {1010004, 20}}));
    // The three rows are spread over exactly two assets, and the lookups above have to find the
    // right one for each key.
    EXPECT_TRUE(assets.contains("loot_1") && assets.contains("loot_2") && !assets.contains("loot_3"));

    EXPECT_EQ(tables.Get<role_proto>(1), nullptr) << "a table without a source is empty";
}

TEST(PackedTables, MistakesAreReportedWithFileAndLine) {
    Sources sources;
    const struct {
        std::string table, text, error;
    } mistakes[] = {
        {"squad", "Id\tcounts\n", "squad.tsv:1: the table has no column \"counts\""},
        {"squad", "Id\tcount\tId\n", "squad.tsv:1: column \"Id\" appears twice"},
        {"squad", "# note\ncount\n", "squad.tsv:2: the key column \"Id\" is missing"},
        {"squad", "Id\n1\n\n2\t3\n", "squad.tsv:4: the row has 2 cells, but the first line has 1"},
        {"squad", "Id\tamount\n\t3\n", "squad.tsv:2: the row has no key"},
        {"squad", "Id\n1\n2\n01\n", "squad.tsv:4: the key is used already, in squad.tsv:2"},
        {"squad", "Id\tamount\n1\t2.5\n", "squad.tsv:2: amount: \"2.5\" isn't a whole number"},
        {"squad", "Id\tamount\n1\t3000000000\n", "squad.tsv:2: amount: \"3000000000\" is out of range"},
        {"squad", "Id\tcount\n1\t1,,2\n", "squad.tsv:2: count: \"\" isn't a whole number"},
        {"loot", "Id\tc_drop_list\n1\t5:x\n", "loot.tsv:2: c_drop_list: \"x\" isn't a whole number"},
        {"loot", "Id\n0\n", "loot.tsv:2: the keys of this table must be above 0"},
        {"mail_set", "Id\n" + std::string(65536, 'x') + "\n",
         "mail_set.tsv:2: Id: a text of 65536 bytes: a table holds up to 65535"},
        {"squads", "Id\n", "squads.tsv: the game has no table of this name"},
    };
    for (const auto& mistake : mistakes)
        EXPECT_EQ(sources.ErrorOf(mistake.table, mistake.text), mistake.error);
}

// The part of the file name before the first dot names the table, so squad.lobby.tsv adds rows to
// squad. Each file has its own first line and may order its columns differently.
TEST(PackedTables, ATableMayHaveSeveralFiles) {
    Sources sources;
    sources.Write("squad", "Id\tamount\n1\t10\n");
    sources.Write("squad.lobby", "amount\tId\n20\t2\n");
    sources.Write("language_proto", "Id\tc_english\nCONFIRM\tFine\n");
    const auto assets = Practice::BuildTables(sources.path);
    auto tables = Open(assets);
    EXPECT_EQ(tables.Get<squad>(1)->amount, 10);
    EXPECT_EQ(tables.Get<squad>(2)->amount, 20);
    // The source names this key by its constant, and the packed row is found under the constant's
    // value.
    EXPECT_EQ(tables.Get<language_proto>(LanguageKey::CONFIRM)->c_english, "Fine");

    // Keys must be unique across all files of a table, and the message points to the file that had
    // the key first. ErrorOf removes squad.shop.tsv again, so that the next call can reach its own
    // mistake.
    EXPECT_EQ(sources.ErrorOf("squad.shop", "Id\n3\n1\n"),
              "squad.shop.tsv:3: the key is used already, in squad.tsv:2");
    EXPECT_EQ(sources.ErrorOf("language_proto.shop", "Id\nBUY_IT\n"),
              "language_proto.shop.tsv:2: there is no constant BUY_IT");
}

// Reads every row of the practice world's tables.
TEST(PackedTables, ThePracticeWorldCanBeRead) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    const Model::ReadAsset read = [&](const std::string& name) { return assets.at(name); };
    // A failed expectation doesn't end the loop, so one run names all tables that can't be read.
    for (const Model::RowType& type : AllTables())
        EXPECT_NO_THROW(Model::Category(type, type.table, read).GetAll());
}

TEST(PackedTables, HeroesCanBeReviewedAndBountyLettersBought) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    auto tables = Open(assets);
    // A hero's quality is the key of the evaluation's row, so every quality in use needs one.
    for (const auto* hero : tables.GetAll<role_proto>())
        EXPECT_TRUE(tables.Get<award_evaluation>(hero->quality)) << hero->Id;
    for (const int letter : {ConstProtoDefine::BOUNTY_ORDINARY, ConstProtoDefine::BOUNTY_ADVANCED}) {
        // The first value of the constant is the item's id, which some row of the shop has to
        // offer.
        const int item = tables.Get<const_params>(letter)->values.at(0);
        EXPECT_TRUE(std::ranges::count(tables.GetAll<shop_drop_list>(), item, &shop_drop_list::item_id))
            << item;
    }
}

TEST(PackedTables, FragmentsCanBeObtainedAndGiftsAreNotSold) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    auto tables = Open(assets);
    // Collects the ids of all items that bounties, chests, the turntable and the shop can give.
    // Bounties and chests name rows of loot, whose drops begin with the item: 1010001:500 adds
    // 1010001. The turntable and the shop name their items directly.
    std::set<int> found;
    const auto find = [&](const std::vector<int>& loots) {
        for (const int id : loots)
            for (const auto& drop : tables.Get<loot>(id)->c_drop_list) found.insert(drop.at(0));
    };
    for (const auto* bounty : tables.GetAll<bounty_task>()) find(bounty->task_reward);
    for (const auto* chest : tables.GetAll<chest_proto>()) find(chest->chest_reward);
    for (const auto* prize : tables.GetAll<turntable_drop_list>()) found.insert(prize->item_id);
    for (const auto* goods : tables.GetAll<shop_drop_list>()) {
        found.insert(goods->item_id);
        EXPECT_NE(tables.Get<item_proto>(goods->item_id)->sub_type, ItemSubTypeDefine::ITEM_GIFT)
            << goods->Id << ": gifts can't be opened yet";
    }
    for (const auto* fragment : tables.GetAll<chips_compose>())
        EXPECT_TRUE(found.contains(fragment->Id)) << fragment->Id;
}

TEST(PackedTables, TextsOfTheCodeExistInBothLanguages) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    auto tables = Open(assets);
    // Returns the characters that follow an opening brace: "{1} of {0}" gives 0 and 1. As a set it
    // ignores order and repetition, so a translation may arrange its places differently, but may
    // not lose or add one. The bound i + 1 also covers an empty text, where size() - 1 would wrap
    // around.
    const auto places = [](const std::string& text) {
        std::set<char> found;
        for (std::size_t i = 0; i + 1 < text.size(); ++i) {
            if (text[i] == '{') found.insert(text[i + 1]);
        }
        return found;
    };
    for (const auto& [name, id] : Practice::KeyNames("language_proto")) {
        SCOPED_TRACE(name);
        const auto* row = tables.Get<language_proto>(id);
        ASSERT_TRUE(row);
        EXPECT_FALSE(row->c_chinese.empty() || row->c_english.empty());
        EXPECT_EQ(places(row->c_chinese), places(row->c_english));
    }
}

TEST(PackedTables, TheHelpForDrawsStatesTheActualChances) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    auto tables = Open(assets);
    const auto* const help =
        tables.Get<language_proto>(Practice::KeyNames("language_proto").at("DRAW_CARD_TIPS_DES"));
    std::map<int, std::map<int, int>> weights;  // by pool and quality
    std::map<int, int> sums;
    // Sums the weights for each pool and quality, and for each pool as a whole. Several heroes of
    // one quality share one chance in the help.
    for (const auto* hero : tables.GetAll<draw_drop_list>()) {
        weights[hero->type][tables.Get<role_proto>(hero->item_id)->quality] += hero->weight;
        sums[hero->type] += hero->weight;
    }
    const std::map<int, std::string> letters{{3, "B "}, {4, "A "}, {5, "S "}, {6, "SS "}};
    for (const auto& [pool, qualities] : weights) {
        for (const auto& [quality, weight] : qualities) {
            // Rounds the chance to tenths of a percent in whole numbers. The factor 2000 gives
            // twice the tenths, and adding 1 before halving rounds to the nearest. A weight of 2
            // out of 3 gives 4000 / 3 = 1333, then 1334 / 2 = 667, written as "66.7%".
            const int tenths = (2000 * weight / sums[pool] + 1) / 2;
            const std::string chance =
                letters.at(quality) + std::to_string(tenths / 10) + "." + std::to_string(tenths % 10) + "%";
            EXPECT_NE(help->c_english.find(chance), std::string::npos) << "pool " << pool << ": " << chance;
            EXPECT_NE(help->c_chinese.find(chance), std::string::npos) << "pool " << pool << ": " << chance;
        }
    }
}

TEST(PackedTables, TheTipAboutElementsIsTrue) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    auto tables = Open(assets);
    // Lower case makes the names match wherever they stand in a sentence. The lambda takes an
    // unsigned char because tolower is undefined for negative values, which the bytes of other
    // letters may have.
    const auto text = [&](const std::string& key) {
        std::string words = tables.Get<language_script_proto>(key)->c_english;
        std::ranges::transform(words, words.begin(), [](unsigned char c) { return std::tolower(c); });
        return words;
    };
    // The elements have the same names as in "Water resistance".
    const auto name = [&](int element) {
        // Element 1 has the key attr_210 and element 4 has attr_240. The first word of that text
        // is the name.
        const std::string resistance = text("attr_" + std::to_string(200 + 10 * element));
        return resistance.substr(0, resistance.find(' '));
    };
    for (int element = 1; element <= 4; ++element) {
        for (const auto& fix : tables.Get<ele_damage_proto>(element)->fix_params) {
            // Only pairs with a factor above 1000 count as an advantage that the tip has to
            // mention.
            if (fix.at(1) <= 1000) continue;
            const std::string claim = name(element) + " beats " + name(fix.at(0));
            EXPECT_NE(text("loading_tip_2").find(claim), std::string::npos) << claim;
        }
    }
}

TEST(PackedTables, HealthBarsShowTheIconsOfAllBuffs) {
    const auto assets = Practice::BuildTables(Practice::ContentFolder() / "Tables");
    auto tables = Open(assets);
    std::map<int, std::string> icons;  // the bars show one of each flag
    // try_emplace keeps the icon that came first for a flag and returns it for later buffs, so
    // each buff is compared with the first one of its flag.
    for (const auto* buff : tables.GetAll<buff_proto>())
        EXPECT_EQ(icons.try_emplace(buff->flag_type, buff->c_icon).first->second, buff->c_icon) << buff->Id;
}
