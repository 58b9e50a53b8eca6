#include "client/ui/waiting/BlackBoardPanel.h"

#include "engine/ui/DefaultTemplate.h"

namespace halvard {

SCREEN(BlackBoardPanel, "BlackBoardPanel")
HINTS(BlackBoardPanel, depth(-5), set(&BlackBoardPanel::ShowOption, UIMgr::ShowOption::Ignore))

}  // namespace halvard
