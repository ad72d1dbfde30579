/*
 * Connects the guide's handlers and windows to the rest of the game. `RegisterGuide` ties each
 * handler class to an event id: first those that report to the running guide, then the actions
 * that its nodes start. The windows come last.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Guide/Events.h"
#include "Hotfix/Guide/GuideEvents.h"
#include "Hotfix/Guide/Windows/UIGuideComponent.h"
#include "Hotfix/Guide/Windows/UIGuidePosterComponent.h"
#include "Hotfix/Guide/Windows/UIGuideRewardComponent.h"
#include "Hotfix/Guide/Windows/UIGuideRoleCardTemplateComponent.h"

namespace Hotfix {

void RegisterGuide(Registry& registry) {
    // This event carries a whole list of strings, while the four window events below carry just
    // the window's name.
    registry.Add<GuideEvent>(EventIdType::GUIDE_PASS);
    registry.Add<GuideEvent_UIShow>(EventIdType::UI_SHOW);
    registry.Add<GuideEvent_UIHide>(EventIdType::UI_HIDE);
    registry.Add<GuideEvent_UIAsyncLoad>(EventIdType::UI_ASYNCLOAD);
    registry.Add<GuideEvent_UIShowAnimOver>(EventIdType::UI_SHOW_ANIM_OVER);

    // `DoGuideNode` starts such actions by the name in `begin_trriger_event`, with the strings of
    // `begin_trriger_value` as their argument.
    registry.Add<GuideShowUI>(EventIdType::GUIDE_SHOW_UI);
    registry.Add<GuideInteractable>(EventIdType::GUIDE_UI_BUTTON_INTERACTABLE);
    registry.Add<GuideUnteractable>(EventIdType::GUIDE_UI_BUTTON_UNTERACTABLE);
    registry.Add<GuideChangeTeamPosition>(EventIdType::GUIDE_UI_CHANGE_TEAM_POSITION);
    registry.Add<GuideCreateUIEffectTypeDefault>(EventIdType::GUIDE_CREATE_UI_EFFECT_TYPE_DEFAULT);
    registry.Add<GuideCreateUIEffectTypeS2E>(EventIdType::GUIDE_CREATE_UI_EFFECT_TYPE_S2E);
    registry.Add<GuideCreatureUIEffectTypeBubble>(EventIdType::GUIDE_CREATE_UI_EFFECT_TYPE_BUBBLE);
    registry.Add<GuideDeleteUIEffect>(EventIdType::GUIDE_DELETE_UI_EFFECT);

    // The overlay has its own mask, which is dark for some nodes only, so it gets no black
    // background.
    AddWindow<UIGuideComponent>(registry, {.blackBg = false, .staysOnHideAll = true});
    AddWindow<UIGuidePosterComponent>(registry);
    AddWindow<UIGuideRewardComponent>(registry);
    AddWindow<UIGuideRoleCardTemplateComponent>(registry, {.blackBg = false});
}

}  // namespace Hotfix
