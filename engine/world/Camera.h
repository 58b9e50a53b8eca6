#pragma once

// Eyes on the world. Positions on the screen are pixels from the bottom left, those in a view go from 0 to 1;
// both hold the distance along the view as z, negative behind the camera.

#include <functional>

#include "engine/core/Layers.h"
#include "engine/core/Rect.h"
#include "engine/objects/Listed.h"
#include "engine/world/Geometry.h"

namespace halvard {

class RenderTexture;

class Camera : public Listed<Camera> {
public:
    enum class Clear { Sky, Color, Depth, Nothing };

    bool main = false;
    float fieldOfView = 60;  // degrees from bottom to top
    float nearPlane = 0.3f, farPlane = 1000;
    bool orthographic = false;
    float orthographicSize = 5;       // half the height of what it sees
    float fixedAspect = 0;            // width by height; 0 follows the picture
    Rect viewport{Vec2(0), Vec2(1)};  // part of the picture
    int order = 0;                    // lower ones draw first
    uint32_t layers = allLayers;      // that it sees
    Clear clear = Clear::Sky;
    Color background{0.2f, 0.3f, 0.45f, 1};
    bool hdr = true, depthTexture = false, occlusionCulling = true;
    int mostRows = 0;           // of pixels that it draws in the window, which are then stretched; 0 for all
    Ref<RenderTexture> target;  // none is the screen

    Rect pixels() const;
    float aspect() const;
    Mat4 view() const;
    Mat4 projection() const;
    Frustum frustum() const { return Frustum(projection() * view()); }

    Vec3 worldToView(Vec3 point) const;
    Vec3 worldToScreen(Vec3 point) const;
    // From the near plane away.
    Ray viewRay(Vec2 point) const;
    Ray screenRay(Vec2 point) const;

    // All settings but the place and the mark of the main camera.
    void copyFrom(const Camera& other);

    FIELDS(Camera, main, fieldOfView, nearPlane, farPlane, orthographic, orthographicSize, fixedAspect,
           viewport, order, layers, clear, background, hdr, depthTexture, occlusionCulling, mostRows, target)

private:
    friend class CameraShake;
    Vec3 shaken_{0};  // from its place, as seen by itself
};
NAMES(Camera::Clear, Sky, Color, Depth, Nothing)

// The oldest running camera that is marked so; none while it is switched off.
Ref<Camera> mainCamera();
// The running cameras in drawing order.
std::vector<Ref<Camera>> cameras();

// Components beside a camera that take part in its drawing.
class CameraWatcher {
public:
    virtual void beforeCull() {}
    virtual void beforeRender() {}
    virtual void afterRender() {}

protected:
    ~CameraWatcher() = default;
};

// Draws with each running camera in turn, between the calls to its watchers.
void drawCameras(const std::function<void(Camera&)>& draw);

// Moves what the camera on its object sees, never the object itself.
class CameraShake : public Component {
public:
    struct Settings {
        int kind = 0;    // all kinds move alike
        int count = 2;   // swings to and fro
        Vec3 amount{1};  // directions, as the camera sees them
        Vec3 rotation{1};
        float distance = 0.1f;
        float speed = 50;    // radians of a swing per second
        float decay = 0.2f;  // part of the distance that is lost with each swing
        bool scaledTime = true;
        FIELDS(Settings, kind, count, amount, rotation, distance, speed, decay, scaledTime)
    };

    Settings usual;

    void shake() { shake(usual); }
    void shake(const Settings& settings);
    void cancel();
    bool shaking() const { return shaking_; }

    void onLateFrame() override;
    void onDisable() override { cancel(); }
    FIELDS(CameraShake, usual)

private:
    Settings now_;
    float elapsed_ = 0;
    bool shaking_ = false;
};

}  // namespace halvard
