/*
 * Polls the touch each frame and, when one begins, restarts one of five pooled effects at that
 * point. An effect is cloned below the UI camera the first time its slot is used; it hides itself
 * by a timer, ready for the next round.
 */
#include "client/widgets/frame/TouchEffects.h"

#include <array>

#include "client/base/Singletons.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/content/Assets.h"
#include "engine/ui/Touch.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Particles.h"

namespace halvard {

COMPONENT(UITouchEffect)

namespace {

constexpr float EffectTime = 1.5f;  // seconds

struct TouchEffects : Immortal<TouchEffects> {
    std::array<Ref<UITouchEffect>, 5> pool;  // used in turn
    size_t next = 0;
    bool wasTouched = false;

    void onFrame() override {
        if (isTouched() && !wasTouched) play(currentTouch().position);
        wasTouched = isTouched();
    }

    void play(Vec2 screen) {
        const auto camera = UIMgr::Root()->camera()->object();
        // Slots go round from 0 to 4, so a sixth touch takes slot 0 again even if that effect
        // still plays.
        Ref<UITouchEffect>& effect = pool[next++ % pool.size()];
        if (!effect) {
            auto drawn = resource<Template>("UITouch/Effect_UI_ScreenTourch");
            if (!drawn) return;
            auto place = camera->child("TouchEffects");
            if (!place) place = SceneObject::create("TouchEffects", camera);
            effect = clone(drawn->root(), place)->get<UITouchEffect>();
        }
        effect->StartEffect(screenToLocal(*camera, screen));
    }
};

}  // namespace

void UITouchEffect::StartEffect(Vec2 place) {
    object()->setLocalPosition({place, 0});
    object()->setActive(true);
    for (const auto& particles : object()->allInChildren<ParticleSystem>()) {
        particles->stop();
        particles->play();
    }
    // A timer left from an earlier start would cut this one short: restarted after 1 s, the effect
    // would vanish 0.5 s later.
    cancel("End");
    after(EffectTime, "End", [this] { object()->setActive(false); });
}

void UIMgr::ShowTouchEffects() {
    TouchEffects::instance();
}

}  // namespace halvard
