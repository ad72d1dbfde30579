/*
 * Passes device settings through to the current application's device, and keeps a handle to the
 * scene's light between HideSceneLight and ShowSceneLight, so that the second switches on the very
 * object that the first switched off.
 */
#include "Model/Core/DeviceHelper.h"

#include "Engine/Core/Application.h"
#include "Model/Core/TimeHelper.h"

namespace Model {
namespace {
Engine::Device& Device() { return Engine::Application::Current().device; }
}  // namespace

std::string DeviceHelper::GetUID() { return Device().id; }
std::string DeviceHelper::GetMyUID() { return GetUID() + "_" + std::to_string(TimeHelper::Now()); }
void DeviceHelper::SetAntiAliase(bool isOpen) { Device().antiAliasing = isOpen ? 4 : 2; }
int DeviceHelper::GetAntiAliase() { return Device().antiAliasing; }
void DeviceHelper::SetMultyTouch(bool enabled) { Device().multiTouch = enabled; }

void DeviceHelper::HideSceneLight() {
    sceneLight = Engine::Application::Current().scene.FindByTag("scene_light");
    if (sceneLight) sceneLight->SetActive(false);
}

void DeviceHelper::ShowSceneLight() {
    if (sceneLight) sceneLight->SetActive(true);
    // Forget the light, so further calls do nothing until HideSceneLight finds it again.
    sceneLight = nullptr;
}

}  // namespace Model
