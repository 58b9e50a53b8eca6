#pragma once

// What is drawn in the world. These components only tell what there is to see; they work without a display.

#include <vector>

#include "engine/objects/Listed.h"
#include "engine/world/Geometry.h"

namespace halvard {

class Material;
class Mesh;
class Texture;

class Renderer : public Listed<Renderer> {
public:
    using Materials = std::vector<Ref<Material>>;

    enum class Kind { Mesh, SkinnedMesh, Line, Sprite, Particles };

    bool castsShadows = true, receivesShadows = true;
    int sortingOrder = 0;  // higher ones later
    bool motionVectors = true, occlusionCulling = true, probes = true;

    // As in content: a change shows on everything that has them. Each draws its part of the mesh; those
    // beyond the parts draw the whole shape once more.
    const Materials& sharedMaterials() const { return materials_; }
    // Copies for this renderer alone, made when first asked for. Their names end in " (Instance)".
    const Materials& materials();
    Ref<Material> material();  // the first one
    void setMaterials(Materials materials) { materials_ = std::move(materials); }

    virtual Kind kind() const = 0;
    bool isMesh() const { return kind() <= Kind::SkinnedMesh; }
    virtual Box localBounds() const = 0;
    virtual Box worldBounds() const;

    FIELDS(Renderer, castsShadows, receivesShadows, sortingOrder, motionVectors, occlusionCulling, probes,
           materials_)

private:
    Materials materials_;
    Materials own_;  // the copies among them, also while others take their place
};

class MeshRenderer : public Renderer {
public:
    Ref<Mesh> mesh;

    Kind kind() const override { return Kind::Mesh; }
    Box localBounds() const override;
    FIELDS(MeshRenderer, mesh)
};

class SkinnedMeshRenderer : public MeshRenderer {
public:
    std::vector<Ref<SceneObject>> bones;  // may hold gaps
    Ref<SceneObject> rootBone;            // that the mesh hangs on; none is its own object
    int bonesPerVertex = 0;               // 0 as the quality settings say

    // Takes the bones of the same names on and below another object. Those that it lacks become gaps.
    void follow(SceneObject& skeleton);
    // For each bone of the mesh, from the mesh's space into the world. A gap moves as the root bone does.
    void boneMatrices(std::vector<Mat4>& matrices) const;
    Mat4 toWorld() const;  // of the mesh as a whole

    Kind kind() const override { return Kind::SkinnedMesh; }
    Box worldBounds() const override;  // of the mesh at rest
    FIELDS(SkinnedMeshRenderer, bones, rootBone, bonesPerVertex)
};

class LineRenderer : public Renderer {
public:
    std::vector<Vec3> points;
    float startWidth = 0.1f, endWidth = 0.1f;
    Color startColor, endColor;
    bool loop = false;
    bool inWorld = true;  // or in the object's own units

    Kind kind() const override { return Kind::Line; }
    Box localBounds() const override;
    Box worldBounds() const override;
    FIELDS(LineRenderer, points, startWidth, endWidth, startColor, endColor, loop, inWorld)
};

// A picture that stands in the world.
class SpriteRenderer : public Renderer {
public:
    Ref<Texture> picture;
    Vec2 size{1};
    Color color;
    bool facesCamera = true;

    Kind kind() const override { return Kind::Sprite; }
    Box localBounds() const override;
    FIELDS(SpriteRenderer, picture, size, color, facesCamera)
};

}  // namespace halvard
