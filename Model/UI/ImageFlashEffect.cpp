/*
 * Gives a picture its own copy of a flow-light material and writes the settings into its
 * properties. UpdateParam builds and assigns the copy; UpdateMaterial and CheckMaterial only
 * rewrite properties of the material in use. While IsLoop is false, OnFrame also passes on
 * MoveTime and changeColor when they change.
 */
#include "Model/UI/ImageFlashEffect.h"

#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Model/Core/Log.h"

using namespace Engine;

void ImageFlashEffect::Describe(Fields& fields) {
    fields("Material", Material)("OverrideTexture", OverrideTexture)("flowLightTexture", flowLightTexture);
    fields("Scale", Scale)("Angle", Angle)("Duration", Duration)("Interval", Interval)("OffSet", OffSet);
    fields("Color", Color)("Power", Power)("MoveTime", MoveTime)("IsLoop", IsLoop)("changeColor",
                                                                                   changeColor);
}

void ImageFlashEffect::OnEnabled() {
    if (!mGraphic) CheckGraphic();
}

void ImageFlashEffect::CheckGraphic() {
    mGraphic = Owner().Get<Graphic>();
    const bool isPicture = dynamic_cast<Image*>(mGraphic.Get()) || dynamic_cast<RawImage*>(mGraphic.Get());
    // A text is remembered as mGraphic too, but only an Image or RawImage lends its material to
    // mDynaMaterial.
    if (isPicture) mDynaMaterial = mGraphic->GetMaterial();
}

void ImageFlashEffect::OnFrame() {
    if (!mDynaMaterial || IsLoop || mDynaMaterial->Name() == "Default UI Material") return;
    // Both optionals start empty and so differ from every value: the first frame that gets here
    // writes both properties.
    if (lastMoveValue != MoveTime) mDynaMaterial->Set(LIGHT_MOVETIME, *(lastMoveValue = MoveTime));
    if (lastColor != changeColor) mDynaMaterial->Set(LIGHT_COLOR, *(lastColor = changeColor));
}

void ImageFlashEffect::UpdateParam() {
    if (!Material) return;
    if (!mGraphic) CheckGraphic();
    if (!mGraphic || dynamic_cast<Text*>(mGraphic.Get())) {
        Model::Log::Error("FlashEffec need component type of Image、RawImage");
        return;
    }
    auto copy = Material->Copy();
    copy->SetName(Material->Name() + "(Copy)");
    if (OverrideTexture) {
        copy->SetMainTexture(OverrideTexture.Get());
        if (auto* image = dynamic_cast<Image*>(mGraphic.Get())) image->SetSprite(nullptr);
        if (auto* image = dynamic_cast<RawImage*>(mGraphic.Get())) image->SetTexture(nullptr);
    } else {
        copy->SetMainTexture(mGraphic->MainTexture());
    }
    if (Duration > Interval) {
        Model::Log::Warning("ImageFlashEffect.UpdateParam:Duration need less Interval");
        // Equal values pass. A Duration of 4 with an Interval of 3 changes the Interval field
        // itself to 4.5, before UpdateMaterial writes it to the copy.
        Interval = Duration + 0.5f;
    }
    mDynaMaterial = copy.get();
    UpdateMaterial();
    mGraphic->SetMaterial(copy.get());
    // Destroys the previous copy, and therefore comes after the picture has switched to the new
    // one.
    ownMaterial = std::move(copy);
}

void ImageFlashEffect::UpdateMaterial() {
    if (mDynaMaterial) WriteTo(*mDynaMaterial);
}

void ImageFlashEffect::WriteTo(Engine::Material& material) const {
    // Without a texture in the settings, the material keeps the one it has.
    if (flowLightTexture) material.Set(LIGHT_TEXTURE, flowLightTexture);
    material.Set(LIGHT_COLOR, Color);
    material.Set(LIGHT_POWER, Power);
    material.Set(LIGHT_SCALE, Scale);
    material.Set(LIGHT_ANGLE, Angle);
    material.Set(LIGHT_DURATION, Duration);
    material.Set(LIGHT_INTERVAL, Interval);
    material.Set(LIGHT_OFFSET_X, OffSet);
    material.Set(LIGHT_ISLOOP, IsLoop ? 1.0f : 0.0f);
}

void ImageFlashEffect::CheckMaterial() {
    CheckGraphic();
    UpdateMaterial();
}
