/*
 * Gives the hall's popups a shared way to close and its two kinds of toast, 5 seconds for news and
 * 2.5 for refusals.
 */
#include "client/ui/arena/HallPopup.h"

#include "client/data/Locale.h"
#include "client/services/SoundMgr.h"
#include "engine/input/Input.h"
#include "engine/ui/Touch.h"

namespace halvard {

void tellInHall(uint32_t text) {
    constexpr float toastTime = 5;
    MonsterBattleMgr::ShowToastMessagePanel(GetLocale(text), toastTime);
}

void refuseInHall(uint32_t reason) {
    constexpr float refusalTime = 2.5f;
    MonsterBattleMgr::ShowToastErrorMessagePanel(GetLocale(reason), refusalTime);
}

void HallPopup::onWake() {
    onClick(CloseButton, bind(this, [this] {
                // closeSound is read at the click, so a subclass may still change it after waking.
                // The back key closes without it.
                SoundMgr::PlayTableSound(closeSound, eSoundLayer::All);
                destroy(object());
            }));
}

void HallPopup::onFrame() {
    if (input().released(Key::Escape)) destroy(object());
}

}  // namespace halvard
