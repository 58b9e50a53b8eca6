#include "client/game/requests/ServerCall.h"

#include "client/net/protocol/errors.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"

namespace halvard {
namespace {

bool showsIndicator(UILogic::Wait wait) {
    return wait == UILogic::Wait::Checked || wait == UILogic::Wait::Unchecked;
}

}  // namespace

void UILogic::ServerErrorMessagesPopup(int32_t errorCode) {
    for (NetError fatal : {NetError::NotClientBuildVer, NetError::ChangeDay, NetError::CantPlayTheGame})
        if (errorCode == int32_t(fatal)) UIMgr::OnGameQuit();
}

void UILogic::beginWait(Wait wait) {
    if (showsIndicator(wait)) UIMgr::ShowIndicatorPanel(true);
}

void UILogic::endWait(Wait wait, const AnyOutcome& outcome) {
    if (showsIndicator(wait)) UIMgr::ShowIndicatorPanel(false);
    if (wait == Wait::Checked || wait == Wait::SilentChecked) ServerErrorMessagesPopup(outcome.errorCode());
}

bool UILogic::ErrorCheck(const AnyOutcome& ReturnData, const Action<bool>& SuccessCB) {
    endWait(Wait::Checked, ReturnData);
    SuccessCB(ReturnData);
    return ReturnData;
}

}  // namespace halvard
