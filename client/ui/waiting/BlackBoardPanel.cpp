/*
 * Lays a black area of 1656 by 720 at depth -5, behind screens of greater depth.
 */
#include "client/ui/waiting/BlackBoardPanel.h"

#include "engine/ui/DefaultTemplate.h"

namespace halvard {

SCREEN(BlackBoardPanel, "BlackBoardPanel")
HINTS(BlackBoardPanel, depth(-5), child("Black"), tint("Black", rgb(0, 0, 0)), put("Black", 0, 0, 1656, 720),
      set(&BlackBoardPanel::ShowOption, UIMgr::ShowOption::Ignore))

}  // namespace halvard
