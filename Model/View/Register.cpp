#include "Model/Core/Register.h"
#include "Model/View/AudioComponent.h"

namespace Model {

void RegisterView(Registry& registry) {
    registry.Add<AudioComponentAwakeSystem>();
    registry.Add<AudioComponentUpdateSystem>();
}

}  // namespace Model
