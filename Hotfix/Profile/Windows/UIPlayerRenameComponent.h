#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/Widgets/UISimpleAnimations.h"

namespace Hotfix {

// Changes the player's name for a price, which the server takes. It makes room for a keyboard on the screen
// while the player writes.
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
    Engine::Color priceColor;  // while he can pay it
    UIMoveToTransfromSimpleAnim* move = nullptr;
    bool inputIsFocusedCache = false;
};

}  // namespace Hotfix
