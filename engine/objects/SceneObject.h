#pragma once

// A node of the scene: a name, a place, children in order and components. Every object has a place, so
// there is no component for it.

#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

class SceneObject final : public Object {
public:
    // Active, on layer 0; without a parent at the top level of the active scene.
    static Ref<SceneObject> create(std::string name, Ref<SceneObject> parent = nullptr);

    const std::string& name() const { return name_; }
    void setName(std::string name);
    std::string path() const;  // "HUDPanel/Anchor_TR/Menu"
    std::string describe() const override { return path(); }

    void setActive(bool active);
    bool activeSelf() const { return activeSelf_; }
    bool activeInHierarchy() const { return active_; }
    int activations() const { return activations_; }  // how often it has become active in the hierarchy
    bool inActiveScene() const;

    // None at the top level.
    Ref<SceneObject> parent() const;
    void setParent(Ref<SceneObject> parent, bool keepWorld = true);
    int childCount() const { return int(children_.size()); }
    Ref<SceneObject> child(int place) const;
    Ref<SceneObject> child(std::string_view path) const;  // "A/B/C", inactive ones too
    // Told of every path that leads nowhere.
    inline static void (*onMissingChild)(const SceneObject& from, std::string_view path) = nullptr;
    void toLastSibling();
    // Itself first, then depth first in child order.
    template <class Visit>
    void eachInTree(Visit&& visit) {
        visit(*this);
        for (size_t i = 0; i < children_.size(); ++i) children_[i]->eachInTree(visit);
    }

    // Keeps the topmost parent, with everything below it, when scenes change.
    void surviveSceneLoads();

    // T may also be a base class or an interface. Of several the first added counts.
    template <class T>
    Ref<T> add();
    Ref<Component> add(const ClassInfo& type);
    template <class T>
    Ref<T> get() const;
    template <class T>
    Ref<T> getOrAdd();
    template <class T>
    Ref<T> inChildren(bool includeInactive = false);
    template <class T>
    std::vector<Ref<T>> allInChildren(bool includeInactive = false);
    template <class T>
    Ref<T> inParents() const;
    const std::vector<Component*>& components() const { return components_; }

    // Place relative to the parent, and in the world. Reads see writes at once, also of parents.
    Vec3 localPosition() const { return position_; }
    Quat localRotation() const { return rotation_; }
    Vec3 localEuler() const { return toEuler(rotation_); }
    Vec3 localScale() const { return scale_; }
    void setLocalPosition(Vec3 position);
    void setLocalRotation(Quat rotation);
    void setLocalEuler(Vec3 degrees) { setLocalRotation(fromEuler(degrees)); }
    void setLocalScale(Vec3 scale);

    Vec3 position() const;
    Quat rotation() const;
    Vec3 euler() const { return toEuler(rotation()); }
    Vec3 scale() const;
    void setPosition(Vec3 position);
    void setRotation(Quat rotation);
    void setEuler(Vec3 degrees) { setRotation(fromEuler(degrees)); }

    Vec3 right() const { return rotation() * Vec3(1, 0, 0); }
    Vec3 up() const { return rotation() * Vec3(0, 1, 0); }
    Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
    void lookAt(Vec3 target, Vec3 up = {0, 1, 0});
    void rotateAround(Vec3 point, Vec3 axis, float degrees);

    Mat4 toParent() const;
    const Mat4& toWorld() const;
    // Changes with toWorld(), for those who keep what they compute from it.
    uint32_t moves() const {
        if (stale_) toWorld();
        return moves_;
    }
    Mat4 toLocal() const;
    Vec3 pointToWorld(Vec3 point) const;
    Vec3 pointToLocal(Vec3 point) const;
    Vec3 directionToWorld(Vec3 direction) const { return rotation() * direction; }
    Vec3 directionToLocal(Vec3 direction) const;

    int layer = 0;    // 0 to 31; not inherited
    std::string tag;  // for scenery

private:
    friend class Component;
    friend class Engine;

    explicit SceneObject(std::string name) : name_(std::move(name)) {}
    SceneObject* find(std::string_view path) const;
    void attach(SceneObject& parent);
    void detach();
    void refreshActive();
    void moved() const;

