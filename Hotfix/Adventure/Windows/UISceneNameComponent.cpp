/*
 * Puts main-level names into two texts: one follows the current level on every refresh, the other
 * takes its level from the window's first argument.
 */
#include "Hotfix/Adventure/Windows/UISceneNameComponent.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UISceneNameComponent::Awake() {
    // The level is read at the tap, so the button needs no update when the level changes.
    OnClick("titleBtn",
            [] { UIComponent::Instance().Show("UILevelInfo", MainLevelComponent::Instance().CurLevel()); });
}

void UISceneNameComponent::Refresh() {
    text->SetText(
        LevelHelper::GetLevelName(MainLevelComponent::Instance().CurLevel(), LevelDefine::LEVEL_TYPE_MAIN));
}

void UIStartVorrimComponent::Awake() { Say({{"startText", LanguageKey::BEGIN_EXPLORE}}); }

void UIStartVorrimComponent::OnShow(const WindowData& data) {
    levelText->SetText(LevelHelper::GetLevelName(data.Get<int>(0), LevelDefine::LEVEL_TYPE_MAIN));
}

}  // namespace Hotfix
