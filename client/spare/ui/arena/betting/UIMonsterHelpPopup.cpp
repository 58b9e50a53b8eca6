/*
 * Lays out the betting help: a title and one paragraph, both fixed by their text numbers, so
 * nothing is filled in later.
 */
#include "client/spare/ui/arena/betting/UIMonsterHelpPopup.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIMonsterHelpPopup, "MonsterBattle/UIMonsterHelpPopup")
HINTS(UIMonsterHelpPopup, screen(),
      popup(640, {header(title("TitleLabel", 10000422), "CloseButton"),
                  paragraph("InfoLabel", 10005507).lines(4)}))

}  // namespace halvard
