#pragma once

#include <string>

#include "Engine/Scene/SceneObject.h"

namespace Model {

class DeviceHelper {
public:
    // The highest level: full shader detail, and shadows below the models.
    static constexpr int DeviceLevel = 2;

    static std::string GetUID();
    // Returns a different string each millisecond, to name a new account.
    static std::string GetMyUID();
    static void SetAntiAliase(bool isOpen);
    static int GetAntiAliase();
    static void SetMultyTouch(bool enabled);

    // Turns the scene's light off while a model is shown with a light of its own.
    static void HideSceneLight();
    static void ShowSceneLight();

private:
    inline static Engine::Handle<Engine::SceneObject> sceneLight;
};

}  // namespace Model
