/*
 * Stores the model and looks up its camera objects before adding the components that animate and
 * move it.
 */
#include "Model/View/Creature.h"

#include "Model/View/AnimatorComponent.h"
#include "Model/View/MoveComponent.h"

namespace Model {

void Creature::Awake(Engine::SceneObject* object) {
    model = object;
    cameraTrans = object->Find(CAMERA_TRANS);
    cameraTargetTrans = object->Find(CAMERA_TARGET_TRANS);
    AddComponent<AnimatorComponent>();
    AddComponent<MoveComponent>();
}

}  // namespace Model
