/*
 * Builds a screen's animator in code: each fade becomes a clip with one alpha curve, each clip a
 * state, and the finished controller goes on the screen's own object when the hint runs.
 */
#include "client/ui/layout/AnimatedTemplate.h"

#include "engine/ui/Panel.h"
#include "engine/world/Animator.h"

namespace halvard {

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
            // The event lies at the last moment of the clip, so the function is called when the
            // fade has run through.
            if (!fade.atEnd.empty()) clip.events = {{length, fade.atEnd}};
            content.states.push_back(std::move(clip));
        }
        // The first fade's starting value is set at once, before its state plays. This needs at
        // least one fade in the list.
        screen.object()->getOrAdd<Panel>()->setAlpha(fades.front().from);
        screen.object()->getOrAdd<Animator>()->controller =
            new AnimationController(screen.object()->name(), std::move(content));
    });
}

}  // namespace halvard
