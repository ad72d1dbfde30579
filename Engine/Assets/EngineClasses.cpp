/*
 * Registers the engine's own behaviours by name, with one call for each class. The calls pass
 * nothing to each other, and the groups and their order only help the reader.
 */
#include "Engine/Assets/EngineClasses.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/CanvasConfig.h"
#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Effects/Burst.h"
#include "Engine/Effects/Shadow.h"
#include "Engine/Effects/Shapes.h"
#include "Engine/Effects/UIParticle.h"
#include "Engine/Figures/Skeleton.h"
#include "Engine/Figures/SkeletonGraphic.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Light.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Effect.h"
#include "Engine/Ui/FineMesh.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/LayoutGroups.h"
#include "Engine/Ui/Outline.h"
#include "Engine/Ui/RecyclingView.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"
#include "Engine/Ui/Toggle.h"

namespace Engine {

// The name is a plain string that the compiler doesn't compare with the type: a misspelled one
// still compiles. In every call it equals the name of the class, but renaming a class in C++
// doesn't change the string.
void RegisterEngineClasses() {
    RegisterBehaviour<Animator>("Animator");
    RegisterBehaviour<AudioSource>("AudioSource");
    // Only the class is named here. The names of its fields come from its Describe method, in this
    // case CanvasName and UIMode.
    RegisterBehaviour<CanvasConfig>("CanvasConfig");
    RegisterBehaviour<ReferenceCollector>("ReferenceCollector");
    RegisterBehaviour<BoneFollower>("BoneFollower");
    RegisterBehaviour<Skeleton>("Skeleton");
    RegisterBehaviour<SkeletonGraphic>("SkeletonGraphic");

    RegisterBehaviour<Camera>("Camera");
    RegisterBehaviour<Light>("Light");
    RegisterBehaviour<MeshRenderer>("MeshRenderer");
    // Each call covers just the type in its angle brackets, so this class needs an entry besides
    // MeshRenderer.
    RegisterBehaviour<SkinnedMeshRenderer>("SkinnedMeshRenderer");
    RegisterBehaviour<Surroundings>("Surroundings");
    RegisterBehaviour<NavSurface>("NavSurface");

    RegisterBehaviour<ParticleSystem>("ParticleSystem");
    // The shapes are in alphabetical order, which makes a missing one easier to notice.
    RegisterBehaviour<ArcShape>("ArcShape");
    RegisterBehaviour<BubbleShape>("BubbleShape");
    RegisterBehaviour<BurstShape>("BurstShape");
    RegisterBehaviour<CoilShape>("CoilShape");
    RegisterBehaviour<DimShape>("DimShape");
    RegisterBehaviour<HaloShape>("HaloShape");
    RegisterBehaviour<OrbitShape>("OrbitShape");
    RegisterBehaviour<RingShape>("RingShape");
    RegisterBehaviour<ShadowShape>("ShadowShape");
    RegisterBehaviour<StarShape>("StarShape");
    RegisterBehaviour<TintShape>("TintShape");
    RegisterBehaviour<TrailShape>("TrailShape");
    RegisterBehaviour<UIParticle>("UIParticle");

    RegisterBehaviour<Canvas>("Canvas");
    RegisterBehaviour<ClipArea>("ClipArea");
    RegisterBehaviour<OpacityGroup>("OpacityGroup");

    RegisterBehaviour<Effect>("Effect");
    RegisterBehaviour<FineMesh>("FineMesh");
    RegisterBehaviour<Image>("Image");
    RegisterBehaviour<Outline>("Outline");
    // Has no include named after it, like ScrollView and ToggleGroup: its declaration comes with
    // another header of the list above.
    RegisterBehaviour<RawImage>("RawImage");
    RegisterBehaviour<Text>("Text");

    // A new class needs its declaration included above as well as a line in one of these groups.
    RegisterBehaviour<ContentFitter>("ContentFitter");
    RegisterBehaviour<GridGroup>("GridGroup");
    RegisterBehaviour<HorizontalGroup>("HorizontalGroup");
    RegisterBehaviour<LayoutElement>("LayoutElement");
    RegisterBehaviour<VerticalGroup>("VerticalGroup");

    RegisterBehaviour<Button>("Button");
    RegisterBehaviour<RecyclingView>("RecyclingView");
    RegisterBehaviour<ScrollView>("ScrollView");
    RegisterBehaviour<Slider>("Slider");
    RegisterBehaviour<TextInput>("TextInput");
    RegisterBehaviour<Toggle>("Toggle");
    RegisterBehaviour<ToggleGroup>("ToggleGroup");
}

}  // namespace Engine
