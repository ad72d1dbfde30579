/*
 * Draws the bottom bar from a fixed table of windows and opens the one that is clicked. The
 * selected button isn't stored in the cells: OnUpdateSiblingIndex records the host window, and
 * rendering the group again compares each button with it. The bar starts below its place, slides
 * in, and moves out and back with the lobby's page changes.
 */
#include "Hotfix/Lobby/UIQuickBarComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

struct QuickButton {
    std::string_view window, icon, selectIcon;
    int name;
};
using Sprite = SpriteNameDefine;
// The order is the order on screen, and code relies on it: index 2 must stay the lobby and index 4
// the bag, for the red dots in Awake and for BagObj.
constexpr QuickButton quickButtons[] = {
    {"UILevelGroup", Sprite::QUICK_BAR_HUNT_BUTTON, Sprite::QUICK_BAR_HUNT_BUTTON_Select,
     LanguageKey::PLAY_MODEL_NAME},
    {"UILevelChoose", Sprite::QUICK_BAR_VORRIM_BUTTON, Sprite::QUICK_BAR_VORRIM_BUTTON_Select,
     LanguageKey::VORRIM},
    {"UILobby", Sprite::QUICK_BAR_MAIN_BUTTON, Sprite::QUICK_BAR_MAIN_BUTTON_Select, LanguageKey::LOBBY},
    {"UIRoleMain", Sprite::QUICK_BAR_ROLE_BUTTON, Sprite::QUICK_BAR_ROLE_BUTTON_Select, LanguageKey::ROLE},
    {"UIBag", Sprite::QUICK_BAR_BAG_BUTTON, Sprite::QUICK_BAR_BAG_BUTTON_Select, LanguageKey::BAG},
};

}  // namespace

void UIQuickBarItemComponent::Show(Engine::Sprite* sprite, Engine::Sprite* selectSprite,
                                   const std::string& name) {
    icon->SetSprite(sprite);
    selectImg->SetSprite(selectSprite);
    nameText->SetText(name);
}

void UIQuickBarComponent::Awake() {
    buttons->OnCellRender = [this](UIQuickBarItemComponent& cell, int index) {
        const QuickButton& button = quickButtons[index];
        AtlasComponent& atlas = mUI().AtlasComponent();
        cell.Show(atlas.GetQuickBarSprite(button.icon), atlas.GetQuickBarSprite(button.selectIcon),
                  LanguageHelper::Get(button.name));
        cell.SetSelect(button.window == current);
    };
    buttons->cellSound = Silent;  // Click plays it, but not for double clicks
    buttons->OnCellClick = [this](UIQuickBarItemComponent&, SceneObject&, int index) { Click(index); };
    buttons->RefreshGroup(std::size(quickButtons));

    auto& dots = RedDotComponent::On(mUI());
    dots.Regist(RedDotDefine::TYPE_MAIN, buttons->Get(2)->RedParent());
    dots.Regist(RedDotDefine::TYPE_BAG, buttons->Get(4)->RedParent());

    Engine::Vector3 place = content->transform.LocalPosition();
    // Must be read before the bar is moved down, since Slide uses it as the visible position. With
    // a home of 60 the bar starts at -140.
    home = place.y;
    place.y -= 200;
    content->transform.SetLocalPosition(place);
    Slide(true);
}

void UIQuickBarComponent::OnUpdateSiblingIndex(std::string_view, std::string_view host) {
    // The lobby may have hidden the bar, and can't show it again while another window covers the lobby.
    if (std::exchange(current, host) != host) Slide(true);
    RefreshSelect();
}

// Renders all cells again, which updates the selection through OnCellRender.
void UIQuickBarComponent::RefreshSelect() { buttons->RefreshGroup(std::size(quickButtons)); }

void UIQuickBarComponent::AddListener() {
    // The bar is hidden while the lobby changes its page.
    Listen(EventIdType::ContDelegateDragRefreshUiShow, [this](bool show) { Slide(show); });
}

void UIQuickBarComponent::Slide(bool show) {
    // A slide in the other direction may still be running, and both would set the same y.
    Engine::Tween::KillAll(*content);
    Engine::TweenLocalPosition(*content, 1, show ? home : home - 200, 0.5f).SetEase(Engine::Ease::OutQuad);
}

void UIQuickBarComponent::Click(int index) {
    // Taps that come too soon after an accepted one are dropped before the sound and the window.
    if (!pause.IsOver()) return;
    pause.Start();
    ClickSound().Play();
    const std::string window(quickButtons[index].window);
    if (window == "UILobby") RedDotDataManager::Instance().SetRedDotActive(RedDotDefine::TYPE_MAIN, false);
    // This button goes through the main level's own entry instead of showing its window by name.
    if (window == "UILevelChoose") return MainLevelComponent::Instance().GotoIdle();
    UIComponent::Instance().Show(window);
}

}  // namespace Hotfix
