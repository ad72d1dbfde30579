/*
 * Fills a portrait widget and forwards clicks on it to a callback. The overload of SetInfo that
 * takes an icon name turns it into a sprite with PortraitOf and hands over to the other one. The
 * click handler is bound once and reads onHeadAction at the moment of the click, so a later
 * SetInfo changes the action without binding again.
 */
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UIPlayersHeadComponent::Awake() {
    if (!Find<Button>("headBtn")) return;
    const auto click = [this] {
        if (!onHeadAction) return;
        ClickSound().Play();
        const Action action = onHeadAction;  // a copy: it may close the window
        action();
    };
    OnClick("headBtn", click, Press::Plain, Silent);
}

void UIPlayersHeadComponent::SetInfo(const std::string& icon, int level, Action onClickAction,
                                     const std::string& name) {
    SetInfo(PortraitOf(mUI(), icon), level, std::move(onClickAction), name);
}

void UIPlayersHeadComponent::SetInfo(Engine::Sprite* icon, int level, Action onClickAction,
                                     const std::string& name) {
    iconImg->SetSprite(icon);
    SetLevel(level);
    SetName(name);
    // Replaces the old action even when the caller passes none. With the null default the portrait
    // ignores clicks, without a sound.
    onHeadAction = std::move(onClickAction);
}

void UIPlayersHeadComponent::SetHead(const std::string& icon) { iconImg->SetSprite(PortraitOf(mUI(), icon)); }

Engine::Sprite* UIPlayersHeadComponent::PortraitOf(UI& ui, const std::string& icon) {
    auto& atlases = ui.AtlasComponent();
    // An empty name skips the lookup. It and a name without a sprite both end at RACE_MAT_BG.
    Engine::Sprite* const own = icon.empty() ? nullptr : atlases.GetRoleHeadSprite(icon);
    return own ? own : atlases.GetRoleHeadSprite(SpriteNameDefine::RACE_MAT_BG);
}

void UIPlayersHeadComponent::SetLevel(int level) {
    levelTxt->SetText(LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(level));
}

void UIPlayersHeadComponent::SetName(const std::string& name) {
    if (nameTxt) nameTxt->SetText(name);
}

}  // namespace Hotfix
