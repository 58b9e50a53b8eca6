#pragma once

// Bands between an object and its parent, as for a chain or a beam. Without a parent they stay as they are.

#include <vector>

#include "engine/objects/SceneObject.h"

namespace halvard {

class LineRenderer;
class Material;
class MeshRenderer;
class Texture;

// A straight one.
class ExtensiblePlane : public Component {
public:
    float Width = 1;
    float UVTilingWeight = 1;  // pictures per world unit
    Ref<Material> TrailMaterial;
    FIELDS(ExtensiblePlane, Width, UVTilingWeight, TrailMaterial)

    void onStart() override;
    void onFrame() override;

private:
    Ref<SceneObject> EndCap;
    Ref<LineRenderer> mLineRenderer;
};

// An upright one along the way that the object has gone. It shortens when the object comes back.
class ExtensiblePlaneBeta : public Component {
public:
    float MinDistance = 0.1f;  // between two sections
    float Height = 2;
    Ref<Texture> PlaneTexture;
    Vec3 RelativePosition{0}, RelativeRotation{0}, RelativeScale{1};
    FIELDS(ExtensiblePlaneBeta, MinDistance, Height, PlaneTexture, RelativePosition, RelativeRotation,
           RelativeScale)

    void onStart() override;
    void onFrame() override;

private:
    void rebuild();

    Ref<SceneObject> EndCap;
    Ref<MeshRenderer> mPlaneRenderer;
    std::vector<Vec3> mTrailSections;  // the oldest first
};

}  // namespace halvard
