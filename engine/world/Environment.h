#pragma once

// Light, fog and the settings that say how fine the picture is. All are values that somebody may read back.

#include "engine/core/Layers.h"
#include "engine/core/Math.h"
#include "engine/objects/Listed.h"

namespace halvard {

class Light : public Listed<Light> {
public:
    enum class Kind { Spot, Directional, Point };
    enum class Shadows { None, Hard, Soft };

    Kind kind = Kind::Point;
    Color color;
    float intensity = 1, range = 10;
    float spotAngle = 30;  // degrees
    Shadows shadows = Shadows::None;
    float shadowStrength = 1;
    int shadowMapSize = 0;        // 0 as the quality settings say
    uint32_t layers = allLayers;  // that it lights
    FIELDS(Light, kind, color, intensity, range, spotAngle, shadows, shadowStrength, shadowMapSize, layers)
};
NAMES(Light::Kind, Spot, Directional, Point)
NAMES(Light::Shadows, None, Hard, Soft)

// The running ones that light this layer, oldest first.
std::vector<Ref<Light>> lightsOf(Light::Kind kind, int layer);

enum class Ambient { Sky = 0, Gradient = 1, Flat = 3 };
NAMES(Ambient, Sky, Gradient, Flat)

struct Environment {
    bool fog = false;
    Color fogColor{0.5f, 0.5f, 0.5f, 1};
    float fogStart = 0, fogEnd = 300;

    // The sky goes from the fog's colour at the horizon to this one. While this is black, cameras show their
    // background instead.
    Color zenithColor{0, 0, 0, 1};

    Ambient ambient = Ambient::Flat;
    Color ambientLight{0.5f, 0.5f, 0.5f, 1};
    Color skyColor, equatorColor, groundColor;  // of the gradient
    float ambientIntensity = 1;

    int reflectionMode = 0;
    float reflectionIntensity = 1;
    int reflectionBounces = 1;
    FIELDS(Environment, fog, fogColor, fogStart, fogEnd, zenithColor, ambient, ambientLight, skyColor,
           equatorColor, groundColor, ambientIntensity, reflectionMode, reflectionIntensity,
           reflectionBounces)
};

// The present one; anybody may change it.
Environment& environment();

// What a scene brings. It is there before the notice that the scene is loaded; one that is loaded beside the
// active scene changes nothing.
class SceneEnvironment : public Component {
public:
    Environment values;

    void onWake() override;
    FIELDS(SceneEnvironment, values)
};

struct Quality {
    int level = 0;
    float shadowDistance = 50;
    int shadowResolution = 1;  // 0 low to 3 very high
    int textureReduction = 0;  // of the world's pictures: how often they are halved
    int verticalSync = 1;
    int targetFrameRate = -1;  // as the display does
    int backgroundLoading = 1;
    bool neverSleep = false;
};

Quality& quality();

}  // namespace halvard
