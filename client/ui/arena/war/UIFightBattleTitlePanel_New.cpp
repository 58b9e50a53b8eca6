/*
 * Lays out a title screen with no behaviour of its own: a sign that shrinks into place above a
 * ribbon with the name, both centred over a shade.
 */
#include "client/ui/arena/war/UIFightBattleTitlePanel_New.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox warTitle() {
    using namespace hint;
    constexpr uint32_t warText = 91500009;
    // Starts at 1.8 times its size and settles at 1.
    const UiBox sign = icon("Sign", "hud_arena", 150).with<TweenScale>([](TweenScale& swell) {
        swell.from = Vec3(1.8f), swell.to = Vec3(1), swell.duration = 0.4f;
    });
    const UiBox name = stack({title(warText).font(72).outlined()}).size(900, 100).look(theme::ribbon);
    return stack(
        {shade("Background"), column({row({space(), sign, space()}), name}).gap(4).at(Pivot::Center)});
}

SCREEN(UIFightBattleTitlePanel_New, "MonsterBattle/UIFightBattleTitlePanel")
HINTS(UIFightBattleTitlePanel_New, screen(), depth(10), warTitle())

}  // namespace halvard
