#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Ui/Button.h"

// A button that shows its state on several graphics. Optionally, they are highlighted while it is pressed, by
// a material that all such buttons share.
class UIButton : public Engine::Button {
public:
    std::vector<Engine::Handle<Engine::Graphic>> arrTargetGraphic;
    bool bOpenSelectHighLight = false;

    static Engine::Material* HighMaterial() { return aHighMaterial.Get(); }
    // Sets the material of all buttons, and enables it for this one. Destroying any such button resets it.
    void SetUpHighMaterial(Engine::Material* aMaterial);

    void Describe(Engine::Fields& fields) override;
    void OnDestroyed() override;

protected:
    void ShowState(Engine::ControlState state, bool instant) override;

private:
    template <class F>
    void EachTarget(const F& visit) const;

    static inline Engine::Handle<Engine::Material> aHighMaterial;
    bool bIsPressed = false;
};
