/*
 * Ages, moves and emits particles, and works out how they look. onAnimate() drives step(), which
 * first moves the living particles and then, only while playing, adds new ones through emit().
 * Particles store just place, velocity and age; looks() derives size and colour from the age on
 * each call, and the renderer takes its bounds from there. A stopped system is still stepped until
 * its last particle is gone, a paused one is not.
 */
#include "engine/world/Particles.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Time.h"
#include "engine/world/Material.h"

namespace halvard {

COMPONENT(ParticleSystem)

template <class Do>
void ParticleSystem::each(bool children, Do apply) {
    if (!children) return apply(*this);
    for (const auto& system : object()->allInChildren<ParticleSystem>(true)) apply(*system);
}

void ParticleSystem::play(bool children) {
    each(children, [](ParticleSystem& system) {
        if (!system.willRun()) return;
        // Only a stopped system starts anew; a paused one goes on where it was.
        if (system.state_ == State::Stopped) system.restart();
        system.state_ = State::Playing;
    });
}

void ParticleSystem::pause(bool children) {
    each(children, [](ParticleSystem& system) {
        if (system.state_ == State::Playing) system.state_ = State::Paused;
    });
}

void ParticleSystem::stop(bool children, bool clear) {
    each(children, [clear](ParticleSystem& system) {
        system.state_ = State::Stopped;
        if (clear) system.particles_.clear();
    });
}

void ParticleSystem::clear(bool children) {
    each(children, [](ParticleSystem& system) { system.particles_.clear(); });
}

// Works by playing for a moment: the state is set to Playing so that step() emits, and to Paused
// at the end so that onAnimate() leaves the result alone.
void ParticleSystem::simulate(float seconds, bool children, bool restart, bool fixedStep) {
    each(children, [=](ParticleSystem& system) {
        if (restart) {
            system.particles_.clear();
            system.restart();
        }
        system.state_ = State::Playing;
        const float step = fixedStep ? Time::fixedStep : seconds;
        // With a step of 0.02, 0.05 seconds become 0.02, 0.02 and 0.01. The loop ends early if the
        // system stops itself.
        for (float left = seconds; left > 0 && system.isPlaying(); left -= step)
            system.step(std::min(left, step));
        system.state_ = State::Paused;
    });
}

void ParticleSystem::onEnable() {
    if (playOnWake) play(false);
}

void ParticleSystem::onDisable() {
    stop(false, true);
}

void ParticleSystem::onAnimate() {
    if (state_ == State::Paused || (state_ == State::Stopped && particles_.empty())) return;
    step(Time::frame() * playbackSpeed);
}

// Living particles stay. Forgetting the last place keeps a new start from drawing a trail from
// where the object was before.
void ParticleSystem::restart() {
    elapsed_ = due_ = 0;
    lastPlace_.reset();
}

// With a delay of 1 and a duration of 5, 13 elapsed seconds give 2 when looping and 5 when not.
float ParticleSystem::time() const {
    float time = std::max(0.f, elapsed_ - startDelay);
    if (!loop) return std::min(time, duration);
    return duration > 0 ? std::fmod(time, duration) : 0;
}

Vec3 ParticleSystem::scale() const {
    return scaling == Scaling::Local ? object()->localScale() : object()->scale();
}

std::vector<ParticleSystem::Look> ParticleSystem::looks() const {
    auto factor = [](const Curve& curve, float part) { return curve.keys.empty() ? 1 : curve.at(part); };
    const Vec3 origin = object()->position(), scale = this->scale();
    const Quat turn = object()->rotation();
    std::vector<Look> looks;
    looks.reserve(particles_.size());
    for (const Particle& particle : particles_) {
        // At age 2 of 5 this is 0.4. The lower limit avoids dividing by zero.
        const float part = particle.age / std::max(startLifetime, 0.001f);
        Color color = lerp(startColor, endColor, part);
        color.a *= factor(alphaOverLife, part);
        // Particles in the world were scaled and turned by emit() already; the others are placed
        // here, so they follow the object. A mirrored object must not give a negative size, hence
        // the abs().
        looks.push_back({inWorld ? particle.position : origin + turn * (particle.position * scale),
                         startSize * std::abs(scale.x) * factor(sizeOverLife, part), color});
    }
    return looks;
}

void ParticleSystem::step(float seconds) {
    const Vec3 down(0, -9.81f * gravity, 0),
        pull = inWorld ? down * scale().y : object()->directionToLocal(down);
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity += pull * seconds;
        particle.position += particle.velocity * seconds;
    }
    // Runs before emit(), so new particles are neither moved nor aged until the next step.
    std::erase_if(particles_, [&](const Particle& particle) { return particle.age >= startLifetime; });
    if (state_ != State::Playing) return;

