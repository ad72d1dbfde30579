#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The main level where the player's team walks, behind the window "UILevelChoose". There is one at a time:
// "StartVorrim" makes it in the place of the one before, "EndVorrim" ends it, as each battle does.
class VorrimComponent : public Component, public Singleton<VorrimComponent> {
public:
    void Awake(int level) { levelId = level; }
    int LevelId() const { return levelId; }

private:
    int levelId = 0;
};

class StartVorrimEvent : public AEvent<int, int> {
    void Run(int levelId, int levelType) override;
};
class EndVorrim_Event : public AEvent<> {
    void Run() override;
};
// The scene stands: its window opens.
class Vorrim_Event : public AEvent<bool> {
    void Run(bool isAutoExplore) override;
};

}  // namespace Hotfix
