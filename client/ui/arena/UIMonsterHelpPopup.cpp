/*
 * Shows the help text of the arena until the button or the back key destroys it. While enabled it
 * is counted in MonsterBattleMgr::PopupOpenCnt.
 */
#include "client/ui/arena/UIMonsterHelpPopup.h"

#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/ui/layout/Hints.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIMonsterHelpPopup, "MonsterBattle/UIMonsterHelpPopup")
HINTS(UIMonsterHelpPopup, screen(),
      popup(640, {header(title("TitleLabel", 10000422), "CloseButton"),
                  paragraph("InfoLabel", 10005507).lines(4)}))

void UIMonsterHelpPopup::onWake() {
    onClick(CloseButton, bind(this, [this] { destroy(object()); }));
}

void UIMonsterHelpPopup::onEnable() {
    // Paired with the decrement in onDisable; a change to one without the other would leave the
    // count wrong after the popup has gone.
    ++MonsterBattleMgr::PopupOpenCnt;
}

void UIMonsterHelpPopup::onDisable() {
    --MonsterBattleMgr::PopupOpenCnt;
}

void UIMonsterHelpPopup::onFrame() {
    if (input().released(Key::Escape)) destroy(object());
}

}  // namespace halvard
