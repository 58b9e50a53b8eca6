#pragma once

// Plays the states of a controller on its object. The client starts every state itself; none leads to
// another.

#include <algorithm>
#include <string_view>

#include "engine/world/Playback.h"

namespace halvard {

class AnimationController : public Asset {
public:
    // A parameter that starts one of two states when it changes.
    struct Switch {
        std::string name, on, off;
        FIELDS(Switch, name, on, off)
    };
    struct Content {
        std::vector<AnimationClip> states;  // the first one starts by itself
        std::vector<Switch> switches;
        FIELDS(Content, states, switches)
    };
    AnimationController(std::string name, Content content);

    // Shared with the animators, which go on when the asset is unloaded. None for an unknown name.
    std::shared_ptr<const AnimationClip> state(std::string_view name) const;
    std::shared_ptr<const AnimationClip> firstState() const;
    const Switch* switchNamed(std::string_view name) const;

private:
    std::shared_ptr<const Content> content_;
};

// What an animator plays. During a fade this is still the state that it leaves.
struct AnimatorState {
    std::shared_ptr<const AnimationClip> clip;  // none without a controller
    double time = 0;                            // seconds since its start

    bool is(std::string_view name) const { return clip && clip->name == name; }
    bool loops() const { return clip && clip->loop; }
    float length() const { return clip ? clip->length : 0; }
    // In lengths. It goes on after the end: 1.2, 1.3 ...
    float normalizedTime() const { return float(time / std::max(length(), 0.001f)); }
};

// Switched off it is frozen and ignores all calls. An object that becomes active begins with the first state.
class Animator : public Component {
public:
    enum class Culling { AlwaysAnimate, OnlyVisible };  // times and events go on either way

    Ref<AnimationController> controller;
    float speed = 1;
    Culling culling = Culling::AlwaysAnimate;
    bool stabilizeFeet = false;

    // At once and from its start. An unknown state changes nothing and is told in the log. There is one
    // layer.
    void play(std::string_view state, int layer = 0);
    // Over this part of the present state's length.
    void crossFade(std::string_view state, float part, int layer = 0);
    AnimatorState state();

    void setBool(std::string_view parameter, bool value);

    // A skinned mesh that it moves is about to be drawn: makes up for a pose that was left out.
    void onSeen();

    void onEnable() override;
    void onAnimate() override;
    FIELDS(Animator, controller, speed, culling, stabilizeFeet)

private:
    bool ready();
    std::shared_ptr<const AnimationClip> find(std::string_view state) const;
    void begin(Playback playback);
    void pose();

    Ref<AnimationController> known_;  // whose states these are
    Playback now_, next_;
    double fade_ = 0;  // seconds until next_ takes over
    std::vector<std::string> on_;
    bool skinned_ = false;  // only skins tell that they are seen
    bool poseDue_ = false;
    bool seen_ = false;   // since the last frame's pose
    int activation_ = 0;  // of the object, in which now_ began
    int begun_ = 0;
};
NAMES(Animator::Culling, AlwaysAnimate, OnlyVisible)

}  // namespace halvard
