/*
 * Shows the countdown of a cast and the distance to the quest goal. begin() copies the cast's
 * text, duration and end into the component; from there onLateFrame() derives the gauge from the
 * clock, frame by frame, until the end is reached or end() moves it into the past. The quest
 * readout needs no start or stop: each frame it measures anew, and it rewrites its label when the
 * whole number has changed.
 */
#include "client/ui/hud/frame/HudCasting.h"

#include <glm/geometric.hpp>

#include "client/data/Locale.h"
#include "client/game/store/NetData.h"
#include "client/game/store/UnitStore.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(HudCasting)
HINTS(HudCasting, column("GaugeCastingObj",
                         {hudLabel("GaugeCastingValueLabel", 17).centered(),
                          filledSprite("GaugeCastingSprite", rgb(110, 224, 240),
                                       {icon("GaugeCastingEffectObj", "hud_spark", 30).at(Pivot::Center)})
                              .height(14)})
                      .gap(4)
                      .width(300)
                      .hidden())

void HudCasting::begin() {
    constexpr uint32_t returning = 10021102, teleporting = 10000801;
    const PlayerCastingData cast = UnitStore::instance()->CurrentPlayerCastingData;
    text_ = cast.CurrentCastingType == eCastingType::eCastingType_UseReturnItem ? returning : teleporting;
    duration_ = float(cast.CastingEndTime);
    endsAt_ = Time::now() + duration_;
    // Draws at once, so the gauge doesn't wait for the next frame.
    onLateFrame();
}

void HudCasting::end() {
    // An end of zero lies behind the clock, so the call below finds no time left and hides the
    // gauge.
    endsAt_ = 0;
    onLateFrame();
}

void HudCasting::onLateFrame() {
    const float left = float(endsAt_ - Time::now());
    GaugeCastingObj->setActive(left > 0);
    // Also guards the division below: a cast with a duration of zero has no time left and returns
    // here.
    if (left <= 0) return;
    GaugeCastingSprite->setFill(left / duration_);
    GaugeCastingValueLabel->setText(GetLocale(text_, left));
    // The spark is placed from the gauge's middle, hence the half: at a fill of 0.75 and a width
    // of 300 it sits 75 to the right.
    const float edge = (GaugeCastingSprite->fill() - 0.5f) * float(GaugeCastingSprite->width());
    GaugeCastingEffectObj->setLocalPosition({edge, 0, 0});
}

COMPONENT(HudQuestDistance)
HINTS(HudQuestDistance, stack("QuestDisPanel", {hudLabel("QuestDisLabel", 17).tint(theme::gold).centered()})
                            .size(200, 28)
                            .look(theme::ribbon)
                            .hidden())

void HudQuestDistance::onLateFrame() {
    constexpr uint32_t distanceText = 10000133;
    constexpr int32_t reach = 2;
    const auto net = NetData::instance();
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    const bool isUnderWay = hero && net->hasGoalAhead();
    // The fraction is cut before the reach is taken off: 12.7 gives 10, while anything below 3
    // gives zero or less and hides the panel.
    const int32_t distance =
        isUnderWay ? int32_t(glm::distance(hero->position(), net->SelectQuestTargetPos)) - reach : 0;
    QuestDisPanel->setActive(distance > 0);
    if (std::exchange(shown_, distance) != distance)
        QuestDisLabel->setText(GetLocale(distanceText, distance));
}

}  // namespace halvard
