/*
 * Reads the finished tables and bundles together and collects what doesn't fit in one Mistakes
 * object. CheckConsistency wraps the tables in Rows, which finds rows by type and key and tells
 * where they come from, and hands it to one check after another. The checks don't use each other's
 * results, but inside a check the order matters: users of skills, languages in use and items given
 * are gathered first and judged afterwards. Items lead only to remarks, which don't fail the
 * build.
 */
#include "Practice/Pack/Consistency.h"

#include <algorithm>

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/AllRows.h"
#include "Model/Config/ConfigTables.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Practice/Pack/Figures/ExportedModel.h"
#include "Practice/Pack/KeyNames.h"
#include "Practice/Pack/Records.h"

namespace Practice {
namespace {

using namespace Hotfix;

// Accepts elements that convert to std::string, here the vector of skill ids and the set of
// models.
template <class Range>
std::string Join(const Range& words) {
    std::string text;
    for (const auto& word : words) text += (text.empty() ? "" : ", ") + std::string(word);
    return text;
}

// All rows of the pack, with the lines that they come from.
class Rows {
public:
    // Keeps a reference to the keys and a function that reads the assets, so `tables` must outlive
    // this object. at() throws for a table that the pack lacks.
    explicit Rows(const Tables& tables)
        : keys(tables.keys), rows([&tables](const std::string& name) { return tables.assets.at(name); }) {}

    template <class Row>
    const std::vector<const Row*>& All() {
        return rows.GetAll<Row>();
    }
    template <class Row, class Key>
    const Row* Find(const Key& key) {
        return rows.Get<Row>(key);
    }
    // Returns the first value of a row of const_params, or 0.
    int Constant(const std::string& name) {
        // A name that KeyNames doesn't know makes at() throw, while a known name without a row
        // gives 0. CheckOrder and LevelCheck::Run treat 0 as "not set" and skip the comparison.
        const auto* const row = Find<const_params>(KeyNames("const_params").at(name));
        return row ? At(row->values, 0) : 0;
    }
    // Returns "FILE:LINE: ".
    template <class Row>
    std::string Where(const Row& row) const {
        std::string key;
        // Some tables have numbers as ids and others text, but `keys` is always searched by text.
        // decltype(row.Id) is the declared type of the member, without the const of `row`, so the
        // comparison with int works.
        if constexpr (std::same_as<decltype(row.Id), int>)
            key = std::to_string(row.Id);
        else
            key = row.Id;
        return keys.at(std::string(Model::TableName<Row>())).at(key) + ": ";
    }

private:
    const std::map<std::string, std::map<std::string, std::string>>& keys;
    Model::ConfigTables rows;
};

// Looks for levels that players can't get to: gaps in the sequence of ids, chapters with limits
// that are too narrow, and conditions that can't be met in time.
class LevelCheck {
public:
    LevelCheck(Rows& rows, Mistakes& mistakes) : rows(rows), mistakes(mistakes) {}

    void Run() {
        CheckOrder<base_level_proto>("LEVEL_MAIN");
        CheckOrder<tower_level_proto>("LEVEL_TOWER");
        CheckChapters();

        // The limit is the level's own id: level 12 may wait for level 11, but waiting for 12 or
        // 13 is reported.
        const auto own = [](const auto& level) { return level.Id; };
        CheckConditions<base_level_proto>(own, "which comes later");
        CheckConditions<tower_level_proto>(own, "which comes later");
        // Boss levels are measured against the end of the main levels. If that is 200, the limit
        // is 201: waiting for level 200 is fine, waiting for 201 is not. Without the constant this
        // check is left out.
        if (const int last = rows.Constant("LEVEL_MAIN_END_LEVEL")) {
            CheckConditions<boss_level_proto>([last](const auto&) { return last + 1; },
                                              "but the main levels end at " + std::to_string(last));
        }
        // With a limit of 0, waiting for level 0 or higher is a mistake, so these kinds can't use
        // the condition at all.
        const auto none = [](const auto&) { return 0; };
        const std::string reason = "but levels of this kind can wait only for a player level, as in 1:20";
        CheckConditions<resource_level_coin_proto>(none, reason);
        CheckConditions<resource_level_role_exp_proto>(none, reason);
        CheckConditions<resource_level_role_chip_proto>(none, reason);
    }

private:
    // Other modes read some columns of a main level with the same id as their own level.
    bool IsOfOtherMode(int id) {
        return id == LevelDefine::TEST_LEVEL || rows.Find<ap_level_proto>(id) ||
               rows.Find<group_pve_proto>(id) || rows.Find<friend_boss_level>(id);
    }

