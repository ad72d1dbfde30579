/*
 * Tells which pointer events the object takes: those whose callback is set at the time of the
 * question. Forward calls its callback unchecked, and an empty std::function throws, so events may
 * be delivered only if Handles accepts their kind.
 */
#include "Model/UI/MonoBaseTouch.h"

namespace Model {

bool MonoBaseTouch::Handles(Engine::PointerKind kind) const {
    using enum Engine::PointerKind;
    switch (kind) {
        case Down:
            return static_cast<bool>(OnHandlePointerDown);
        case Up:
            return static_cast<bool>(OnHandlePointerUp);
        case Exit:
            return static_cast<bool>(OnHandlePointerExit);
        case Click:
            return static_cast<bool>(OnHandlePointerClick);
        case BeginDrag:
            return static_cast<bool>(OnHandleBeginDrag);
        case Drag:
            return static_cast<bool>(OnHandleDrag);
        case EndDrag:
            return static_cast<bool>(OnHandleEndDrag);
    }
    return false;
}

}  // namespace Model
