/*
 * Moves the global fog between settings as its object enters and leaves zones. Loading the active
 * scene restarts the search loop, which keeps the fog found at that time as the one to return to.
 * The loop looks for a zone each half second, and a change of zone replaces the running blend.
 */
#include "client/world/scenery/AreaFog.h"

#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "engine/world/Collider.h"
#include "engine/world/Environment.h"

namespace halvard {

COMPONENT(FogSettings)
COMPONENT(AreaFog)

AreaFog::Fog AreaFog::Fog::present() {
    return {environment().fogColor, environment().fogStart, environment().fogEnd};
}

void AreaFog::Fog::apply() const {
    environment().fogColor = color;
    environment().fogStart = start;
    environment().fogEnd = end;
}

void AreaFog::onWake() {
    engine().sceneLoaded.push_back(bind(this, [this](const Scene& scene) {
        if (scene.path == engine().activeScene().path) OnSceneLoaded();  // others bring no fog
    }));
}

void AreaFog::OnSceneLoaded() {
    stopAll();
    if (running()) start(CollisionCheck(Fog::present()));
}

Routine AreaFog::CollisionCheck(Fog origin) {
    for (Ref<Collider> zone;;) {
        co_await seconds(0.5f);
        const auto zones = overlapSphere(object()->position(), 0.1f, Layer);
        // The zone begins as null, so a start outside of the zones is no change and leaves the fog
        // as loaded.
        const Ref<Collider> before = std::exchange(zone, zones.empty() ? nullptr : zones[0]);
        if (zone == before) continue;
        if (!zone)
            blendTo(origin);
        else if (auto fog = zone->object()->get<FogSettings>())
            blendTo({fog->Color, fog->Start, fog->End});
    }
}

void AreaFog::blendTo(Fog fog) {
    stop(blend_);
    // Starts from the fog as it is now, so a blend cut short goes on without a jump.
    blend_ = start(FogUpdate(Fog::present(), fog));
}

Routine AreaFog::FogUpdate(Fog from, Fog to) {
    for (float elapsed = Time::frame(); elapsed < GraphTime; elapsed += Time::frame()) {
        const float part = elapsed / GraphTime;
        Fog{lerp(from.color, to.color, part), lerp(from.start, to.start, part), lerp(from.end, to.end, part)}
            .apply();
        co_await nextFrame();
    }
    // Sets the exact goal, which the loop stops short of; with a GraphTime of 0 this is the whole
    // blend.
    to.apply();
}

}  // namespace halvard