    // Levels are passed in the order of their ids. const_params has the first and the last one.
    template <class Row>
    void CheckOrder(const std::string& kind) {
        const std::string firstName = kind + "_START_LEVEL", lastName = kind + "_END_LEVEL";
        const int first = rows.Constant(firstName), last = rows.Constant(lastName);
        if (first == 0 || last == 0) return;
        const auto is = [](const std::string& name, int value) {
            return name + " in const_params is " + std::to_string(value);
        };
        // Copies the list of pointers, since the one in Rows is constant, and sorts it so that a
        // missing id shows as a jump between neighbours.
        std::vector<const Row*> levels = rows.All<Row>();
        std::ranges::sort(levels, {}, &Row::Id);
        const Row* previous = nullptr;
        for (const Row* level : levels) {
            // The first level in the range must have the id `first`, and each later one must
            // follow the level before it. With ids 1, 2, 4, 5 and first = 1, level 4 is reported
            // because 3 is missing. It then becomes `previous`, so 5 is accepted and one gap gives
            // one mistake.
            const int id = level->Id, expected = previous ? previous->Id + 1 : first;
            if (id < first || id > last) {
                if (!IsOfOtherMode(id))
                    mistakes.Note(rows.Where(*level) + "no level leads to this one: " +
                                  (id < first ? is(firstName, first) : is(lastName, last)));
                // Leaves `previous` alone, so that a level outside the range can't disturb the
                // sequence of those inside.
                continue;
            }
            if (id != expected)
                mistakes.Note(rows.Where(*level) + "no level leads to this one: level " +
                              std::to_string(expected) + " is missing");
            previous = level;
        }
        // Finds a gap at the end, which the loop can't see: if the levels stop at 8 and `last` is
        // 10, the message names level 9. With no level in the range there is no row to point to,
        // and nothing is noted.
        if (previous && previous->Id != last)
            mistakes.Note(rows.Where(*previous) + "level " + std::to_string(previous->Id + 1) +
                          " is missing after this one: " + is(lastName, last));
    }

    // Players can't reach levels outside of their chapter's limits.
    void CheckChapters() {
        const int start = rows.Constant("LEVEL_MAIN_START_LEVEL");
        const int end = rows.Constant("LEVEL_MAIN_END_LEVEL");
        std::map<int, std::pair<int, int>> limits;  // by chapter
        for (const auto* level : rows.All<base_level_proto>()) {
            if (level->Id < start || level->Id > end) continue;
            // The first level of a chapter becomes both of its limits, and later ones widen them.
            // Levels 13, 11, 12 lead to 13-13, 11-13, 11-13, so the order of the rows doesn't
            // matter.
            const auto [entry, isNew] = limits.try_emplace(level->c_map_id, level->Id, level->Id);
            auto& [first, last] = entry->second;
            first = std::min(first, level->Id);
            last = std::max(last, level->Id);
        }
        for (const auto* map : rows.All<map_info>()) {
            const auto levels = limits.find(map->Id);
            // Chapters without main levels and chapters without a level_limit have nothing to
            // compare.
            if (levels == limits.end() || map->level_limit.empty()) continue;
            const auto [first, last] = levels->second;
            // The limits may be wider than the chapter but not narrower. For levels 11 to 20, the
            // limits 10, 25 pass and 12, 20 are reported.
            if (At(map->level_limit, 0) <= first && last <= At(map->level_limit, 1)) continue;
            mistakes.Note(rows.Where(*map) +
                          "level_limit: the first and the last level of this chapter are " +
                          std::to_string(first) + ", " + std::to_string(last));
        }
    }

    // `limit` returns the first id that can't have been passed when the level opens.
    template <class Row>
    void CheckConditions(const auto& limit, const std::string& reason) {
        // The first number of a condition is its type and the second, for a condition of the
        // pass-level type, the id of the awaited level. Conditions of other types are passed over.
        // Each condition is judged by itself, so a level can be reported more than once.
        for (const Row* level : rows.All<Row>()) {
            for (const auto& condition : level->enter_conditions) {
                const int awaited = At(condition, 1);
                if (At(condition, 0) != LevelDefine::UNLOCK_CONDITIONS_PASSLEVEL || awaited < limit(*level))
                    continue;
                mistakes.Note(
                    rows.Where(*level) + "enter_conditions: this level never opens: it waits for " +
                    (awaited == level->Id ? "itself" : "level " + std::to_string(awaited) + ", " + reason));
            }
        }
    }

