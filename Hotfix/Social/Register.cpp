/*
 * Fills a registry with what the rest of the game needs to reach the social features: message and
 * event handlers, jump targets, the way back from a friend boss level, red dot conditions and
 * window settings. RegisterSocial is the entry point and calls RegisterFriends, which is private
 * to this file. The lambdas look up their components when they run, so the components don't take
 * part in the registration itself. A window, dot or jump that is missing here can't be found
 * through the registry, even if its class exists.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/SwitchSceneComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Social/Windows/UIFriendBossFightWindows.h"
#include "Hotfix/Social/Windows/UIFriendBossRewardWindows.h"
#include "Hotfix/Social/Windows/UIFriendComponent.h"
#include "Hotfix/Social/Windows/UIFriendMailComponent.h"
#include "Hotfix/Social/Windows/UIHeroCommentComponent.h"
#include "Hotfix/Social/Windows/UIHeroEvaluateComponent.h"
#include "Hotfix/Social/Windows/UIMailComponent.h"
#include "Hotfix/Social/Windows/UIMessageBoardComponent.h"
#include "Hotfix/Social/Windows/UIPlayerInformationComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

namespace {

// Message handlers are added by type alone, while an event handler also needs the id of the event
// that triggers it. A red dot entry joins a type, a condition and a list of events. If a condition
// comes to depend on other data, the event for that data belongs in its list too.
void RegisterFriends(Framework::Registry& registry) {
    registry.Add<UpdateFriendList_MsgHandler>();
    registry.Add<UpdateApplyForFirendList_MsgHandler>();
    registry.Add<UpdateFriendBossInfo_MsgHandler>();
    // Tied to the hiding of the battle result rather than to the end of the fight, so that the
    // settlement follows the result instead of competing with it.
    registry.Add<FriendBossSettlementEvent>(EventIdType::UI_BATTLE_RESULT_HIDE);
    // The id that was matched is at index 0 of the jump, so the tab is read from index 1: a jump
    // {FRIEND, 2} passes 2 to OpenFriend.
    registry.Put(JumpTarget{.jump = {JumpIdDefine::FRIEND}, .go = [](const std::vector<int>& jump) {
                                FriendHelper::OpenFriend(At(jump, 1)).Forget();
                            }});
    // The key has two parts here, so this target is for level jumps of the friend boss type only.
    // Any further numbers in the jump are ignored, and the player lands on the friend list, where
    // each friend's boss has its button.
    registry.Put(JumpTarget{
        .jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_FRIEND_BOSS},
        .go = [](const std::vector<int>&) { FriendHelper::OpenFriend(FriendDefine::TAB_LIST).Forget(); }});
    // Unlike the jump targets, this returns the task instead of detaching it, so the caller can
    // wait until the window is open. IsFriendBossOwn is read when the lambda runs, so it must
    // still describe the fight that the player is leaving.
    registry.Put(WayBack{LevelDefine::LEVEL_TYPE_FRIEND_BOSS, [] {
                             return FriendHelper::OpenFriend(
                                 SwitchSceneComponent::Instance().IsFriendBossOwn()
                                     ? FriendDefine::TAB_OWN_BOSS
                                     : FriendDefine::TAB_LIST);
                         }});
    // The entrance takes both events, which the dots for requests and for friends below take one
    // at a time.
    const std::vector<AnyEvent> gifts{EventIdType::UPDATE_FRIENDS, EventIdType::UPDATE_FRIEND_REQUESTS};
    registry.Put(RedDotEntry{RedDotDefine::TYPE_FRIEND_ENTER, &FriendHelper::HaveNewRedDot, gifts});
    registry.Put(RedDotEntry{RedDotDefine::TYPE_FRIEND_REQUEST,
                             &FriendHelper::HaveRequestRedDot,
                             {EventIdType::UPDATE_FRIEND_REQUESTS}});
    registry.Put(RedDotEntry{
        RedDotDefine::TYPE_FRIEND, &FriendHelper::CanGetGiftRedDot, {EventIdType::UPDATE_FRIENDS}});
    registry.Put(RedDotEntry::Of(RedDotDefine::TYPE_FRIEND_WELFARE, &FriendHelper::CanSearchBossRedDot,
                                 {EventIdType::UPDATE_FRIEND_BOSS}));

    // The blurred background takes the place of the black one, so there is no black area to click
    // and the window is closed with its own button.
    AddWindow<UIFriendComponent>(registry, {.covers = Covers::World,
                                            .opens = Opens::WithBounce,
                                            .blackBg = false,
                                            .with = {"UIBlurBg", "UITopInformation"}});
    AddWindow<UIFriendBossDamageRankComponent>(registry,
                                               {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIFriendBossHeadEnterComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIFriendBossRewardComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIFriendBossRewardRankComponent>(registry,
                                               {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIFriendBossSettlementComponent>(registry,
                                               {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIFriendBossSweepComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIFriendMailComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIPlayerInformationComponent>(registry,
                                            {.opens = Opens::WithBounce, .closesOnBlackClick = true});
}

}  // namespace

void RegisterSocial(Framework::Registry& registry) {
    registry.Add<Mail_MsgHandler>();
    registry.Put(RedDotEntry{RedDotDefine::TYPE_MAIL,
                             [] { return MailComponent::Instance().HasUnreadMail(); },
                             {EventIdType::UPDATE_MAIL}});
    // The condition only reads a flag that MessageBoardComponent keeps, so evaluating the dot
    // sends no request.
    registry.Put(RedDotEntry::Of(RedDotDefine::TYPE_MESSAGE_BOARD,
                                 [] { return MessageBoardComponent::Instance().HasNewMessage(); },
                                 {EventIdType::MESSAGE_BOARD_STATE}));
    RegisterFriends(registry);
    registry.Add<HeroComment_RewardUpdate_MsgHandle>();
    registry.Add<HeroComment_RoleGrade_Event>(EventIdType::UPDATE_ROLE_GRADE);

    AddWindow<UIHeroCommentComponent>(registry, {.asyncSteps = 1});
    AddWindow<UIHeroEvaluateComponent>(registry, {.queued = true, .asyncSteps = 1});
    AddWindow<UIMailComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIMailDetailComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIMessageBoardComponent>(registry, {.closesOnBlackClick = true});
}

}  // namespace Hotfix
