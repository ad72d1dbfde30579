#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Image.h"

namespace Engine {

// A figure for a window: <skeleton figure="hero_brann" weapon="weapon_hammer" turn="25"
// height="1.4"/>
class SkeletonData : public Asset {
public:
    Handle<SceneObject> figure;  // an object template with a Skeleton and an Animator
    Handle<SceneObject> weapon;  // another one, for the bone "weapon"; may be null
    float turn = 0;              // in degrees; at 0 it faces the viewer
    float height = 1.4f;         // visible height of the graphic, in metres
};

// Shows an animated 3D figure in its rectangle, standing on the lower edge. If its object is rotated by 180
// degrees, which mirrors it, the figure turns around smoothly.
class SkeletonGraphic : public RawImage {
public:
    SkeletonData* Data() const { return data.Get(); }
    // Takes effect with Initialize, which creates the figure again and plays `animation`.
    void SetData(SkeletonData* value) { data = value; }
    void Initialize();

    // SetAnimation does nothing without a figure, or if the figure lacks the animation.
    bool HasFigure() const { return static_cast<bool>(animator); }
    void SetAnimation(std::string_view name, bool loops);
    std::optional<float> FindAnimation(std::string_view name) const;  // returns its length in seconds
    // Returns where a bone is visible, in the canvas's world space.
    std::optional<Vector3> PlaceOf(std::string_view bone) const;

    std::string animation = "idle";
    float turn = 0;    // in degrees, added to that of its data; reached within a few frames
    float height = 0;  // replaces the visible height of its data, unless it is 0

    ~SkeletonGraphic() override;
    Vector2 PreferredSize() const override { return {-1, -1}; }
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void FitPicture();
    void TurnFigure(float share);
    void Remove();

    Handle<SkeletonData> data;
    Handle<SceneObject> stage;  // far from all other objects
    Handle<Animator> animator;
    Handle<Camera> camera;
    Handle<RenderTexture> picture;
    bool playsAgain = false;
    bool isMirrored = false;
    float currentTurn = 0;  // current total rotation
};

// Keeps its object where a bone of a figure is visible.
class BoneFollower : public Behaviour {
public:
    Handle<SkeletonGraphic> graphic;
    std::string bone;

    void Describe(Fields& fields) override { fields("graphic", graphic)("bone", bone); }
    void OnLateFrame() override;
};

}  // namespace Engine
