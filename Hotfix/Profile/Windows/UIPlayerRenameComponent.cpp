/*
 * Lets the player type a new name, shows its price and keeps the content clear of the on-screen
 * keyboard. Update compares the current need for room with the remembered one and starts a move
 * when they differ. PlayerHelper sends the name, and its callback hides the window by name without
 * capturing this component.
 */
#include "Hotfix/Profile/Windows/UIPlayerRenameComponent.h"

#include "Engine/Core/Application.h"
#include "Engine/Ui/Input.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {
namespace {

constexpr int price = 200;  // diamonds; the server charges the same

}  // namespace

void UIPlayerRenameComponent::Awake() {
    Say({{"titleTxt", LanguageKey::CHANGE_NAME},
         {"nameTipTxt", LanguageKey::CHANGE_NAME_TIPS},
         {"placeholderTxt", LanguageKey::NAME_INPUT_TIPS},
         {"confirmBtnTxt", LanguageKey::CONFIRM}});
    priceTxt->SetText(std::to_string(price));
    // Keeps the template's colour, which AddListener needs to undo the red.
    priceColor = priceTxt->GetColor();
    inputIsFocusedCache = NeedsKeyboardRoom();
    // The content starts at its anchor without an animation; later changes go through `move`.
    content->transform.SetPosition(ContentAnchor().transform.Position());
    move = &UIHelper::CreateUI(mUI(), *content).AddComponent<UIMoveToTransfromSimpleAnim>();

    OnClick("closeBtn", [this] {
        Close();
        UIComponent::Instance().Show("UIPlayer");
    });
    OnClick("confirmBtn", [this] {
        PlayerHelper::SetName(inputField->GetText(), [] { UIComponent::Instance().Hide("UIPlayerRename"); });
    });
}

void UIPlayerRenameComponent::AddListener() {
    priceTxt->SetColor(GameResHelper::CheckDiamondCost(price) ? priceColor : ColorHelper::Red);
}

SceneObject& UIPlayerRenameComponent::ContentAnchor() const {
    return Require<SceneObject>(inputIsFocusedCache ? "inputIsFocusedPos_rect" : "inputNoFocusedPos_rect");
}

bool UIPlayerRenameComponent::NeedsKeyboardRoom() const {
    // A focused field alone isn't enough: on a device with a hardware keyboard the content stays
    // where it is.
    return inputField->IsFocused() && Engine::Application::Current().device.HasScreenKeyboard();
}

void UIPlayerRenameComponent::Update() {
    // Wait for the finger's release: it may be on a button, which must not move.
    if (NeedsKeyboardRoom() == inputIsFocusedCache || Engine::Input::Held()) return;
    // The values differ here, so flipping equals storing the new one. It must come before the next
    // line, because ContentAnchor chooses the target by this flag.
    inputIsFocusedCache = !inputIsFocusedCache;
    move->Start(*content, ContentAnchor(), 100);
}

}  // namespace Hotfix
