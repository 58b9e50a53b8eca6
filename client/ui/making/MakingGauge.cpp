/*
 * Runs a spark once round a ring that fills behind it, then shows two bursts. Play is a routine
 * that its caller can await: it ends when the bursts have had their time. Turn places the spark
 * and the fill for one step, and onDisable hides the gauge and silences the running sound if the
 * run is cut short.
 */
#include "client/ui/making/MakingGauge.h"

#include <cmath>
#include <numbers>

#include "client/services/SoundMgr.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

constexpr std::string_view kRunningSound = "Direct_Create_04";
constexpr int kSteps = 120;
constexpr float kRadius = 101, kEndRadius = 95, kEndTime = 1;

UiBox gaugeBox() {
    using namespace hint;
    const UiBox ring = icon("GaugeSprite", "making_ring", 2 * kRadius + 22)
                           .tint(theme::progress)
                           .at(Pivot::Center)
                           .with<Sprite>([](Sprite& gauge) { gauge.filling = Filling::Clockwise; })
                           .placed([](SceneObject& begins) {
                               // Half a turn moves the start of the clockwise filling to the
                               // bottom, where Turn lets the spark begin.
                               begins.setLocalEuler({0, 0, 180});
                           });
    return column(
               {space(),
                stack("Ring", {icon("Groove", "making_ring", 2 * kRadius + 22)
                                   .noField()
                                   .tint({0.2f, 0.22f, 0.3f, 1})
                                   .at(Pivot::Center),
                               ring, part("ResultIcon").at(Pivot::Center),
                               icon("GaugeEffect", "hud_spark", 36).at(Pivot::Center),
                               enchantBurst("Gauge_Effect_End", "enchant_rays", theme::gold, kEndTime),
                               enchantBurst("Effect_Card_Square01", "enchant_burst", theme::plain, kEndTime)})
                    .height(260),
                label("CreateCntLabel").font(theme::largeFont).centered().height(40),
                row({space(), button("GaugeCancelButton", theme::cancelText), space()}), space()})
        .gap(theme::wideGap)
        .look(theme::window)
        .touchable();
}

}  // namespace

COMPONENT(MakingGauge)
HINTS(MakingGauge, gaugeBox())

// Once round, from the bottom.
void MakingGauge::Turn(int step) {
    // Starts at half a turn and adds a full one. Step 0 gives (0, -101), the bottom; step 30 gives
    // (-101, 0), the left; step 60 the top.
    const float angle = (1 + 2 * float(step) / kSteps) * std::numbers::pi_v<float>;
    GaugeEffect->setLocalPosition({std::sin(angle) * kRadius, std::cos(angle) * kRadius, 0});
    GaugeSprite->setFill(float(step) / kSteps);
}

Routine MakingGauge::Play() {
    object()->setActive(true);
    // An earlier run has left these active.
    for (const auto& effect : {Gauge_Effect_End, Effect_Card_Square01}) effect->setActive(false);
    SoundMgr::PlayTableSound(kRunningSound, eSoundLayer::All);
    for (int step = 0; step < kSteps; ++step) {
        Turn(step);
        // Waiting for fixed steps keeps the length of a run apart from the frame rate.
        co_await fixedStep();
    }
    // The loop ends with step 119, a fill of 119/120, so the ring is closed here.
    GaugeSprite->setFill(1);
    GaugeEffect->setLocalPosition({0, -kEndRadius, 0});
    SoundMgr::StopSound(kRunningSound, eSoundLayer::All);
    SoundMgr::PlayTableSound("Direct_Create_05", eSoundLayer::All);
    for (const auto& effect : {Gauge_Effect_End, Effect_Card_Square01})
        UILogic::SetTweenerActive(effect, true);
    // The bursts are built with this same duration, so the caller goes on when they are over.
    co_await seconds(kEndTime);
}

void MakingGauge::onDisable() {
    object()->setActive(false);  // a run does not outlast its screen
    SoundMgr::StopSound(kRunningSound, eSoundLayer::All);
}

}  // namespace halvard
