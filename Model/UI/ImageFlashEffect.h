#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Ui/Graphic.h"

// A shine that sweeps over the picture on its object, drawn by a flow-light material.
class ImageFlashEffect : public Engine::Behaviour {
public:
    static constexpr std::string_view LIGHT_TEXTURE = "_LightTex", LIGHT_COLOR = "_LightColor",
                                      LIGHT_POWER = "_LightPower", LIGHT_SCALE = "_LightScale",
                                      LIGHT_ANGLE = "_LightAngle", LIGHT_DURATION = "_LightDuration",
                                      LIGHT_INTERVAL = "_LightInterval", LIGHT_OFFSET_X = "_LightOffSetX",
                                      LIGHT_MOVETIME = "_LightMovetime", LIGHT_ISLOOP = "_LightIsLoop";

    Engine::Handle<Engine::Material> Material;  // copied, never changed
    Engine::Handle<Engine::Texture> OverrideTexture, flowLightTexture;
    float Scale = 1, Angle = 45;
    float Duration = 1, Interval = 3;  // seconds of a sweep, and from its start to that of the next
    float OffSet = 0;
    Engine::Color Color;
    float Power = 1;
    bool IsLoop = true;  // sweeps continuously; else at this position, in this colour
    float MoveTime = 0;
    Engine::Color changeColor;

    // Creates a material from `Material` and the settings, and assigns it to the picture.
    void UpdateParam();
    void UpdateMaterial();
    // Applies the settings to the picture's current material.
    void CheckMaterial();
    // Applies the settings to any flow-light material.
    void WriteTo(Engine::Material& material) const;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void CheckGraphic();
    Engine::Handle<Engine::Graphic> mGraphic;
    Engine::Handle<Engine::Material> mDynaMaterial;
    std::unique_ptr<Engine::Material> ownMaterial;
    std::optional<float> lastMoveValue;
    std::optional<Engine::Color> lastColor;
};
