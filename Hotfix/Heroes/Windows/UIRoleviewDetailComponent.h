#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/Windows/UIBossInfoPropertyItemComponent.h"
#include "Hotfix/Heroes/Windows/UIGradeItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LongPressComponent.h"

namespace Hotfix {

// How strong a hero is, and the button that raises its level. While the player holds it the levels rise at
// once, on a copy of the hero; one request asks for the last one when he lets go. At the hero's cap the
// button leads to the next grade.
class UIRoleviewDetailComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;

    // Shows what the server says of the hero.
    void RefreshData(CreatureData& role, bool isPreviewMode);
    void RefreshFightText();
    void RefreshBaseAttr();
    void RefreshRoleGrade();
    void RefreshCostItem();
    // The hero as it is shown: with the levels to come while the player raises them, and until the server has
    // told of them. None once it is gone.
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

    // What the bag holds, less what the levels to come take.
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
    int serverLevel = 0;       // the server's, when the press began
    bool isPressed = false;
    bool isNeedShowUIGrade = false;  // when this press ends
};

}  // namespace Hotfix
