#pragma once

// A small game without a server, to be played while the content is downloaded.

#include "engine/core/NotBuilt.h"

namespace halvard::UIMgr {

// Only if the boot configuration has it. Ending it destroys it until the next start of the client.
inline void ShowMiniGame(bool /*type*/) {
    NOT_BUILT("UIMgr.ShowMiniGame");
}

}  // namespace halvard::UIMgr
