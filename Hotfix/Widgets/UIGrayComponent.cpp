/*
 * Greys out a graphic by changing its colour and material, and for texts also the outline and
 * gradient. The first call that greys a graphic records its look in `owns` under its id; the call
 * that restores it takes the record out and writes the values back. The overloads for objects find
 * the graphics and pass each one on.
 */
#include "Hotfix/Widgets/UIGrayComponent.h"

#include "Engine/Render/Material.h"
#include "Engine/Ui/Outline.h"
#include "Engine/Ui/Text.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Model/UI/Gradient.h"

namespace Hotfix {

void UIGrayComponent::SetGray(Engine::Graphic& graphic, bool isGray) {
    const bool isText = dynamic_cast<Engine::Text*>(&graphic) != nullptr;
    auto* const outline = isText ? graphic.Owner().Get<Engine::Outline>() : nullptr;
    auto* const gradient = isText ? graphic.Owner().Get<Gradient>() : nullptr;
    if (!isGray) {
        // Taking the record out makes a second restore do nothing, and lets the next greying
        // record the look afresh.
        const auto own = owns.extract(graphic.InstanceId());
        if (own.empty()) return;
        const Own& before = own.mapped();
        graphic.SetColor(before.color);
        graphic.SetMaterial(before.material.Get());
        if (outline && before.outline) outline->SetEffectColor(*before.outline);
        // Only the bottom colour was replaced, so the current top colour is kept.
        if (gradient && before.gradient) gradient->SetColors(gradient->topColor, *before.gradient);
        return;
    }
    // An existing record is left alone. Otherwise, greying a graphic twice would save the grey
    // look as its original one.
    const auto [own, isNew] =
        owns.try_emplace(graphic.InstanceId(), Own{graphic.GetColor(), graphic.GetMaterial(), {}, {}});
    // With black tint, the material shows grey. Set it each time: the window may have changed the colour.
    graphic.SetColor({0, 0, 0, 1});
    if (!isNew) return;
    auto* const assets = static_cast<UI*>(Parent)->AssetComponent();
    graphic.SetMaterial(assets ? assets->GetAsset<Engine::Material>(BundleNameDefine::UIMATERIALS, "UI-Gray")
                               : nullptr);
    // Saved here, not with the colour and material above, because only some texts have an outline
    // or gradient. Both fields stay empty for other graphics.
    if (outline) {
        own->second.outline = outline->EffectColor();
        outline->SetEffectColor(ColorInt(1, 1, 1));
    }
    if (gradient) {
        own->second.gradient = gradient->bottomColor;
        gradient->SetColors(gradient->topColor, ColorInt(116, 116, 116));
    }
}

void UIGrayComponent::SetGray(const Engine::SceneObject& obj, bool isGray) {
    if (auto* const graphic = obj.Get<Engine::Graphic>()) SetGray(*graphic, isGray);
}

void UIGrayComponent::SetAllGray(const Engine::SceneObject& obj, bool isGray) {
    for (Engine::Graphic* graphic : obj.GetAll<Engine::Graphic>()) SetGray(*graphic, isGray);
}

}  // namespace Hotfix
