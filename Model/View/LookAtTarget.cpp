/*
 * Turns its owner late in the frame, copying the rotation of a camera or pointing away from
 * another target.
 */
#include "Model/View/LookAtTarget.h"

#include "Engine/Render/Camera.h"
#include "Engine/Scene/Fields.h"

namespace Model {

void LookAtTarget::Describe(Engine::Fields& fields) { fields("target", target); }

void LookAtTarget::OnLateFrame() {
    if (!target) return;
    Engine::Transform& transform = Owner().transform;
    // What is parallel to a camera's image plane isn't distorted.
    if (target->Get<Engine::Camera>()) {
        const Engine::Quaternion turn = target->transform.Rotation();
        if (!(turn == transform.Rotation())) transform.SetRotation(turn);
        return;
    }
    const Engine::Vector3 away = transform.Position() - target->transform.Position();
    // At the same position there is no direction to look in, so the rotation stays as it was.
    if (away == Engine::Vector3{}) return;
    const Engine::Quaternion turn = Engine::Quaternion::Look(away);
    if (!(turn == transform.Rotation())) transform.SetRotation(turn);
}

}  // namespace Model
