#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The health of a boss' parts, each where it is: shown for a moment when it is hit.
class UIBossHpComponent : public AUIBaseComponent {
public:
    void UpdateBossPartHp(const Creature& boss, int part);
    void UpdateHpPosition();  // each frame

private:
    struct Bar {
        Engine::Handle<SceneObject> object;
        const Creature* boss = nullptr;  // of the battle, which outlives its windows
        Engine::Tween fading;
    };
    void PlayAlphaAnimation(Bar& bar);
    void Place(const Bar& bar, int part) const;

    Part<SceneObject> partHp = Require("HpBar");
    std::map<int, Bar> partHpDict;
};

}  // namespace Hotfix
