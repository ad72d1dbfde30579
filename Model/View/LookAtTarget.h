#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/SceneObject.h"

namespace Model {

// A billboard: always faces the target, so that it stays readable.
class LookAtTarget : public Engine::Behaviour {
public:
    Engine::Handle<Engine::SceneObject> target;

    void Describe(Engine::Fields& fields) override;
    void OnLateFrame() override;
};

}  // namespace Model
