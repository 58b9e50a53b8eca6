/*
 * Builds motion into default templates in code: fades of a whole screen, boxes that slide in, and
 * bursts of particles. Each function only describes the motion and hands over a callback, which
 * sets up the components once the object exists. The callbacks therefore hold copies of their
 * arguments.
 */
#include "client/widgets/layout/AnimatedTemplate.h"

#include "client/widgets/tweens/UIEase.h"
#include "engine/content/Assets.h"
#include "engine/ui/Panel.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"
#include "engine/world/Particles.h"

namespace halvard {

// The bool exists to run the registration during static initialisation, so that clips can name
// "alpha" in their tracks. Objects without a Visual are passed over.
static const bool alphaProperty = addClipProperty("alpha", [](SceneObject& object, float value) {
    if (auto visual = object.get<Visual>()) visual->setAlpha(value);
});

Hint hint::states(std::vector<Fade> fades) {
    return made<Component>([=](Component& screen) {
        constexpr float length = 0.2f;
        AnimationController::Content content;
        for (const Fade& fade : fades) {
            AnimationClip clip;
            clip.name = fade.state;
            clip.length = length;
            clip.tracks = {{"", "alpha", straightCurve(fade.from, fade.to, length)}};
            // The event sits at the very end of the clip, at 0.2 s, when the fade is done. Without
            // atEnd the clip has no event.
            if (!fade.atEnd.empty()) clip.events = {{length, fade.atEnd}};
            content.states.push_back(std::move(clip));
        }
        // Starts at the alpha from which the first fade sets out. There must be at least one fade,
        // since front() of an empty vector is undefined.
        screen.object()->getOrAdd<Panel>()->setAlpha(fades.front().from);
        screen.object()->getOrAdd<Animator>()->controller =
            new AnimationController(screen.object()->name(), std::move(content));
    });
}

UiBox hint::sliding(const UiBox& box, Vec2 from) {
    return box.with<UIEasePosition>().placed([from](SceneObject& object) {
        // The resting place is read from the placed object, so the offset is relative to the
        // layout: at rest in (100, 0), a from of (-300, 0) gives away as (-200, 0).
        const Vec3 rest = object.localPosition(), away = rest + Vec3(from, 0);
        object.get<UIEasePosition>()->Origin = rest;
        object.get<UIEasePosition>()->TweenInfos = {{true, away, slideTime}, {false, away, slideTime}};
    });
}

UiBox hint::sparks(std::string_view name, std::function<void(ParticleSystem&)> look) {
    return unseen(name).with<ParticleSystem>([=](ParticleSystem& sparks) {
        sparks.loop = sparks.playOnWake = false;
        sparks.scaling = ParticleSystem::Scaling::Hierarchy;
        sparks.rate = 0, sparks.duration = 0.1f, sparks.spread = 180;
        sparks.object()->add<ParticleRenderer>()->setMaterials({resource<Material>("UITouch/TouchGlow")});
        // Runs last, so a caller can override the settings above.
        look(sparks);
    });
}

}  // namespace halvard
