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
    // Rises, then calls back.
    void DoTween(std::function<void()> callback);
    void KillTween() { tween.KillCompleted(); }

private:
    Part<Text> desc = Require("desc");
    Part<SceneObject> effectNode = Require("effectNode");
    Engine::Handle<SceneObject> greenEffect;
    Engine::Tween tween;
};

// Some lines that rise together.
class UIFlyTipsGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    void ShowMsgList(const std::vector<FlyTipData>& list);
    // For newer ones, which appear below it.
    void MakeRoom(std::size_t count);
    void DoTween(std::function<void()> callback);
    void KillTween() { tween.Kill(); }

private:
    Part<UIItemCreaterComponent> lines = Require("grid");
    std::optional<Engine::Vector3> home;  // of the lines, while others stand below
    Engine::Tween tween;
};

// What a window lets fly: attributes that the player has gained or lost, and rewards on their way to where
// they are counted. The window puts it on itself or on one of its parts, where the groups of lines appear:
//
//     Part<UIFlyTipsComponent> flyTips = Require("attrs");
//
//     flyTips->ShowMsgList({{"+120 health"}, {"-3 speed", FlyTip::Loss}});
class UIFlyTipsComponent : public AUIBaseComponent {
public:
    static constexpr int MAX_NUM = 2;  // groups at a time; a further one takes the place of the first

    void Awake();
    void ShowMsg(const std::string& msg, SceneObject& obj, FlyTip effectId);
    void ShowMsgList(const std::vector<FlyTipData>& datas);
    // Copies of `obj` burst from it and fly to `tarObj`, which feels each arrive. They are drawn where `node`
    // is.
    void ShowFlyEffect(SceneObject& obj, SceneObject& tarObj, SceneObject& node, FlyBoom size);
    // All that are on their way arrive at once.
    void ClearAllTween();
    void ClearAllFly();

private:
    Engine::Handle<SceneObject> flyNode;
    UIObjectPoolComponent<UIFlyTipsItemComponent>* objectPoolComponent = nullptr;
    UIObjectPoolComponent<UIFlyTipsGroupComponent>* tipGroupPoolComponent = nullptr;
    std::vector<Ref<UIFlyTipsItemComponent>> showItemList;
    std::deque<UIFlyTipsGroupComponent*> flyTipQueue;
    std::map<std::uint32_t, Ref<UIFlyBoomItem>> boomItemList;  // by the node
};

}  // namespace Hotfix
