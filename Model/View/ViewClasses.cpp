/*
 * Ties the behaviour classes of this folder to the strings by which templates name them, so that
 * an element such as PveMapManager in a template can become a component. The layout tool calls the
 * function before it instantiates its own template, which has PveMapManager and PveMapNode
 * elements.
 */
#include "Model/View/ViewClasses.h"

#include "Model/View/CameraComponent.h"
#include "Model/View/DrawOutline.h"
#include "Model/View/LookAtTarget.h"
#include "Model/View/ParticleSystemComponent.h"
#include "Model/View/PveCameraTouch.h"
#include "Model/View/PveMapManager.h"

namespace Model {

void RegisterViewClasses() {
    using Engine::RegisterBehaviour;
    RegisterBehaviour<CameraFollowConfig>("CameraFollowConfig");
    RegisterBehaviour<EasyTouch>("EasyTouch");
    RegisterBehaviour<EasyDrag>("EasyDrag");
    RegisterBehaviour<LookAtTarget>("LookAtTarget");
    RegisterBehaviour<ParticleSystemComponent>("ParticleSystemComponent");
    RegisterBehaviour<PveCameraTouch>("PveCameraTouch");
    RegisterBehaviour<DrawOutline>("DrawOutline");
    RegisterBehaviour<DrawOutline2>("DrawOutline2");
    RegisterBehaviour<DrawOutline3>("DrawOutline3");
    RegisterBehaviour<PveMapManager>("PveMapManager");
    RegisterBehaviour<PveMapNode>("PveMapNode");
}

}  // namespace Model
