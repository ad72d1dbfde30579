#pragma once

#include "Engine/Effects/ParticleSystem.h"
#include "Engine/Effects/ShapePen.h"

// What effects are made of, besides bursts of many particles (Burst.h).
namespace Engine {

// A spark with many rays, the first impression of a blow.
class StarShape : public EffectLayer {
public:
    int points = 9;
    float inner = 0.4f;  // of the rays' length
    Track r{0.5f};
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

class RingShape : public EffectLayer {
public:
    Track r{0.5f}, width{0.1f};
    Track rises{0};  // above its place
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A blade's way through the air, around the figure. Its object's rotation leans it.
class ArcShape : public EffectLayer {
public:
    float r = 0.8f, width = 0.3f;
    Vector2 span{-70, 100};  // in degrees from where the figure looks, to its left
    float sweep = 3;         // frames that the blade takes
    float trail = 5;         // and what follows it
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

// A sphere of glass: its rim is seen best.
class BubbleShape : public EffectLayer {
public:
    Track r{0.6f};
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A band that winds itself up around the figure.
class CoilShape : public EffectLayer {
public:
    float r = 0.5f, height = 1, turns = 1, phase = 0;
    float flies = 17;      // frames on its way
    float length = 0.55f;  // of the way, that are seen at once
    float width = 0.15f;
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// Darkness behind the figures: they keep their light, all that stands around them loses it.
class DimShape : public EffectLayer {
public:
    void Draw(ShapePen& pen, const Moment& moment) const override;
};

// Light on the figure that it is at: little of it is seen at the rims only, all of it makes a silhouette.
class TintShape : public EffectLayer {
public:
    void Draw(ShapePen& pen, const Moment& moment) const override;
};

// What something that flies leaves behind, with a round head.
class TrailShape : public EffectLayer {
public:
    float length = 0.7f, width = 0.2f;
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Follow(const Moment& moment) override;
    void Restart() override { way.clear(); }
    void Describe(Fields& fields) override;

private:
    std::vector<Vector3> way;  // where it was, the latest first
};

}  // namespace Engine