    std::string name_;
    SceneObject* parent_ = nullptr;  // only the engine's scene roots have none
    std::vector<SceneObject*> children_;
    std::vector<Component*> components_;

    Vec3 position_{0};
    Quat rotation_ = noRotation;
    Vec3 scale_{1};
    mutable Mat4 world_{1};
    mutable bool stale_ = true;  // world_ and those of all children
    mutable uint32_t moves_ = 0;

    bool activeSelf_ = true;
    bool active_ = false;
    int activations_ = 0;
    bool dying_ = false;
};

// At the end of the frame's updates; until then the object works as before.
void destroy(Ref<Object> objectOrComponent);
// Inside the call, children first. The object's fields and functions keep working for its callers.
void destroyNow(Ref<Object> objectOrComponent);

// A copy with all children, components and authored fields. References into the copied tree lead to the
// copies. Everything exists before the first component wakes.
Ref<SceneObject> clone(const Ref<SceneObject>& original, Ref<SceneObject> parent = nullptr);

// Active objects only, oldest first.
template <class T>
Ref<T> findOne();
template <class T>
std::vector<Ref<T>> findAll();
Ref<SceneObject> findObject(std::string_view name);  // active ones before inactive ones

namespace detail {

std::vector<const ClassInfo*>& usedClasses();

// Calls visit for each live component that is a T, until it returns false.
template <class T, class Visit>
void eachComponent(Visit&& visit) {
    // 0: nothing known of the class yet, 1: is a T, -1: is none.
    static std::vector<signed char> related;
    const auto& classes = usedClasses();
    related.resize(classes.size());
    for (size_t i = 0; i < classes.size(); ++i) {
        const auto& instances = classes[i]->instances;
        if (instances.empty() || related[i] < 0) continue;
        if (!related[i]) related[i] = dynamic_cast<T*>(instances.front()) ? 1 : -1;
        if (related[i] < 0) continue;
        for (Component* component : instances)
            if (component->object()->activeInHierarchy() &&
                !visit(Ref<T>(dynamic_cast<T*>(component), Ref<Component>(component))))
                break;
    }
}

}  // namespace detail

template <class T>
Ref<T> SceneObject::add() {
    static_assert(std::is_base_of_v<Component, T>);
    return static_cast<T*>(add(classInfo<T>()).get());
}

template <class T>
Ref<T> SceneObject::get() const {
    for (Component* component : components_)
        if (auto* same = dynamic_cast<T*>(component)) return Ref<T>(same, Ref<Component>(component));
    return nullptr;
}

template <class T>
Ref<T> SceneObject::getOrAdd() {
    auto found = get<T>();
    return found ? found : add<T>();
}

template <class T>
Ref<T> SceneObject::inChildren(bool includeInactive) {
    if (!active_ && !includeInactive) return nullptr;
    if (auto own = get<T>()) return own;
    for (SceneObject* child : children_)
        if (auto found = child->inChildren<T>(includeInactive)) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::allInChildren(bool includeInactive) {
    std::vector<Ref<T>> all;
    eachInTree([&](SceneObject& object) {
        if (!object.active_ && !includeInactive) return;
        for (Component* component : object.components_)
            if (auto* same = dynamic_cast<T*>(component))
                all.push_back(Ref<T>(same, Ref<Component>(component)));
    });
    return all;
}

template <class T>
Ref<T> SceneObject::inParents() const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (auto found = object->get<T>()) return found;
    return nullptr;
}

template <class T>
Ref<T> findOne() {
    Ref<T> oldest;
    detail::eachComponent<T>([&](Ref<T> found) {
        if (!oldest || found.id() < oldest.id()) oldest = found;
        return false;
    });
    return oldest;
}

template <class T>
std::vector<Ref<T>> findAll() {
    std::vector<Ref<T>> all;
    detail::eachComponent<T>([&](Ref<T> found) {
        all.push_back(found);
        return true;
    });
    std::sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.id() < b.id(); });
    return all;
}

}  // namespace halvard