    Rows& rows;
    Mistakes& mistakes;
};

// Checks that the animation clips named by skills and events exist in the models. `users` links
// skills to the models that can cast them, and `clips` remembers what HasClip has read from the
// bundles.
class ClipCheck {
public:
    ClipCheck(Rows& rows, const Bundles& bundles, Mistakes& mistakes)
        : rows(rows), bundles(bundles), mistakes(mistakes) {}

    void Run() {
        // Must come first, because the loop below takes the models of each skill from `users`.
        FindUsers();
        // Several skills can share a cast. Grouping them first allows one message per cast that
        // lists the skills concerned.
        std::map<int, std::vector<const skill_proto*>> skills;  // by cast
        for (const auto* skill : rows.All<skill_proto>()) skills[skill->cast_id].push_back(skill);
        for (const auto* cast : rows.All<skill_cast_proto>()) {
            if (cast->action_name.empty()) continue;
            std::set<std::string> unable;
            std::vector<std::string> broken;
            // A cast that no skill refers to gets an empty list here, so it passes without a
            // mistake.
            for (const auto* skill : skills[cast->Id]) {
                const auto& models = users[skill->Id];
                const auto has = [&](const std::string& model) { return HasClip(model, cast->action_name); };
                // One model with the clip is enough. If models A and B use a skill, it is reported
                // only when both lack the clip. A skill without known users is passed over.
                if (models.empty() || std::ranges::any_of(models, has)) continue;
                broken.push_back(std::to_string(skill->Id));
                unable.insert(models.begin(), models.end());
            }
            if (!broken.empty())
                mistakes.Note(rows.Where(*cast) + "action_name: no model that uses skill " + Join(broken) +
                              " has the clip " + cast->action_name + ": " + Join(unable));
        }
        CheckEvents();
    }

private:
    // Returns true also if the model is missing or damaged: that is reported elsewhere.
    bool HasClip(const std::string& model, const std::string& clip) {
        // Adds an entry without a value at first, so each model's bundle is searched only once. No
        // value means that the clips are unknown, as when there is no bundle or no .glb file in
        // it. The return at the end then gives true, on later calls too.
        const auto [entry, isNew] = clips.try_emplace(model);
        if (isNew) {
            const auto bundle = bundles.find(Model::AssetBundleHelper::StringToAB(model));
            if (bundle == bundles.end()) return true;
            const auto isModel = [](const auto& file) { return file.name.ends_with(".glb"); };
            const auto file = std::ranges::find_if(bundle->second, isModel);
            if (file != bundle->second.end()) entry->second = ClipNames(file->content);
        }
        return !entry->second || std::ranges::count(*entry->second, clip) > 0;
    }

    // Fills `users` from the skill upgrades of heroes, from the classes that heroes can reach and
    // from the skill lists of monsters. The models of the heroes are gathered before that, because
    // `add` copies them at the moment of the call.
    void FindUsers() {
        std::map<int, std::set<std::string>> heroes;  // models, by hero
        for (const auto* look : rows.All<role_model>()) {
            // The key is text that begins with the id of the hero. std::atoi stops at the first
            // character that isn't a digit, so 1001-2 counts for hero 1001.
            if (const auto* const model = rows.Find<role_model_res>(look->model))
                heroes[std::atoi(look->Id.c_str())].insert(model->c_model);
        }
        const auto add = [&](int hero, const std::vector<int>& skills) {
            // A hero without models adds an empty set, and Run passes over a skill that has no
            // other users.
            for (const int skill : skills) users[skill].insert(heroes[hero].begin(), heroes[hero].end());
        };
        for (const auto* step : rows.All<role_skill_up>()) add(std::atoi(step->Id.c_str()), step->skill_up);
        for (const auto* hero : rows.All<role_proto>()) {
            // Follows next_job_id from the hero's first class through all later ones. `seen` keeps
            // circles from running forever and handles a class only once if two ways lead to it:
            // with 1 leading to 2 and 3, and both to 4, class 4 is added once. Ids without a row
            // are dropped.
            std::set<int> seen;
            std::vector<int> open{hero->role_class};
            while (!open.empty()) {
                const auto* const row = rows.Find<class_levelup>(open.back());
                open.pop_back();
                if (!row || !seen.insert(row->Id).second) continue;
                add(hero->Id, row->skill_id);
                std::ranges::copy(row->next_job_id, std::back_inserter(open));
            }
        }
        for (const auto* monster : rows.All<monster_res_template>()) {
            // The type decides which table c_model points to: role_model_res for type 0,
            // monster_model_proto for the others. The same number can thus mean different models.
            const bool isBoss = monster->type != 0;
            const std::string model = isBoss ? BossModel(monster->c_model) : CommonModel(monster->c_model);
            // A c_model of 0 stands for no model and isn't a mistake. In both cases the monster
            // adds no users, because an empty name can't be looked up in the bundles.
            if (model.empty() && monster->c_model != 0)
                mistakes.Note(rows.Where(*monster) + "c_model: there is no " +
                              (isBoss ? "monster_model_proto " : "role_model_res ") +
                              std::to_string(monster->c_model));
            if (model.empty()) continue;
            for (const int skill : monster->skill_list) users[skill].insert(model);
        }
    }

