/*
 * Carries the wait around a server call: beginWait shows the indicator, and endWait takes it down
 * and then looks for error codes that end the game.
 */
#include "client/game/requests/ServerCall.h"

#include "client/net/protocol/errors.h"
#include "client/services/Leaving.h"

namespace halvard {

void UILogic::ServerErrorMessagesPopup(int32_t errorCode) {
    for (NetError fatal : {NetError::NotClientBuildVer, NetError::ChangeDay, NetError::CantPlayTheGame})
        if (errorCode == int32_t(fatal)) UIMgr::OnGameQuit();
}

// A null indicator marks a silent wait, and endWait relies on that to leave the screen alone.
UILogic::OwnIndicator UILogic::beginWait(Wait wait) {
    const bool goesOn = wait == Wait::Silent || wait == Wait::SilentChecked;
    return goesOn ? nullptr : std::make_shared<UIMgr::ShownIndicator>();
}

void UILogic::endWait(Wait wait, const OwnIndicator& indicator, const AnyOutcome& outcome) {
    if (indicator) indicator->End();
    if (wait == Wait::Checked || wait == Wait::SilentChecked) ServerErrorMessagesPopup(outcome.errorCode());
}

// Quits for a fatal code before SuccessCB hears of the outcome, which it gets as a bool.
bool UILogic::ErrorCheck(const AnyOutcome& ReturnData, const Action<bool>& SuccessCB) {
    UIMgr::ShowIndicatorPanel(false);
    ServerErrorMessagesPopup(ReturnData.errorCode());
    SuccessCB(ReturnData);
    return ReturnData;
}

}  // namespace halvard
