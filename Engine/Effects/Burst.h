#pragma once

#include "Engine/Effects/ParticleSystem.h"

namespace Engine {

// Many small things that fly apart, rise, fall or circle.
class BurstShape : public EffectLayer {
public:
    std::vector<Vector2> outline;  // of one, seen wholly from its middle
    int count = 9;
    bool onGround = false;                // they fly over the ground, else across the picture
    Vector2 up{0, 0};                     // how steeply, in degrees, over the ground
    Vector2 reach{0.3f, 0.9f};            // how far, first and last
    Vector2 life{6, 10}, r{0.06f, 0.1f};  // one's own lies between these
    Ease ease = Ease::OutCubic;           // of their flight
    float spread = 0;                     // frames until the last one begins
    float around = 0;                     // they begin on a circle and leave the middle free
    float fall = 0;                       // m/s²
    float spin = 0, flip = 0;             // degrees a frame, in the picture and like a coin
    bool along = false;                   // they point where they fly
    float stand = 0;                      // so long they stay as they were planted, leaning outwards
    float wave = 0;                       // they sway
    Track grow;                           // by the share of its life

    BurstShape();
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

// A few that circle above somebody's head.
class OrbitShape : public EffectLayer {
public:
    std::vector<Vector2> outline;
    int count = 4;
    float r = 0.26f, radius = 0.075f;  // of the circle, of one
    float period = 32;                 // frames of a round
    void Draw(ShapePen& pen, const Moment& moment) const override;
    void Describe(Fields& fields) override;
};

}  // namespace Engine