    // Returns an empty string if there is no such row, as BossModel does, so callers test the text
    // instead of a pointer.
    std::string CommonModel(int id) {
        const auto* const row = rows.Find<role_model_res>(id);
        return row ? row->c_model : std::string();
    }
    std::string BossModel(int id) {
        const auto* const row = rows.Find<monster_model_proto>(id);
        return row ? row->model : std::string();
    }

    // Checks the keys of anim_event_proto. A model may lack the clip: its event then never occurs.
    void CheckEvents() {
        std::set<std::string> models;
        for (const auto* look : rows.All<role_model_res>()) models.insert(look->c_model);
        for (const auto* look : rows.All<monster_model_proto>()) models.insert(look->model);
        for (const auto* event : rows.All<anim_event_proto>()) {
            const int model = std::atoi(event->Id.c_str());
            // Cuts at the first and the last '-', so the clip may contain one itself. In
            // 1001-attack-6, start is 5 and end is 11, which leaves the six letters of "attack".
            // In 1001-attack, start is 5 and end is 4, so the clip stays empty and the key is
            // reported.
            const std::size_t start = event->Id.find('-') + 1, end = event->Id.rfind('-');
            const std::string clip = start < end ? event->Id.substr(start, end - start) : "";
            if (clip.empty()) {
                mistakes.Note(rows.Where(*event) + "the key must be MODEL-CLIP-FRAME, as in 1001-attack-6");
            } else if (CommonModel(model).empty() && BossModel(model).empty()) {
                mistakes.Note(rows.Where(*event) +
                              "neither role_model_res nor monster_model_proto has a row " +
                              std::to_string(model));
            } else if (std::ranges::none_of(models, [&](const auto& each) { return HasClip(each, clip); })) {
                mistakes.Note(rows.Where(*event) + "no model has the clip " + clip);
            }
        }
    }

