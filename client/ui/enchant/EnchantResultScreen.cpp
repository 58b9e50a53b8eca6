/*
 * Gives result screens one way forward: the button and the back key both reach OnClickButton,
 * which the derived screen supplies.
 */
#include "client/ui/enchant/EnchantResultScreen.h"

#include "client/widgets/frame/Buttons.h"

namespace halvard {

void EnchantResultScreen::Init() {
    IsNotOpenSleepPanel = true;
    onClick(ClickButton, eUISoundCommon::Confirm, bind<&EnchantResultScreen::OnClickButton>(this));
}

PrevReturnType EnchantResultScreen::Prev() {
    // The back key does not pass through the button, so its sound is played here.
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    OnClickButton();
    // Not, because the touch has been dealt with here and the screen itself decides when to close.
    return PrevReturnType::Not;
}

}  // namespace halvard
