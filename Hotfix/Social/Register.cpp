#include "Hotfix/Core/Register.h"
#include "Hotfix/Access/RedDotDataManager.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Social/Windows/UIHeroCommentComponent.h"
#include "Hotfix/Social/Windows/UIHeroEvaluateComponent.h"
#include "Hotfix/Social/Windows/UIMailComponent.h"
#include "Hotfix/Social/Windows/UIMessageBoardComponent.h"

namespace Hotfix {

void RegisterSocial(Framework::Registry& registry) {
    registry.Add<Mail_MsgHandler>();
    registry.Put(RedDotEntry{RedDotDefine::TYPE_MAIL,
                             [] { return MailComponent::Instance().HasUnreadMail(); },
                             {EventIdType::UPDATE_MAIL}});
    registry.Put(RedDotEntry::Of(RedDotDefine::TYPE_MESSAGE_BOARD,
                                 [] { return MessageBoardComponent::Instance().HasNewMessage(); },
                                 {EventIdType::MESSAGE_BOARD_STATE}));
    registry.Add<HeroComment_RewardUpdate_MsgHandle>();
    registry.Add<HeroComment_RoleGrade_Event>(EventIdType::UPDATE_ROLE_GRADE);

    AddWindow<UIHeroCommentComponent>(registry, {.asyncSteps = 1});
    AddWindow<UIHeroEvaluateComponent>(registry, {.waitsItsTurn = true, .asyncSteps = 1});
    AddWindow<UIMailComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIMailDetailComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIMessageBoardComponent>(registry, {.closesOnBlackClick = true});
}

}  // namespace Hotfix
