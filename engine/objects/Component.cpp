/*
 * Keeps the registry of component classes and takes components through waking, enabling and
 * disabling. A change of the enabled flag ends in sync, which compares what should run with what
 * does run and calls the hooks that close the gap.
 */
#include "engine/objects/Component.h"

#include <map>

#include "engine/objects/Engine.h"

namespace halvard {
namespace {

// COMPONENT registers during static initialisation, in no fixed order between sources, so the map
// is made on first use.
std::map<std::string_view, const ClassInfo*>& registry() {
    static std::map<std::string_view, const ClassInfo*> classes;
    return classes;
}

}  // namespace

void detail::registerClass(ClassInfo& info) {
    registry()[info.name] = &info;
}

const ClassInfo* classNamed(std::string_view name) {
    auto found = registry().find(name);
    return found == registry().end() ? nullptr : found->second;
}

const std::vector<Field>& ClassInfo::fields(Component& sample) const {
    if (!known_) {
        if (listFields)
            fields_ = listFields(sample);
        else if (hasFields)
            logError("COMPONENT(" + std::string(name) + ") is missing: its fields cannot be read or copied");
        known_ = true;
    }
    return fields_;
}

std::string Component::describe() const {
    return std::string(class_ ? class_->name : "component") + (object_ ? " on " + object_->path() : "");
}

void Component::setEnabled(bool enabled) {
    if (!usable("setEnabled") || enabled_ == enabled) return;
    enabled_ = enabled;
    sync();
}

bool Component::willRun() const {
    return alive() && enabled_ && object_->activeInHierarchy();
}

void Component::sync() {
    // Changes made inside onWake return here; the outer call looks at the state again once waking
    // is done.
    if (wake_ == Wake::Waking || wake_ == Wake::Destroyed) return;
    if (wake_ == Wake::Asleep) {
        if (!object_->activeInHierarchy()) return;
        wake_ = Wake::Waking;
        guarded(this, [&] { onWake(); });
        if (wake_ == Wake::Destroyed) return;
        wake_ = Wake::Awake;
    }
    if (!object_->activeInHierarchy()) stopRoutines(false);
    if (running_ == willRun()) return;
    // Flipped before the hook, so that a setEnabled inside it compares against the new state.
    running_ = !running_;
    engine().listHooks(*this, running_);
    guarded(this, [&] { running_ ? onEnable() : onDisable(); });
}

}  // namespace halvard
