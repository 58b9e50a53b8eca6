#pragma once

// Sprays of small pictures. Their times are what effects are kept by; the particles themselves are plain.

#include <optional>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/world/Renderer.h"

namespace halvard {

struct Particle {
    Vec3 position{0}, velocity{0};  // in the system's own units, or in the world
    float age = 0;
};

class ParticleSystem : public Component {
public:
    enum class Scaling { Hierarchy, Local };

    float duration = 5, startDelay = 0, startLifetime = 5;  // seconds
    bool loop = true;
    bool playOnWake = true;  // each time the object becomes active
    float playbackSpeed = 1;
    Scaling scaling = Scaling::Local;  // whether the objects above scale it too
    bool inWorld = false;              // particles stay behind when the object moves

    float rate = 10;  // particles per second
    int burst = 0;    // particles at the start
    int most = 100;
    float startSpeed = 5, startSize = 1;
    float spread = 25;  // degrees around the object's forward direction
    float radius = 0;   // of the disc across that direction from which they start
    float gravity = 0;
    Color startColor, endColor;
    Curve sizeOverLife, alphaOverLife;  // factors, from 0 at birth to 1 at the end; 1 without keys

    // Each also for the systems below, if asked. Playing after a stop starts from the beginning.
    void play(bool children = true);
    void pause(bool children = true);
    void stop(bool children = true,
              bool clear = false);  // without clear the living particles end by themselves
    void clear(bool children = true);
    // Goes on, or from the start, by this much and pauses there.
    void simulate(float seconds, bool children = true, bool restart = true, bool fixedStep = true);

    bool isPlaying() const { return state_ == State::Playing; }
    float time() const;  // in the present round, without the delay
    void setTime(float time) { elapsed_ = startDelay + time; }
    const std::vector<Particle>& particles() const { return particles_; }

    struct Look {
        Vec3 position;
        float size;
        Color color;
    };
    std::vector<Look> looks() const;  // of the particles, in the world

    void onEnable() override;
    void onDisable() override;
    void onAnimate() override;
    FIELDS(ParticleSystem, duration, startDelay, startLifetime, loop, playOnWake, playbackSpeed, scaling,
           inWorld, rate, burst, most, startSpeed, startSize, spread, radius, gravity, startColor, endColor,
           sizeOverLife, alphaOverLife)

private:
    enum class State { Stopped, Playing, Paused };
    template <class Do>
    void each(bool children, Do apply);
    Vec3 scale() const;
    void restart();
    void step(float seconds);
    void emit(int count);
    float random();

    State state_ = State::Stopped;
    float elapsed_ = 0;  // with the delay
    float due_ = 0;      // particles
    std::vector<Particle> particles_;
    std::optional<Vec3> lastPlace_;  // of its last step
    uint32_t seed_ = 1;
};
NAMES(ParticleSystem::Scaling, Hierarchy, Local)

// Draws the particle system on its object.
class ParticleRenderer : public Renderer {
public:
    Kind kind() const override { return Kind::Particles; }
    Box localBounds() const override;
    Box worldBounds() const override;
    FIELDS(ParticleRenderer)
};

}  // namespace halvard
