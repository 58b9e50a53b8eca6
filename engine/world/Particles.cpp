#include "engine/world/Particles.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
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

void ParticleSystem::simulate(float seconds, bool children, bool restart, bool fixedStep) {
    each(children, [=](ParticleSystem& system) {
        if (restart) {
            system.particles_.clear();
            system.restart();
        }
        system.state_ = State::Playing;
        const float step = fixedStep ? Time::fixedStep : seconds;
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

void ParticleSystem::restart() {
    elapsed_ = due_ = 0;
}

float ParticleSystem::time() const {
    float time = std::max(0.f, elapsed_ - startDelay);
    if (!loop) return std::min(time, duration);
    return duration > 0 ? std::fmod(time, duration) : 0;
}

void ParticleSystem::step(float seconds) {
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity.y -= gravity * 9.81f * seconds;
        particle.position += particle.velocity * seconds;
    }
    std::erase_if(particles_, [&](const Particle& particle) { return particle.age >= startLifetime; });
    if (state_ != State::Playing) return;

    elapsed_ += seconds;
    const float since = elapsed_ - startDelay;
    if (since <= 0) return;
    if (loop || since < duration) {
        if (since <= seconds) emit(burst);
        due_ += std::min(since, seconds) * rate;
        emit(int(due_));
        due_ -= std::floor(due_);
    } else if (particles_.empty()) {
        state_ = State::Stopped;
    }
}

void ParticleSystem::emit(int count) {
    for (count = std::min(count, most - int(particles_.size())); count > 0; --count) {
        float around = random() * 2 * glm::pi<float>(), aside = glm::radians(spread) * random();
        Vec3 direction(std::cos(around) * std::sin(aside), std::sin(around) * std::sin(aside),
                       std::cos(aside));
        particles_.push_back({Vec3(0), direction * startSpeed, 0});
    }
}

// Its own, so that effects leave the game's numbers alone.
float ParticleSystem::random() {
    seed_ = seed_ * 1664525 + 1013904223;
    return float(seed_ >> 8) / float(1 << 24);
}

COMPONENT(ParticleRenderer)

Box ParticleRenderer::localBounds() const {
    auto system = object()->get<ParticleSystem>();
    Box box;
    if (!system) return box;
    for (const Particle& particle : system->particles()) box.include(particle.position);
    return {box.min - system->startSize * 0.5f, box.max + system->startSize * 0.5f};
}

}  // namespace halvard
