/*
 * Entry points for offers and event buttons that do no work of their own: each passes a name to
 * NOT_BUILT, and those with a result follow it with an empty list or false, which a caller reads
 * as no offer and no event.
 */
#include "client/game/rules/event/CustomEventMgr.h"

#include "client/data/tables/PopUpProductLowData.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void CustomEventMgr::ProducePopupActive(eProducePopupType) {
    NOT_BUILT("CustomEventMgr.ProducePopupActive");
}

void CustomEventMgr::OnRefreshNormalEventHudButton() {
    NOT_BUILT("CustomEventMgr.OnRefreshNormalEventHudButton");
}

void CustomEventMgr::OnHudProduceEventButtonCall() {
    NOT_BUILT("CustomEventMgr.OnHudProduceEventButtonCall");
}

std::vector<Row<PopUpProductLowData::PopUpProductInfo>> CustomEventMgr::GetOpenProducePopup() {
    NOT_BUILT("CustomEventMgr.GetOpenProducePopup");
    return {};
}

bool CustomEventMgr::isPossibleNormalEvent() {
    NOT_BUILT("CustomEventMgr.isPossibleNormalEvent");
    return false;
}

bool CustomEventMgr::isOpenPhoneEventPopup() {
    NOT_BUILT("UIEventHelper.isOpenPhoneEventPopup");
    return false;
}

}  // namespace halvard
