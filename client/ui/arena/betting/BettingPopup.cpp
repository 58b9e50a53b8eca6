/*
 * Gives the betting popups their common closing and counts each enabled one in PopupOpenCnt,
 * raised in onEnable and lowered in onDisable. Button and back key both end in Close.
 */
#include "client/ui/arena/betting/BettingPopup.h"

#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "engine/input/Input.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(BettingPopup)

void BettingPopup::onWake() {
    onClick(CloseButton, bind<&BettingPopup::Close>(this));
}

void BettingPopup::onEnable() {
    ++MonsterBattleMgr::PopupOpenCnt;
}

void BettingPopup::onDisable() {
    --MonsterBattleMgr::PopupOpenCnt;
}

void BettingPopup::onFrame() {
    if (input().released(Key::Escape)) Close();
}

void BettingPopup::Close() {
    destroy(object());
}

}  // namespace halvard
