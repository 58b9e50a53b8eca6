/*
 * Finds the running lights for a layer and hands out the shared environment and quality settings,
 * the former overwritten by a waking SceneEnvironment.
 */
#include "engine/world/Environment.h"

#include <algorithm>

#include "engine/objects/Engine.h"

namespace halvard {

COMPONENT(Light)
COMPONENT(SceneEnvironment)

std::vector<Ref<Light>> lightsOf(Light::Kind kind, int layer) {
    std::vector<Ref<Light>> found;
    for (Light* light : Light::allRunning())
        if (light->kind == kind && light->layers & layerBit(layer)) found.push_back(light);
    std::sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.id() < b.id(); });
    return found;
}

Environment& environment() {
    return onlyInstance<Environment>();
}

void SceneEnvironment::onWake() {
    // A copy, so later changes to environment() leave the component's values as they were.
    if (object()->inActiveScene()) environment() = values;
}

Quality& quality() {
    return onlyInstance<Quality>();
}

}  // namespace halvard
