#pragma once

#include <tuple>

#include "Hotfix/Config/Rows/Levels.h"

// Friends, mail, guides, stories, texts, and what opens which window.
namespace Hotfix {

using Model::Columns;

struct friend_boss_level : LevelRow {
    std::vector<int> kill_reward_loot, find_reward_loot, join_battle_loot;
    std::vector<int> per_battle_reward_loot;
    std::vector<int> friend_limit_level;  // [lowest, highest] level of who may fight
    using columns =
        Columns<&friend_boss_level::Id, &friend_boss_level::battle_type, &friend_boss_level::boss_born,
                &friend_boss_level::c_battle_id, &friend_boss_level::c_battle_prefab,
                &friend_boss_level::kill_reward_loot, &friend_boss_level::find_reward_loot,
                &friend_boss_level::join_battle_loot, &friend_boss_level::per_battle_reward_loot,
                &friend_boss_level::friend_limit_level>;
};

struct friend_board_rank {
    int Id;
    int rank_lower;  // the first of the band
    int rank_upper;  // the last of it
    std::vector<int> reward;
    std::string c_rank_icon;
    using columns =
        Columns<&friend_board_rank::Id, &friend_board_rank::rank_lower, &friend_board_rank::rank_upper,
                &friend_board_rank::reward, &friend_board_rank::c_rank_icon>;
};

// By channel.
struct chat_proto {
    int Id, save_message_limit, send_interval, send_times_limit;
    using columns = Columns<&chat_proto::Id, &chat_proto::save_message_limit, &chat_proto::send_interval,
                            &chat_proto::send_times_limit>;
};

// By the server's `mail_tid`.
struct mail_set {
    std::string Id;
    int expire_date;
    int c_is_text;    // 0: the body stands as it is, else it is filled with the mail's values
    int c_is_delete;  // 1: the player can't delete it
    std::string c_mail_title, c_mail_content;
    using columns = Columns<&mail_set::Id, &mail_set::expire_date, &mail_set::c_is_text,
                            &mail_set::c_is_delete, &mail_set::c_mail_title, &mail_set::c_mail_content>;
};

struct illegal_words {
    int Id;
    std::string illegal_word;
    using columns = Columns<&illegal_words::Id, &illegal_words::illegal_word>;
};

// What a comment on a hero earns, by the hero's quality.
struct award_evaluation {
    int Id;
    int grade;  // the least that a comment must have
    std::vector<int> loot_id;
    using columns = Columns<&award_evaluation::Id, &award_evaluation::grade, &award_evaluation::loot_id>;
};

struct guide_proto {
    int Id, type, c_node_head_id;
    std::string c_condition;             // an expression: when it opens
    std::string c_completion_condition;  // an expression: when it is done
    std::vector<int> reward;
    using columns =
        Columns<&guide_proto::Id, &guide_proto::type, &guide_proto::c_node_head_id, &guide_proto::c_condition,
                &guide_proto::c_completion_condition, &guide_proto::reward>;
};

// A step of a guide.
struct guide_node_proto {
    int Id;
    int is_constraint_input;                       // 1: only the target can be touched
    int is_mask;                                   // 1 or 2: the rest is darkened
    std::string button_url;                        // the path of the target
    int finger_state;                              // 0: no pointing hand
    int interactive;                               // 1: the target can be used
    int save_point;                                // 1: this far is remembered
    std::string begin_trriger_event;               // raised when it starts …
    std::vector<std::string> begin_trriger_value;  // … with these
    std::string finish_event;                      // what ends it
    int next_id;                                   // 0: the last one
    using columns =
        Columns<&guide_node_proto::Id, &guide_node_proto::is_constraint_input, &guide_node_proto::is_mask,
                &guide_node_proto::button_url, &guide_node_proto::finger_state,
                &guide_node_proto::interactive, &guide_node_proto::save_point,
                &guide_node_proto::begin_trriger_event, &guide_node_proto::begin_trriger_value,
                &guide_node_proto::finish_event, &guide_node_proto::next_id>;
};

struct guide_poster {
    int Id;
    std::vector<std::string> page;  // textures, in order
    using columns = Columns<&guide_poster::Id, &guide_poster::page>;
};

struct guide_branch_btn_white_list {
    int Id;
    std::string button_url;  // can always be used
    using columns = Columns<&guide_branch_btn_white_list::Id, &guide_branch_btn_white_list::button_url>;
};

struct story_group {
    int Id;
    std::vector<int> group;  // story_dialogue ids, in order
    using columns = Columns<&story_group::Id, &story_group::group>;
};

// A line that somebody says.
struct story_dialogue {
    int Id;
    std::string speech;
    int roleid;           // whose portrait is shown, 0 for none
    std::string name;     // a text key; empty hides it
    std::string picture;  // a texture
    int pictureWide, pictureHigh, style;
    using columns = Columns<&story_dialogue::Id, &story_dialogue::speech, &story_dialogue::roleid,
                            &story_dialogue::name, &story_dialogue::picture, &story_dialogue::pictureWide,
                            &story_dialogue::pictureHigh, &story_dialogue::style>;
};

// By what triggers it.
struct story_condition {
    std::string Id;
    int groupId;  // a story_group
    using columns = Columns<&story_condition::Id, &story_condition::groupId>;
};

// A text in the languages of the game.
template <class Key>
struct Translation {
    Key Id;
    std::string c_chinese, c_english;
    using columns = Columns<&Translation::Id, &Translation::c_chinese, &Translation::c_english>;
};
struct language_proto : Translation<int> {};                 // by LanguageKey
struct language_script_proto : Translation<std::string> {};  // by the text keys of all tables
struct server_code_language : Translation<int> {};           // by the code of a reply
struct package_language_proto : Translation<std::string> {};

struct loading_tips_proto {
    int Id;
    std::string desc;  // a text key
    using columns = Columns<&loading_tips_proto::Id, &loading_tips_proto::desc>;
};

// A part of the game that opens for players who …
struct sys_proto {
    int Id;
    std::string name;
    int level;      // … have this level …
    int roleday;    // … play since so many days …
    int serverday;  // … on a server that is so many days old
    using columns = Columns<&sys_proto::Id, &sys_proto::name, &sys_proto::level, &sys_proto::roleday,
                            &sys_proto::serverday>;
};

// Where a button leads.
struct jump_proto {
    int Id;
    int sys_id;                    // must be open
    std::string uitype;            // the window …
    std::vector<int> fixed_param;  // … and what it is shown with
    using columns =
        Columns<&jump_proto::Id, &jump_proto::sys_id, &jump_proto::uitype, &jump_proto::fixed_param>;
};

// By window.
struct ui_atlas_proto {
    std::string Id;
    std::vector<std::string> atlases;
    using columns = Columns<&ui_atlas_proto::Id, &ui_atlas_proto::atlases>;
};

using SocialRows =
    std::tuple<friend_boss_level, friend_board_rank, chat_proto, mail_set, illegal_words, award_evaluation,
               guide_proto, guide_node_proto, guide_poster, guide_branch_btn_white_list, story_group,
               story_dialogue, story_condition, language_proto, language_script_proto, server_code_language,
               package_language_proto, loading_tips_proto, sys_proto, jump_proto, ui_atlas_proto>;

}  // namespace Hotfix
