#pragma once

#include "Engine/Effects/ParticleSystem.h"
#include "Engine/Effects/ShapePen.h"

// Layers of effects. Burst.h has those with many particles.
namespace Engine {

// A flash with many rays, for the moment of a blow.
class StarShape : public EffectLayer {
public:
    int points = 9;
    float inner = 0.4f;  // fraction of the rays' length
    Track r{0.5f};
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

class RingShape : public EffectLayer {
public:
    Track r{0.5f}, width{0.1f};
    Track rises{0};  // height above its position
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// The trace of a blade that swings around the figure. The object's rotation tilts it.
class ArcShape : public EffectLayer {
public:
    float r = 0.8f, width = 0.3f;
    Vector2 span{-70, 100};  // in degrees from the figure's forward direction to its left
    float sweep = 3;         // frames until the blade arrives
    float trail = 5;         // frames until the tail of the trace arrives
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A soft light.
class HaloShape : public EffectLayer {
public:
    Track r{0.5f};
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A glass sphere. Its rim is the most visible part.
class BubbleShape : public EffectLayer {
public:
    Track r{0.6f};
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A ribbon that winds up around the figure.
class CoilShape : public EffectLayer {
public:
    float r = 0.5f, height = 1, turns = 1, phase = 0;
    float flies = 17;      // duration of its flight, in frames
    float length = 0.55f;  // visible fraction of the path
    float width = 0.15f;
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// Darkens everything in the world except the figures.
class DimShape : public EffectLayer {
public:
    void Draw(ShapePen& pen, const Moment& moment) const override;
};

// Tints the figure to which it is attached. A low opacity colours only its rims, 1 all of it.
class TintShape : public EffectLayer {
public:
    void Draw(ShapePen& pen, const Moment& moment) const override;
};

// The trail of a flying object, with a round head.
class TrailShape : public EffectLayer {
public:
    float length = 0.7f, width = 0.2f;
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Follow(const Moment& moment) override;
    void Restart() override { way.clear(); }
    void Describe(Fields& fields) override;

private:
    std::vector<Vector3> way;  // past positions, the latest first
};

}  // namespace Engine
