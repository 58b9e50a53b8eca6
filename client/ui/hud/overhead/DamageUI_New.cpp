/*
 * A mark for a critical hit, a miss or a resist climbs above a unit, fades near the top and hides
 * itself. Show starts it, and follow must then run once a frame, because each call moves it on by
 * that frame's time.
 */
#include "client/ui/hud/overhead/DamageUI_New.h"

#include <random>

#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/overhead/Overhead.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"
#include "engine/ui/Widget.h"

namespace halvard {

SCREEN(DamageUI_New, "HUD/DamageUI_New")
HINTS(DamageUI_New,
      stack({stack("CriSprite", {icon("Burst", "hud_critical", 64),
                                 hudLabel("Word", 26, 91220010).tint(rgb(255, 240, 170)).centered()}),
             hudLabel("MissSprite", 24, 91220011).tint(rgb(214, 226, 240)).centered().hidden(),
             hudLabel("ResistSprite", 24, 91220012).tint(rgb(140, 200, 255)).centered().hidden()})
          .size(150, 64))

void DamageUI_New::Show(const Ref<Unit>& unit, Kind kind) {
    static std::minstd_rand dice;
    owner_ = unit;
    factor = 0;
    // Drawn once for each showing and kept on the way up, so that marks on one unit spread out
    // sideways.
    randomX = std::uniform_real_distribution<float>(-12, 12)(dice);
    CriSprite->setActive(kind == Critical);
    MissSprite->setActive(kind == Miss);
    ResistSprite->setActive(kind == Resist);
    object()->setActive(true);
    // Places it at once, or it could appear for a moment where it was last used.
    follow(OverheadView());
}

void DamageUI_New::follow(const OverheadView& view) {
    constexpr float height = 2.5f, way = 70, fadingWay = 25;
    if (!owner_ || factor >= way) return object()->setActive(false);
    view.place(*object(), *owner_, height, {randomX, factor});
    // Opaque up to 45, then fading: at 57.5 the alpha is 0.5.
    object()->get<Widget>()->setAlpha(std::min((way - factor) / fadingWay, 1.f));
    // The speed grows from 30 a second at the start to 170 at the top, so the whole way takes
    // about 0.87 seconds.
    factor += Time::frame() * (2 * factor + 30);
}

}  // namespace halvard
