/*
 * Opens the home screen in stages. Awake places the bars and starts LoadPages, which creates the
 * page view after some short waits and stores it in `pages`. Until then that reference is empty,
 * so the handlers that use it check it first. Showing, hiding and a drag event all move the bars
 * through the same SlidingBars.
 */
#include "Hotfix/Lobby/UILobbyComponent.h"

#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Lobby/UiLobbyMoveAnimComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

void UILobbyComponent::Awake() {
    OnClick("chatBtn", [] { UIComponent::Instance().Show("UIMessageBoard"); });
    if (bgRimg) {
        bgRimg->Owner().transform.SetAnchoredPosition({0, UiLobbyMoveAnimComponent::GetBgOffSetPos()});
    }
    LoadPages().Forget();
    // Each offset points to the bar's own edge, for example 200 on y for the top and -200 on x for
    // the left.
    bars.Add(Find<SceneObject>("top"), 1, 200);
    bars.Add(Find<SceneObject>("right"), 0, 200);
    bars.Add(Find<SceneObject>("left1"), 0, -200);
    bars.Add(Find<SceneObject>("left"), 0, -200);
}

Engine::Task<> UILobbyComponent::LoadPages() {
    const Engine::CancellationToken lifetime = Lifetime();
    anchor->SetActive(false);
    // Each wait takes the lifetime token, so that the code after it doesn't run on a disposed
    // screen.
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS, lifetime);
    // Held by a handle, because the instance can be destroyed during the wait that follows.
    const Engine::Handle<SceneObject> object =
        mUI().AssetComponent()->GetUIPrefabInstance("middleUnAnim", anchor.Get());
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS, lifetime);
    if (!object) co_return;
    anchor->SetActive(true);
    pages = &UIHelper::CreateComponent<UiLobbyMoveAnimComponent>(mUI(), *object);

    // The first background stays on for five more seconds after the pages have been created.
    co_await TimeHelper::Timer().WaitAsync(5000, lifetime);
    if (bgRimg) bgRimg->SetEnabled(false);
}

UiLobbyMoveAnimComponent* UILobbyComponent::Pages() const { return pages.Get(); }

void UILobbyComponent::OnShow(const WindowData&) {
    BGMComponent::Instance().PlayMainMusic();
    OnHide2Show();  // the quick bar opens it again while another window covers it
}

void UILobbyComponent::OnHide2Show() {
    if (pages) pages->OnHide2Show();
    bars.Slide(true);
}

void UILobbyComponent::AddListener() {
    Listen(EventIdType::ContDelegateDragRefreshUiShow, [this](bool show) { bars.Slide(show); });
    // A new player level may unlock places.
    Listen(EventIdType::PLAYER_ATTR_CHANGE, [this](int, std::int64_t) {
        if (pages) pages->RefreshLocks();
    });
}

void UILobbyComponent::OnAsyncLoad(int step) {
    if (step == 1) RedDotComponent::On(mUI()).Regist(RedDotDefine::TYPE_MESSAGE_BOARD, *chatBtn);
    GuideComponent::CheckBranchGuide(GuideComponent::CheckPointLobby);
}

}  // namespace Hotfix
