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
    float Duration = 1, Interval = 3;  // of one sweep, and from its beginning to the next one's, in seconds
    float OffSet = 0;
    Engine::Color Color;
    float Power = 1;
    bool IsLoop = true;  // sweeps by itself; else these two tell where the shine is and its colour
    float MoveTime = 0;
    Engine::Color changeColor;

    // Makes the own material from `Material` and the settings, and gives it to the picture.
    void UpdateParam();
    void UpdateMaterial();
    // Takes the picture's present material and writes the settings into it.
    void CheckMaterial();
    // The settings, into any flow-light material.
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
