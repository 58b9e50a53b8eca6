/*
 * Draws a textured band from an object to its parent, in two ways. ExtensiblePlane stretches a
 * line of two points between them in each frame. ExtensiblePlaneBeta collects the places that the
 * object passes in mTrailSections, and rebuild makes an upright mesh of them. Both take the parent
 * in onStart, so a later change of parent goes unnoticed.
 */
#include "client/spare/world/ExtensiblePlane.h"

#include <glm/geometric.hpp>

#include "client/base/TransformHelper.h"
#include "client/world/effects/RenderingUtils.h"
#include "engine/content/Texture.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(ExtensiblePlane)
COMPONENT(ExtensiblePlaneBeta)

void ExtensiblePlane::onStart() {
    // EndCap stays empty here, so onFrame would return before it touches the line renderer.
    if (!TrailMaterial) return setEnabled(false);
    EndCap = object()->parent();
    mLineRenderer = object()->add<LineRenderer>();
    mLineRenderer->setMaterials({TrailMaterial});
    mLineRenderer->castsShadows = mLineRenderer->receivesShadows = false;
    mLineRenderer->startWidth = mLineRenderer->endWidth = Width;
}

void ExtensiblePlane::onFrame() {
    if (!EndCap) return;
    const float length = glm::distance(EndCap->position(), object()->position());
    mLineRenderer->setEnabled(length > 0);
    mLineRenderer->points = {EndCap->position(), object()->position()};
    mLineRenderer->material()->setTiling("_MainTex", {.scale = {length * UVTilingWeight, 1}});
}

void ExtensiblePlaneBeta::onStart() {
    EndCap = object()->parent();
    const auto chain = SceneObject::create("Chain");
    TransformExtension::AttachTo(*chain, EndCap, RelativePosition, RelativeScale,
                                 fromEuler(RelativeRotation));
    const Ref<Material> material = new Material("Chain", findShader(RenderingUtils::PARTICLE_SHADER_NAME));
    material->set("_MainTex", PlaneTexture);
    mPlaneRenderer = chain->add<MeshRenderer>();
    mPlaneRenderer->mesh = new Mesh("TrailPlane");
    mPlaneRenderer->setMaterials({material});
}

void ExtensiblePlaneBeta::onFrame() {
    if (!EndCap || !mPlaneRenderer) return;
    const Vec3 end = EndCap->position(), here = object()->position();
    const float length = glm::distance(end, here);
    if (length == 0 || length < MinDistance) return;
    // Drops what lies farther from the parent than the object does now. On a straight way with
    // sections at 1, 2 and 3, an object back at 1.5 leaves just the first.
    std::erase_if(mTrailSections, [&](Vec3 section) { return glm::distance(end, section) > length; });
    if (mTrailSections.empty() || glm::distance(mTrailSections.back(), here) > MinDistance)
        mTrailSections.push_back(here);
    // One section makes no area, so the previous mesh stays until there are two.
    if (mTrailSections.size() >= 2) rebuild();
}

void ExtensiblePlaneBeta::rebuild() {
    constexpr float picturesPerSection = 0.2f;
    const auto count = uint32_t(mTrailSections.size());
    MeshData band;
    for (uint32_t i = 0; i < count; ++i) {
        for (float top : {0.f, 1.f}) {
            // Sections are world positions, but the mesh hangs from EndCap and needs them in its
            // space.
            band.vertices.push_back(EndCap->pointToLocal(mTrailSections[i] + Vec3(0, top * Height, 0)));
            band.textureAt.emplace_back(float(i) / float(count), top);
        }
        // Section i owns the vertices 2i at the bottom and 2i + 1 at the top. For i = 1 the
        // triangles are 2, 3, 4 and 4, 3, 5. The last section has no next one to join.
        if (i + 1 < count)
            for (uint32_t corner : {0, 1, 2, 2, 1, 3}) band.triangles.push_back(2 * i + corner);
    }
    mPlaneRenderer->mesh->set(std::move(band));
    // Multiplying by count cancels the division in textureAt, so a section takes a fifth of the
    // picture however long the band grows.
    mPlaneRenderer->sharedMaterials().front()->setTiling("_MainTex",
                                                         {.scale = {float(count) * picturesPerSection, 1}});
}

}  // namespace halvard
