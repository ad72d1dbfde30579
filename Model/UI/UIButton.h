#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Ui/Button.h"

// A button whose state further graphics show too. It may also light up while it is pressed, with a material
// that all such buttons share.
class UIButton : public Engine::Button {
public:
    std::vector<Engine::Handle<Engine::Graphic>> arrTargetGraphic;
    bool bOpenSelectHighLight = false;

    static Engine::Material* HighMaterial() { return aHighMaterial.Get(); }
    // Sets it for all, and makes this one use it. It counts until any such button is destroyed.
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
