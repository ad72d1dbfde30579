#include "Model/View/ViewClasses.h"

#include "Model/View/CameraComponent.h"
#include "Model/View/PveCameraTouch.h"

namespace Model {

void RegisterViewClasses() {
    using Engine::RegisterBehaviour;
    RegisterBehaviour<CameraFollowConfig>("CameraFollowConfig");
    RegisterBehaviour<EasyTouch>("EasyTouch");
    RegisterBehaviour<EasyDrag>("EasyDrag");
    RegisterBehaviour<PveCameraTouch>("PveCameraTouch");
}

}  // namespace Model
