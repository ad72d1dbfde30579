#include "Model/View/ViewClasses.h"

#include "Model/View/CameraComponent.h"
#include "Model/View/PveCameraTouch.h"
#include "Model/View/PveMapManager.h"

namespace Model {

void RegisterViewClasses() {
    using Engine::RegisterBehaviour;
    RegisterBehaviour<CameraFollowConfig>("CameraFollowConfig");
    RegisterBehaviour<EasyTouch>("EasyTouch");
    RegisterBehaviour<EasyDrag>("EasyDrag");
    RegisterBehaviour<PveCameraTouch>("PveCameraTouch");
    RegisterBehaviour<PveMapManager>("PveMapManager");
    RegisterBehaviour<PveMapNode>("PveMapNode");
}

}  // namespace Model
