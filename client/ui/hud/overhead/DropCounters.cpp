/*
 * Shows gained experience, money or coins as figures that rise, fade and hide themselves. Each
 * kind fills in its own text and picture, then riseBeside sets the widget next to the unit and
 * starts the routine that moves it.
 */
#include "client/ui/hud/overhead/DropCounters.h"

#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/overhead/Overhead.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(DropCounter)

SCREEN(DropCountAniUI, "HUD/DropCountAniUI")
HINTS(DropCountAniUI, stack({hudLabel("CountLabel", 22).tint(rgb(150, 226, 255)).centered()}).size(170, 30))

SCREEN(DropItemAniUI, "HUD/DropItemAniUI")
HINTS(DropItemAniUI,
      row({picture("ItemSprite", 26), hudLabel("CountLabel", 22).tint(theme::gold)}).gap(4).size(120, 26))

void DropCounter::riseBeside(const Unit& owner, Vec2 offset) {
    constexpr float height = 1.7f;
    object()->setActive(true);
    OverheadView().place(*object(), owner, height, offset);
    // A routine left from an earlier use would move the widget at double speed and hide it too
    // early.
    stopAll();
    start(Rise());
}

// All at the same speed: what began one above the other stays so.
Routine DropCounter::Rise() {
    // This makes a way of 56 in all. The figure is opaque until 0.6 seconds are left; at 0.3 the
    // alpha is 0.5.
    constexpr float length = 2, fading = 0.6f, speed = 28;
    for (float left = length; left > 0; left -= Time::frame()) {
        object()->get<Widget>()->setAlpha(std::min(left / fading, 1.f));
        co_await nextFrame();
        // Adds to the present position instead of working it out from the start, so a shift made
        // from outside while it rises is kept.
        object()->setLocalPosition(object()->localPosition() + Vec3(0, speed * Time::frame(), 0));
    }
    object()->setActive(false);
}

void DropCountAniUI::Show(const Unit& owner, uint64_t exp) {
    constexpr uint32_t expText = 10000713;
    CountLabel->setText(GetLocale(expText, exp));
    riseBeside(owner, {-120, 0});
}

void DropItemAniUI::Show(const Unit& owner, uint32_t dungeonCoinTid, uint64_t itemCnt) {
    showItemSprite(ItemSprite, dungeonCoinTid ? dungeonCoinTid : GlobalValue::G_GOLDITEM_TID);
    CountLabel->setText(formatText("{0:N0}", itemCnt));
    // Coins start lower and further out than money.
    riseBeside(owner, dungeonCoinTid ? Vec2(120, -25) : Vec2(100, 0));
}

}  // namespace halvard
