#pragma once

#include "Engine/Effects/Track.h"
#include "Engine/Render/WorldShape.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class ShapePen;

// A layer of an effect: a child of its particle system, drawn on top of the previous ones. Its appearance
// depends on the time only. Times are in frames of 33 ms, lengths in metres.
class EffectLayer : public Behaviour {
public:
    // The bone to which it is attached, searched by name below the effect's parent. If this is empty or there
    // is no such bone, it is placed at the effect. Its own transform is the offset from there.
    std::string bone;
    float start = 0, end = 0;  // end 0: ends with the effect
    std::vector<Color> tones;
    Color ink{0, 0, 0, 0};
    Track alpha{1};
    bool lies = false;  // flat on the ground, otherwise it faces the camera

    // The time and place for which it is drawn.
    struct Moment {
        float frame;  // since its start
        Vector3 place;
        Quaternion rotation;  // of the effect
        float scale;
    };
    virtual void Draw(ShapePen& pen, const Moment& moment) const = 0;
    // Called in every frame, for layers that remember their positions.
    virtual void Follow(const Moment&) {}
    virtual void Restart() {}

    void Describe(Fields& fields) override;
};

// Plays an effect while its object is active, even if its layer is hidden.
class ParticleSystem : public WorldShape {
public:
    float frames = 30;
    bool loop = false;
    float speed = 1;  // factor for its time

    void Restart();  // from the beginning; clears trails
    bool IsOver() const { return !loop && frame >= frames; }

    // True if it is drawn by a UIParticle instead of the cameras of the world.
    bool isInWindow = false;
    void DrawShapes(ShapePen& pen);
    void Draw(const Camera& camera, std::vector<WorldVertex>& vertices,
              std::vector<std::uint32_t>& indices) override;
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    struct Part {
        EffectLayer* layer;
        Handle<SceneObject> anchor;  // null: the effect itself
    };
    const std::vector<Part>& Parts();
    std::optional<EffectLayer::Moment> MomentOf(const Part& part) const;

    float frame = 0;
    std::vector<Part> parts;
    const SceneObject* searchedParent = nullptr;  // the parent below which the parts were searched
    bool searched = false;
};

}  // namespace Engine
