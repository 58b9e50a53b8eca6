#pragma once

// Scenery as a stage's scene stores it: where something stands, in place of the thing itself.

#include <string>

#include "client/assets/AssetSetting.h"
#include "engine/world/Geometry.h"

namespace halvard {

struct BaseLocation {
    std::string iid;  // unique in the scene
    Vec3 position{0}, rotation{0}, scale{1};
    Box bounds;  // it is fetched when the camera sees this
    FIELDS(BaseLocation, iid, position, rotation, scale, bounds)
};

struct EnvironmentPropLocation : BaseLocation {
    AssetSetting assetSetting;  // a template
    FIELDS(EnvironmentPropLocation, assetSetting)
};

struct EnvironmentStaticLight : BaseLocation {
    float intensity = 1, range = 10;
    Color color;
    FIELDS(EnvironmentStaticLight, intensity, range, color)
};

}  // namespace halvard
