#pragma once

// Makes navigation meshes out of colliders. It takes seconds for a large stage, so content brings them baked.

#include <map>
#include <string>

#include "engine/objects/Component.h"

namespace halvard {

// On an object with a collider: what its top becomes. Without one it is ground of area 0.
class NavArea : public Component {
public:
    int area = 0;          // -1: only in the way
    bool ignored = false;  // it only marks a zone
    FIELDS(NavArea, area, ignored)
};

struct NavBake {
    float cellSize = 0.3f, cellHeight = 0.2f;
    float agentRadius = 0.5f, agentHeight = 2, agentClimb = 0.5f;
    float steepest = 45;  // degrees
};

// From the colliders on and below an object. Empty, with the reason in the log, if there is no ground.
std::string bakeNavMesh(SceneObject& root, const NavBake& settings = {});

// Among the sources of a bundle, by name: bakes each mesh that a scene's NavSurface names and that is not
// there. Besides the scene's objects it takes the templates of this bundle that records in its components
// name: {"assetSetting": {"AssetName": "Oak"}, "position": ...}. False, with the reason in the log, if one
// cannot be baked.
bool bakeMissingNavMeshes(std::map<std::string, std::string>& assets);

}  // namespace halvard
