/*
 * Builds the object tree of a UI and converts between screen pixels, a view's design units and the
 * world. The conversions in both directions pass through a share of the viewport, from 0 to 1, so
 * they stay each other's inverse only while both use the same viewSize(). ScreenAnchor relies on
 * that size as well, to find its corner of the view.
 */
#include "engine/ui/UiRoot.h"

#include "engine/objects/Engine.h"

namespace halvard {

COMPONENT(UiRoot)
COMPONENT(UiCamera)
COMPONENT(ScreenAnchor)

Ref<UiRoot> UiRoot::create(std::string name) {
    auto object = SceneObject::create(std::move(name));
    object->setLocalScale(Vec3(scale));
    auto root = object->add<UiRoot>();
    auto camera = SceneObject::create("UICamera", object);
    camera->add<UiCamera>();
    SceneObject::create("TouchEffects", camera);
    auto corner = SceneObject::create("TouchAnchor", object)->add<ScreenAnchor>();
    corner->side = Pivot::TopRight;
    // Moves it to the side just set, without waiting for the first late frame.
    corner->onLateFrame();
    return root;
}

Ref<UiCamera> UiRoot::camera() const {
    return object()->inChildren<UiCamera>();
}

Vec2 UiCamera::pixels() const {
    return viewport.size() * Vec2(engine().screenWidth, engine().screenHeight);
}

Vec2 UiCamera::viewSize() const {
    Vec2 size = pixels();
    // A viewport of 1600 x 1200 pixels and a design width of 1280 give 1280 x 960.
    if (auto root = object()->inParents<UiRoot>(); root && root->fitWidth && size.x > 0)
        return size * (float(root->width) / size.x);
    // The same viewport gives 960 x 720 here. Without a height the width is 0, not a division by
    // zero.
    return {size.y > 0 ? 720 * size.x / size.y : 0, 720};
}

Vec3 UiCamera::toWorld(Vec2 screen) const {
    Vec2 part = (screen / Vec2(engine().screenWidth, engine().screenHeight) - viewport.min) / viewport.size();
    // The camera's own place is the middle of the view, hence the half taken off.
    return object()->pointToWorld({(part - 0.5f) * viewSize(), 0});
}

Vec2 UiCamera::toScreen(Vec3 world) const {
    Vec2 part = Vec2(object()->pointToLocal(world)) / viewSize() + 0.5f;
    return (viewport.min + part * viewport.size()) * Vec2(engine().screenWidth, engine().screenHeight);
}

static Ref<UiCamera> cameraAbove(const SceneObject& object) {
    auto root = object.inParents<UiRoot>();
    return root ? root->camera() : nullptr;
}

Vec2 screenToLocal(const SceneObject& object, Vec2 screen) {
    auto camera = cameraAbove(object);
    return camera ? throughWorld(object.pointToLocal(camera->toWorld(screen))) : Vec2(0);
}

void ScreenAnchor::place() {
    auto view = camera ? camera : cameraAbove(*object());
    const auto screen = object()->parent();
    if (!view || (screen && screen->localPosition().x >= 9999)) return;  // it is parked out of sight
    Vec2 corner = (pivotPoint(side) - 0.5f) * view->viewSize();
    Vec3 target = view->object()->pointToWorld({corner, 0});
    // Only moves across the view: the object keeps its depth.
    target.z = object()->position().z;
    if (!nearlyEqual(target, object()->position())) object()->setPosition(target);
}

}  // namespace halvard
