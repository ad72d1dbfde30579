#pragma once

#include <string>

#include "Engine/Scene/SceneObject.h"

namespace Model {

class DeviceHelper {
public:
    // 2 is the high one: full shader detail, shadows below the models.
    static constexpr int DeviceLevel = 2;

    static std::string GetUID();
    // Another text at each call: names a new account.
    static std::string GetMyUID();
    static void SetAntiAliase(bool isOpen);
    static int GetAntiAliase();
    static void SetMultyTouch(bool enabled);

    // Switches the scene's light off while a model is shown by its own, and on again.
    static void HideSceneLight();
    static void ShowSceneLight();

private:
    inline static Engine::Handle<Engine::SceneObject> sceneLight;
};

}  // namespace Model
