#pragma once

// Makes scenery see-through while it stands between the camera and the main character. Each look for
// obstacles goes from PreLookup to PostLookup, which brings back those that it has not named.

#include <unordered_map>
#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

class ObstacleTransparentMaker {
public:
    void PreLookup();
    // Nothing happens unless all its materials are those of scenery.
    void TryToMakeTransparent(const Ref<SceneObject>& obstacle);
    void PostLookup();

    bool Contains(const Ref<SceneObject>& obstacle) const { return mTransparentObstacles.contains(obstacle); }
    void TryToRestore(const Ref<SceneObject>& obstacle);
    void ClearAll();  // restores them

private:
    struct TransparentObject {
        bool enabled = true;  // named in this look
        std::vector<std::pair<Ref<Renderer>, Renderer::Materials>> originalMaterials;

        void restore() const;
    };
    Ref<Shader> GetTransparentShader();

    std::unordered_map<Ref<SceneObject>, TransparentObject> mTransparentObstacles;
    Ref<Shader> mTransparentShader;
};

}  // namespace halvard
