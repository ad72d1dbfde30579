#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/Widgets/UISimpleAnimations.h"

namespace Hotfix {

// Changes the player's name. The server charges the price. While the player types on an on-screen keyboard,
// the content moves up.
class UIPlayerRenameComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;
    void Update();

private:
    SceneObject& ContentAnchor() const;
    bool NeedsKeyboardRoom() const;

    Part<Engine::TextInput> inputField = Require("inputObj");
    Part<SceneObject> content = Require("content_rect");
    Part<Text> priceTxt = Require("priceTxt");
    Engine::Color priceColor;  // if the player can pay
    UIMoveToTransfromSimpleAnim* move = nullptr;
    bool inputIsFocusedCache = false;
};

}  // namespace Hotfix
