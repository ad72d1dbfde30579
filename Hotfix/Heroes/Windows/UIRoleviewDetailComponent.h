#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/Windows/UIBossInfoPropertyItemComponent.h"
#include "Hotfix/Heroes/Windows/UIGradeItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LongPressComponent.h"

namespace Hotfix {

// A hero's attributes, and the button that raises its level. While the button is held, the levels rise on a
// copy of the hero; on release, one request asks for the last level. At the hero's level cap the button leads
// to the next grade.
class UIRoleviewDetailComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;

    // Shows the server's data of a hero.
    void RefreshData(CreatureData& role, bool isPreviewMode);
    void RefreshFightText();
    void RefreshBaseAttr();
    void RefreshRoleGrade();
    void RefreshCostItem();
    // The hero as shown: a copy with simulated levels while the player raises them, until the server has
    // confirmed them. Null if the hero has been removed.
    CreatureData* Shown() const { return isSimulated && serverData ? tempData.Get() : serverData.Get(); }

private:
    enum class Next { Level, Grade, Nothing };
    Next NextOf(const CreatureData& role) const;
    bool IsPreviewValid() const;

    void OnStep();
    void OnEnd();
    void SimulateLevelUp();
    Engine::Task<> SendLevelupRequest(int level);
    void ShowUIGrade();

    // Returns how many items are left after paying for the simulated levels.
    std::int64_t Owned(int tid) const;
    bool CanAfford(const RowList& costs) const;

    void RefreshUI();
    void RefreshLevel();
    void RefreshButton(const CreatureData& role, Next next);
    void RefreshClass();

    Part<Text> levelText = Require("levelText"), gradeBtnText = Require("gradeBtnText"),
               classNameText = Require("classNameText"), maxText = Require("maxText"),
               fightText = Require("fightText");
    Part<Image> classIcon = Require("classIcon"), btnGrade = Require("btnGrade");
    Part<Image> itemImages[2] = {Require("item1Image"), Require("item2Image")};
    Part<Text> itemTexts[2] = {Require("item1Text"), Require("item2Text")};
    Part<SceneObject> normalGroup = Require("normalGroup"), maxGroup = Require("maxGroup"),
                      posNode = Require("posNode");
    Part<ItemGroup<UIBossInfoPropertyItemComponent>> attributes = Require("baseNode");
    Part<ItemGroup<UIGradeItemComponent>> grades = Require("advGrid");
    LongPressComponent* press = nullptr;

    Ref<CreatureData> serverData, tempData;
    bool isPreviewMode = false;
    bool isSimulated = false;  // tempData is shown
    int serverLevel = 0;       // when the button was pressed
    bool isPressed = false;
    bool isNeedShowUIGrade = false;  // when the button is released
};

}  // namespace Hotfix
