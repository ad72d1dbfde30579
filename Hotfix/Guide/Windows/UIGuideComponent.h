#pragma once

#include "Hotfix/Guide/Windows/UIGuideMaskComponent.h"

namespace Hotfix {

struct guide_node_proto;

// The overlay of a running guide: a dark mask with a hole around the target, a hand that points at it, and
// the effects of the nodes. Forwards taps to the target only.
//
// Never blocks the player for good. While the target is covered or can't be tapped, the overlay hides. If a
// node waits too long for an event, the player can also tap anything.
class UIGuideComponent : public AUIBaseComponent {
public:
    void Awake();
    void Update(int milliseconds);

    // Sets up a node and plays its dialogue. With null, the overlay is empty.
    void SetUIInfo(const guide_node_proto* newNode);

    // Effects stay at their targets until they are deleted or the guide ends. These functions do nothing if
    // the key is in use.
    void CreateUIEffectTypeDefault(const std::string& key, const std::string& asset, const std::string& url);
    // Moves from one target to the other, repeatedly.
    void CreateUIEffectTypeS2E(const std::string& key, const std::string& asset, const std::string& startUrl,
                               const std::string& endUrl, int seconds);
    // Shows a speech bubble next to the target.
    void GuideCreatureUIEffectTypeBubble(const std::string& key, const std::string& asset,
                                         const std::string& url, const std::string& languageKey);
    void DeleteUIEffect(const std::string& key);

private:
    struct Effect {
        Engine::Handle<SceneObject> object;
        std::string url, endUrl;
        int duration = 0, age = 0;           // milliseconds
        Engine::Handle<SceneObject> bubble;  // stays on the screen, above or below the target
    };

    void OnPointerClick(const Engine::PointerEvent& event);
    bool IsBlocking() const;
    // Why the target can't be tapped, and how long the guide waits for a change. No name: it can.
    struct Obstacle {
        std::string name;
        int patience = 0;  // milliseconds
    };
    Obstacle FindObstacle() const;
    void Follow(int milliseconds);
    // Returns true if something is in front of the overlay.
    bool IsCovered() const;
    void ShowNode(bool value);
    // Returns true if the lower edge of the screen would clip the hand, so that it points from above.
    bool IsHandAbove(const SceneObject& object) const;
    void Point();
    void GiveUp();
    Effect* CreateUIEffect(const std::string& key, const std::string& asset, const std::string& url);
    void Place(Effect& effect, int milliseconds) const;

    Part<Image> mask = Require("mask");
    Part<SceneObject> transparent = Require("transparent"), handObj = Require("UIGuideHand"),
                      handHaloRoot = Require("handHaloRoot");
    Engine::Handle<SceneObject> haloEffect;
    Ref<UIGuideMaskCircularComponent> circularMask;
    Ref<UIGuideMaskRectComponent> rectMask;

    const guide_node_proto* node = nullptr;
    Engine::Handle<SceneObject> target;
    bool isShown = false;  // mask, hand and effects
    bool isAside = false;
    int waited = 0;  // milliseconds, because of an obstacle
    bool isLogged = false;
    std::map<std::string, Effect> createEffectDic;
};

}  // namespace Hotfix
