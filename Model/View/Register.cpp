/*
 * Adds the view's systems for the camera and for audio to the registry it is given.
 */
#include "Model/Core/Register.h"
#include "Model/View/AudioComponent.h"
#include "Model/View/CameraComponent.h"

namespace Model {

void RegisterView(Registry& registry) {
    registry.Add<CameraComponentAwakeSystem>();
    registry.Add<AudioComponentAwakeSystem>();
    registry.Add<AudioComponentUpdateSystem>();
}

}  // namespace Model
