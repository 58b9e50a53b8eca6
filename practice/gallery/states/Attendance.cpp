/*
 * Leads the attendance panel through its tabs, a claimed reward and the list of all days. Each
 * routine opens the panel, gives it a moment, and then clicks or switches as a player would; a
 * login is enough, without a stage.
 */
#include "client/ui/events/attendance/AttendanceBaseGridItem.h"
#include "client/ui/events/attendance/AttendanceInfomationPanel.h"
#include "client/ui/events/attendance/AttendancePanel.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

Routine claimed() {
    const auto panel = open<AttendancePanel>();
    co_await seconds(0.2f);
    // Needs at least one board. The wait below is long enough for the claim to be answered and
    // shown.
    raiseClick(panel->Boards.front()->RewardGetButton);
    co_await seconds(2);
}

// The tab is a template argument because a state takes its routine as a plain function without
// parameters or captures.
template <int32_t tab>
Routine boardsOfTab() {
    const auto panel = open<AttendancePanel>();
    co_await seconds(0.1f);
    panel->ToggleTabs->OnEventClick(tab);
}

Routine allDays() {
    const auto panel = open<AttendancePanel>();
    co_await seconds(0.1f);
    // The information panel is opened by the first board's own button, not directly.
    raiseClick(panel->Boards.front()->RewardInformationButton);
}

}  // namespace

GALLERY(Attendance, state<AttendancePanel>("").in(practice::loggedIn),
        state<AttendancePanel>("claimed", claimed).in(practice::loggedIn),
        state<AttendancePanel>("welcome back", boardsOfTab<1>).in(practice::loggedIn),
        state<AttendancePanel>("blessing", boardsOfTab<2>).in(practice::loggedIn),
        state<AttendanceInfomationPanel>("", allDays).in(practice::loggedIn))

}  // namespace halvard::gallery
