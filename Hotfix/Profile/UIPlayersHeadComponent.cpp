/*
 * Fills a portrait widget and remembers the icon name, level and player name that it set last, so
 * that repeated calls with equal values skip the sprite lookup and the text changes. Awake resets
 * this memory and the action before it binds the click. Clicks run whichever action SetInfo stored
 * last.
 */
#include "Hotfix/Profile/UIPlayersHeadComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UIPlayersHeadComponent::Awake() {
    IconSpriteNameCache.clear();
    nameCache.clear();
    levelCache = 0;
    onHeadAction = nullptr;
    if (!Find<Button>("headBtn")) return;
    const auto click = [this] {
        if (!onHeadAction) return;
        PlayClickSound();
        const Action action = onHeadAction;  // which may close the window
        action();
    };
    OnClick("headBtn", click, Press::Plain);
}

void UIPlayersHeadComponent::Dispose() {
    if (IsDisposed()) return;
    AUIBaseComponent::Dispose();
    // Releases whatever the callback has captured, since the component may outlive its disposal.
    onHeadAction = nullptr;
}

void UIPlayersHeadComponent::SetInfo(const std::string& icon, int level, Action onClickAction,
                                     const std::string& name) {
    SetHead(icon);
    SetLevel(level);
    SetName(name);
    onHeadAction = std::move(onClickAction);
}

void UIPlayersHeadComponent::SetInfo(Engine::Sprite* icon, int level, Action onClickAction,
                                     const std::string& name) {
    iconImg->SetSprite(icon);
    // Passing the remembered name back makes SetHead return at once, so the sprite set above stays
    // in place.
    SetInfo(IconSpriteNameCache, level, std::move(onClickAction), name);
}

void UIPlayersHeadComponent::SetHead(const std::string& icon) {
    if (icon == IconSpriteNameCache) return;
    IconSpriteNameCache = icon;
    iconImg->SetSprite(mUI().AtlasComponent().GetRoleHeadSprite(icon));
}

void UIPlayersHeadComponent::SetLevel(int level) {
    if (level == levelCache) return;
    levelCache = level;
    levelTxt->SetText(LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(level));
}

void UIPlayersHeadComponent::SetName(const std::string& name) {
    // The text is optional. Without it the name isn't remembered either.
    if (!nameTxt || name == nameCache) return;
    nameCache = name;
    nameTxt->SetText(name);
}

}  // namespace Hotfix
