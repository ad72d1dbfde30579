/*
 * Shows rising text lines, singly or in groups, and starts reward flights. ShowMsg and ShowMsgList
 * take a line or group from an object pool, fill it, start its tween and give it back to the pool
 * when the tween completes. showItemList and flyTipQueue hold what is still in the air, so that it
 * can be finished early or replaced. Reward flights are delegated to one UIFlyBoomItem for each
 * node.
 */
#include "Hotfix/Widgets/UIFlyTipsComponent.h"

#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/UI/UIObjectPoolComponent.h"

namespace Hotfix {

// Single lines

void UIFlyTipsItemComponent::Awake() { mUI().AddComponent<UIEffectComponent>(); }

void UIFlyTipsItemComponent::Show(const FlyTipData& data) {
    const bool isGain = data.effectId == FlyTip::Gain;
    desc->SetText(data.msg);
    desc->SetColor(isGain ? ColorInt(92, 252, 111) : ColorHelper::Red);
    // A line from the pool still stands at the height to which its last tween raised it.
    desc->Owner().transform.SetLocalPosition({});
    // Switched off first in both cases: a reused line may still show the glow of an earlier gain,
    // and a new gain needs the change from off to on.
    effectNode->SetActive(false);
    if (!isGain) return;
    // Created with the first gain, then kept for as long as the line is reused.
    if (!greenEffect) {
        greenEffect = mUI().GetComponent<UIEffectComponent>()->ShowEffect(
            UIEffectNameDefine::UI_EFFECT_GREEN_UP, *effectNode);
    }
    effectNode->SetActive(true);  // restarts the effect
}

void UIFlyTipsItemComponent::DoTween(std::function<void()> callback) {
    tween = Engine::TweenLocalPosition(desc->Owner(), 1, 60, 1).OnComplete(std::move(callback));
}

// Groups of lines

void UIFlyTipsGroupComponent::Awake() { tween = {}; }

void UIFlyTipsGroupComponent::ShowMsgList(const std::vector<FlyTipData>& list) {
    // Undoes the moves that MakeRoom made while this group was an older one.
    if (home) lines->mUI().RootObject->transform.SetLocalPosition(*home);
    lines->Reset();
    for (const FlyTipData& data : list) lines->NewItemWithComponent<UIFlyTipsItemComponent>().Show(data);
}

void UIFlyTipsGroupComponent::MakeRoom(std::size_t count) {
    // Height of a line: two new lines push an older group up by 84.
    constexpr float line = 42;
    Engine::Transform& place = lines->mUI().RootObject->transform;
    // Saved before the first move only; a second call would otherwise take the raised place for
    // the original one.
    if (!home) home = place.LocalPosition();
    place.SetLocalPosition(place.LocalPosition() + Engine::Vector3(0, line * static_cast<float>(count), 0));
}

void UIFlyTipsGroupComponent::DoTween(std::function<void()> callback) {
    // MakeRoom moves the lines inside the group while this tween moves the group itself, so the
    // two don't disturb each other.
    mUI().RootObject->transform.SetLocalPosition({});
    tween = Engine::TweenLocalPosition(*mUI().RootObject, 1, 80, 1)
                .SetEase(Engine::Ease::OutSine)
                .OnComplete(std::move(callback));
}

// The window's component

void UIFlyTipsComponent::Awake() {
    flyNode = &SceneObject::Create("flyNode", mUI().RootObject.Get(), true);
    objectPoolComponent =
        &UIHelper::CreateObjectPool<UIFlyTipsItemComponent>(mUI(), *flyNode, "UIFlyTipsItem");
    tipGroupPoolComponent =
        &UIHelper::CreateObjectPool<UIFlyTipsGroupComponent>(mUI(), *flyNode, "UIFlyTipsGroup");
}

void UIFlyTipsComponent::ShowMsg(const std::string& msg, SceneObject& obj, FlyTip effectId) {
    auto& tip = objectPoolComponent->GetNextItem();
    UIHelper::SetParent(*tip.mUI().RootObject, obj);
    tip.Show({msg, effectId});
    tip.DoTween([this, &tip] {
        std::erase(showItemList, Ref(&tip));
        objectPoolComponent->AddItemToPool(tip);
    });
    showItemList.push_back(&tip);
}

void UIFlyTipsComponent::ShowMsgList(const std::vector<FlyTipData>& datas) {
    UIFlyTipsGroupComponent* group = nullptr;
    // With MAX_NUM at 2, a third list takes over the group of the first. That group leaves the
    // queue before it is added again as the newest.
    if (std::ssize(flyTipQueue) >= MAX_NUM) {
        group = flyTipQueue.front();
        flyTipQueue.pop_front();
        // Kill, not KillCompleted: the old callback would put the group into the pool although it
        // is about to be shown again.
        group->KillTween();
    } else {
        group = &tipGroupPoolComponent->GetNextItem();
    }
    // Done before the new group joins the queue, so that only the older ones move.
    for (UIFlyTipsGroupComponent* older : flyTipQueue) older->MakeRoom(datas.size());
    flyTipQueue.push_back(group);
    group->ShowMsgList(datas);
    group->DoTween([this, group] {
        std::erase(flyTipQueue, group);
        tipGroupPoolComponent->AddItemToPool(*group);
    });
}

void UIFlyTipsComponent::ShowFlyEffect(SceneObject& obj, SceneObject& tarObj, SceneObject& node,
                                       FlyBoom size) {
    // A new node gets an empty entry here, which the next line fills; later flights on the node
    // find the same item.
    Ref<UIFlyBoomItem>& item = boomItemList[node.InstanceId()];
    if (!item) item = &UIHelper::CreateComponent<UIFlyBoomItem>(mUI(), node);
    item->ShowBoomFly(obj, tarObj, size);
}

void UIFlyTipsComponent::ClearAllTween() {
    // Completing a tween runs the callback from ShowMsg, which erases from showItemList. Taking
    // the list out first keeps this loop's iterators valid.
    for (const auto& tip : std::exchange(showItemList, {})) {
        if (tip) tip->KillTween();
    }
}

void UIFlyTipsComponent::ClearAllFly() {
    for (const auto& [node, item] : boomItemList) {
        if (item) item->KillTween();
    }
}

}  // namespace Hotfix
