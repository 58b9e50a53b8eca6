/*
 * Keeps the tree of scene nodes: who lies below whom, which nodes are active and where each one
 * is. Setters write values relative to the parent and mark the world matrices below as stale;
 * toWorld() rebuilds a matrix when it is next read. Active state is worked out from parent to
 * child and then passed to the components through sync(). Since attach() and detach() leave the
 * active state alone, callers that move a node to another parent run refreshActive() afterwards.
 */
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "engine/core/Moves.h"
#include "engine/objects/Engine.h"

namespace halvard {
namespace {

// A parent of no size has no inside: its children keep their places instead of getting lost.
Mat4 inverse(const Mat4& matrix) {
    // One axis scaled to 0 makes the determinant 0 and gives the identity. Subnormal, infinite and
    // NaN determinants end there too.
    return std::isnormal(glm::determinant(matrix)) ? glm::inverse(matrix) : Mat4(1);
}

float dividedBy(float value, float divisor) {
    return divisor == 0 ? value : value / divisor;
}

}  // namespace

Ref<SceneObject> SceneObject::create(std::string name, Ref<SceneObject> parent) {
    auto* object = new SceneObject(std::move(name));
    object->attach(parent ? *parent : *engine().scenes_.front().root);
    object->refreshActive();
    return object;
}

void SceneObject::setName(std::string name) {
    name_ = std::move(name);
}

std::string SceneObject::path() const {
    bool top = !parent_ || !parent_->parent_;
    // The scene root's name is left out: a Menu below HUDPanel below a root gives "HUDPanel/Menu".
    return top ? name_ : parent_->path() + "/" + name_;
}

void SceneObject::setActive(bool active) {
    if (!usable("setActive") || activeSelf_ == active) return;
    activeSelf_ = active;
    refreshActive();
}

void SceneObject::refreshActive() {
    std::vector<Component*> changed;
    auto refresh = [&](auto& self, SceneObject& object) -> void {
        bool active = object.activeSelf_ && !object.dying_ && (!object.parent_ || object.parent_->active_);
        // Children depend on this flag and their own, so an unchanged node ends the walk for
        // everything below it.
        if (active == object.active_) return;
        object.active_ = active;
        object.activations_ += active;
        changed.insert(changed.end(), object.components_.begin(), object.components_.end());
        for (SceneObject* child : object.children_) self(self, *child);
    };
    refresh(refresh, *this);
    // Components are told only when the whole subtree has its new flags, and from a separate list,
    // so no walk over children_ is under way while sync() runs.
    for (Component* component : changed) component->sync();
}

bool SceneObject::inActiveScene() const {
    const SceneObject* root = this;
    while (root->parent_) root = root->parent_;
    return root == engine().scenes_.front().root;
}

Ref<SceneObject> SceneObject::parent() const {
    // A node right below a root reports no parent, which keeps the root itself out of callers'
    // hands.
    return parent_ && parent_->parent_ ? parent_ : nullptr;
}

void SceneObject::attach(SceneObject& parent) {
    parent_ = &parent;
    parent.children_.push_back(this);
    moved();
}

void SceneObject::detach() {
    // parent_ keeps its old value here; toLastSibling() relies on that.
    if (parent_) std::erase(parent_->children_, this);
}

void SceneObject::setParent(Ref<SceneObject> parent, bool keepWorld) {
    if (!usable("setParent")) return;
    SceneObject* target = parent ? parent.get() : engine().scenes_.front().root;
    // The walk starts at the target itself, so an object is also refused as its own parent. A
    // cycle would make the recursion in moved() and path() endless.
    for (SceneObject* above = target; above; above = above->parent_)
        if (above == this) return logError("An object cannot lie below itself: " + path());
    if (target == parent_) return;
    // Read before the move, because these values are computed through the old parent.
    Vec3 place = position(), size = scale();
    Quat turn = rotation();
    detach();
    attach(*target);
    if (keepWorld) {
        Vec3 outer = target->scale();
        // A world scale of 6 below a parent of scale 2 becomes 3 locally; below a parent of scale
        // 0 it stays 6.
        setLocalScale({dividedBy(size.x, outer.x), dividedBy(size.y, outer.y), dividedBy(size.z, outer.z)});
        setRotation(turn);
        setPosition(place);
    }
    refreshActive();
}

Ref<SceneObject> SceneObject::child(int place) const {
    return place >= 0 && place < childCount() ? children_[size_t(place)] : nullptr;
}

SceneObject* SceneObject::find(std::string_view path) const {
    size_t slash = path.find('/');
    for (SceneObject* child : children_)
        if (child->name_ == path.substr(0, slash)) {
            if (slash == path.npos) return child;
            // Siblings may share a name. If the first "A" has no "B", the search for "A/B" goes on
            // with the next "A".
            if (auto* found = child->find(path.substr(slash + 1))) return found;
        }
    return nullptr;
}

Ref<SceneObject> SceneObject::child(std::string_view path) const {
    SceneObject* found = find(path);
    // Reported here and not in find(), whose recursion would report dead ends on the way to a
    // match, and with shortened paths.
    if (!found && onMissingChild) onMissingChild(*this, path);
    return found;
}

void SceneObject::toLastSibling() {
    if (!usable("toLastSibling")) return;
    detach();
    parent_->children_.push_back(this);
}

void SceneObject::surviveSceneLoads() {
    if (!usable("surviveSceneLoads")) return;
    SceneObject* top = this;
    while (top->parent_ && top->parent_->parent_) top = top->parent_;
    SceneObject* surviving = engine().surviving_;
    // A top node already below the surviving root stays put, and so does one below templates_.
    if (!top->alive() || top->parent_ == surviving || top->parent_ == engine().templates_) return;
    top->detach();
    top->attach(*surviving);
    top->refreshActive();
}

Ref<Component> SceneObject::add(const ClassInfo& type) {
    if (!usable("add")) return nullptr;
    if (!type.create) {
        logError(std::string(type.name) + " is abstract and cannot be added to " + path());
        return nullptr;
    }
    Component* component = type.create();
    if (type.instances.empty()) {
        auto& used = detail::usedClasses();
        // The list of instances is also empty once all earlier ones are gone, so the class may be
        // listed already. eachComponent() remembers its findings by position in this list, so
        // entries must keep their places.
        if (std::find(used.begin(), used.end(), &type) == used.end()) used.push_back(&type);
    }
    component->object_ = this;
    component->class_ = &type;
    components_.push_back(component);
    type.instances.push_back(component);
    // Comes last, so that code reached from sync() finds the component with its owner, its class
    // and its place in both lists.
    component->sync();
    return component;
}

void SceneObject::setLocalPosition(Vec3 position) {
    if (!usable("setLocalPosition")) return;
    position_ = position;
    moved();
}

void SceneObject::setLocalRotation(Quat rotation) {
    if (!usable("setLocalRotation")) return;
    rotation_ = rotation;
    moved();
}

void SceneObject::setLocalScale(Vec3 scale) {
    if (!usable("setLocalScale")) return;
    scale_ = scale;
    moved();
}

void SceneObject::moved() const {
    // A stale node has only stale nodes below it, because toWorld() refreshes the parents first.
    // So the walk can stop here, and several writes without a read between them call onObjectMoved
    // once.
    if (stale_) return;
    stale_ = true;
    if (onObjectMoved && !components_.empty()) onObjectMoved(*this);
    for (const SceneObject* child : children_) child->moved();
}

Mat4 SceneObject::toParent() const {
    Mat4 local = glm::mat4_cast(rotation_);
    // Scaling the columns puts scale before rotation, and the place comes last: with scale 2, no
    // turn and place (5, 0, 0), the point (1, 0, 0) lands at (7, 0, 0).
    for (int i = 0; i < 3; ++i) local[i] *= scale_[i];
    local[3] = Vec4(position_, 1);
    return local;
}

const Mat4& SceneObject::toWorld() const {
    if (!stale_) return world_;
    world_ = parent_ ? parent_->toWorld() * toParent() : toParent();
    stale_ = false;
    // Counts rebuilds, not writes: three setter calls followed by one read add 1.
    ++moves_;
    return world_;
}

Mat4 SceneObject::toLocal() const {
    return inverse(toWorld());
}
Vec3 SceneObject::pointToWorld(Vec3 point) const {
    return toWorld() * Vec4(point, 1);
}
Vec3 SceneObject::pointToLocal(Vec3 point) const {
    return toLocal() * Vec4(point, 1);
}
Vec3 SceneObject::directionToLocal(Vec3 direction) const {
    // The conjugate undoes a unit quaternion. Place and scale play no part, so the length stays.
    return glm::conjugate(rotation()) * direction;
}

Vec3 SceneObject::position() const {
    return toWorld()[3];
}
Quat SceneObject::rotation() const {
    return parent_ ? parent_->rotation() * rotation_ : rotation_;
}
Vec3 SceneObject::scale() const {
    // Multiplied axis by axis, without regard to turns between the levels. Below a parent of scale
    // (2, 1, 1), a child turned by 90 degrees about z still reports 2 for x.
    return parent_ ? parent_->scale() * scale_ : scale_;
}

void SceneObject::setPosition(Vec3 position) {
    setLocalPosition(parent_ ? parent_->pointToLocal(position) : position);
}

void SceneObject::setRotation(Quat rotation) {
    // Normalized so that rounding errors do not pile up over repeated calls; the conjugate is an
    // inverse only at unit length.
    setLocalRotation(parent_ ? glm::normalize(glm::conjugate(parent_->rotation()) * rotation) : rotation);
}

void SceneObject::lookAt(Vec3 target, Vec3 up) {
    setRotation(lookRotation(target - position(), up));
}

void SceneObject::rotateAround(Vec3 point, Vec3 axis, float degrees) {
    Quat turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
    // With the point at the origin, 90 degrees about z takes an object from (1, 0, 0) to (0, 1,
    // 0). The axis must not have zero length.
    setPosition(point + turn * (position() - point));
    setRotation(turn * rotation());
}

Ref<SceneObject> findObject(std::string_view name) {
    SceneObject* inactive = nullptr;
    SceneObject* active = nullptr;
    auto search = [&](SceneObject& root) {
        for (int i = 0; i < root.childCount(); ++i)
            root.child(i)->eachInTree([&](SceneObject& object) {
                if (object.name() != name) return;
                SceneObject*& found = object.activeInHierarchy() ? active : inactive;
                // The first match of each kind stays, in scene order with the surviving objects
                // last.
                if (!found) found = &object;
            });
    };
    for (auto& loaded : engine().scenes_) search(*loaded.root);
    search(*engine().surviving_);
    return active ? active : inactive;
}

}  // namespace halvard
