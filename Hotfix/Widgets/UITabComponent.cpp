/*
 * Fills a row of tabs from one template and keeps each tab's look, its page and the caller's
 * callback in step with its toggle. Awake must run first, because it creates the cell group. Init
 * then stores the settings that Render reads and refreshes the group; later toggle changes go
 * through OnSelectTab.
 */
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

void UITabItemComponent::ShowTab(const std::string& title) {
    if (titleText) titleText->SetText(title);
    if (selectTitleText) selectTitleText->SetText(title);
}

void UITabItemComponent::SetDefaultIcon(Engine::Sprite* sprite) {
    if (defaultIcon) defaultIcon->SetSprite(sprite);
}
void UITabItemComponent::SetSelectIcon(Engine::Sprite* sprite) {
    if (selectIcon) selectIcon->SetSprite(sprite);
}
void UITabItemComponent::SetStyleIcon(Engine::Sprite* sprite) {
    if (!styleImg) return;
    styleImg->SetSprite(sprite);
    styleImg->Owner().SetActive(sprite != nullptr);
}
void UITabItemComponent::SetTextColor(const Engine::Color& color) {
    if (titleText) titleText->SetColor(color);
}
void UITabItemComponent::SetOutLineEnable(bool isActive) {
    auto* const outline = titleText ? titleText->Owner().Get<Engine::Outline>() : nullptr;
    if (outline) outline->SetEnabled(isActive);
}

void UITabItemComponent::Show(bool isSelected) {
    select->SetActive(isSelected);
    if (defaultObj) defaultObj->SetActive(!isSelected);
    if (selectIcon) selectIcon->SetEnabled(isSelected);
    if (defaultIcon) defaultIcon->SetEnabled(!isSelected);
    if (targetView) targetView->SetActive(isSelected);
}

Engine::Toggle& UITabItemComponent::ToggleCom() { return mUI().RootObject->GetOrAdd<Engine::Toggle>(); }

void UITabComponent::Awake() {
    SceneObject& bar = *mUI().RootObject;
    bar.GetOrAdd<Engine::ToggleGroup>();
    group = &UIHelper::CreateComponent<ItemGroup<UITabItemComponent>>(mUI(), bar);
    group->OnCellRender = [this](UITabItemComponent& cell, int index) { Render(cell, index); };
}

void UITabComponent::Init(int count, SelectCallback callback, Report newReport, int newStartIndex) {
    onSelect = std::move(callback);
    report = newReport;
    startIndex = newStartIndex;
    // Cells left from a longer row: going from 5 tabs to 3 deactivates 3 and 4, whose pages could
    // otherwise stay visible.
    for (int index = count; UITabItemComponent* tab = group->Get(index); ++index) Deactivate(*tab);
    group->RefreshGroup(count);
}

// Hides the tab's page, and takes the tab out of the selection.
void UITabComponent::Deactivate(UITabItemComponent& tab) {
    Engine::Toggle& toggle = tab.ToggleCom();
    // The listener goes first, so that the changes below aren't reported as a selection.
    toggle.onChanged.RemoveAll();
    toggle.SetGroup(nullptr);
    toggle.SetOnSilently(false);
    tab.Show(false);
}

void UITabComponent::Render(UITabItemComponent& tab, int index) {
    // Runs before the tab is shown, so that a target view set by the callback follows the initial
    // state.
    OnTabInitCallback(index, tab);
    Engine::Toggle& toggle = tab.ToggleCom();
    // A cell can be rendered again; old listeners would then play the sound and report the change
    // twice.
    toggle.onChanged.RemoveAll();
    toggle.onClick.RemoveAll();
    toggle.onClick.Add([] { ClickSound().Play(); });
    // Set before the new listener is added, so the initial state is reported only by the branch
    // below. With startIndex -1, no tab starts selected.
    toggle.SetOnSilently(index == startIndex);
    toggle.SetGroup(mUI().RootObject->Get<Engine::ToggleGroup>());
    toggle.onChanged.Add([this, index](bool isOn) { OnSelectTab(isOn, index); });
    if (report == Report::InitialStatesToo) {
        OnSelectTab(index == startIndex, index);
    } else {
        tab.Show(index == startIndex);
    }
}

void UITabComponent::OnSelectTab(bool isSelect, int index) {
    UITabItemComponent& tab = *group->Get(index);
    // The tab and its page switch first, so the callback finds them in the new state.
    tab.Show(isSelect);
    onSelect(isSelect, index, tab);
}

}  // namespace Hotfix
