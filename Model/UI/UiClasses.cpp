/*
 * Registers this folder's behaviours with the engine under the names that templates use. It has to
 * run before a template that names one of them is instantiated.
 */
#include "Model/UI/UiClasses.h"

#include "Model/UI/BtnTweenComponent.h"
#include "Model/UI/BundleLoaders.h"
#include "Model/UI/EmptyGraphicRaycast.h"
#include "Model/UI/FlexibleLayoutGroup.h"
#include "Model/UI/FrameAnimationSprite.h"
#include "Model/UI/Gradient.h"
#include "Model/UI/HyperlinkText.h"
#include "Model/UI/ImageFlashEffect.h"
#include "Model/UI/MonoBaseTouch.h"
#include "Model/UI/SafeArea.h"
#include "Model/UI/UIButton.h"
#include "Model/UI/UILoadingComponent.h"
#include "Model/UI/UITextBgSelfAdaption.h"
#include "Model/UI/UiTweenAlpha.h"
#include "Model/UI/UiTweenMovePosition.h"
#include "Model/UI/Underline.h"

namespace Model {

// The names are plain strings and don't follow the C++ identifiers. When a class is renamed, its
// string must stay as it is, or existing templates no longer find the behaviour. A new behaviour
// needs a line here before templates can use it.
void RegisterUiClasses() {
    using Engine::RegisterBehaviour;
    RegisterBehaviour<UiTweenMovePosition>("UiTweenMovePosition");
    RegisterBehaviour<UiTweenAlpha>("UiTweenAlpha");
    RegisterBehaviour<BtnTweenComponent>("BtnTweenComponent");
    RegisterBehaviour<UIButton>("UIButton");
    RegisterBehaviour<UITextBgSelfAdaption>("UITextBgSelfAdaption");
    RegisterBehaviour<MonoBaseTouch>("MonoBaseTouch");
    RegisterBehaviour<EmptyGraphicRaycast>("EmptyGraphicRaycast");
    RegisterBehaviour<FlexibleLayoutGroup>("FlexibleLayoutGroup");
    RegisterBehaviour<FrameAnimationSprite>("FrameAnimationSprite");
    RegisterBehaviour<Gradient>("Gradient");
    RegisterBehaviour<HyperlinkText>("HyperlinkText");
    RegisterBehaviour<Underline>("Underline");
    RegisterBehaviour<ImageFlashEffect>("ImageFlashEffect");
    RegisterBehaviour<SafeArea>("SafeArea");
    RegisterBehaviour<UIEffectLoader>("UIEffectLoader");
    RegisterBehaviour<UITextureLoader>("UITextureLoader");
    // The loading window looks for this behaviour on its background and takes the list of effects
    // from it.
    RegisterBehaviour<UILoadingEffectData>("UILoadingEffectData");
}

}  // namespace Model
