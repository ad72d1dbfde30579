#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/SceneObject.h"

namespace Model {

// Turns its face to the target in every frame: what is painted on it stays to be read as the target moves.
class LookAtTarget : public Engine::Behaviour {
public:
    Engine::Handle<Engine::SceneObject> target;

    void Describe(Engine::Fields& fields) override;
    void OnLateFrame() override;
};

}  // namespace Model
