/*
 * Shows a 3D figure inside a window by rendering it into a texture. Each graphic builds its own
 * stage, far from the scene, with the figure, an optional weapon and a camera that sees only the
 * figures' layer; the camera's target becomes the image's texture. Every frame the texture is
 * fitted to the rectangle, the figure turns towards its wanted angle, and clips that don't loop by
 * themselves are restarted if asked. The stage is switched on and off with the graphic and
 * destroyed together with it. A follower can place other objects where a bone appears in the
 * picture.
 */
#include "Engine/Figures/SkeletonGraphic.h"

#include "Engine/Figures/Skeleton.h"
#include "Engine/Render/Graphics.h"
#include "Engine/Scene/Layers.h"
#include "Engine/Scene/SceneGraph.h"
#include "Engine/Ui/Canvas.h"

namespace Engine {
namespace {

constexpr int FigureLayer = LayerNumber("UI3D");
constexpr float changeSeconds = 0.16f;  // of blending from one animation to the next
constexpr float turnShare = 0.3f;       // fraction of the remaining rotation, per frame

// Returns a place that no other camera sees, as close to the origin as possible: far away, pictures tremble.
Vector3 FreePlace(const Handle<SceneObject>& stage) {
    // One slot per stage. A slot whose stage is gone reads as null and is used again, so the
    // places stay near the origin.
    static std::vector<Handle<SceneObject>> taken;
    auto free = std::ranges::find_if(taken, [](const auto& other) { return !other; });
    if (free == taken.end()) free = taken.emplace(free);
    *free = stage;
    // Stages stand 20 units apart: the third slot is at x = 40.
    return {static_cast<float>(free - taken.begin()) * 20, -1000, 0};
}

void SetLayers(SceneObject& object) {
    object.SetLayer(FigureLayer);
    object.EachChild([](SceneObject& child) { SetLayers(child); });
}

}  // namespace

// Not in OnDestroyed: it isn't called if the object was never active.
SkeletonGraphic::~SkeletonGraphic() { Remove(); }

void SkeletonGraphic::Describe(Fields& fields) {
    RawImage::Describe(fields);
    fields("data", data)("animation", animation)("turn", turn)("height", height);
}

// Can be called again at any time: the old stage and picture go first. Without data or a figure,
// the graphic stays empty.
void SkeletonGraphic::Initialize() {
    SetTexture(nullptr);
    Remove();
    if (!data || !data->figure) return;
    stage = &SceneObject::Create("figure of " + Owner().Name());
    stage->SurviveSceneLoads();
    stage->transform.SetLocalPosition(FreePlace(stage));

    SceneObject& figure = Instantiate(*data->figure, stage.Get());
    if (const auto* skeleton = figure.Get<Skeleton>(); skeleton && data->weapon) {
        if (SceneObject* hand = skeleton->Find("weapon")) Instantiate(*data->weapon, hand);
    }
    SetLayers(*stage);
    animator = figure.Get<Animator>();
    // A share of 1 sets the rotation at once, so a new figure doesn't appear turning.
    TurnFigure(1);

    SceneObject& eye = SceneObject::Create("eye", stage.Get());
    constexpr float below = 0.06f;  // fraction of the height, for feet and outlines
    const float metres = height > 0 ? height : data->height;
    // For a height of 1.4 the eye is at 0.616 and sees 0.7 up and down, from -0.084 to 1.316. It
    // stands 10 in front of the figure and looks back at it, which puts the figure between the
    // near and far planes.
    eye.transform.SetLocalPosition({0, metres * (0.5f - below), 10});
    eye.transform.SetLocalEulerAngles({0, 180, 0});
    camera = &eye.Add<Camera>();
    camera->background = {0, 0, 0, 0};
    camera->layers = 1u << FigureLayer;
    camera->order = -1;  // the window shows the result
    camera->orthographic = true;
    camera->orthographicSize = metres / 2;
    camera->nearPlane = 1;
    camera->farPlane = 20;
    FitPicture();
    SetAnimation(animation, true);
    // A figure created while the graphic is off stays hidden until OnEnabled.
    stage->SetActive(IsRunning());
}

void SkeletonGraphic::FitPicture() {
    if (!camera) return;
    // Smooth the edges by multisampling. With a software renderer, rendering at twice the size does the same
    // at half the cost.
    const auto* const graphics = Graphics::Current();
    const bool isSoftware = graphics && graphics->IsSoftware();
    const Vector2 size = Owner().transform.Size() * Screen::PixelScale() * (isSoftware ? 2 : 1);
    // At least one pixel, even if the rectangle is still empty, and at most 2048 to bound the
    // memory.
    const RenderTexture::Kind kind{.width = std::clamp(static_cast<int>(size.x), 1, 2048),
                                   .height = std::clamp(static_cast<int>(size.y), 1, 2048),
                                   .depthBits = 24,
                                   .samples = isSoftware ? 1 : 4};
    // This runs every frame, so the texture is replaced only when its size in pixels changes.
    if (picture && picture->Width() == kind.width && picture->Height() == kind.height) return;
    RenderTexture::Release(picture);
    picture = RenderTexture::Take(kind, "figure");
    camera->target = picture;
    SetTexture(picture.Get());
}

// An unknown name changes nothing, not even whether the current animation repeats.
void SkeletonGraphic::SetAnimation(std::string_view name, bool loops) {
    if (!animator || !FindAnimation(name)) return;
    animator->BlendTo(name, changeSeconds);
    playsAgain = loops;
}

std::optional<float> SkeletonGraphic::FindAnimation(std::string_view name) const {
    const AnimatorController* const clips = animator ? animator->Controller() : nullptr;
    const AnimationClip* const found = clips ? clips->Find(name) : nullptr;
    return found ? std::optional(found->length) : std::nullopt;
}

std::optional<Vector3> SkeletonGraphic::PlaceOf(std::string_view bone) const {
    const auto* const skeleton = animator ? animator->Owner().Get<Skeleton>() : nullptr;
    const SceneObject* const found = skeleton ? skeleton->Find(bone) : nullptr;
    if (!found || !camera) return std::nullopt;
    // The viewport position is a fraction of the picture, and the picture fills the rectangle, so
    // the same fraction of the rectangle is where the bone appears.
    const Vector3 seen = camera->WorldToViewport(found->transform.Position());
    const Transform& place = Owner().transform;
    const Rect rectangle = place.LocalRect();
    return place.ToWorld(rectangle.Min() + rectangle.Size() * Vector2(seen));
}

void SkeletonGraphic::OnEnabled() {
    RawImage::OnEnabled();
    if (stage) {
        stage->SetActive(true);
    } else {
        Initialize();
    }
}

void SkeletonGraphic::OnDisabled() {
    if (stage) stage->SetActive(false);
    RawImage::OnDisabled();
}

void SkeletonGraphic::TurnFigure(float share) {
    if (!animator || !data) return;
    // The picture is mirrored already. Mirror the rotation, too, so that the figure continues from where it
    // was visible.
    const Transform& place = Owner().transform;
    // Compares where the local x axis points in world space, which also notices a parent that
    // mirrors the graphic.
    const bool mirrored = place.ToWorld({1, 0, 0}).x < place.ToWorld({}).x;
    // Negates once per change of side. With 25 wanted, the turn jumps to -25, then approaches 25
    // again over the next frames: -10, 0.5 and so on.
    if (std::exchange(isMirrored, mirrored) != mirrored) currentTurn = -currentTurn;
    const float wanted = data->turn + turn, last = currentTurn;
    // The last half degree is skipped, since a fixed share of the rest would never quite arrive.
    currentTurn = std::abs(wanted - currentTurn) < 0.5f ? wanted : Lerp(currentTurn, wanted, share);
    // At a share of 1 the figure may be new and not have the rotation yet, even if the number is
    // unchanged.
    if (currentTurn != last || share == 1)
        animator->Owner().transform.SetLocalEulerAngles({0, currentTurn, 0});
}

void SkeletonGraphic::OnFrame() {
    FitPicture();
    TurnFigure(turnShare);
    if (!playsAgain || !animator) return;
    const AnimatorState state = animator->State();
    // Clips that loop by themselves need no help; others are started again once they reach their
    // end.
    if (!state.loop && state.normalizedTime >= 1) animator->Play(state.name);
}

void SkeletonGraphic::Remove() {
    RenderTexture::Release(picture);
    picture = nullptr;
    if (stage) stage->Destroy();
    stage = nullptr;
}

// If the bone or the figure is missing, the object stays where it was.
void BoneFollower::OnLateFrame() {
    if (!graphic) return;
    if (const auto place = graphic->PlaceOf(bone)) Owner().transform.SetPosition(*place);
}

}  // namespace Engine
