#pragma once

#include "Engine/Effects/ParticleSystem.h"

namespace Engine {

// Many small particles that fly apart, rise or fall.
class BurstShape : public EffectLayer {
public:
    std::vector<Vector2> outline;  // of a particle: a star-shaped polygon around its centre
    int count = 9;
    bool onGround = false;                // they fly over the ground, otherwise parallel to the screen
    Vector2 up{0, 0};                     // range of the angle above the ground, in degrees
    Vector2 reach{0.3f, 0.9f};            // distance from the centre, first and last
    Vector2 life{6, 10}, r{0.06f, 0.1f};  // ranges, from which each particle has a value
    Ease ease = Ease::OutCubic;           // of their flight
    float spread = 0;                     // frames until the last one starts
    float around = 0;                     // radius of the circle where they start; its middle stays free
    float fall = 0;                       // m/s²
    float spin = 0, flip = 0;             // degrees per frame: parallel to the screen, and like a coin
    bool along = false;                   // they point in the direction of flight
    float stand = 0;                      // above 0: they stand upright, leaning outwards
    float wave = 0;                       // width of a swaying movement
    Track grow;                           // size by the fraction of its life

    BurstShape();
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A few particles that circle above a head.
class OrbitShape : public EffectLayer {
public:
    std::vector<Vector2> outline;
    int count = 4;
    float r = 0.26f, radius = 0.075f;  // of the circle, and of a particle
    float period = 32;                 // frames per round
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

}  // namespace Engine
