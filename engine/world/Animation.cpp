/*
 * Plays animation clips on an object and the objects below it. A Playback looks up its targets
 * once, when it is made; then, frame by frame, advance() moves its time, takeEvents() gives the
 * events passed since the last call, and pose() writes the values. Properties and event functions
 * are found by name in two tables, which other code fills through addClipProperty() and
 * addClipFunction().
 */
#include "engine/world/Animation.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>

#include "engine/core/TextMap.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "engine/world/Camera.h"
#include "engine/world/Playback.h"

namespace halvard {
namespace {

using SetProperty = void (*)(SceneObject&, float);

// One number of a vector property.
template <auto get, auto set, int part>
void setPart(SceneObject& object, float value) {
    // The other two numbers are read and written back, so tracks for x, y and z can work on one
    // property in turn.
    Vec3 all = (object.*get)();
    all[part] = value;
    (object.*set)(all);
}

template <auto get, auto set>
void addVector(TextMap<SetProperty>& table, const std::string& name) {
    table[name + ".x"] = setPart<get, set, 0>;
    table[name + ".y"] = setPart<get, set, 1>;
    table[name + ".z"] = setPart<get, set, 2>;
}

// Made at the first call, so names can be added while static objects are being built, in whatever
// order; the same goes for functions().
TextMap<SetProperty>& properties() {
    static TextMap<SetProperty> table = [] {
        TextMap<SetProperty> own;
        addVector<&SceneObject::localPosition, &SceneObject::setLocalPosition>(own, "localPosition");
        addVector<&SceneObject::localEuler, &SceneObject::setLocalEuler>(own, "localEuler");
        addVector<&SceneObject::localScale, &SceneObject::setLocalScale>(own, "localScale");
        own["field of view"] = [](SceneObject& object, float value) {
            if (auto camera = object.get<Camera>()) camera->fieldOfView = value;
        };
        return own;
    }();
    return table;
}

TextMap<std::vector<detail::ClipFunction>>& functions() {
    static TextMap<std::vector<detail::ClipFunction>> table;
    return table;
}

template <class Value>
Value keyAt(const BoneTrack::Keys& keys, size_t place) {
    // The values lie in one row, three for a vector and four for a turn: the third turn starts at
    // 8. Turns are stored with w last, but built with w first.
    const float* parts = &keys.values[place * size_t(Value::length())];
    if constexpr (std::is_same_v<Value, Quat>)
        return {parts[3], parts[0], parts[1], parts[2]};
    else
        return {parts[0], parts[1], parts[2]};
}

Vec3 between(Vec3 from, Vec3 to, float part) {
    return glm::mix(from, to, part);
}
// Between neighbouring keys the turn is mostly so small that a straight line is as good as the arc.
Quat between(const Quat& from, const Quat& to, float part) {
    // The dot product is the cosine of half the turn, so this is about 36 degrees. Everything else
    // goes to slerp, also a negative product, for which it takes the shorter way.
    constexpr float smallTurn = 0.95f;
    return glm::dot(from, to) > smallTurn ? glm::normalize(glm::lerp(from, to, part))
                                          : glm::slerp(from, to, part);
}

template <class Value>
Value posed(const Value& present, const BoneTrack::Keys& keys, float time, float weight) {
    const std::vector<float>& times = keys.times;
    // Keys that do not fit their times leave the bone as it is.
    if (times.empty() || keys.values.size() != times.size() * size_t(Value::length())) return present;
    // The first key after the time; the times must ascend. With keys at 0, 0.5 and 1, a time of
    // 0.7 gives 2, and the value lies 0.4 of the way from the second key to the third. Before the
    // first key and after the last one, that key's value holds. The two times can never be equal
    // here, so the division is sound.
    const auto next = size_t(std::upper_bound(times.begin(), times.end(), time) - times.begin());
    Value value = keyAt<Value>(keys, next ? next - 1 : 0);
    if (next > 0 && next < times.size())
        value = between(value, keyAt<Value>(keys, next),
                        (time - times[next - 1]) / (times[next] - times[next - 1]));
    return weight < 1 ? between(present, value, weight) : value;
}

}  // namespace

bool addClipProperty(std::string name, SetProperty set) {
    // The first setter of a name stays; for a second one the answer is false.
    return properties().emplace(std::move(name), set).second;
}

bool detail::addClipFunction(std::string name, ClipFunction function) {
    // A name may have several functions, which callClipFunction() tries on each component.
    functions()[std::move(name)].push_back(function);
    return true;
}

void callClipFunction(SceneObject& object, const ClipEvent& event) {
    auto named = functions().find(event.function);
    if (named == functions().end()) return;
    // A copy, as a called function may add or remove components. Those that are gone by their turn
    // are skipped.
    std::vector<Ref<Component>> components(object.components().begin(), object.components().end());
    for (const auto& component : components) {
        if (!component) continue;
        guarded(component.get(), [&] {
            // Ends at the first function that accepts the component; the other components still
            // get their turn.
            for (detail::ClipFunction function : named->second)
                if (function(*component, event)) break;
        });
    }
}

Curve straightCurve(float from, float to, float length) {
    // From 0 to 10 in 2 seconds the slope is 5 at both keys, which makes the curve a line.
    float slope = length > 0 ? (to - from) / length : 0;
    return {{{0, from, slope, slope}, {length, to, slope, slope}}};
}

Playback::Playback(std::shared_ptr<const AnimationClip> clip, SceneObject& object)
    : clip_(std::move(clip)), since_(Time::frameCount()) {
    // Tracks whose object or property is not found are left out without a word. The rest are kept
    // as pointers into the clip, which clip_ keeps alive.
    for (const ClipTrack& track : clip_->tracks) {
        auto property = properties().find(track.property);
        Ref<SceneObject> target = track.path.empty() ? Ref(&object) : object.child(track.path);
        if (target && property != properties().end())
            targets_.push_back({target, property->second, &track.curve});
    }
    for (const BoneTrack& track : clip_->bones)
        if (auto bone = track.path.empty() ? Ref(&object) : object.child(track.path))
            bones_.push_back({bone, &track});
}

void Playback::advance(double seconds) {
    constexpr double furthest = 10;  // at any speed, as every round on the way has its events
    // The frame in which the playback was made does not count.
    if (clip_ && since_ != Time::frameCount()) time_ += std::clamp(seconds, -furthest, furthest);
}

std::vector<const ClipEvent*> Playback::takeEvents() {
    if (!clip_ || clip_->events.empty()) return {};
    std::vector<std::pair<double, const ClipEvent*>> due;
    // Keeps the division below from one by zero.
    const double length = std::max(clip_->length, 0.001f);
    for (const ClipEvent& event : clip_->events) {
        const double mark = std::clamp(event.time, 0.f, clip_->length);
        // The mark's moment in each round, always computed alike, so that none is met twice or never.
        double round = clip_->loop ? std::max(0.0, std::floor((told_ - mark) / length)) : 0;
        for (double moment = mark; moment <= time_; ++round) {
            moment = mark + round * length;
            // Open at the old time and closed at the new one, so an event right on the border
            // belongs to one call only.
            if (moment > told_ && moment <= time_) due.push_back({moment, &event});
            if (!clip_->loop) break;
        }
    }
    told_ = time_;
    // Events of the same moment stay in the order of the clip.
    std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<const ClipEvent*> events;
    for (auto& [time, event] : due) events.push_back(event);
    return events;
}

// The weight counts for bones only; property tracks are set in full. Bones are blended from where
// they are now, so of several playbacks the one that fades in must be posed last.
void Playback::pose(float weight) const {
    if (!clip_) return;
    // A clip that does not loop lets its time run on, and its bones stay at their last keys.
    const auto time = float(clip_->loop && clip_->length > 0 ? std::fmod(time_, clip_->length) : time_);
    for (const Target& target : targets_)
        if (target.object) target.set(*target.object, target.curve->at(time));
    for (size_t i = 0; i < bones_.size(); ++i) {
        if (!bones_[i].object) continue;
        SceneObject& bone = *bones_[i].object;
        const BoneTrack& track = *bones_[i].track;
        const bool held = !held_.empty();
        // A part without keys is not touched, even when held, and stays as others have set it.
        if (!track.position.times.empty())
            bone.setLocalPosition(held ? held_[i].position
                                       : posed(bone.localPosition(), track.position, time, weight));
        if (!track.rotation.times.empty())
            bone.setLocalRotation(held ? held_[i].rotation
                                       : posed(bone.localRotation(), track.rotation, time, weight));
        if (!track.scale.times.empty())
            bone.setLocalScale(held ? held_[i].scale : posed(bone.localScale(), track.scale, time, weight));
    }
}

// Freezes the bones as they are now, with all that was blended into them: pose() then writes this
// state, whatever the time and weight. Places of lost bones stay in the list, as both lists share
// their indices.
void Playback::hold() {
    held_.resize(bones_.size());
    for (size_t i = 0; i < bones_.size(); ++i)
        if (const auto& bone = bones_[i].object)
            held_[i] = {bone->localPosition(), bone->localScale(), bone->localRotation()};
}

}  // namespace halvard
