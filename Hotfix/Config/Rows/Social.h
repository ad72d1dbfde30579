#pragma once

#include <tuple>

#include "Hotfix/Config/Rows/Levels.h"

// Friends, mail, the tutorial, stories, texts and links between windows.
namespace Hotfix {

using Model::Columns;

struct friend_boss_level : LevelRow {
    std::vector<int> kill_reward_loot, find_reward_loot, join_battle_loot;
    std::vector<int> per_battle_reward_loot;
    std::vector<int> friend_limit_level;  // [min, max] player level
    using columns =
        Columns<&friend_boss_level::Id, &friend_boss_level::battle_type, &friend_boss_level::boss_born,
                &friend_boss_level::c_battle_id, &friend_boss_level::c_battle_prefab,
                &friend_boss_level::kill_reward_loot, &friend_boss_level::find_reward_loot,
                &friend_boss_level::join_battle_loot, &friend_boss_level::per_battle_reward_loot,
                &friend_boss_level::friend_limit_level>;
};

struct friend_board_rank {
    int Id;
    int rank_lower;  // first rank of the band
    int rank_upper;  // last rank of the band
    std::vector<int> reward;
    std::string c_rank_icon;
    using columns =
        Columns<&friend_board_rank::Id, &friend_board_rank::rank_lower, &friend_board_rank::rank_upper,
                &friend_board_rank::reward, &friend_board_rank::c_rank_icon>;
};

// Id: channel
struct chat_proto {
    int Id, save_message_limit, send_interval, send_times_limit;
    using columns = Columns<&chat_proto::Id, &chat_proto::save_message_limit, &chat_proto::send_interval,
                            &chat_proto::send_times_limit>;
};

// Id: `mail_tid` of the messages
struct mail_set {
    std::string Id;
    int expire_date;
    int c_is_text;    // 0: the text has no placeholders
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

// The reward for commenting on a hero. Id: quality of the hero
struct award_evaluation {
    int Id;
    int grade;  // minimum grade of the comment
    std::vector<int> loot_id;
    using columns = Columns<&award_evaluation::Id, &award_evaluation::grade, &award_evaluation::loot_id>;
};

struct guide_proto {
    int Id, type, c_node_head_id;
    std::string c_condition;             // expression: when it starts
    std::string c_completion_condition;  // expression: when it is completed
    std::vector<int> reward;
    using columns =
        Columns<&guide_proto::Id, &guide_proto::type, &guide_proto::c_node_head_id, &guide_proto::c_condition,
                &guide_proto::c_completion_condition, &guide_proto::reward>;
};

// A step of the tutorial.
struct guide_node_proto {
    int Id;
    int is_constraint_input;                       // 1: only the target reacts to touches
    int is_mask;                                   // 1 or 2: darkens everything else
    std::string button_url;                        // path of the target
    int finger_state;                              // 0: no pointing hand
    int interactive;                               // 1: the target reacts to touches
    int save_point;                                // 1: the progress is saved
    std::string begin_trriger_event;               // raised when the step starts
    std::vector<std::string> begin_trriger_value;  // arguments of that event
    std::string finish_event;                      // ends the step
    int next_id;                                   // 0 for the last step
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

// A line of dialogue.
struct story_dialogue {
    int Id;
    std::string speech;
    int roleid;           // hero whose portrait is shown, or 0
    std::string name;     // a text key; empty: the layout keeps its last name
    std::string picture;  // a texture
    int pictureWide, pictureHigh, style;
    using columns = Columns<&story_dialogue::Id, &story_dialogue::speech, &story_dialogue::roleid,
                            &story_dialogue::name, &story_dialogue::picture, &story_dialogue::pictureWide,
                            &story_dialogue::pictureHigh, &story_dialogue::style>;
};

// Id: trigger of the story
struct story_condition {
    std::string Id;
    int groupId;  // a story_group
    using columns = Columns<&story_condition::Id, &story_condition::groupId>;
};

// A text in all languages.
template <class Key>
struct Translation {
    Key Id;
    std::string c_chinese, c_english;
    using columns = Columns<&Translation::Id, &Translation::c_chinese, &Translation::c_english>;
};
struct language_proto : Translation<int> {};                 // Id: LanguageKey
struct language_script_proto : Translation<std::string> {};  // Id: text key, as used in all tables
struct server_code_language : Translation<int> {};           // Id: code of a reply
struct package_language_proto : Translation<std::string> {};

struct loading_tips_proto {
    int Id;
    std::string desc;  // a text key
    using columns = Columns<&loading_tips_proto::Id, &loading_tips_proto::desc>;
};

// A feature that is locked at first. All conditions must be met.
struct sys_proto {
    int Id;
    std::string name;
    int level;      // minimum player level
    int roleday;    // minimum days since the player was created
    int serverday;  // minimum days since the server was opened
    using columns = Columns<&sys_proto::Id, &sys_proto::name, &sys_proto::level, &sys_proto::roleday,
                            &sys_proto::serverday>;
};

// A link to a window.
struct jump_proto {
    int Id;
    int sys_id;                    // sys_proto that must be unlocked
    std::string uitype;            // window
    std::vector<int> fixed_param;  // its arguments
    using columns =
        Columns<&jump_proto::Id, &jump_proto::sys_id, &jump_proto::uitype, &jump_proto::fixed_param>;
};

// Id: window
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