    Rows& rows;
    const Bundles& bundles;
    Mistakes& mistakes;
    std::map<int, std::set<std::string>> users;                            // models, by skill
    std::map<std::string, std::optional<std::vector<std::string>>> clips;  // by model
};

// Finds texts that lack a language. One that no text has isn't missing: the pack does without it.
class TranslationCheck {
public:
    template <class Row>
    void Add(Rows& rows) {
        for (const Row* text : rows.All<Row>()) Add(rows.Where(*text), text->c_chinese, text->c_english);
    }
    // Collects the places instead of reporting them at once, because only after the last text is
    // it certain which languages the pack has. A text that is empty in both languages is ignored.
    void Add(const std::string& where, const std::string& chinese, const std::string& english) {
        if (!chinese.empty()) hasChinese = true;
        if (!english.empty()) hasEnglish = true;
        if (chinese.empty() && !english.empty()) withoutChinese.push_back(where);
        if (english.empty() && !chinese.empty()) withoutEnglish.push_back(where);
    }
    void Finish(Mistakes& mistakes) const {
        // Call this after the last Add. If all texts are Chinese only, withoutEnglish lists every
        // one of them, and this line drops the list.
        if (!hasChinese || !hasEnglish) return;
        for (const std::string& where : withoutChinese)
            mistakes.Note(where + "c_chinese: this text is missing in Chinese");
        for (const std::string& where : withoutEnglish)
            mistakes.Note(where + "c_english: this text is missing in English");
    }

private:
    bool hasChinese = false, hasEnglish = false;
    std::vector<std::string> withoutChinese, withoutEnglish;
};

void CheckTranslations(const std::filesystem::path& sources, Rows& rows, Mistakes& mistakes) {
    // One object serves all the tables and the text file, so a single English text in any of them
    // makes English expected in the others too.
    TranslationCheck check;
    check.Add<language_proto>(rows);
    check.Add<language_script_proto>(rows);
    check.Add<server_code_language>(rows);
    check.Add<package_language_proto>(rows);
    ForEachRecord<Model::LanguageProto>(sources / "Resources" / "LanguageProto.txt", mistakes,
                                        [&check](const Model::LanguageProto& text, const std::string& where) {
                                            check.Add(where, text.c_chinese, text.c_english);
                                        });
    check.Finish(mistakes);
}

// Columns with items that players get. Other columns with items are costs.
constexpr std::string_view givers[] = {
    "loot.c_drop_list",
    "item_proto.sell_value",
    "achievement_reward_proto.reward",
    "n_day_login.reward",
    "on_offline.reward",
    "shop_drop_list.item_id",
    "draw_drop_list.item_id",
    "drawcard.draw_score",
    "draw_score_reawrd.reward",
    "turntable_drop_list.item_id",
    "turntable_proto.turntable_score",
    "chips_compose.itresource_id",
    "equip_star.next_id",
    "artifact_compound.next_level",
};

// Sorts the references between tables into items that players get and items that they pay with,
// then compares each item with both sets.
void RemarkOnItems(const Tables& tables, Rows& rows, Mistakes& mistakes) {
    // Players spend these without a price in a table.
    std::set<std::string> given,
        taken{std::to_string(CurrencyDefine::PlayerExp), std::to_string(CurrencyDefine::PrizeDrawScore),
              std::to_string(CurrencyDefine::AchievePoint)};
    // Without a single reference of a kind, every item would earn the same remark. The flags turn
    // that remark off in such a pack.
    bool hasGivers = false, hasTakers = false;
    for (const Reference& each : tables.references) {
        // The text before the first space is TABLE.COLUMN, the form that `givers` uses. Without a
        // space, find returns npos and substr keeps the whole text.
        const std::string_view column = std::string_view(each.from).substr(0, each.from.find(' '));
        if (std::ranges::count(givers, column) > 0) {
            given.insert(each.name);
            hasGivers = true;
        } else if (each.target == "item" && column != "shop_proto.display_currency") {
            taken.insert(each.name);
            hasTakers = true;
        }
    }
    // The values of constants don't tell whether they are item ids, so each number counts as one.
    // A number that equals an id by chance can only prevent a remark, not cause one.
    for (const auto* constant : rows.All<const_params>()) {
        for (const int value : constant->values) taken.insert(std::to_string(value));
    }
    for (const auto* task : rows.All<bounty_task>()) taken.insert(std::to_string(At(task->task_cast, 0)));
    for (const auto* item : rows.All<item_proto>()) {
        const std::string id = std::to_string(item->Id);
        // Gifts can't be opened yet, and companions with more stars come from merging.
        const auto* const companion = rows.Find<summoner_proto>(item->Id);
        const bool needsNoGiver =
            item->sub_type == ItemSubTypeDefine::ITEM_GIFT || (companion && companion->star > 1);
        if (hasGivers && !needsNoGiver && !given.contains(id))
            mistakes.Remark(rows.Where(*item) + "nothing gives players this item");
        // Only tokens are expected to be spent, so other items get no such remark.
        if (hasTakers && item->type == ItemTypeDefine::TOKEN && !taken.contains(id))
            mistakes.Remark(rows.Where(*item) + "there is nothing that players can pay with this currency");
    }
}

}  // namespace

void CheckConsistency(const std::filesystem::path& sources, const Tables& tables, const Bundles& bundles,
                      Mistakes& mistakes) {
    // The checks below hold references to this object. It also keeps the tables in one place, so
    // they don't each need their own.
    Rows rows(tables);
    LevelCheck(rows, mistakes).Run();
    ClipCheck(rows, bundles, mistakes).Run();
    CheckTranslations(sources, rows, mistakes);
    RemarkOnItems(tables, rows, mistakes);
}

}  // namespace Practice
