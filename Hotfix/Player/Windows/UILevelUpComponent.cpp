/*
 * Shows the player's new level, with a sound and two effects, until a click closes the window. The
 * effects are loaded once on creation, independently of the text. Showing the window and any
 * change of the player's numbers both lead to RefreshUI, which reads the level from the record, so
 * repeated calls do no harm.
 */
#include "Hotfix/Player/Windows/UILevelUpComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

void UILevelUpComponent::Awake() {
    Say({{"titleText", LanguageKey::LEVEL_UP}, {"continueText", LanguageKey::CLICK_ANYWHERE_CLOSE}});
    OnClick(
        "button", [this] { Close(); }, Press::Plain);
    LoadEffects().Forget();
}

Engine::Task<> UILevelUpComponent::LoadEffects() {
    auto& effects = mUI().AddComponent<UIEffectComponent>();
    co_await effects.ShowEffectAsync(std::string(UIEffectNameDefine::UI_LEVEL_UP_BACK), effectBack.Get());
    // The component is looked up again after the wait instead of relying on the earlier reference.
    // The front effect starts only when the back one is done.
    co_await mUI().GetComponent<UIEffectComponent>()->ShowEffectAsync(
        std::string(UIEffectNameDefine::UI_LEVEL_UP_FRONT), effectFront.Get());
}

void UILevelUpComponent::OnShow(const WindowData&) {
    ClickSound{SoundDefine::UI_UPGRADE}.Play();
    RefreshUI().Forget();
}

// Levels that are gained while the window is open don't open another one.
void UILevelUpComponent::AddListener() {
    // The key is ignored, so a change of experience refreshes the text as well.
    Listen(EventIdType::PLAYER_ATTR_CHANGE, [this](int, std::int64_t) { RefreshUI().Forget(); });
}

// Waits for a frame, until the rest of the server's update has been applied.
Engine::Task<> UILevelUpComponent::RefreshUI() {
    // The wait is given the window's lifetime, as the next statement uses its text field.
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS, Lifetime());
    levelText->SetText(LanguageHelper::Get(LanguageKey::LEVEL_SMALL) +
                       std::to_string(PlayerHelper::GetPlayerLevel()));
}

}  // namespace Hotfix
