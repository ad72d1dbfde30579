#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Health bars at the parts of a boss. Each appears for a moment when its part is hit.
class UIBossHpComponent : public AUIBaseComponent {
public:
    void UpdateBossPartHp(const Creature& boss, int part);
    void UpdateHpPosition();  // called each frame

private:
    struct Bar {
        Engine::Handle<SceneObject> object;
        const Creature* boss = nullptr;  // owned by the battle, which outlives its windows
        Engine::Tween fading;
    };
    void PlayAlphaAnimation(Bar& bar);
    void Place(const Bar& bar, int part) const;

    Part<SceneObject> partHp = Require("HpBar");
    std::map<int, Bar> partHpDict;
};

}  // namespace Hotfix
