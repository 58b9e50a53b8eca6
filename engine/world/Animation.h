#pragma once

// Clips change properties of objects over time and call functions of components on the way.

#include <string>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/objects/Component.h"

namespace halvard {

// A call at a moment of the clip: of every function with this name on the animator's own object. It gets
// the number, value or text that it takes; names that no component has are ignored.
struct ClipEvent {
    float time = 0;
    std::string function;
    int number = 0;
    float value = 0;
    std::string text = {};
    FIELDS(ClipEvent, time, function, number, value, text)
};

struct ClipTrack {
    std::string path;      // of a child; empty for the object itself
    std::string property;  // "localPosition.x", "localEuler.y", "localScale.z", "field of view" ...
    Curve curve;
    FIELDS(ClipTrack, path, property, curve)
};

// Goes straight from key to key, rotations by the shortest arc. What has no keys is left as it is.
struct BoneTrack {
    struct Keys {
        std::vector<float> times;   // rising
        std::vector<float> values;  // x, y, z for each; of rotations also w
        FIELDS(Keys, times, values)
    };
    std::string path;
    Keys position, rotation, scale;
    FIELDS(BoneTrack, path, position, rotation, scale)
};

struct AnimationClip {
    std::string name;
    float length = 0;
    bool loop = false;
    std::vector<ClipEvent> events;
    std::vector<ClipTrack> tracks;
    std::vector<BoneTrack> bones = {};
    FIELDS(AnimationClip, name, length, loop, events, tracks, bones)
};

// Straight from one value to another.
Curve straightCurve(float from, float to, float length);

// Gives clips another property to change.
bool addClipProperty(std::string name, void (*set)(SceneObject& object, float value));

namespace detail {

using ClipFunction = bool (*)(Component& component, const ClipEvent& event);  // false if it is another class
bool addClipFunction(std::string name, ClipFunction function);

template <class Owner, class... Args>
void callFromClip(Owner& owner, void (Owner::*function)(Args...), const ClipEvent& event) {
    [[maybe_unused]] auto argument = [&]<class T>(std::type_identity<T>) -> T {
        if constexpr (std::is_floating_point_v<T>)
            return event.value;
        else if constexpr (std::is_arithmetic_v<T>)
            return T(event.number);
        else
            return event.text;
    };
    static_assert(sizeof...(Args) < 2);
    (owner.*function)(argument(std::type_identity<std::remove_cvref_t<Args>>())...);
}

template <class Owner, auto function>
bool clipFunction(Component& component, const ClipEvent& event) {
    auto* owner = dynamic_cast<Owner*>(&component);
    if (owner) callFromClip(*owner, function, event);
    return owner;
}

}  // namespace detail

}  // namespace halvard

// One line in the source of a component class: its functions that clips may call.
//
//     CLIP_FUNCTIONS(UIToast, OnClosePanel)
#define CLIP_FUNCTIONS(Class, ...) \
    static const bool clipFunctionsOf##Class[] = {HALVARD_EACH(HALVARD_CLIP_FUNCTION, Class, __VA_ARGS__)};
#define HALVARD_CLIP_FUNCTION(Class, name) \
    ::halvard::detail::addClipFunction(#name, ::halvard::detail::clipFunction<Class, &Class::name>),
