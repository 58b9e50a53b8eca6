#include "engine/world/Animation.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Engine.h"
#include "engine/core/TextMap.h"
#include "engine/core/Time.h"
#include "engine/world/Camera.h"
#include "engine/world/Playback.h"

namespace halvard {
namespace {

using SetProperty = void (*)(SceneObject&, float);

// One number of a vector property.
template <auto get, auto set, int part>
void setPart(SceneObject& object, float value) {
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

}  // namespace

bool addClipProperty(std::string name, SetProperty set) {
    return properties().emplace(std::move(name), set).second;
}

bool detail::addClipFunction(std::string name, ClipFunction function) {
    functions()[std::move(name)].push_back(function);
    return true;
}

void callClipFunction(SceneObject& object, const ClipEvent& event) {
    auto named = functions().find(event.function);
    if (named == functions().end()) return;
    std::vector<Ref<Component>> components(object.components().begin(), object.components().end());
    for (const auto& component : components) {
        if (!component) continue;
        guarded(component.get(), [&] {
            for (detail::ClipFunction function : named->second)
                if (function(*component, event)) break;
        });
    }
}

Curve straightCurve(float from, float to, float length) {
    float slope = length > 0 ? (to - from) / length : 0;
    return {{{0, from, slope, slope}, {length, to, slope, slope}}};
}

Playback::Playback(std::shared_ptr<const AnimationClip> clip, SceneObject& object)
    : clip_(std::move(clip)), since_(Time::frameCount()) {
    for (const ClipTrack& track : clip_->tracks) {
        auto property = properties().find(track.property);
        Ref<SceneObject> target = track.path.empty() ? Ref(&object) : object.child(track.path);
        if (target && property != properties().end())
            targets_.push_back({target, property->second, &track.curve});
    }
}

void Playback::advance(double seconds) {
    if (clip_ && since_ != Time::frameCount()) time_ += seconds;
}

std::vector<const ClipEvent*> Playback::takeEvents() {
    if (!clip_ || clip_->events.empty()) return {};
    std::vector<std::pair<double, const ClipEvent*>> due;
    const double length = std::max(clip_->length, 0.001f);
    for (const ClipEvent& event : clip_->events) {
        const double mark = std::clamp(event.time, 0.f, clip_->length);
        // The mark's moment in each round, always computed alike, so that none is met twice or never.
        double round = clip_->loop ? std::max(0.0, std::floor((told_ - mark) / length)) : 0;
        for (double moment = mark; moment <= time_; ++round) {
            moment = mark + round * length;
            if (moment > told_ && moment <= time_) due.push_back({moment, &event});
            if (!clip_->loop) break;
        }
    }
    told_ = time_;
    std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<const ClipEvent*> events;
    for (auto& [time, event] : due) events.push_back(event);
    return events;
}

void Playback::pose() const {
    if (targets_.empty()) return;
    double time = clip_->loop && clip_->length > 0 ? std::fmod(time_, clip_->length) : time_;
    for (const Target& target : targets_)
        if (target.object) target.set(*target.object, target.curve->at(float(time)));
}

}  // namespace halvard
