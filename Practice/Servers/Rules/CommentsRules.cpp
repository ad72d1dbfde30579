/*
 * Lets players read, like and write comments on heroes. The comments belong to the world and are
 * shared, while Opinions holds what one player has liked, written and been rewarded for.
 * CommentsOn creates a hero's list with two comments by neighbours when it is first needed. Lists
 * are stored with the newest last and shown with the newest first.
 */
#include <ranges>

#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Proto/comments.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Neighbours.h"

// Comments on heroes.
namespace Practice {

using namespace Hotfix;

namespace {

// Values of the type in requests: the first when writing a comment, the second when listing them.
constexpr int rewarded = 1, mostLiked = 2;

struct HeroComments {
    std::map<int, std::vector<hero_comment_info>> byHero;  // the newest last
    // Counts the comments on all heroes together, so an id is unique across them and LikeComment
    // can do without the hero.
    int written = 0;
};
struct Opinions {
    struct About {
        // Time of the last comment of either kind, or 0 if there is none.
        int time = 0;
        bool isRewarded = false;
    };
    std::map<int, About> byHero;
    std::set<std::string> liked;
};

void Write(HeroComments& comments, const Player& player, int hero, int star, const std::string& title,
           const std::string& content, int time) {
    hero_comment_info& comment = comments.byHero[hero].emplace_back();
    comment.set_id("comment" + std::to_string(++comments.written));
    comment.set_player_img(player.Info().img());
    comment.set_player_name(player.Info().player_name());
    comment.set_player_level(static_cast<int>(player.Get(AttrKeyDefine::PLAYER_LEVEL)));
    comment.set_title(title);
    comment.set_content(content);
    comment.set_star(star);
    comment.set_comment_time(time);
}

std::vector<hero_comment_info>& CommentsOn(Player& player, int hero) {
    auto& comments = player.world.Of<HeroComments>();
    // The row isn't used: the lookup is there to check the id before a list is created for it.
    player.Find<role_proto>(hero);
    if (comments.byHero.contains(hero)) return comments.byHero[hero];
    const auto neighbours = Neighbours(player.world);
    const int now = player.world.Now();
    const auto& say = player.world.say;
    // The older comment is written first, to keep the newest last. The indexes used here require
    // at least four neighbours.
    Write(comments, *neighbours[1], hero, 5, say("Never without", "离不开"),
          say("In my first team since the first day.", "从第一天起就在我的队伍里。"), now - 5 * 86400);
    Write(comments, *neighbours[3], hero, 4, say("Strong, with the right friends", "有好队友就很强"),
          say("Put a healer in the back row, and no boss is any trouble.",
              "后排放个治疗，什么首领都不在话下。"),
          now - 2 * 86400);
    comments.byHero[hero].front().set_like(12);
    comments.byHero[hero].back().set_like(3);
    return comments.byHero[hero];
}

// Returns true if the player may comment on a hero: he needs one with a sufficient grade.
bool MayComment(Player& player, int tid) {
    // The hero's quality selects the row with the required grade. Without a row, nobody may
    // comment on the hero.
    const auto* const row = player.tables.Get<award_evaluation>(player.Find<role_proto>(tid).quality);
    return row && std::ranges::any_of(player.possessions.Heroes(), [&](const role_info& hero) {
               return hero.tid() == tid && Possessions::Get(hero, AttrKeyDefine::GRADE) >= row->grade;
           });
}

void GetRecords(Player& player, const hero_comment_reward_list_c2s&, hero_comment_reward_list_s2c& reply) {
    // A set, because a player can own the same hero several times but needs one record for it.
    std::set<int> known;
    for (const role_info& hero : player.possessions.Heroes()) {
        if (MayComment(player, hero.tid())) known.insert(hero.tid());
    }
    for (const int tid : known) {
        // Creates an entry if there is none; its defaults mean no comment and no reward yet.
        const auto& about = player.Of<Opinions>().byHero[tid];
        hero_comment_time& info = *reply.add_comment_infos();
        info.set_hero_tid(tid);
        info.set_comment_time(about.time);
        info.set_reward_state(about.isRewarded ? 1 : 0);
    }
}

void GetComments(Player& player, const hero_comment_list_c2s& request, hero_comment_list_s2c& reply) {
    // This must be a copy: the list is reversed, sorted and partly moved into the reply, which
    // would ruin the stored one.
    auto comments = CommentsOn(player, request.hero_id());
    std::ranges::reverse(comments);
    if (request.type() == mostLiked)
        std::ranges::stable_sort(comments, std::greater(), &hero_comment_info::like);
    for (hero_comment_info& comment : comments | std::views::take(std::max(0, request.count()))) {
        comment.set_like_state(player.Of<Opinions>().liked.contains(comment.id()) ? 1 : 0);
        *reply.add_comments() = std::move(comment);
    }
}

void LikeComment(Player& player, const hero_comment_like_c2s& request, hero_comment_like_s2c&) {
    // The request names only the comment, so the lists of all heroes are searched.
    for (auto& [hero, comments] : player.world.Of<HeroComments>().byHero) {
        const auto found = std::ranges::find(comments, request.commentid(), &hero_comment_info::id);
        if (found == comments.end()) continue;
        // insert reports false if the id was there already, so one step both checks and records
        // the like.
        RefuseUnless(player.Of<Opinions>().liked.insert(found->id()).second, Refusal::AlreadyTaken);
        found->set_like(found->like() + 1);
        return;
    }
    Refuse(Refusal::NotFound);
}

void Comment(Player& player, const hero_comment_c2s& request, hero_comment_s2c& reply) {
    auto& about = player.Of<Opinions>().byHero[request.tid()];
    const int now = player.world.Now();
    RefuseUnless(MayComment(player, request.tid()) && request.star() >= 1 && request.star() <= 5);
    RefuseUnless(!request.title().empty() && !request.content().empty());
    // A rewarded comment is possible once per hero, on any day. Others are limited to one per hero
    // and calendar day, and a rewarded comment earlier that day counts too.
    if (request.type() == rewarded) {
        RefuseUnless(!about.isRewarded, Refusal::AlreadyTaken);
        const int quality = player.Find<role_proto>(request.tid()).quality;
        for (const int loot : player.Find<award_evaluation>(quality).loot_id) {
            player.GiveLoot(loot, reply.mutable_rewards());
        }
        about.isRewarded = true;
    } else {
        RefuseUnless(GameWorld::CalendarDayOf(about.time) != GameWorld::CalendarDayOf(now),
                     Refusal::LimitReached);
    }
    // Called for its effect: it adds the neighbours' comments first. If the player's comment
    // created the list, CommentsOn would find it and leave them out for good.
    CommentsOn(player, request.tid());
    Write(player.world.Of<HeroComments>(), player, request.tid(), request.star(), request.title(),
          request.content(), now);
    about.time = now;
}

}  // namespace

void RegisterCommentsRules(Rulebook& rules) {
    rules.On(GetRecords);
    rules.On(GetComments);
    rules.On(LikeComment);
    rules.On(Comment);
}

}  // namespace Practice
