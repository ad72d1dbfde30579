#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Image.h"

namespace Engine {

// Who stands in a window, and how: <skeleton figure="hero_brann" weapon="weapon_hammer" turn="25"
// height="1.4"/>
class SkeletonData : public Asset {
public:
    Handle<SceneObject> figure;  // an object template with a Skeleton and an Animator
    Handle<SceneObject> weapon;  // another one, for its bone "weapon"; may be none
    float turn = 0;              // degrees; at 0 it looks at the viewer
    float height = 1.4f;         // metres from the bottom to the top of the graphic
};

// A living figure in its rectangle, standing on the lower edge. Its object may be turned by 180 degrees,
// which mirrors it: the figure turns round.
class SkeletonGraphic : public RawImage {
public:
    SkeletonData* Data() const { return data.Get(); }
    // Takes effect with Initialize, which makes the figure anew; it plays `animation` then.
    void SetData(SkeletonData* value) { data = value; }
    void Initialize();

    // Without a figure there is nothing to play, and an animation that it lacks is ignored.
    bool HasFigure() const { return static_cast<bool>(animator); }
    void SetAnimation(std::string_view name, bool loops);
    std::optional<float> FindAnimation(std::string_view name) const;  // its seconds; none when it lacks it
    // Where a bone is seen, in the world of the window.
    std::optional<Vector3> PlaceOf(std::string_view bone) const;

    std::string animation = "idle";
    float turn = 0;    // degrees beyond those of its data; it gets there in a few frames
    float height = 0;  // metres from the bottom to the top, where its data's are too few for what it does

    Vector2 PreferredSize() const override { return {-1, -1}; }
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnFrame() override;

private:
    void FitPicture();
    void TurnFigure(float share);
    void Remove();

    Handle<SkeletonData> data;
    Handle<SceneObject> stage;  // far from everything else
    Handle<Animator> animator;
    Handle<Camera> camera;
    Handle<RenderTexture> picture;
    bool playsAgain = false;
    bool isMirrored = false;
    float turned = 0;  // all in all
};

// Its object stays where a bone of a figure is seen.
class BoneFollower : public Behaviour {
public:
    Handle<SkeletonGraphic> graphic;
    std::string bone;

    void Describe(Fields& fields) override { fields("graphic", graphic)("bone", bone); }
    void OnLateFrame() override;
};

}  // namespace Engine
