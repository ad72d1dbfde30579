#pragma once

#include "Engine/Effects/Track.h"
#include "Engine/Render/WorldShape.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class ShapePen;

// One of the things that an effect is made of: a child of its particle system, drawn over those before it.
// What it shows depends on the time alone. Times are frames of 33 ms, lengths metres.
class EffectLayer : public Behaviour {
public:
    // The part of the figure that it is at, found by name below the object that the effect hangs on. Without
    // one, or when there is none, it is at the effect itself. Its own transform moves it from there.
    std::string bone;
    float start = 0, end = 0;  // 0: together with the effect
    std::vector<Color> tones;
    Color ink{0, 0, 0, 0};
    Track alpha{1};
    bool lies = false;  // on the ground, else it faces the camera

    // Where and when it is drawn.
    struct Moment {
        float frame;  // since its start
        Vector3 place;
        Quaternion rotation;  // of the effect
        float scale;
    };
    virtual void Draw(ShapePen& pen, const Moment& moment) const = 0;
    // Between frames, for layers that remember where they were.
    virtual void Follow(const Moment&) {}
    virtual void Restart() {}

    void Describe(Fields& fields) override;
};

// Plays an effect whenever its object is active. Hidden by its layer it goes on.
class ParticleSystem : public WorldShape {
public:
    float frames = 30;
    bool loop = false;
    float speed = 1;  // of its own time

    void Restart();  // from the start, without what trails still show
    bool IsOver() const { return !loop && frame >= frames; }

    // A UIParticle draws it, and no camera of the world.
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
        Handle<SceneObject> anchor;  // none: the effect itself
    };
    const std::vector<Part>& Parts();
    std::optional<EffectLayer::Moment> MomentOf(const Part& part) const;

    float frame = 0;
    std::vector<Part> parts;
    const SceneObject* carrier = nullptr;  // whom the parts were looked for on
    bool searched = false;
};

}  // namespace Engine
