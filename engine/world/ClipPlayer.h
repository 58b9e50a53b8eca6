#pragma once

// Players of single clips and of whole presentations.

#include <string_view>

#include "engine/world/Playback.h"

namespace halvard {

class Animator;

// Plays one of its clips at a time, without events.
class ClipPlayer : public Component {
public:
    std::vector<AnimationClip> clips;  // the first one is the usual one
    bool playOnEnable = false;
    float speed = 1;

    void add(AnimationClip clip, std::string name);  // takes the place of one with that name
    void play(std::string_view name = {});           // from its start; nothing for an unknown name
    void stop() { now_ = {}; }
    bool isPlaying() const { return !now_.ended(); }
    // Seconds, of the clip that plays; 0 without one.
    float time() const { return float(now_.time()); }
    float length() const { return now_ ? now_.clip()->length : 0; }
    void setTime(float time) { now_.setTime(time); }
    // Shows the object as it is at a moment of the clip.
    void sample(std::string_view name, float time);

    void onEnable() override;
    void onAnimate() override;
    FIELDS(ClipPlayer, clips, playOnEnable, speed)

private:
    Playback find(std::string_view name);
    Playback now_;
};

// A presentation: objects that are active for a while, and animators that start states.
class Director : public Component {
public:
    struct Activation {
        Ref<SceneObject> object;
        float from = 0, to = 0;
        FIELDS(Activation, object, from, to)
    };
    struct State {
        Ref<Animator> animator;
        std::string name;
        float time = 0;
        FIELDS(State, animator, name, time)
    };

    float duration = 0;
    bool playOnEnable = true;
    std::vector<Activation> activations;
    std::vector<State> states;

    void play();  // from the start; after a pause it goes on
    void pause() { playing_ = false; }
    void stop();
    bool isPlaying() const { return playing_; }
    float time() const { return time_; }
    void setTime(float time) { time_ = time; }
    void evaluate();  // shows the present time

    void onEnable() override;
    void onDisable() override { stop(); }
    void onAnimate() override;
    FIELDS(Director, duration, playOnEnable, activations, states)

private:
    float time_ = 0;
    float told_ = -1;  // the time up to which states have been started
    bool playing_ = false;
};

}  // namespace halvard
