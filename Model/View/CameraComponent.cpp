#include "Model/View/CameraComponent.h"

#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Canvas.h"
#include "Model/Core/GameDefine.h"
#include "Model/View/PositionHelper.h"

namespace Model {

void CameraComponent::Awake() {
    mainCamera = Engine::Camera::Main();
    // Windows are laid out for this width, whatever the device's.
    constexpr float width = GameDefine::DES_WIDTH;
    const Engine::Vector2 screen = Engine::Screen::Size();
    Engine::Screen::SetSize({width, std::floor(width / screen.x * screen.y)});
}

void CameraComponent::SetWorldCameraEnable(bool on) const {
    if (mainCamera) mainCamera->SetEnabled(on);
}

Engine::Vector3 CameraComponent::WorldToUIWorld(const Engine::SceneObject& canvas, Engine::Vector3 pos,
                                                float w, float h) const {
    if (!mainCamera) return {};
    const Engine::Vector3 screen = PositionHelper::LimitScreenPos(mainCamera->WorldToScreen(pos), w, h);
    return Engine::ScreenToPlane({screen.x, screen.y}, canvas.transform, &UICamera())
        .value_or(Engine::Vector3());
}

}  // namespace Model
