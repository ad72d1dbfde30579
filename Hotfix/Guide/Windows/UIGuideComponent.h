#pragma once

#include "Hotfix/Guide/Windows/UIGuideMaskComponent.h"

namespace Hotfix {

struct guide_node_proto;

// Over everything while a guide runs: darkness with a hole around what is to be touched, a hand that points
// at it, and what the nodes put there. Touches that reach it go on to the target only.
//
// It never stands in the player's way. While something covers its target, or that can't be touched, it steps
// aside, and comes back when it can; a node that waits too long for an event lets him through as well.
class UIGuideComponent : public AUIBaseComponent {
public:
    void Awake();
    void Update(int milliseconds);

    // Lays out the node, none for an empty overlay, and plays its dialogue.
    void SetUIInfo(const guide_node_proto* newNode);

    // Effects stay at their targets until they are deleted, or the guide ends. A key that is taken gives
    // none.
    void CreateUIEffectTypeDefault(const std::string& key, const std::string& asset, const std::string& url);
    // Travels from one target to the other, again and again.
    void CreateUIEffectTypeS2E(const std::string& key, const std::string& asset, const std::string& startUrl,
                               const std::string& endUrl, int seconds);
    // Says something beside its target.
    void GuideCreatureUIEffectTypeBubble(const std::string& key, const std::string& asset,
                                         const std::string& url, const std::string& languageKey);
    void DeleteUIEffect(const std::string& key);

private:
    struct Effect {
        Engine::Handle<SceneObject> object;
        std::string url, endUrl;
        int duration = 0, age = 0;           // milliseconds
        Engine::Handle<SceneObject> bubble;  // keeps on the screen, above or below the target
    };

    void OnPointerClick(const Engine::PointerEvent& event);
    bool IsBlocking() const;
    // What keeps the player from the target, and for how long the guide waits for it. Nothing: no name.
    struct Obstacle {
        std::string name;
        int patience = 0;  // milliseconds
    };
    Obstacle FindObstacle() const;
    void Follow(int milliseconds);
    // Whether somebody stands before the overlay itself.
    bool IsCovered() const;
    void ShowNode(bool value);
    // The hand comes from below, unless the edge of the screen would cut it off.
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
    int waited = 0;  // milliseconds, for what the node needs
    bool isLogged = false;
    std::map<std::string, Effect> createEffectDic;
};

}  // namespace Hotfix
