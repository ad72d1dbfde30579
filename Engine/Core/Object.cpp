/*
 * Gives objects their ids and, when one is destroyed, empties its handles through the shared
 * control block, which the last of them to go frees.
 */
#include "Engine/Core/Object.h"

namespace Engine {
namespace {
std::uint32_t lastInstanceId = 0;
}

Object::Object() : instanceId(++lastInstanceId) {}

Object::~Object() { MarkDestroyed(); }

void Object::MarkDestroyed() {
    destroyed = true;
    if (!life) return;
    life->object = nullptr;
    if (life->handles == 0) delete life;
    life = nullptr;
}

Detail::Life* Object::GetLife() const {
    if (!life) life = new Detail::Life{const_cast<Object*>(this)};
    return life;
}

}  // namespace Engine
