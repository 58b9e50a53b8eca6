/*
 * Shows whether one area is marked and flips that mark at a tap. The marks live in WorldMapData,
 * so the button holds only the id of its area and must be given it by Show before a tap means
 * anything.
 */
#include "client/ui/map/BookMarkButton.h"

#include "client/base/EventListner.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

COMPONENT(BookMarkButton)
HINTS(BookMarkButton, stack({stack("Star").look("map_star").tint({0.4f, 0.45f, 0.55f}).over(4),
                             stack("CheckSprite").look("map_star").over(4)})
                          .size(40)
                          .touchable())

void BookMarkButton::onWake() {
    onClick(object(), "Item_Pick_ETC", bind<&BookMarkButton::Toggle>(this));
}

void BookMarkButton::Show(uint32_t area) {
    AreaTid = area;
    CheckSprite->setActive(GlobalData::instance().WorldMapData.IsBookMark(area));
}

// All that show the area, or a list of marks, follow the event.
void BookMarkButton::Toggle() {
    GlobalData::instance().WorldMapData.ToggleBookMark(AreaTid);
    // Toggle does not touch its own CheckSprite; it changes after the event, when a listener calls
    // Show again.
    fire(WorldMapUpdateEvent);
}

}  // namespace halvard
