#pragma once

// Sun, lamps, air and shadows, as one camera sees them.

#include "engine/render/Programs.h"
#include "engine/world/Environment.h"
#include "engine/world/Geometry.h"

namespace halvard {

class Camera;

struct Lighting {
    ViewValues view;
    int shadowMapSize = 0;  // 0 without shadows
    bool softShadows = false;
    Mat4 toShadowMap{1};  // what the sun sees

    explicit Lighting(const Camera& camera);
    Features on(const Box& bounds) const;  // Lamps and Shadowed, where they may reach it

private:
    void addAir(const Camera& camera);
    void addLamps(const Camera& camera);
    void addShadows(const Camera& camera, const Light& sun);
};

// The depths that the sun sees.
class ShadowMap {
public:
    void beginDrawing(const Lighting& lighting);
    void endDrawing();  // from now on the programs read it

private:
    gl::Texture depths_;
    gl::Framebuffer target_;
    int size_ = 0;
};

}  // namespace halvard
