#pragma once

#include <deque>

#include "Engine/Animation/Tween.h"
#include "Hotfix/Widgets/UIFlyBoomItem.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

enum class FlyTip { Gain, Loss };  // green with a glow, or red

struct FlyTipData {
    std::string msg;
    FlyTip effectId = FlyTip::Gain;
};

class UIFlyTipsItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const FlyTipData& data);
    // Rises, then calls `callback`.
    void DoTween(std::function<void()> callback);
    void KillTween() { tween.KillCompleted(); }

private:
    Part<Text> desc = Require("desc");
    Part<SceneObject> effectNode = Require("effectNode");
    Engine::Handle<SceneObject> greenEffect;
    Engine::Tween tween;
};

// Several lines that rise together.
class UIFlyTipsGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    void ShowMsgList(const std::vector<FlyTipData>& list);
    // Moves the lines up, so that `count` newer ones fit below.
    void MakeRoom(std::size_t count);
    void DoTween(std::function<void()> callback);
    void KillTween() { tween.Kill(); }

private:
    Part<UIItemCreaterComponent> lines = Require("grid");
    std::optional<Engine::Vector3> home;  // the original position, if the lines have been moved up
    Engine::Tween tween;
};

// Messages and rewards that fly in a window: attributes that the player has gained or lost, and rewards on
// their way to a counter. Placed on the window, or on the part of it where the lines appear:
//
//     Part<UIFlyTipsComponent> flyTips = Require("attrs");
//
//     flyTips->ShowMsgList({{"+120 health"}, {"-3 speed", FlyTip::Loss}});
class UIFlyTipsComponent : public AUIBaseComponent {
public:
    static constexpr int MAX_NUM = 2;  // groups at a time; a new one replaces the oldest

    void Awake();
    void ShowMsg(const std::string& msg, SceneObject& obj, FlyTip effectId);
    void ShowMsgList(const std::vector<FlyTipData>& datas);
    // Copies of `obj` burst from it and fly to `tarObj`, which shrinks briefly as each arrives. `node`
    // becomes their parent.
    void ShowFlyEffect(SceneObject& obj, SceneObject& tarObj, SceneObject& node, FlyBoom size);
    // Completes all animations of ShowMsg.
    void ClearAllTween();
    void ClearAllFly();

private:
    Engine::Handle<SceneObject> flyNode;
    UIObjectPoolComponent<UIFlyTipsItemComponent>* objectPoolComponent = nullptr;
    UIObjectPoolComponent<UIFlyTipsGroupComponent>* tipGroupPoolComponent = nullptr;
    std::vector<Ref<UIFlyTipsItemComponent>> showItemList;
    std::deque<UIFlyTipsGroupComponent*> flyTipQueue;
    std::map<std::uint32_t, Ref<UIFlyBoomItem>> boomItemList;  // by the node's id
};

}  // namespace Hotfix
