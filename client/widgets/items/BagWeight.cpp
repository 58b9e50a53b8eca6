/*
 * Draws the load of the inventory as a gauge and a percentage in a common colour, again each time
 * the part is enabled or the weight event arrives.
 */
#include "client/widgets/items/BagWeight.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox weightGauge() {
    using namespace hint;
    return row({icon("InvenWeightIcon", "bag_weight", 24), filledSprite("InvenWeightSprite", theme::good),
                label("InvenWeightLabel").font(theme::smallFont).right().width(46)});
}

COMPONENT(BagWeight)
HINTS(BagWeight, weightGauge())

void BagWeight::onWake() {
    // The event only tells of changes, so the first values come from the Refresh in onEnable.
    onEvent<&BagWeight::Refresh>(this, InvenWeightUpdateEvent);
}

void BagWeight::Refresh() {
    InvenWeightSprite->setFill(UILogic::InventoryWeightFillAmount());
    InvenWeightIcon->color = InvenWeightSprite->color = InvenWeightLabel->color =
        UILogic::InventoryWeightColor();
    InvenWeightLabel->setText(formatText("{0}%", UILogic::InventoryWeightPercent()));
}

}  // namespace halvard
