#pragma once

// Fog that changes from place to place.

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// Makes the collider on its object a zone of fog.
struct FogSettings : Component {
    halvard::Color Color;
    float Start = 0, End = 300;
    FIELDS(FogSettings, Color, Start, End)
};

// Blends the fog to that of the zone in which its object stands, and outside of all zones back to the fog
// that the scene was loaded with.
class AreaFog : public Component {
public:
    uint32_t Layer = 0;   // mask of the zones' layers
    float GraphTime = 1;  // seconds of a blend
    FIELDS(AreaFog, Layer, GraphTime)

    void onWake() override;

private:
    struct Fog {
        Color color;
        float start = 0, end = 0;
        static Fog present();
        void apply() const;
    };
    void OnSceneLoaded();
    Routine CollisionCheck(Fog origin);
    Routine FogUpdate(Fog from, Fog to);
    void blendTo(Fog fog);

    RoutineHandle blend_;
};

}  // namespace halvard
