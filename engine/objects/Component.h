#pragma once

// Behaviour of a scene object. Override the hooks you need and keep them public; the others cost nothing.

#include <functional>
#include <string>
#include <vector>

#include "engine/core/TypeName.h"
#include "engine/objects/Fields.h"
#include "engine/objects/Object.h"

namespace halvard {

class Routine;
class RoutineHandle;
class SceneObject;

namespace detail {
struct Task;
}

class Component : public Object {
public:
    // Once, when the object is first active in the scene: inside add or clone if it already is.
    virtual void onWake() {}
    // Each time "enabled and object active" turns true or false.
    virtual void onEnable() {}
    virtual void onDisable() {}
    // Once, before the first frame hook; never inside the call that created the component.
    virtual void onStart() {}
    // While enabled and active, in this order within a frame.
    virtual void onFixedStep() {}
    virtual void onFrame() {}
    virtual void onAnimate() {}
    virtual void onLateFrame() {}
    // Once, after onDisable, if the component ever woke.
    virtual void onDestroy() {}

    virtual void onPause(bool) {}
    virtual void onFocus(bool) {}
    virtual void onQuit() {}

    SceneObject* object() const { return object_; }
    const ClassInfo& type() const { return *class_; }
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    bool running() const { return running_; }  // enabled, and the object is active in the scene
    bool willRun() const;                      // the same, but true already before onEnable
    std::string describe() const override;

    // Refused, with an error in the log, while the object is inactive.
    RoutineHandle start(Routine routine);
    RoutineHandle start(std::string name, Routine routine);
    void stop(const RoutineHandle& routine);
    void stop(std::string_view name);  // all of that name
    void stopAll() { stopRoutines(false); }

    // One call, some seconds of game time from now, also while the object is inactive.
    void after(float seconds, std::string name, std::function<void()> call);
    void after(float seconds, std::function<void()> call) { after(seconds, {}, std::move(call)); }
    void cancel(std::string_view name);  // all of that name

protected:
    Component() = default;

private:
    friend class Engine;
    friend class SceneObject;
    friend class Tasks;
    enum class Wake : uint8_t { Asleep, Waking, Awake, Destroyed };

    void sync();
    RoutineHandle launch(std::string name, Routine routine, bool timedCall);
    template <class Matches>
    void stopWhere(Matches matches);
    void stopRoutines(bool timedCallsToo);

    SceneObject* object_ = nullptr;
    const ClassInfo* class_ = nullptr;
    std::vector<std::shared_ptr<detail::Task>> tasks_;
    int32_t places_[4] = {-1, -1, -1, -1};  // in the engine's lists of frame hooks
    Wake wake_ = Wake::Asleep;
    bool enabled_ = true;
    bool running_ = false;
    bool started_ = false;
};

struct ClassInfo {
    enum Hook : uint8_t { FixedStep, Frame, Animate, LateFrame, Start };

    std::string_view name;
    uint8_t hooks;  // bits of the hooks that the class has
    bool hasFields;
    // None for abstract classes.
    Component* (*create)();
    std::vector<Field> (*listFields)(Component& sample) = nullptr;  // once registered

    // The authored fields, those of base classes first.
    const std::vector<Field>& fields(Component& sample) const;

    mutable std::vector<Component*> instances = {};  // live ones, oldest first
    mutable std::vector<Field> fields_ = {};
    mutable bool known_ = false;
};

// A registered class by its name; none if there is none.
const ClassInfo* classNamed(std::string_view name);

namespace detail {

template <class T>
constexpr uint8_t hooksOf() {
    auto bit = [](auto own, auto none, ClassInfo::Hook hook) {
        return uint8_t(std::is_same_v<decltype(own), decltype(none)> ? 0 : 1 << hook);
    };
    return bit(&T::onFixedStep, &Component::onFixedStep, ClassInfo::FixedStep) |
           bit(&T::onFrame, &Component::onFrame, ClassInfo::Frame) |
           bit(&T::onAnimate, &Component::onAnimate, ClassInfo::Animate) |
           bit(&T::onLateFrame, &Component::onLateFrame, ClassInfo::LateFrame) |
           bit(&T::onStart, &Component::onStart, ClassInfo::Start);
}

template <class T>
ClassInfo& classInfo() {
    static ClassInfo info = [] {
        Component* (*create)() = nullptr;
        if constexpr (!std::is_abstract_v<T>) create = []() -> Component* { return new T; };
        return ClassInfo{typeName<T>(), hooksOf<T>(), HasFields<T>, create};
    }();
    return info;
}

void registerClass(ClassInfo& info);

}  // namespace detail

template <class T>
const ClassInfo& classInfo() {
    return detail::classInfo<T>();
}

// What COMPONENT does; by hand only for a class whose name is no single word.
template <class T>
void registerComponent(std::string_view name) {
    ClassInfo& info = detail::classInfo<T>();
    info.name = name;
    info.listFields = [](Component& sample) -> std::vector<Field> {
        if constexpr (HasFields<T>)
            return detail::fieldsOf<T>(static_cast<T&>(sample));
        else
            return {};
    };
    detail::registerClass(info);
}

}  // namespace halvard

// One line in the source of a component class that templates may name or that lists FIELDS.
#define COMPONENT(Class) \
    static const bool registered##Class = (::halvard::registerComponent<Class>(#Class), true);
