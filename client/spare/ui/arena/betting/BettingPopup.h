#pragma once

#include "client/ui/arena/HallPopup.h"

namespace halvard {

// A popup of the older arena: while it shows, the back key does not leave the arena.
class BettingPopup : public HallPopup {
public:
    void onEnable() override { ++MonsterBattleMgr::PopupOpenCnt; }
    void onDisable() override { --MonsterBattleMgr::PopupOpenCnt; }
};

}  // namespace halvard
