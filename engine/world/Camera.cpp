/*
 * Turns camera settings into matrices, screen positions and rays, and runs the drawing of all
 * running cameras in order. view() and projection() lead from the world to the picture, and
 * viewRay() goes the opposite way with the same size, aspect and shake. CameraShake writes its
 * offset into the camera beside it in each late frame, and both directions add it in, so picking
 * agrees with the shaken picture.
 */
#include "engine/world/Camera.h"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/content/Texture.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(Camera)

Ref<Camera> mainCamera() {
    Camera* oldest = nullptr;
    for (Camera* camera : Camera::allRunning())
        if (camera->main && (!oldest || camera->id() < oldest->id())) oldest = camera;
    return oldest;
}

std::vector<Ref<Camera>> cameras() {
    const auto& running = Camera::allRunning();
    std::vector<Ref<Camera>> sorted(running.begin(), running.end());
    std::sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) {
        // Equal orders fall back to the id, so such cameras do not change places between frames.
        return a->order != b->order ? a->order < b->order : a.id() < b.id();
    });
    return sorted;
}

void drawCameras(const std::function<void(Camera&)>& draw) {
    for (const auto& camera : cameras()) {
        auto tell = [&](void (CameraWatcher::*moment)()) {
            // Goes over a copy, as a watcher may add or remove components while it is called.
            for (Component* component : std::vector(camera->object()->components()))
                if (auto* watcher = dynamic_cast<CameraWatcher*>(component); watcher && component->running())
                    guarded(component, [&] { (watcher->*moment)(); });
        };
        tell(&CameraWatcher::beforeCull);
        // beforeCull() may have switched the camera off; then it is not drawn and its watchers
        // hear no more.
        if (!camera->running()) continue;
        tell(&CameraWatcher::beforeRender);
        guarded(camera.get(), [&] { draw(*camera); });
        tell(&CameraWatcher::afterRender);
    }
}

Rect Camera::pixels() const {
    Vec2 size =
        target ? Vec2(target->width(), target->height()) : Vec2(engine().screenWidth, engine().screenHeight);
    // Edges are rounded, not sizes, so neighbours meet without a gap: halves of 1001 pixels both
    // use the same rounded 500.5.
    return {glm::round(viewport.min * size), glm::round(viewport.max * size)};
}

float Camera::aspect() const {
    if (fixedAspect > 0) return fixedAspect;
    Vec2 size = pixels().size();
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

Mat4 Camera::view() const {
    // The conjugate undoes a unit rotation. The shake is taken off after the turn, so it runs
    // along the camera's own axes.
    Mat4 turn = glm::mat4_cast(glm::conjugate(object()->rotation()));
    return glm::translate(Mat4(1), -shaken_) * glm::translate(turn, -object()->position());
}

Mat4 Camera::projection() const {
    // Keeps the depth range above zero, which the projection divides by.
    float far = std::max(farPlane, nearPlane + 0.01f);
    if (!orthographic) return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect(), nearPlane, far);
    float up = orthographicSize, right = up * aspect();
    return glm::orthoLH_NO(-right, right, -up, up, nearPlane, far);
}

// In perspective clip.w is the distance ahead, so a point behind the camera comes out mirrored in
// x and y. Check that z is positive before using them.
Vec3 Camera::worldToView(Vec3 point) const {
    Vec4 seen = view() * Vec4(point, 1), clip = projection() * seen;
    float depth = std::abs(clip.w) < 1e-6f ? 1e-6f : clip.w;  // not infinite beside the camera
    return {clip.x / depth * 0.5f + 0.5f, clip.y / depth * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::worldToScreen(Vec3 point) const {
    Vec3 at = worldToView(point);
    Rect picture = pixels();
    return Vec3(picture.min + Vec2(at) * picture.size(), at.z);
}

Ray Camera::viewRay(Vec2 point) const {
    // Half the height seen, in perspective at distance 1: 60 degrees give tan 30, about 0.577.
    float height = orthographic ? orthographicSize : std::tan(glm::radians(fieldOfView) / 2);
    Vec3 across = Vec3((point * 2.f - 1.f) * Vec2(height * aspect(), height), 0);
    Vec3 ahead(0, 0, 1);
    Vec3 origin = (orthographic ? across + ahead * nearPlane : (across + ahead) * nearPlane) + shaken_;
    return {object()->position() + object()->rotation() * origin,
            object()->rotation() * (orthographic ? ahead : across + ahead)};
}

Ray Camera::screenRay(Vec2 point) const {
    Rect picture = pixels();
    return viewRay((point - picture.min) / picture.size());
}

void Camera::copyFrom(const Camera& other) {
    const bool stays = main;
    // The shake is not among the fields, so each camera keeps its own.
    eachField<Camera>([&](std::string_view, auto member) { this->*member = other.*member; });
    main = stays;
}

COMPONENT(CameraShake)

void CameraShake::shake(const Settings& settings) {
    if (!running()) return;
    now_ = settings;
    elapsed_ = 0;
    shaking_ = true;
}

void CameraShake::cancel() {
    shaking_ = false;
    // Without this the picture would stay shifted by the last offset.
    if (auto camera = object()->get<Camera>()) camera->shaken_ = Vec3(0);
}

void CameraShake::onLateFrame() {
    if (!shaking_) return;
    elapsed_ += Time::frame();
    float swing = elapsed_ * now_.speed / glm::two_pi<float>();
    if (swing >= float(now_.count)) return cancel();
    // The distance drops only between whole swings, where the sine is 0, so nothing jumps. With a
    // decay of 0.2, 0.1 becomes 0.08 in the second swing.
    float distance = now_.distance * std::pow(1 - now_.decay, std::floor(swing));
    if (auto camera = object()->get<Camera>())
        camera->shaken_ = now_.amount * distance * std::sin(swing * glm::two_pi<float>());
}

}  // namespace halvard
