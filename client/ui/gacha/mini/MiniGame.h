#pragma once

// A small game without a server, to be played while the content is downloaded.

#include "engine/objects/Object.h"

namespace halvard {

class MiniGamePanel;

namespace UIMgr {

void CreateMiniGame();  // hidden, at the start
// Only if the boot configuration has it. Ending it destroys it until the next start of the client.
void ShowMiniGame(bool type);

Ref<MiniGamePanel> ShownMiniGame();  // none unless it is played

}  // namespace UIMgr
}  // namespace halvard
