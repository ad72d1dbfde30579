/*
 * Shows short messages as moving lines taken from an object pool. A call to ShowSystemTips raises
 * an event, whose handler opens the window and passes the text to ShowMsg. The set of visible
 * texts drops repeats and tells Update when to keep the window in front.
 */
#include "Hotfix/Windows/UISystemTipsComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIObjectPoolComponent.h"

namespace Hotfix {

void UISystemTipsItemComponent::DoMove(std::function<void()> callback) {
    Engine::TweenLocalPosition(*mUI().RootObject, 1, 100, 2).OnComplete(std::move(callback));
}

void UISystemTipsComponent::Awake() {
    objectPoolComponent = &UIHelper::CreateObjectPool<UISystemTipsItemComponent>(
        mUI(), Require<SceneObject>("tips"), "UISystemTipsItem");
}

void UISystemTipsComponent::ShowMsg(const std::string& msg) {
    // While "A" is visible, another "A" stops here, but "B" gets a line of its own.
    if (!showTipList.insert(msg).second) return;
    auto& tip = objectPoolComponent->GetNextItem();
    tip.Show(msg);
    // The text is captured by value, as the caller's string may be gone when the movement ends.
    tip.DoMove([this, msg, &tip] {
        showTipList.erase(msg);
        objectPoolComponent->AddItemToPool(tip);
    });
}

// Stay in front of windows that open while a tip is visible: often the same event has opened them.
void UISystemTipsComponent::Update() {
    if (!showTipList.empty()) UIComponent::Instance().PutInFront(mUI());
}

void ShowSystemTips(const std::string& text) { Game::EventSystem().Run(EventIdType::ShowSystemTips, text); }

void ShowSystemTips_Event::Run(std::string msg) {
    // Without a window manager the message is dropped.
    auto* const manager = UIComponent::InstanceOrNone();
    if (!manager) return;
    manager->Show("UISystemTips");
    if (auto* tips = manager->Get<UISystemTipsComponent>("UISystemTips")) tips->ShowMsg(msg);
}

}  // namespace Hotfix
