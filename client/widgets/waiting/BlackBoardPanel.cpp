/*
 * Builds the cover as a single black shade at depth -5.
 */
#include "client/widgets/waiting/BlackBoardPanel.h"

#include "client/widgets/layout/Hints.h"

namespace halvard {

SCREEN(BlackBoardPanel, "BlackBoardPanel")
HINTS(BlackBoardPanel, depth(-5), set(&BlackBoardPanel::ShowOption, UIMgr::ShowOption::Ignore),
      shade("Black").tint(rgb(0, 0, 0)))

}  // namespace halvard