    elapsed_ += seconds;
    // Only the part of the step after the delay counts: with a delay of 1, a step of 0.02 that
    // ends at 1.01 gives since 0.01 and before 0.
    const float since = elapsed_ - startDelay, before = std::max(since - seconds, 0.f);
    if (since <= 0) return;
    if (loop || before < duration) {
        // Going back by rounds further down leaves at least one full round elapsed, so before does
        // not return to 0 and the burst is not repeated.
        if (before == 0) emit(burst);
        // Fractions are carried over: at rate 10, steps of 0.016 add 0.16 each, so the seventh
        // reaches 1.12, emits one particle and keeps 0.12.
        due_ += ((loop ? since : std::min(since, duration)) - before) * rate;
        emit(int(due_));
        due_ -= std::floor(due_);
        // Must follow emit(), which needs the place of the step before.
        if (inWorld) lastPlace_ = object()->position();
        // One round back: after some days a float would not tell one frame from the next.
        if (loop && duration > seconds && since > 2 * duration)
            elapsed_ = startDelay + duration + std::fmod(since, duration);
    } else if (particles_.empty()) {
        // Without a loop it counts as playing until the last particle has ended.
        state_ = State::Stopped;
    }
}

void ParticleSystem::emit(int count) {
    constexpr int mostEver = 10'000;  // whatever a template asks for
    // With 95 of 100 particles alive, a request for 20 makes 5; with no room left the count is
    // zero or less and nothing happens.
    for (count = std::min(count, std::min(most, mostEver) - int(particles_.size())); count > 0; --count) {
        float around = random() * 2 * glm::pi<float>(), aside = glm::radians(spread) * random();
        Vec3 direction(std::cos(around) * std::sin(aside), std::sin(around) * std::sin(aside),
                       std::cos(aside));
        // The root spreads the starts evenly over the disc: half the radius encloses a quarter of
        // the area, and the root of 0.25 is a half. Without it they would crowd in the middle.
        const Vec3 start = Vec3(std::cos(around), std::sin(around), 0) * radius * std::sqrt(random());
        Particle& particle = particles_.emplace_back(Particle{start, direction * startSpeed});
        if (!inWorld) continue;
        // Anywhere on the way since the last step, so that a quick object leaves a trail without gaps.
        const Vec3 place = lerp(lastPlace_.value_or(object()->position()), object()->position(), random());
        particle.position = place + object()->directionToWorld(start * scale());
        particle.velocity = object()->directionToWorld(particle.velocity * scale());
    }
}

// Its own, so that effects leave the game's numbers alone.
float ParticleSystem::random() {
    // Unsigned overflow wraps, as intended. The upper 24 bits fit a float exactly and give values
    // from 0 to just below 1; the low bits of such a generator repeat soonest and are dropped.
    seed_ = seed_ * 1664525 + 1013904223;
    return float(seed_ >> 8) / float(1 << 24);
}

COMPONENT(ParticleRenderer)

Box ParticleRenderer::localBounds() const {
    // The reverse of other renderers: the world box comes first, as particles may have left the
    // object behind.
    return worldBounds().transformed(object()->toLocal());
}

Box ParticleRenderer::worldBounds() const {
    // Without particles the box is just the point where the object is.
    Box box{object()->position(), object()->position()};
    if (auto system = object()->get<ParticleSystem>())
        for (const auto& look : system->looks()) box.include(Box::around(look.position, Vec3(look.size)));
    return box;
}

}  // namespace halvard
