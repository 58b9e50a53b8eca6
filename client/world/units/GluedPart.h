#pragma once

// A face or hair whose meshes move with the bones of a body, until it is taken off again for the pool.

#include <vector>

#include "engine/objects/Object.h"

namespace halvard {

class SceneObject;
class SkinnedMeshRenderer;

class GluedPart {
public:
    void glue(SceneObject& body, SceneObject& part);  // the part stays where it is among the objects
    void takeOff();

private:
    struct Mesh {
        Ref<SkinnedMeshRenderer> renderer;
        Ref<SceneObject> rootBone;
        std::vector<Ref<SceneObject>> bones;
    };
    std::vector<Mesh> meshes_;
};

}  // namespace halvard
