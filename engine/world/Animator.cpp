/*
 * Loads controllers from JSON and plays their states, one at a time or two during a fade. play(),
 * crossFade(), setBool() and state() first go through ready(), which begins the first state when
 * the controller or the object's activation has changed. They fill now_ and next_; onAnimate()
 * advances both, takes their events, ends a finished fade, poses the object or leaves that to
 * onSeen(), and calls the events last.
 */
#include "engine/world/Animator.h"

#include <algorithm>

#include "engine/content/Assets.h"
#include "engine/data/Json.h"
#include "engine/objects/Time.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

const bool registered = addAssetKind(
    ".animator", [](const std::string& name, const std::string& text, const AssetSource&) -> Ref<Asset> {
        auto content = fromJson<AnimationController::Content>(text, name);
        return content ? new AnimationController(name, std::move(*content)) : nullptr;
    });

template <class List>
auto* findNamed(List& list, std::string_view name) {
    auto found =
        std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry.name == name; });
    return found == list.end() ? nullptr : &*found;
}

}  // namespace

AnimationController::AnimationController(std::string name, Content content)
    : Asset(std::move(name)), content_(std::make_shared<const Content>(std::move(content))) {}

// Shares ownership of the whole content but points at one state, so a clip in use keeps all of it
// alive. For an unknown name it points at null and tests false.
std::shared_ptr<const AnimationClip> AnimationController::state(std::string_view name) const {
    return {content_, findNamed(content_->states, name)};
}

std::shared_ptr<const AnimationClip> AnimationController::firstState() const {
    return {content_, content_->states.empty() ? nullptr : &content_->states.front()};
}

const AnimationController::Switch* AnimationController::switchNamed(std::string_view name) const {
    return findNamed(content_->switches, name);
}

COMPONENT(Animator)

// False while calls are to be ignored. Begins the first state of a new controller, and after the object has
// become active.
bool Animator::ready() {
    if (!willRun()) return false;
    if (activation_ == object()->activations() && controller == known_) return true;
    activation_ = object()->activations();
    known_ = controller;
    on_.clear();
    auto first = controller ? controller->firstState() : nullptr;
    begin(first ? Playback(first, *object()) : Playback());
    return true;
}

void Animator::begin(Playback playback) {
    now_ = std::move(playback);
    next_ = {};
    ++begun_;
    skinned_ = bool(object()->inChildren<SkinnedMeshRenderer>(true));
}

std::shared_ptr<const AnimationClip> Animator::find(std::string_view state) const {
    auto clip = controller ? controller->state(state) : nullptr;
    if (!clip) logWarning(describe() + " has no state \"" + std::string(state) + "\"");
    return clip;
}

void Animator::play(std::string_view state, int) {
    if (!ready()) return;
    if (auto clip = find(state)) begin({clip, *object()});
}

void Animator::crossFade(std::string_view state, float part, int) {
    if (!ready()) return;
    auto clip = find(state);
    if (!clip) return;
    // What was fading in is what the new state replaces, from the mixed pose that it has come to.
    if (next_) {
        begin(std::move(next_));
        now_.hold();
    }
    // A part of 0.25 of a 2 second state fades for 0.5 seconds. With nothing playing or a length
    // of 0 the new state begins at once.
    fade_ = now_ ? double(part) * now_.clip()->length : 0;
    if (fade_ > 0)
        next_ = {clip, *object()};
    else
        begin({clip, *object()});
}

AnimatorState Animator::state() {
    ready();
    // Switched off on an active object, it still tells the frozen state. One left from an earlier
    // activation no longer counts.
    if (!object()->activeInHierarchy() || activation_ != object()->activations()) return {};
    return {now_.clip(), now_.time()};
}

void Animator::setBool(std::string_view parameter, bool value) {
    if (!ready()) return;
    const auto known = std::find(on_.begin(), on_.end(), parameter);
    // on_ holds the parameters that are true, so one never set counts as false. Setting the same
    // value again does not restart its state.
    if ((known != on_.end()) == value) return;
    if (value)
        on_.emplace_back(parameter);
    else
        on_.erase(known);
    if (auto* change = controller ? controller->switchNamed(parameter) : nullptr)
        play(value ? change->on : change->off);
}

void Animator::pose() {
    poseDue_ = false;
    now_.pose();
    // The weight is the part of the fade that has passed: 0.125 of 0.5 seconds gives 0.25.
    if (next_) next_.pose(float(next_.time() / fade_));
}

void Animator::onSeen() {
    seen_ = true;
    if (poseDue_) pose();
}

void Animator::onEnable() {
    ready();
}

void Animator::onAnimate() {
    if (!ready()) return;
    const double seconds = Time::frame() * speed;
    now_.advance(seconds);
    next_.advance(seconds);
    const auto now = now_.clip(), next = next_.clip();  // the events belong to them
    auto events = now_.takeEvents(), others = next_.takeEvents();
    events.insert(events.end(), others.begin(), others.end());
    if (next_ && next_.time() >= fade_) now_ = std::exchange(next_, {});
    poseDue_ = true;
    // The exchange stands first so that seen_ is cleared whichever condition decides. A pose left
    // out stays due for onSeen().
    if (std::exchange(seen_, false) || culling == Culling::AlwaysAnimate || !skinned_) pose();

    const int begun = begun_;
    for (const ClipEvent* event : events) {
        callClipFunction(*object(), *event);
        // A called function may begin another state or switch the animator off; the remaining
        // events are then dropped.
        if (begun_ != begun || !running()) return;
    }
}

}  // namespace halvard
